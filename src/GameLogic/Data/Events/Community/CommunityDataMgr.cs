namespace GameLogic;

/// <summary>Where players meet outside the game.</summary>
public sealed class CommunityDataMgr : BaseLogicSys<CommunityDataMgr>
{
    sealed class State
    {
        public CSConmunityConfigData Links = new();
    }

    static State Current => PerRole<State>.Now;

    public void UpdateCommunityCfg(CSConmunityConfigData m) => Current.Links = m;

    public CSConmunityConfigData GetCommunityConfigData() => Current.Links;

    /// <summary>The first link; without one the settings offer no community.</summary>
    public CSCommunityConfig? GetFbCommunityCfg() => Current.Links.ConmunityConfigList.FirstOrDefault();
}
