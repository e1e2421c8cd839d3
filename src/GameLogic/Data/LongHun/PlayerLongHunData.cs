namespace GameLogic;

public sealed class PlayerLongHunData;
