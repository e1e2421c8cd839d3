namespace BattleCore;

/// <summary>One thing that a horde has left behind.</summary>
public class BeastTideCollectItemEntity(BattleContext context) : Entity(context)
{
    public override string name => nameof(BeastTideCollectItemEntity);

    public override int GetTypeId() => (int)EntityTypeDefine.EntityBeastTideCollectItem;
}
