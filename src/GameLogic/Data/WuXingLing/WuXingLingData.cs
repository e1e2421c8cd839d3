namespace GameLogic;

public sealed class WuXingLingData;
