namespace GameLogic;

/// <summary>What changes of a fashion.</summary>
public sealed record FashionInfoParam(uint m_fashionID, bool m_isWearing, bool m_isActive, uint m_fashionStar, uint m_fashionEndTime);

/// <summary>A fashion of the tables, whether the player has it or not.</summary>
public sealed class FashionInfo
{
    public FashionConfigData? FashionCfgData { get; set; }
    public uint FashionID { get; set; }
    public bool IsWearing { get; set; }
    public bool IsActive { get; set; }
    public uint FashionStar { get; set; }
    public uint FashionEndTime { get; set; }

    public FashionType FashionType => FashionCfgData?.FashionType ?? 0;
    public FashionActiveType FashionActiveType => FashionCfgData?.FashionActiveType ?? 0;

    public void UpdateInfo(FashionInfoParam? param)
    {
        if (param == null)
            return;
        FashionID = param.m_fashionID;
        IsWearing = param.m_isWearing;
        IsActive = param.m_isActive;
        FashionStar = param.m_fashionStar;
        FashionEndTime = param.m_fashionEndTime;
        (FashionCfgData ??= new()).UpdateData(FashionID, FashionStar);
    }

    /// <summary>What is sold can be had at any time; for the rest its goods must be there.</summary>
    public bool CanActive() =>
        !IsActive
        && FashionActiveType != FashionActiveType.PvpAwardType
        && (
            FashionActiveType == FashionActiveType.MoneyActiveType
            || Game.Me?.FashionData.CheckCanActiveFashion((uint)(FashionCfgData?.ActiveData?.ConditionParam1 ?? 0), ItemsToActivate) == true
        );

    /// <summary>What it is sold for; none: it is not for sale.</summary>
    public (CurrencyType Money, long Sum) Price =>
        FashionActiveType is FashionActiveType.MoneyActiveType or FashionActiveType.UnrealActiveType
        && FashionCfgData?.ActiveData is { } need
            ? ((CurrencyType)need.ConditionParam2, need.ConditionParam3)
            : default;

    uint ItemsToActivate =>
        FashionActiveType == FashionActiveType.GoodActiveType ? (uint)Math.Max(1, FashionCfgData?.ActiveData?.ConditionParam2 ?? 1) : 1;

    // ---- stars
    public bool IsCanUpStarType() =>
        FashionCfgData != null && FashionActiveType is not (FashionActiveType.UnrealActiveType or FashionActiveType.PvpAwardType);

    public bool IsMaxStar() =>
        FashionCfgData is not { UpQualityConsumeItemId: not 0 }
        || ItemConfigMgr.Instance.GetFashionUpQualityConfig(FashionID, FashionStar + 1) == null;

    /// <summary>As many as its table describes.</summary>
    public int MostStars
    {
        get
        {
            uint most = 1;
            while (ItemConfigMgr.Instance.GetFashionUpQualityConfig(FashionID, most + 1) != null)
                most++;
            return (int)most;
        }
    }

    public bool IsCanUpStar() => IsCanUpStarType() && IsActive && !IsMaxStar() && CheckUpStarCost(false);

    public bool CheckUpStarCost(bool ShowTips)
    {
        if (FashionCfgData is not { } cfg)
            return false;
        bool pays =
            ActorHelper.GetItemNum(cfg.UpQualityConsumeItemId) >= cfg.UpQualityConsumeItemCnt
            || cfg.UpQualityOtherConsumeItemId != 0
                && ActorHelper.GetItemNum(cfg.UpQualityOtherConsumeItemId) >= cfg.UpQualityOtherConsumeItemCnt;
        if (!pays && ShowTips)
            Ui.Tip(ID_TIPS_FASHION_NO_ITEM_UP_STAR);
        return pays;
    }
}
