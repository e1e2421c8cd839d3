namespace GameLogic;

/// <summary>One spirit of a magic treasure.</summary>
public sealed partial class FaBaoHunLingInfo;
