namespace GameLogic;

/// <summary>How far the hunt has come, and what was met last.</summary>
public sealed class HuntData : Singleton<HuntData>
{
    CSNotifyHuntData m_data = new();

    static HuntConfigMgr Cfg => HuntConfigMgr.Instance;

    public uint HuntExp => m_data.HuntExp;
    public uint Progress => m_data.progress;
    /// <summary>By the last hunts.</summary>
    public byte[] Met { get; private set; } = [];
    /// <summary>The rarest of them.</summary>
    public byte LastMet => Met.DefaultIfEmpty((byte)1).Max();
    public HuntLevelConfig? LevelRow => Cfg.GetHuntLevelConfig((int)m_data.Level);
    public HuntLevelConfig? NextRow => Cfg.GetHuntLevelConfig((int)m_data.Level + 1);
    public HuntMajorConfig? MajorRow => Cfg.GetHuntMajorConfig((uint)(Cfg.GetHuntMinorConfig(LevelRow?.Minor ?? 0)?.Major ?? 0));

    /// <summary>One hunt. He learns nothing that is above his own level.</summary>
    public Step Next => new(NextRow != null, Ui.Me?.Level >= NextRow?.RoleLevel, Price.Of(CurrencyType.CURRENCY_HUNT_EXP, MajorRow?.CostHuntExp ?? 0));
    public bool NeedRed() => Ui.IsOpen(FuncType.FUNC_TYPE_HUNT) && Ui.Can(Next);

    public void UpHuntData(CSNotifyHuntData data)
    {
        m_data = data;
        GameEvent.Get<IHuntUI>().HuntUIUpdate();
    }

    public void UpHuntData(CSHuntHuntRes met)
    {
        Met = [.. met.BossLevelList.Where(level => level != 0)];
        GameEvent.Get<IHuntUI>().HuntUIUpdate();
        GameEvent.Get<IHuntUI>().HuntHuntRes();
    }
}
