namespace GameLogic;

public sealed class FaBaoData;
