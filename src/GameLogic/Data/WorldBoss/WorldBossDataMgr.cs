
namespace GameLogic;

public sealed class WorldBossDataMgr : BaseLogicSys<WorldBossDataMgr>
{
    public void HandBossEvent(CSBroadcastNotifyRes resdata) { }
}
