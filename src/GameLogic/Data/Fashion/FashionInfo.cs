namespace GameLogic;

/// <summary>A fashion that the role knows.</summary>
public sealed class FashionInfo
{
    public FashionConfigData? FashionCfgData { get; set; }
    public bool IsWearing { get; set; }
    public bool IsActive { get; set; }
    public bool CanActive() => false;
}
