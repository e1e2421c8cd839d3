namespace GameLogic;

public sealed class HuntData : Singleton<HuntData>
{
    public bool NeedRed() => false;
}
