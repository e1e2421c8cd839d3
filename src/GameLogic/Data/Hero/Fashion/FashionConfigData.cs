namespace GameLogic;

/// <summary>What the tables say of a fashion and of its present star.</summary>
public sealed class FashionConfigData
{
    public FashionConfig? FashionConfig { get; set; }
    public FashionUpQualityConfig? FashionUpQualityConfig { get; set; }

    public void UpdateData(uint fashionId, uint fashionStar)
    {
        FashionConfig = ItemConfigMgr.Instance.GetFashionConfig(fashionId);
        FashionUpQualityConfig = ItemConfigMgr.Instance.GetFashionUpQualityConfig(fashionId, Math.Max(1, fashionStar));
    }

    public string FashionName => FashionConfig?.Name ?? "";
    public string Description => FashionConfig?.Description ?? "";
    public byte ShowType => FashionConfig?.ShowType ?? 0;
    public FashionType FashionType => (FashionType)(FashionConfig?.FashionType ?? 0);
    public uint FashionDuration => FashionConfig?.Duration ?? 0;
    public byte FashionQuality => FashionConfig?.Quality ?? 1;

    public string FashionIcon =>
        (Game.Me?.BodyType ?? RoleBodyType.ROLE_BODY_MALE) switch
        {
            RoleBodyType.ROLE_BODY_MALE => FashionConfig?.IconMale ?? "",
            RoleBodyType.ROLE_BODY_FEMALE => FashionConfig?.IconFemale ?? "",
            _ => "",
        };

    // ---- activating
    public FashionActiveData? ActiveData => FashionConfig?.ActiveData;
    public FashionActiveType FashionActiveType => (FashionActiveType)(ActiveData?.ActiveType ?? 0);
    public int ActiveMoneyType => ActiveData?.ConditionParam2 ?? (int)CurrencyType.CURRENCY_GOLD;
    public int ActiveMoneyNum => ActiveData?.ConditionParam3 ?? 0;

    // ---- the star: one of the two materials pays for the next
    public ResAttrImpactData[]? ImpactData => FashionUpQualityConfig?.ImpactData;
    public uint UpQualityConsumeItemId => FashionUpQualityConfig?.ConsumeItemID ?? 0;
    public uint UpQualityConsumeItemCnt => FashionUpQualityConfig?.ConsumeItemNum ?? 0;
    public uint UpQualityOtherConsumeItemId => FashionUpQualityConfig?.OtherConsumeItemID ?? 0;
    public uint UpQualityOtherConsumeItemCnt => FashionUpQualityConfig?.OtherConsumeItemNum ?? 0;
}
