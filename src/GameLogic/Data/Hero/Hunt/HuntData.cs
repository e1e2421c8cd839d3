namespace GameLogic;

/// <summary>How far the hunt has come, and what was met last.</summary>
public sealed class HuntData : Singleton<HuntData>
{
    sealed class State
    {
        public CSNotifyHuntData Own = new();
        public byte[] Met = [];
    }

    static State Current => PerRole<State>.Now;
    static HuntConfigMgr Tables => HuntConfigMgr.Instance;

    public uint HuntExp => Current.Own.HuntExp;
    public uint Progress => Current.Own.progress;

    /// <summary>By the last hunts.</summary>
    public byte[] Met => Current.Met;

    /// <summary>The rarest of them.</summary>
    public byte LastMet => Met.DefaultIfEmpty((byte)1).Max();
    public HuntLevelConfig? LevelRow => Tables.GetHuntLevelConfig((int)Current.Own.Level);
    public HuntLevelConfig? NextRow => Tables.GetHuntLevelConfig((int)Current.Own.Level + 1);
    public HuntMajorConfig? MajorRow => Tables.GetHuntMajorConfig((uint)(Tables.GetHuntMinorConfig(LevelRow?.Minor ?? 0)?.Major ?? 0));

    /// <summary>One hunt. He learns nothing that is above his own level.</summary>
    public Step Next =>
        new(NextRow != null, Game.Me?.Level >= NextRow?.RoleLevel, Price.Of(CurrencyType.CURRENCY_HUNT_EXP, MajorRow?.CostHuntExp ?? 0));

    public bool NeedRed() => Game.IsOpen(FuncType.FUNC_TYPE_HUNT) && Game.Can(Next);

    public void UpHuntData(CSNotifyHuntData data)
    {
        Current.Own = data;
        GameEvent.Get<IHuntUI>().HuntUIUpdate();
    }

    public void UpHuntData(CSHuntHuntRes met)
    {
        Current.Met = [.. met.BossLevelList.Where(level => level != 0)];
        GameEvent.Get<IHuntUI>().HuntUIUpdate();
        GameEvent.Get<IHuntUI>().HuntHuntRes();
    }
}
