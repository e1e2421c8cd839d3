/*
 * Computes which collision layers stop walkers and bullets, as masks with one bit per layer, and
 * which tag marks a player's own shields. Nothing is stored; results depend on the arguments
 * alone. Shields of all PvP sides lie on ColliderAtkBox, so a bullet needs both the mask and the
 * except tag to pass its own side's shields.
 */
namespace BattleCore;

/// <summary>Which colliders stop whom.</summary>
public static class ActorEntityLayer
{
    /// <summary>
    /// The boundary stops everyone; only boxes and water can be ignored.
    /// </summary>
    public static int GetActorWalkColliderLayerMask(bool ignoreBox, bool ignoreWater) =>
        Bit(BattleLayer.BounderLayer)
        | (ignoreBox ? 0 : Bit(BattleLayer.ColliderSceneBoxLayer))
        | (ignoreWater ? 0 : Bit(BattleLayer.ColliderSceneWater));

    public static int GetAllSceneColliderLayerMask() =>
        Bit(BattleLayer.WalkerLayer) | Bit(BattleLayer.BounderLayer) | Bit(BattleLayer.ColliderSceneBoxLayer);

    public static int GetMonsterEndPosColliderLayerMask() => Bit(BattleLayer.BounderLayer);

    /// <summary>
    /// The flag ignoreObstacle takes away the box bit only; ground and walls still count.
    /// </summary>
    public static int GetSceneColliderLayerMask(SkillBulletHitLayerMask data, bool ignoreObstacle) =>
        (data.m_maskGround ? Bit(BattleLayer.WalkerLayer) : 0)
        | (data.m_maskWall ? Bit(BattleLayer.BounderLayer) : 0)
        | (data.m_maskItem && !ignoreObstacle ? Bit(BattleLayer.ColliderSceneBoxLayer) : 0);

    /// <summary>What a bullet can hit besides actors: the scene and the shields of the other side.</summary>
    public static int GetBulletSceneColliderLayer(
        ActorEntitySideFilter battleSide,
        SkillBulletHitLayerMask mask,
        out int exceptTag,
        bool ignoreObstacle
    )
    {
        exceptTag = battleSide.GetExceptTag();
        return ShieldBit(battleSide) | GetSceneColliderLayerMask(mask, ignoreObstacle);
    }

    /// <summary>The layer, not its mask, of an actor's own shields.</summary>
    public static int GetShiledLayer(ActorEntitySide actorSide, out int colliderTag)
    {
        // SidePvp1, which is 3, gives tag 1; SideAtk and SideDef give 0.
        colliderTag = PvpTag(actorSide);
        if (actorSide == ActorEntitySide.SideDef)
            return BattleLayer.ColliderDefBox;
        // A side that is neither attacker, defender nor PvP has no shield layer and gets 0.
        return actorSide == ActorEntitySide.SideAtk || colliderTag != 0 ? BattleLayer.ColliderAtkBox : 0;
    }

    /// <summary>All players who fight each other share a layer; the tag tells their shields apart.</summary>
    internal static int PvpTag(ActorEntitySide side) =>
        side is >= ActorEntitySide.SidePvp1 and < ActorEntitySide.SidePvpMax ? (int)side - 2 : 0;

    private static int ShieldBit(ActorEntitySideFilter filter)
    {
        // Against SideAtk only the defenders' shields count; against SideDef or a PvP side it is
        // ColliderAtkBox.
        if (filter.m_filterEnemy)
            return Bit(filter.m_side == ActorEntitySide.SideAtk ? BattleLayer.ColliderDefBox : BattleLayer.ColliderAtkBox);
        return filter.m_side switch
        {
            ActorEntitySide.SideAtk => Bit(BattleLayer.ColliderAtkBox),
            ActorEntitySide.SideDef => Bit(BattleLayer.ColliderDefBox),
            _ => 0,
        };
    }

    /// <summary>
    /// Only the low five bits of the layer count: 3 gives 8, and so does 35.
    /// </summary>
    private static int Bit(int layer) => 1 << (layer & 31);
}
