namespace GameLogic;

/// <summary>One spirit of a magic treasure.</summary>
public sealed class FaBaoHunLingInfo(CSFaBaoSpiritEntry entry)
{
    static FaBaoConfigMgr Tables => FaBaoConfigMgr.Instance;

    public uint m_GID => entry.GID;
    public uint m_faBaoSpiritID => entry.FaBaoSpiritID;
    public uint m_level => entry.Level;
    public float m_quilification => entry.Quilification;
    public FaBaoSpiritConfig? Row => Tables.GetFaBaoHunLingConfig((int)m_faBaoSpiritID);
    public ColorQuality Quality => (ColorQuality)(Row?.Quality ?? 0);
    public bool IsMaxQualityAndPrefix => Tables.GetNextQualityHunLingID((int)m_faBaoSpiritID, (int)Quality) == 0;

    /// <summary>On the way to the next quality.</summary>
    public int Score => (int)entry.Score;

    /// <summary>What it is worth to others.</summary>
    public int Worth => Score + (Tables.GetFaBaoHunLingUpQualityConfig((int)Quality)?.ProvideScore ?? 0);
    public IEnumerable<FaBaoSpiritAttrConfig> Echoes => Rows(entry.EchoAttrList.Take(entry.EchoAttrCnt));

    /// <summary>They count in one treasure only.</summary>
    public IEnumerable<FaBaoSpiritAttrConfig> Exclusives => Rows(entry.ExclusiveAttrList.Take(entry.ExclusiveAttrCnt));

    static IEnumerable<FaBaoSpiritAttrConfig> Rows(IEnumerable<int> ids) =>
        ids.Select(Tables.GetFaBaoHunLingAttrConfig).OfType<FaBaoSpiritAttrConfig>();

    /// <summary>Its level's attributes, as strong as its aptitude and quality make them.</summary>
    public List<ResAttrImpactData> AttributesAt(uint level) =>
        [
            .. (Tables.GetFaBaoHunLingLevelConfig((int)level)?.AttrList ?? [])
                .Where(attr => attr.DataType != 0)
                .Select(attr =>
                    AttrHelper.Data(attr.DataType, attr.AddType, attr.Value * (1 + m_quilification) * (1 + (Row?.UpQualityAttrRatio ?? 0)))
                ),
        ];

    public Step LevelUp =>
        new(
            m_level < Row?.LevelMax && Tables.GetFaBaoHunLingNextLevelConfig((int)m_level) != null,
            true,
            new(
                0,
                0,
                (CurrencyType)(Tables.GetFaBaoHunLingLevelConfig((int)m_level)?.NeedMoneyType ?? 0),
                Tables.GetFaBaoHunLingLevelConfig((int)m_level)?.NeedMoneyCnt ?? 0
            )
        );
}
