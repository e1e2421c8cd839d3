namespace GameLogic;

public sealed class SpiritData;
