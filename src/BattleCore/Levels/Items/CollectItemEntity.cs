namespace BattleCore;

/// <summary>What a player is picking up; the levels that lay such things out are still to come.</summary>
public class CollectItemEntity
{
    public uint ItemId;
    public FP BeginCollectTime;
}
