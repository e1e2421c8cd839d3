using static ResDef.FashionType;

namespace GameLogic;

/// <summary>The wardrobe of a player: all fashions there are, and those that the player has.</summary>
public sealed partial class PlayerFashionData
{
    static readonly FashionType[] s_shown =
    [
        WeaponFashionSwordType,
        WeaponFashionBowType,
        WeaponFashionFanType,
        WeaponFashionFlyCutterType,
        ClothFashionType,
        WingFashionType,
        HorseFashionType,
    ];

    readonly Dictionary<FashionType, List<FashionInfo>> m_dictFashionTypeMaps = [];

    // in the order of arrival, then of the table; windows keep the entries
    readonly OrderedDictionary<uint, FashionInfo> m_dictFashionInfoMaps = [];
    FashionType m_curWearWeaponFashionType;

    static ItemConfigMgr Tables => ItemConfigMgr.Instance;

    /// <summary>What the list no longer names keeps its last state.</summary>
    public void UpdateFashionData(CSFashionData fashionData)
    {
        foreach (var entry in fashionData.FashionList.Take(fashionData.FashionCount))
        {
            var info = Update(new((uint)entry.FashionID, entry.IsWear != 0, true, entry.StarLevel, entry.EndTime));
            if (info.IsWearing && info.FashionType != ClothFashionType && Game.Me?.EquipData is { } equip)
                UpdateCurWearWeaponFashionType(equip.GetWornItemID(EquipPosDefine.EquipWeapon));
        }
        foreach (var row in Tables.GetDicFashionCfg().RawList)
            if (!m_dictFashionInfoMaps.ContainsKey(row.FashionID))
                Update(new(row.FashionID, false, false, 0, 0));
        UpdateAttrData();
        BYuanFenShowRed = CheckYuanFenRed();
    }

    FashionInfo Update(FashionInfoParam param)
    {
        if (m_dictFashionInfoMaps.TryGetValue(param.m_fashionID, out var known))
        {
            known.UpdateInfo(param);
            return known;
        }
        var info = new FashionInfo();
        info.UpdateInfo(param);
        m_dictFashionInfoMaps.Add(info.FashionID, info);
        if (!m_dictFashionTypeMaps.TryGetValue(info.FashionType, out var kind))
            m_dictFashionTypeMaps.Add(info.FashionType, kind = []);
        kind.Add(info);
        return info;
    }

    // ---- which
    public FashionInfo? GetFashionInfoByFashionId(uint fashionId) => m_dictFashionInfoMaps.GetValueOrDefault(fashionId);

    public List<FashionInfo> GetFashionInfosByFashionType(FashionType fashionType) =>
        m_dictFashionTypeMaps.GetValueOrDefault(fashionType) ?? [];

    public string GetFashionTypeNameByFashionType(FashionType fashionType) =>
        GetFashionInfosByFashionType(fashionType).FirstOrDefault()?.FashionCfgData?.FashionConfig?.FashionTypeName ?? "";

    public bool CheckHasSameFashion(List<FashionInfo> list, FashionInfo info) => list.Exists(other => other.FashionID == info.FashionID);

    /// <summary>Those to be proud of: not what everybody has.</summary>
    public List<FashionInfo> GetShowFashionInfoList() =>
        [
            .. s_shown
                .SelectMany(GetFashionInfosByFashionType)
                .Where(info =>
                    info.IsActive && info.FashionActiveType is not (FashionActiveType.ActiveNone or FashionActiveType.UnrealActiveType)
                ),
        ];

    // ---- worn
    IEnumerable<FashionInfo> Worn(FashionType type) =>
        m_dictFashionInfoMaps.Values.Where(info => info.IsWearing && info.FashionType == type);

    public List<FashionInfo> GetWeaingFashionInfosByFashionType(FashionType fashionType) => [.. Worn(fashionType)];

    /// <summary>Of weapons, mounts and wings alike; 0: none.</summary>
    public uint GetWearingWeaponFashion(FashionType fashionType) => Worn(fashionType).FirstOrDefault()?.FashionID ?? 0;

    public uint GetWearingClothFashion() => GetWearingWeaponFashion(ClothFashionType);

    /// <summary>Clothes do not count.</summary>
    public bool CheckIsWearingFashionByFashionType(FashionType fashionType) =>
        fashionType is not (FashionTypeNone or ClothFashionType) && Worn(fashionType).Any();

    /// <summary>The first four kinds of weapon have fashions, under the same numbers.</summary>
    public FashionType GetFashionTypeByEquipId(uint equipId) =>
        Tables.GetEquipCfg(equipId)?.WeaponType is { } weapon && Tables.CheckFashionTypeIsWeapon((FashionType)weapon)
            ? (FashionType)weapon
            : FashionTypeNone;

