namespace GameLogic;

/// <summary>A form that the role can take, activated or not.</summary>
public sealed class BianShenInfo
{
    CSBianShenEntry m_entry = new() { BianShenType = 1, Level = 1 };

    static BianShenConfigMgr Tables => BianShenConfigMgr.Instance;

    public uint BianShenType => m_entry.BianShenType;
    public bool IsWear => m_entry.IsWear != 0;
    public bool IsActive { get; private set; }

    /// <summary>As the server told it; null for one that the role does not have.</summary>
    internal CSBianShenEntry? Owned => IsActive ? m_entry : null;
    public uint Level => m_entry.Level;
    public uint StarLv => m_entry.StarLevel;
    public int BianShenSkillCnt => m_entry.BianShenSkillCnt;
    public ProtoList<CSBianShenSkillEntry> BianShenSkillList => m_entry.BianShenSkillList;

    /// <summary>The server knows only activated ones.</summary>
    public void UpdateInfo(CSBianShenEntry? entry)
    {
        if (entry != null)
            (m_entry, IsActive) = (entry, true);
    }

    /// <summary>One that the role does not have yet.</summary>
    public void UpdateInfo(uint bianShenType)
    {
        if (Tables.GetBianShenBaseConfig(bianShenType) != null)
            (m_entry, IsActive) = (
                new()
                {
                    BianShenType = bianShenType,
                    Level = 1,
                    StarLevel = 1,
                },
                false
            );
    }

    // ---- rows
    public BianShenBaseConfig? GetBianShenBaseConfig => Tables.GetBianShenBaseConfig(BianShenType);
    public BianShenLevelConfig? GetBianShenLevelConfig => Tables.GetBianShenLevelConfig(Level, BianShenType);
    public BianShenLevelConfig? GetNextBianShenLevelConfig => Tables.GetBianShenLevelConfig(Level + 1, BianShenType);
    public BianShenUpStarLvConfig? GetBianShenUpStarLvConfig => Tables.GetBianShenUpStarLvConfig(BianShenType, StarLv);
    public BianShenUpStarLvConfig? GetNextBianShenUpStarLvConfig => Tables.GetBianShenUpStarLvConfig(BianShenType, StarLv + 1);
    public bool IsMaxLv => GetNextBianShenLevelConfig == null;
    public bool IsMaxStarLv => GetNextBianShenUpStarLvConfig == null;
    public string BianShenName => GetBianShenBaseConfig?.BianShenName ?? "";
    public string BianShenGetTipDesc => GetBianShenBaseConfig?.GetTipDesc ?? "";
    public int MaxFightBianShenCnt => Tables.GetIntParam(BianShenFuncID.FightBianShenCnt);
    public List<BianShenStoneAttrConfig> GetBianShenStoneAttrConfigs =>
        [
            .. m_entry
                .StoneList.Take(m_entry.StoneCnt)
                .Select(stamp => Tables.GetBianShenStoneAttrCfg(stamp.StoneID))
                .OfType<BianShenStoneAttrConfig>(),
        ];

    // ---- activating and levelling
    public uint ActiveOrLvUpItemID => (IsActive ? GetBianShenLevelConfig?.NeedItemID : GetBianShenBaseConfig?.ActivateItemID) ?? 0;
    public uint ActiveOrLvUpItemNum => (IsActive ? GetBianShenLevelConfig?.NeedItemCnt : GetBianShenBaseConfig?.ActivateItemCnt) ?? 0;
    public bool CheckActiveOrLvUpNeedItem => ActorHelper.GetItemNum(ActiveOrLvUpItemID) >= ActiveOrLvUpItemNum;
    public uint LvUpNeedPlayerLv => GetBianShenLevelConfig?.MinPlayerLv ?? 0;
    public bool CheckLvUpNeedLv => (Game.Me?.Level ?? 0) >= LvUpNeedPlayerLv;
    public uint LvUpItemMoneyType => IsActive && GetBianShenLevelConfig is { } row ? row.NeedMoneyType : (uint)CurrencyType.CURRENCY_GOLD;
    public uint LvUpItemMoneyNum => IsActive && GetBianShenLevelConfig is { } row ? row.NeedMoneyCnt : 0;

    // ---- stars: paid with the special item, or with the normal one
    BianShenUpStarCostItemCfg? BreakCost(int i) => GetBianShenUpStarLvConfig?.UpStarCostList[i];

    public uint BreakNeedLevel => GetBianShenUpStarLvConfig?.MinBianShenLv ?? 0;
    public uint BreakSpecItemID => BreakCost(0)?.ItemID ?? 0;
    public uint BreakSpecItemNum => BreakCost(0)?.ItemCnt ?? 0;
    public uint BreakNormalItemID => BreakCost(1)?.ItemID ?? 0;
    public uint BreakNormalItemNum => BreakCost(1)?.ItemCnt ?? 0;

    public float GetFight =>
        Worth(GetBianShenLevelConfig?.AttrList)
        + Worth(GetBianShenUpStarLvConfig?.AttrList)
        + GetBianShenStoneAttrConfigs.Sum(stamp => Worth(stamp.AttrList) + Worth(stamp.SpecialAttrList));

    static float Worth(ResAttrImpactData[]? bonuses) =>
        (bonuses ?? [])
            .Where(bonus => bonus.DataType != 0 && bonus.Value > 0)
            .Sum(bonus => bonus.Value * AttrDataConfigMgr.Instance.GetFightWeight(bonus.DataType));
}
