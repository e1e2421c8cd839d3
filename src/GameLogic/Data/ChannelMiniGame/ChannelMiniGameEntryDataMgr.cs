
namespace GameLogic;

public sealed class ChannelMiniGameEntryDataMgr : BaseLogicSys<ChannelMiniGameEntryDataMgr>
{
    public bool CheckMiniGameOpen() => false;
    public bool CheckHaveRewardToGet() => false;
    /// <summary>There is something, and the player has not looked at it yet.</summary>
    public bool ChectIsClick() => false;
    public bool CheckPassAllStage() => false;
    public CSChannelMiniGameCfgEntry? GetCurChannelDisplayMiniGameCfg() => null;
}
