namespace GameLogic;

public sealed class FashionConfigData
{
    public FashionConfig? FashionConfig { get; set; }
    public byte ShowType => FashionConfig?.ShowType ?? 0;
    public FashionActiveData? ActiveData => FashionConfig?.ActiveData;
}
