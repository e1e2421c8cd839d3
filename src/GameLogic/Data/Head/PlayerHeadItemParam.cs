namespace GameLogic;

/// <summary>An entry of the head settings.</summary>
public sealed partial class PlayerHeadItemParam;
