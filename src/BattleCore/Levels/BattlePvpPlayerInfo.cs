namespace BattleCore;

/// <summary>A player's state in a duel.</summary>
public sealed partial class BattlePvpPlayerInfo;
