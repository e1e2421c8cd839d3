namespace GameLogic;

public sealed class SettingNetMgr : NetModule<SettingNetMgr>
{
    public void RegCmdHandle() { }
}
