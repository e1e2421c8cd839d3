namespace GameLogic;

// Fates: fashions that belong together give more together. And what all that is worth.
public sealed partial class PlayerFashionData
{
    internal const int ForRole = 1,
        ForMembers = 2,
        ForAllActive = 3;

    readonly Dictionary<int, byte> m_yuanfenLvDic = [];
    readonly ActorAttrImpactMgr m_yuanfenBaseAttrMgr = new("yuanfenBase");
    readonly Dictionary<uint, ActorAttrImpactMgr> m_yuanfenAttrMgrDic = [];
    readonly ActorAttrImpactMgr m_fashionBaseAttrMgr = new("baseAttrMgr"),
        m_fashionAllAttrMgr = new("allAttrMgr");

    public bool BYuanFenShowRed { get; set; }

    public byte GetFashionYuanFenLv(int id) => m_yuanfenLvDic.GetValueOrDefault(id);

    public int GetFashionYuanFenDicCnt() => m_yuanfenLvDic.Count;

    public uint GetYuanFenFightVal() =>
        m_fashionAllAttrMgr.GetFightScore() - Math.Min(m_fashionAllAttrMgr.GetFightScore(), m_fashionBaseAttrMgr.GetFightScore());

    /// <summary>Every push carries all fates of the role.</summary>
    public void UpdateFashionYuanFen(CSFashionYuanfenData yuanfenData)
    {
        m_yuanfenLvDic.Clear();
        m_yuanfenBaseAttrMgr.ClearImpact();
        foreach (var mgr in m_yuanfenAttrMgrDic.Values)
            mgr.ClearImpact();
        m_yuanfenAttrMgrDic.Clear();
        foreach (var entry in yuanfenData.YuanfenList.Take(yuanfenData.YuanfenCount))
        {
            m_yuanfenLvDic[entry.YuanfenID] = entry.Level;
            if (Tables.GetFashionYuanfenConfig((uint)entry.YuanfenID, entry.Level) is { } row)
                Apply(row);
        }
        UpdateAttrData();
        BYuanFenShowRed = CheckYuanFenRed();
    }

    void Apply(FashionYuanfenConfig row)
    {
        switch (row.ImpactType)
        {
            case ForRole:
                m_yuanfenBaseAttrMgr.AddAttrImpact(row.ImpactData);
                break;
            case ForMembers:
                Apply(row, row.UpNeedDemand.Where(need => need.FashionID != 0).Select(need => need.FashionID));
                break;
            case ForAllActive:
                Apply(row, m_dictFashionInfoMaps.Values.Where(info => info.IsActive).Select(info => info.FashionID));
                break;
        }
    }

    void Apply(FashionYuanfenConfig row, IEnumerable<uint> fashions)
    {
        foreach (uint id in fashions)
        {
            if (!m_yuanfenAttrMgrDic.TryGetValue(id, out var mgr))
                m_yuanfenAttrMgrDic[id] = mgr = new("yuanfen");
            mgr.AddAttrImpact(row.ImpactData);
        }
    }

    void UpdateAttrData()
    {
        m_fashionBaseAttrMgr.ClearImpact();
        m_fashionAllAttrMgr.ClearImpact();
        foreach (var info in m_dictFashionInfoMaps.Values)
        {
            if (!info.IsActive || Tables.GetFashionUpQualityConfig(info.FashionID, info.FashionStar) is not { } star)
                continue;
            var own = new ActorAttrImpactMgr("fashionAttr");
            own.AddAttrImpact(star.ImpactData);
            m_fashionBaseAttrMgr.Merge(own);
            if (m_yuanfenAttrMgrDic.TryGetValue(info.FashionID, out var fate))
                own.Merge(fate);
            own.CalculateAttr();
            m_fashionAllAttrMgr.Merge(own);
            own.ClearImpact();
        }
        m_fashionAllAttrMgr.Merge(m_yuanfenBaseAttrMgr);
    }

    // ---- red dots
    public bool CheckYuanFenRed() => Tables.GetYuanFenIDList()?.Exists(CheckYuanFenElemRed) == true;

    public bool CheckYuanFenElemRed(uint yuanfenID) =>
        Tables.GetFashionYuanfenConfig(yuanfenID, (byte)(GetFashionYuanFenLv((int)yuanfenID) + 1)) is { } next
        && next.UpNeedDemand.All(need =>
            need.FashionID == 0
            || GetFashionInfoByFashionId(need.FashionID) is { IsActive: true } member && member.FashionStar >= need.FashionLevel
        );
}
