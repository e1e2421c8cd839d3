namespace BattleCore;

/// <summary>What fallen hordes leave behind; the levels that drop it are still to come.</summary>
public sealed class BeastTideCollectItemMgr;
