namespace GameLogic;

public sealed class TianGongData;
