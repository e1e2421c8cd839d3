
namespace GameLogic;

public sealed class ChannelMiniGameEntryDataMgr : BaseLogicSys<ChannelMiniGameEntryDataMgr>
{
    public CSChannelMiniGameCfgEntry? GetCurChannelDisplayMiniGameCfg() => null;
}
