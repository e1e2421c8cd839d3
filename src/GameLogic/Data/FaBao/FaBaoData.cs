namespace GameLogic;

public sealed class FaBaoData
{
    public bool CheckCanOperate() => false;
    public FaBaoInfo? GetFaBaoInfo(uint faBaoType) => null;
}
