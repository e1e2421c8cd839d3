namespace GameLogic;

/// <summary>The role's meridians by number, what flows in them, and the title that their score earns.</summary>
public sealed class JingMaiSys : BaseLogicSys<JingMaiSys>
{
    readonly SortedDictionary<uint, CSJingMaiEntry> m_jingmaiDic = [];

    static JingMaiCfgMgr Tables => JingMaiCfgMgr.Instance;
    static IJingMaiUI Told => GameEvent.Get<IJingMaiUI>();

    public uint CurMaiLuo { get; private set; }
    public uint CurJingMaiScore { get; private set; }

    public override void OnRoleLogout()
    {
        m_jingmaiDic.Clear();
        (CurMaiLuo, CurJingMaiScore) = (0, 0);
    }

    internal void HandJingMaiData(CSNotifyJingMaiData data)
    {
        CurJingMaiScore = data.Score;
        if (data.Total == 1)
            m_jingmaiDic.Clear();
        foreach (var entry in data.JingMaiList.Take((int)data.JingMaiCnt))
            m_jingmaiDic[entry.JingMaiID] = entry;
        Told.RefreshJingMaiData();
    }

    internal void HandNotifyMaiLuo(CSNotifyMaiLuo data)
    {
        CurMaiLuo = data.MaiLuo;
        Told.RefreshJingMaiData();
    }

    public CSJingMaiEntry? GetJingMaiById(uint id) => m_jingmaiDic.GetValueOrDefault(id);

    public List<CSJingMaiEntry> GetJingMaiList() =>
        m_jingmaiDic.Count > 0 ? [.. m_jingmaiDic.Values] : [new() { JingMaiID = 1, JingMaiLv = 1 }];

    /// <summary>The one that is being opened.</summary>
    public CSJingMaiEntry GetCurJingMai() => GetJingMaiList()[^1];

    public JingMaiChengHaoConfig? GetCurChengHao() => Tables.GetCurChengHao(CurJingMaiScore);

    /// <summary>A push can hold so many strokes.</summary>
    public static uint Many => (uint)Math.Max(1, ParamConfigMgr.Instance.GetIntParam(FuncIdDef.JingMaiDaTongMulityCount));

    /// <summary>Of one push: no more than the next level takes.</summary>
    public uint Strokes => Math.Min(StrokesLeft, Many);

    /// <summary>Before the next level.</summary>
    public uint StrokesLeft
    {
        get
        {
            var cur = GetCurJingMai();
            return Tables.GetJingMaiLevelCfgById(cur.JingMaiID, cur.JingMaiLv) is not { AddExp: > 0 } row
                ? 1
                : (uint)Math.Max(1, ((long)row.FullExp - cur.JingMaiExp + row.AddExp - 1) / row.AddExp);
        }
    }

    public Step Temper(uint times)
    {
        var cur = GetCurJingMai();
        return JingMaiSteps.Temper(
            Tables.GetJingMaiLevelCfgById(cur.JingMaiID, cur.JingMaiLv),
            last: Tables.GetJingMaiBaseById(cur.JingMaiID + 1) == null,
            (int)(Game.Me?.Level ?? 0),
            times
        );
    }

    /// <summary>What silver needles can do for it.</summary>
    public Step Extra(uint id) =>
        JingMaiSteps.Extra(
            GetJingMaiById(id) is { } own ? Tables.GetJingMaiLevelCfgById(id, own.JingMaiLv) : null,
            Tables.GetJingMaiExtraLevelCfgById(id, (GetJingMaiById(id)?.JingMaiExtraLv ?? 0) + 1)
        );

    // ---- red dots
    public bool CheckJingMaiIsCanUpOne() => Game.Can(Temper(1));

    public bool CheckJingMaiIsCanUpMulity() => Game.Can(Temper(Strokes));

    public bool JingMaiIsCanPeiYang() => m_jingmaiDic.Keys.Any(id => Game.Can(Extra(id)));

    public bool ChckJingMaiRed() => CheckJingMaiIsCanUpMulity() || CheckJingMaiIsCanUpOne() || JingMaiIsCanPeiYang();

    // ---- what they give
    /// <param name="extra">Of this vein; those before it are as the role has them.</param>
    static IEnumerable<ResAttrImpactData> Gives(uint id, uint level, uint extra)
    {
        float more = 1 + (Tables.GetJingMaiExtraLevelCfgById(id, extra)?.GrowthFactor ?? 0);
        return (Tables.GetJingMaiLevelCfgById(id, level)?.AttrList ?? [])
            .Where(attr => attr.DataType != 0)
            .Select(attr => AttrHelper.Data(attr.DataType, attr.AddType, attr.Value * more));
    }

    public List<ResAttrImpactData> GetJingMaiAttr(CSJingMaiEntry one) => [.. Gives(one.JingMaiID, one.JingMaiLv, one.JingMaiExtraLv)];

    /// <summary>This one and all before it, which are full.</summary>
    public List<ResAttrImpactData> GetSumAttr(CSJingMaiEntry one)
    {
        List<ResAttrImpactData> all = [];
        for (uint id = 1; id < one.JingMaiID; id++)
            if (Tables.GetJingMaiMaxLevelCfg(id) is { } full)
                all.AddRange(Gives(id, full.JingMaiLv, GetJingMaiById(id)?.JingMaiExtraLv ?? 0));
        return AttrSum.Of([.. all, .. GetJingMaiAttr(one)]);
    }
}
