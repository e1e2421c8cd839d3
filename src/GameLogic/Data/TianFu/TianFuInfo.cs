namespace GameLogic;

/// <summary>One talent.</summary>
public sealed partial class TianFuInfo;
