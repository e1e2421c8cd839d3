namespace GameLogic;

/// <summary>The spirit pool, the energy that it makes, and the five roots that drink it.</summary>
public sealed class LingGenSysMgr : BaseLogicSys<LingGenSysMgr>
{
    List<CSLingChiFiveEleEntry> m_chiFiveEleEntries = [];
    int m_lingChiLevel,
        m_getLingQiTime;
    uint m_lingQiCount;

    static LingGenCfgMgr Tables => LingGenCfgMgr.Instance;
    static ILingGenUI Told => GameEvent.Get<ILingGenUI>();

    public override bool OnInit()
    {
        SoulSys.Instance.Takers[ResSoulType.SOUL_RES_LINGGEN] = (() => (uint)m_lingChiLevel, null);
        return true;
    }

    public override void OnRoleLogout()
    {
        m_chiFiveEleEntries = [];
        m_lingChiLevel = 0;
        m_lingQiCount = 0;
        m_getLingQiTime = 0;
    }

    internal void HandLingChiData(CSNotifyPlayerLingChiData data)
    {
        m_chiFiveEleEntries = [.. data.FiveEleList.Take((int)data.FiveEleCnt)];
        (m_lingQiCount, m_lingChiLevel) = (data.LingQi, data.Level);
        Told.UpdateLingGenData();
    }

    internal void HandLingQiCount(CSNotifyPlayerLingQiData data)
    {
        (m_lingQiCount, m_getLingQiTime) = (data.LingQi, (int)data.LastGenLingQiTime);
        Told.HandLingQi((int)data.GenLingQi);
        Told.UpdataLingQi();
    }

    public IReadOnlyList<CSLingChiFiveEleEntry> GetLingChiFiveEleEntries() => m_chiFiveEleEntries;

    public int GetLingChiLevel() => m_lingChiLevel;

    public uint GetLingQiCount() => m_lingQiCount;

    public int GetGenLingQiTime() => m_getLingQiTime;

    // ---- what could be raised
    public bool IsLingChiMaxLevel(int level) => Tables.GetLingChiLevelConfig(level + 1) == null;

    public bool IsCanUpLingChi(int level) =>
        !IsLingChiMaxLevel(level)
        && Tables.GetLingChiLevelConfig(level) is { } row
        && Game.Me?.Level >= row.RoleLevel
        && Tables.GetLingChiUpCailiaos(level).TrueForAll(item => ActorHelper.GetItemNum(item.ID) >= item.Num);

    static (FiveElemLevelConfig Cur, FiveElemLevelConfig Next)? Step(int type, int level) =>
        Tables.GetFiveElemLevelConfig((uint)type, (uint)level) is { } cur
        && Tables.GetFiveElemLevelConfig((uint)type, (uint)level + 1) is { } next
            ? (cur, next)
            : null;

    /// <summary>A root leaves a drop: as much as it costs is not enough.</summary>
    bool Feeds(FiveElemLevelConfig row) => m_lingQiCount > row.ConsumeLingQi;

    public bool IsNeedBreaklLingChiItem(int type, int level) =>
        Step(type, level) is var (cur, next)
        && m_lingChiLevel >= cur.LingChiLevelMin
        && cur.TupoItemID != 0
        && cur.TupoItemNum > 0
        && cur.TuPoLevel < next.TuPoLevel;

    public bool IsCanBreaklLingChiItem(int type, int level) =>
        IsNeedBreaklLingChiItem(type, level)
        && Step(type, level) is var (cur, _)
        && ActorHelper.GetItemNum(cur.TupoItemID) >= cur.TupoItemNum
        && Feeds(cur);

    public bool IsCanUpLevelLingChiItem(int type, int level) =>
        Step(type, level) is var (cur, next)
        && cur.TuPoLevel >= next.TuPoLevel
        && m_lingChiLevel >= cur.LingChiLevelMin
        && cur.ConsumeLingQi > 0
        && Feeds(cur);

    // ---- red dots
    public bool IsNeedRed() =>
        IsCanUpLingChi(m_lingChiLevel)
        || m_chiFiveEleEntries.Exists(root =>
            IsCanBreaklLingChiItem(root.FiveEleType, root.FiveEleLevel) || IsCanUpLevelLingChiItem(root.FiveEleType, root.FiveEleLevel)
        );

    public bool CheckSoulPageRedPoint() =>
        Game.IsOpen(FuncType.FUNC_TYPE_LINGGEN)
        && SoulCfgMgr.Instance.GetSoulBaseCfgs(ResSoulType.SOUL_RES_LINGGEN).Exists(SoulSys.Instance.CheckSoulCanUp);
}
