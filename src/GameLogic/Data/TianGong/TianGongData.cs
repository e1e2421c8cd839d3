namespace GameLogic;

public sealed class TianGongData
{
    public TianGongInfo? GetTianGongInfo(uint tianGongID) => null;
}
