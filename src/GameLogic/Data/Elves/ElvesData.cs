namespace GameLogic;

public sealed class ElvesData;
