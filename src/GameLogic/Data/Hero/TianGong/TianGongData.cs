namespace GameLogic;

/// <summary>The works of heavenly craft, built or not, and the links between them.</summary>
public sealed class TianGongData
{
    readonly List<TianGongInfo> m_tianGongBagInfos = [];
    List<CSLianXieEntry> m_tianGongLianXieDataList = [];
    int m_totalFight;

    static TianGongConfigMgr Tables => TianGongConfigMgr.Instance;

    public void UpdateTianGongData(CSNotifyTianGongData data)
    {
        if (data.IsTotal != 0)
            m_tianGongBagInfos.Clear();
        foreach (var entry in data.TianGongList.Take((int)data.TianGongCount))
            InfoOf(entry.TianGongType).UpdateInfo(entry);
        foreach (var row in Tables.GetTianGongTypeAllConfig())
            if (GetTianGongInfo(row.TianGongID) == null)
                InfoOf(row.TianGongID).UpdateInfo(row.TianGongID);
        m_tianGongLianXieDataList = [.. data.LianXieList.Take((int)data.LianXieCount)];
        m_totalFight = (int)data.FightVal;
    }

    TianGongInfo InfoOf(uint type)
    {
        if (GetTianGongInfo(type) is { } known)
            return known;
        var info = new TianGongInfo();
        m_tianGongBagInfos.Add(info);
        return info;
    }

    public void UpdateTianGongSublimationData(CSTianGongTemperRes reply) => GetTianGongInfo((uint)reply.Type)?.UpdateSublimationData(reply);

    public void UpdateTianGongSublimationBreakLevel(CSTianGongBreakRes reply) =>
        GetTianGongInfo((uint)reply.Type)?.UpdateSublimationData(reply);

    public TianGongInfo? GetTianGongInfo(uint tianGongID) => m_tianGongBagInfos.Find(info => info.m_tianGongID == tianGongID);

    public IEnumerable<TianGongInfo> GetTianGongInfos() => m_tianGongBagInfos.OrderBy(info => info.m_tianGongID);

    public int GetTotalFight() => m_totalFight;

    public uint GetFightingTianGongID() => m_tianGongBagInfos.Find(info => info.IsWear)?.m_tianGongID ?? 0;

    public bool IsHadTianGongFighting() => GetFightingTianGongID() != 0;

    // ---- links
    LianXieState StateOf(uint lianXieID) => (LianXieState)(m_tianGongLianXieDataList.Find(link => link.LianXieID == lianXieID)?.State ?? 0);

    public bool CheckTianGongCanLianXieActive(uint lianXieID) => StateOf(lianXieID) == LianXieState.Ready;

    public bool IsLianXieActive(uint lianXieID) => StateOf(lianXieID) == LianXieState.Active;

    // ---- red dots
    public bool CheckTianGongCanFight(TianGongInfo info) => info is { IsActive: true, IsWear: false } && !IsHadTianGongFighting();

    public bool CheckTianGongCanLianXieActive() => m_tianGongLianXieDataList.Exists(link => link.State == (byte)LianXieState.Ready);

    public bool CheckTianGongSublimationRed(TianGongInfo info) =>
        Game.IsOpen(FuncType.FUNC_TYPE_TIANGONG_TEMPER) && (Game.Can(info.Sublimation) || Game.Can(info.Breaking));

    public bool CheckTianGongEnterRed(TianGongInfo info) =>
        Game.Can(info.Activation)
        || Game.Can(info.LevelUp)
        || Game.Can(info.StarUp)
        || CheckTianGongCanFight(info)
        || CheckTianGongSublimationRed(info);

    public bool CheckTianGongEnterRed() => m_tianGongBagInfos.Exists(CheckTianGongEnterRed) || CheckTianGongCanLianXieActive();
}
