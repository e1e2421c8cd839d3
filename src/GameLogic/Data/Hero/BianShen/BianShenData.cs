namespace GameLogic;

/// <summary>The role's transformations: those it owns, and those it may still get.</summary>
public sealed partial class BianShenData
{
    const uint SkillPositions = 5;

    readonly List<BianShenInfo> m_bianShenBagInfos = [];
    readonly List<uint> m_bianShenFightList = [];

    static BianShenConfigMgr Tables => BianShenConfigMgr.Instance;
    static bool IsFuncOpen => Game.IsOpen(FuncType.FUNC_TYPE_BIANSHEN);

    // ---- what the server tells

    public void UpdateBianShenData(CSNotifyBianShenData? data)
    {
        if (data == null)
            return;
        if (data.IsTotal != 0)
            ClearData();
        foreach (var entry in data.BianShenList.Take(data.BianShenCount))
            InfoOf(entry.BianShenType).UpdateInfo(entry);
        foreach (var row in Tables.GetBianShenBaseConfigs())
            if (GetBianShenInfo(row.BianShenType) == null)
                InfoOf(row.BianShenType).UpdateInfo(row.BianShenType);
    }

    BianShenInfo InfoOf(uint type)
    {
        if (GetBianShenInfo(type) is { } known)
            return known;
        var info = new BianShenInfo();
        m_bianShenBagInfos.Add(info);
        return info;
    }

    public void UpdateBianShenFightData(CSNotifyBianShenFightData data)
    {
        m_bianShenFightList.Clear();
        m_bianShenFightList.AddRange(data.FightList.Take((int)data.FightCnt));
    }

    public void ClearData()
    {
        m_bianShenBagInfos.Clear();
        m_bianShenFightList.Clear();
    }

    // ---- questions

    /// <summary>Worn types by slot.</summary>
    public List<uint> BianShenFightList => m_bianShenFightList;

    public List<BianShenInfo> GetBianShenInfos() => m_bianShenBagInfos;

    public BianShenInfo? GetBianShenInfo(uint type) => m_bianShenBagInfos.Find(info => info.BianShenType == type);

    public CSBianShenEntry? GetBianShenDataEntry(uint type) => GetBianShenInfo(type)?.Owned;

    public int GetFightingBianShenNum() => m_bianShenBagInfos.Count(info => info.IsWear);

    public int GetFight() => (int)MathF.Floor(m_bianShenBagInfos.Where(info => info.IsActive).Sum(info => info.GetFight));

    /// <summary>What all forms and their stamps add to the hero.</summary>
    public List<ResAttrImpactData> Gives =>
        AttrSum.Of([
            .. m_bianShenBagInfos
                .Where(info => info.IsActive)
                .Select(info =>
                    (ResAttrImpactData[])
                        [
                            .. info.GetBianShenLevelConfig?.AttrList ?? [],
                            .. info.GetBianShenUpStarLvConfig?.AttrList ?? [],
                            .. GetStampInlayListByType(info.BianShenType)?.SelectMany(stamp => Stamps.Gives(stamp.StoneID)) ?? [],
                        ]
                ),
        ]);

    static CSBianShenSkillEntry? SkillOf(BianShenInfo? info, uint skillPos) =>
        info?.BianShenSkillList.Take(info.BianShenSkillCnt).FirstOrDefault(skill => skill.SkillPos == skillPos);

    public uint GetBianShenSkillLv(BianShenInfo? info, uint skillPos) => SkillOf(info, skillPos)?.Level ?? 1;

    public bool CheckBianShenSkillActive(BianShenInfo? info, uint skillPos) => SkillOf(info, skillPos) != null;

    /// <summary>Worn ones first, then owned ones.</summary>
    public void SortBianShenUI(List<BianShenInfo> list) =>
        list.Sort((a, b) => (b.IsWear, b.IsActive, a.BianShenType).CompareTo((a.IsWear, a.IsActive, b.BianShenType)));

    // ---- what could be done with one

    public bool CheckBianShenCanActive(BianShenInfo? info) => info is { IsActive: false, CheckActiveOrLvUpNeedItem: true };

    public bool CheckBianShenCanFight(BianShenInfo? info) =>
        info is { IsActive: true, IsWear: false } && GetFightingBianShenNum() < OpenFightSlots();

    public bool CheckBianShenCanLvUp(BianShenInfo? info) =>
        info is { IsActive: true, IsMaxLv: false, CheckLvUpNeedLv: true, CheckActiveOrLvUpNeedItem: true }
        && Game.Me?.GetMoney((CurrencyType)info.LvUpItemMoneyType) >= info.LvUpItemMoneyNum;

