namespace GameLogic;

public sealed class FaBaoData
{
    public FaBaoInfo? GetFaBaoInfo(uint faBaoType) => null;
}
