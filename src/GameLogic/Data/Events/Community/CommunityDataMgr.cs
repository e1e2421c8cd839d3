namespace GameLogic;

/// <summary>Where players meet outside the game.</summary>
public sealed class CommunityDataMgr : BaseLogicSys<CommunityDataMgr>
{
    sealed class State
    {
        public CSConmunityConfigData Links = new();
    }

    static State S => PerRole<State>.Now;

    public void UpdateCommunityCfg(CSConmunityConfigData m) => S.Links = m;

    public CSConmunityConfigData GetCommunityConfigData() => S.Links;

    /// <summary>The first link; without one the settings offer no community.</summary>
    public CSCommunityConfig? GetFbCommunityCfg() => S.Links.ConmunityConfigList.FirstOrDefault();
}
