namespace GameLogic;

public sealed class AchieveNetMgr : NetModule<AchieveNetMgr>
{
    public void RegCmdHandle() { }
}
