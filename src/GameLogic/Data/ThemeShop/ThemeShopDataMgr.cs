namespace GameLogic;

public sealed class ThemeShopDataMgr : BaseLogicSys<ThemeShopDataMgr>
{
    sealed class State
    {
        public bool EntranceRed = true;
    }
    static State S => PerRole<State>.Now;

    /// <summary>The role has not looked in yet.</summary>
    public bool EntranceRed { get => S.EntranceRed; set => S.EntranceRed = value; }
}