    /// <summary>Either item pays alone: some of both are not enough.</summary>
    public bool CheckBianShenCanBreak(BianShenInfo? info) =>
        info is { IsActive: true, IsMaxStarLv: false }
        && info.Level >= info.BreakNeedLevel
        && (
            ActorHelper.GetItemNum(info.BreakSpecItemID) >= info.BreakSpecItemNum
            || ActorHelper.GetItemNum(info.BreakNormalItemID) >= info.BreakNormalItemNum
        );

    /// <summary>Slots open one after the other: behind a closed one all are closed.</summary>
    static int OpenFightSlots()
    {
        int most = Tables.GetIntParam(BianShenFuncID.FightBianShenCnt),
            open = 0;
        while (open < most && Tables.GetBianShenFightConfig((uint)open + 1) is { } slot && Game.Me?.Level >= slot.PlayerLevel)
            open++;
        return open;
    }

    public bool CheckSkillCanLvUp(BianShenInfo? info, uint skillPos)
    {
        if (info is not { IsActive: true } || SkillOf(info, skillPos) is not { } skill || skillPos == 0)
            return false;
        return Tables.GetBianShenSkillLvUpConfig(skill.Level + 1, info.BianShenType, skillPos) is { } next
            && info.Level >= next.NeedBianShenLv
            && Tables.GetBianShenSkillLvUpConfig(skill.Level, info.BianShenType, skillPos) is { } now
            && ActorHelper.GetItemNum(now.NeedItemID) >= now.NeedItemCnt;
    }

    public bool CheckSkillCanLvUp(BianShenInfo? info) => IsFuncOpen && AnySkill(pos => CheckSkillCanLvUp(info, pos));

    /// <summary>Stars open skills; learning them costs nothing.</summary>
    public bool CheckSkillCanActive(BianShenInfo? info, uint skillPos) =>
        info is { IsActive: true }
        && SkillOf(info, skillPos) == null
        && Tables.GetBianShenSkillActivateConfig(skillPos, info.BianShenType) is { } need
        && info.StarLv >= need.NeedBianShenStarLv;

    public bool CheckSkillCanActive(BianShenInfo? info) => IsFuncOpen && AnySkill(pos => CheckSkillCanActive(info, pos));

    static bool AnySkill(Func<uint, bool> check)
    {
        for (uint pos = 1; pos <= SkillPositions; pos++)
            if (check(pos))
                return true;
        return false;
    }

    // ---- with any of them

    public bool CheckBianShenCanActive() => m_bianShenBagInfos.Exists(CheckBianShenCanActive);

    public bool CheckBianShenCanFight() => m_bianShenBagInfos.Exists(CheckBianShenCanFight);

    public bool CheckBianShenCanLvUp() => m_bianShenBagInfos.Exists(CheckBianShenCanLvUp);

    public bool CheckSkillCanLvUp() => m_bianShenBagInfos.Exists(CheckSkillCanLvUp);

    public bool CheckSkillCanActive() => m_bianShenBagInfos.Exists(CheckSkillCanActive);

    // ---- red points

    public bool CheckBasePageRed() => IsFuncOpen && (CheckBianShenCanActive() || CheckBianShenCanFight() || CheckBianShenCanLvUp());

    public bool CheckBasePageRed(BianShenInfo info) =>
        CheckBianShenCanActive(info) || CheckBianShenCanFight(info) || CheckBianShenCanLvUp(info);

    public bool CheckSkillPageRed(BianShenInfo info) => CheckSkillCanLvUp(info) || CheckSkillCanActive(info);

    public bool CheckSkillPageRed() => m_bianShenBagInfos.Exists(CheckSkillPageRed);

    public bool CheckBreakPageRed() => m_bianShenBagInfos.Exists(CheckBianShenCanBreak);

    public bool CheckStampPageRed(BianShenInfo info) =>
        Game.IsOpen(FuncType.FUNC_TYPE_BIANSHEN_STAMP) && info.IsActive && CheckCanInlayStamp(info);

    public bool CheckStampPageRed() => m_bianShenBagInfos.Exists(CheckStampPageRed);

    public bool CheckComposePageRed() => false;

    public bool HasRed(BianShenInfo info) =>
        CheckBasePageRed(info) || CheckBianShenCanBreak(info) || CheckSkillPageRed(info) || CheckStampPageRed(info);

    public bool CheckCanOperate() => CheckBasePageRed() || CheckSkillPageRed() || CheckBreakPageRed() || CheckStampPageRed();
}
