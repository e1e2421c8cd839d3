namespace GameLogic;

public sealed class ElvesData
{
    public bool CheckCanOperate() => false;
}
