namespace GameLogic;

public sealed class BianShenData;
