namespace GameLogic;

/// <summary>One supply of a territory.</summary>
public sealed partial class TerritoryResInfo;