    public FashionType GetCurWearWeaponFashionType() => m_curWearWeaponFashionType;

    public void UpdateCurWearWeaponFashionType(uint equipId) => m_curWearWeaponFashionType = GetFashionTypeByEquipId(equipId);

    /// <summary>Worn ones, then those that something can be done with; what cannot be had at will comes last.</summary>
    public void SortFashionList(List<FashionInfo> list)
    {
        if (Game.Me != null)
            list.SortBy(Rank);
    }

    (bool, bool, bool, bool, bool, byte, uint) Rank(FashionInfo info)
    {
        bool idle = info.IsActive && !info.IsWearing;
        return info.FashionActiveType switch
        {
            FashionActiveType.UnrealActiveType => (!info.IsWearing, true, !idle, !CheckShowActiveBtn(info), true, 0, info.FashionID),
            FashionActiveType.PvpAwardType => (!info.IsWearing, false, true, true, !idle, 0, info.FashionID),
            _ => (
                !info.IsWearing,
                false,
                !CheckShowActiveBtn(info),
                !info.IsCanUpStar(),
                !idle,
                info.FashionCfgData?.FashionConfig?.Quality ?? 0,
                info.FashionID
            ),
        };
    }

    // ---- what could be activated or raised
    public bool CheckCanActiveFashion(uint autoActiveFashionId, uint needItemCnt) =>
        Game.Me?.EquipData is { } bag
        && (
            bag.GetItemNum(autoActiveFashionId) >= needItemCnt
            || bag.GetAllEquipDatas()
                .Where(item => item.ConfigData?.EquipCfg?.FashionID == autoActiveFashionId)
                .GroupBy(item => item.ItemID)
                .Any(same => same.Count() >= needItemCnt)
        );

    static bool Holds(FashionActiveData? need, int count) => need != null && ActorHelper.GetItemNum((uint)need.ConditionParam1) >= count;

    public bool CheckCanActiveByGood(FashionInfo info) =>
        Game.Me != null
        && info is { IsActive: false, IsWearing: false, FashionActiveType: FashionActiveType.GoodActiveType }
        && Holds(info.FashionCfgData?.ActiveData, info.FashionCfgData!.ActiveData!.ConditionParam2);

    public bool CheckShowActiveBtn(FashionInfo info)
    {
        if (Game.Me == null || info is not { IsActive: false, IsWearing: false, FashionCfgData: { } cfg })
            return false;
        return cfg.FashionActiveType switch
        {
            FashionActiveType.MoneyActiveType or FashionActiveType.PvpAwardType => false,
            FashionActiveType.UnrealActiveType => Holds(cfg.ActiveData, 1),
            _ => Holds(cfg.ActiveData, cfg.ActiveData?.ConditionParam2 ?? 0),
        };
    }

    static bool OfOwnPage(FashionInfo info) => info.FashionType is WingFashionType or HorseFashionType;

    public bool CheckAllCanActive() => m_dictFashionInfoMaps.Values.Any(CheckCanActiveByGood);

    public bool CheckHaveCanUpStar() => m_dictFashionInfoMaps.Values.Any(info => info.IsCanUpStar());

    public bool CheckFashionNodeCanActive() =>
        m_dictFashionInfoMaps.Values.Any(info =>
            !OfOwnPage(info) && !Tables.CheckFashionIsRange(info.FashionType) && CheckCanActiveByGood(info)
        );

    public bool CheckFashionNodeHaveCanUpStar() => m_dictFashionInfoMaps.Values.Any(info => !OfOwnPage(info) && info.IsCanUpStar());

    public bool CheckCanActiveByFashionType(FashionType fashionType) =>
        GetFashionInfosByFashionType(fashionType).Exists(CheckCanActiveByGood);

    public bool CheckCanUpStarByFashionType(FashionType fashionType) =>
        GetFashionInfosByFashionType(fashionType).Exists(info => info.IsCanUpStar());

    /// <summary>Of the fashion that an item activates: one more would be wasted.</summary>
    public bool IsMaxStarByItemId(uint itemId, bool showTip)
    {
        bool isMax =
            Tables.GetGoodsConfig((int)itemId) is { ActiveFashionID: not 0 } goods
            && GetFashionInfoByFashionId(goods.ActiveFashionID)?.IsMaxStar() == true;
        if (isMax && showTip)
            Ui.Tip(ID_TIPS_FASHION_STAR_MAX);
        return isMax;
    }
}
