namespace GameLogic;

/// <summary>One participant of the arena.</summary>
public sealed partial class LordInfoData;
