namespace GameLogic;

/// <summary>An item: a stack of the bag, a worn piece, or one made to be shown.</summary>
public sealed partial class GoodsInfo;
