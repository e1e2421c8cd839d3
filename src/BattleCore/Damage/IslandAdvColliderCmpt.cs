namespace BattleCore;

/// <summary>Tells the island adventure which of its things a member of the band touches; elsewhere nothing can be touched.</summary>
public sealed class IslandAdvColliderCmpt : ColliderBaseCmpt
{
    private BattleIslandAdventureLevelLogic? Logic => Context.logic as BattleIslandAdventureLevelLogic;

    public override ActorEntity? CheckColliderActor()
    {
        foreach (ActorEntity item in Logic?.Items.Monsters ?? [])
        {
            if (!ActorEntityHelper.IsDied(item) && item.ColliderEnable && Meets(item))
                return item;
        }
        return null;
    }

    public override void OnColliderByActor(ActorEntity collider) => Logic?.OnColliderByActor(OwnActor, collider);

    /// <summary>Gates and walls are as wide as they say, all others round.</summary>
    private bool Meets(ActorEntity item)
    {
        IslandAdvExtraData? extra = item.CreateData.m_monsterParam is { m_haveIslandAdvData: true } param
            ? param.m_islandAdvExtraData
            : null;
        return extra != null && extra.ColliderX != FP.Zero && extra.ColliderY != FP.Zero
            ? Context.actorMgr.Physics.BoxOverlapActor(item.Position, extra.ColliderX, extra.ColliderY, item.Forward, OwnActor)
            : Touches(item);
    }
}
