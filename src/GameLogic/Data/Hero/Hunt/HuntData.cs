namespace GameLogic;

/// <summary>How far the hunt has come, and what was met last.</summary>
public sealed class HuntData : Singleton<HuntData>
{
    sealed class State
    {
        public CSNotifyHuntData Own = new();
        public byte[] Met = [];
    }

    static State S => PerRole<State>.Now;
    static HuntConfigMgr Cfg => HuntConfigMgr.Instance;

    public uint HuntExp => S.Own.HuntExp;
    public uint Progress => S.Own.progress;

    /// <summary>By the last hunts.</summary>
    public byte[] Met => S.Met;

    /// <summary>The rarest of them.</summary>
    public byte LastMet => Met.DefaultIfEmpty((byte)1).Max();
    public HuntLevelConfig? LevelRow => Cfg.GetHuntLevelConfig((int)S.Own.Level);
    public HuntLevelConfig? NextRow => Cfg.GetHuntLevelConfig((int)S.Own.Level + 1);
    public HuntMajorConfig? MajorRow => Cfg.GetHuntMajorConfig((uint)(Cfg.GetHuntMinorConfig(LevelRow?.Minor ?? 0)?.Major ?? 0));

    /// <summary>One hunt. He learns nothing that is above his own level.</summary>
    public Step Next =>
        new(NextRow != null, Ui.Me?.Level >= NextRow?.RoleLevel, Price.Of(CurrencyType.CURRENCY_HUNT_EXP, MajorRow?.CostHuntExp ?? 0));

    public bool NeedRed() => Ui.IsOpen(FuncType.FUNC_TYPE_HUNT) && Ui.Can(Next);

    public void UpHuntData(CSNotifyHuntData data)
    {
        S.Own = data;
        GameEvent.Get<IHuntUI>().HuntUIUpdate();
    }

    public void UpHuntData(CSHuntHuntRes met)
    {
        S.Met = [.. met.BossLevelList.Where(level => level != 0)];
        GameEvent.Get<IHuntUI>().HuntUIUpdate();
        GameEvent.Get<IHuntUI>().HuntHuntRes();
    }
}
