/*
 * Tells the battle core's visual factory, for each entity type listed here, how to make the visual
 * of an entity and how to let go of it. Actors go through ActorManager, bullets through a memory
 * pool per visual class, items are created for their entity and destroyed, and the level logic
 * borrows the one visual that BattleSys owns. The two delegates of a type belong together, because
 * the casts when freeing rely on what the creating one returned.
 */
using Bullet = BattleCore.Bullet;
using EntityTypeDefine = BattleCore.EntityTypeDefine;

namespace GameLogic;

/// <summary>Which class shows which kind of entity.</summary>
public static class ZylEntityVisualFactory
{
    public static void ApplyEntityVisualFactoru(BattleCore.EntityVisualFactory factory)
    {
        // These kinds share one pair of delegates; the type id is passed on to ActorManager along
        // with the entity.
        foreach (
            var type in (ReadOnlySpan<EntityTypeDefine>)
                [
                    EntityTypeDefine.EntityHero,
                    EntityTypeDefine.EntityMonster,
                    EntityTypeDefine.EntityPet,
                    EntityTypeDefine.EntityShadowPlayer,
                    EntityTypeDefine.EntitySummonPet,
                    EntityTypeDefine.EntityPuppetPlayer,
                ]
        )
            factory.RegVisualFactory((int)type, CreateActorVisual, FreeActorVisual);
        RegBullet<BattleCore.FlyBullet, FlyBulletVisual>(factory, EntityTypeDefine.EntityFlyBullet);
        RegBullet<BattleCore.RayBullet, RayBulletVisual>(factory, EntityTypeDefine.EntityRayBullet);
        RegBullet<BattleCore.ShootPointBullet, ShootPointBulletVisual>(factory, EntityTypeDefine.EntityShootPointBullet);
        RegBullet<BattleCore.LightChainBullet, LightChainBulletVisual>(factory, EntityTypeDefine.EntityLightChainBullet);
        factory.RegVisualFactory(
            (int)EntityTypeDefine.EntityMapItem,
            static (_, entity) => LevelItemVisual.Create((LevelItemEntity)entity),
            static (_, visual) => ((LevelItemVisual)visual).Destroy()
        );
        factory.RegVisualFactory(
            (int)EntityTypeDefine.EntityMapCollectItem,
            static (_, entity) => CollectItemVisuall.Create((CollectItemEntity)entity),
            static (_, visual) => ((CollectItemVisuall)visual).Destroy()
        );
        factory.RegVisualFactory(
            (int)EntityTypeDefine.EntityBeastTideCollectItem,
            static (_, entity) => BeastTideCollectItemVisMgr.Instance.Create((BattleCore.BeastTideCollectItemEntity)entity),
            static (_, visual) => ((BeastTideCollectItemVisuall)visual).Destroy()
        );
        // Freeing does nothing, since the visual belongs to BattleSys and is handed out again for
        // the next level logic.
        factory.RegVisualFactory((int)EntityTypeDefine.BattleLevelLogic, CreateBattleLevelLogicVisual, static (_, _) => { });
    }

    /// <summary>
    /// An entity that is no ActorEntity gets null, hence no visual.
    /// </summary>
    static IEntityVisual? CreateActorVisual(int typeId, Entity entity) =>
        entity is ActorEntity actor ? ActorManager.Instance.CreateActor(typeId, actor) : null;

    static void FreeActorVisual(int typeId, IEntityVisual visual)
    {
        if (visual is GameActor actor)
            ActorManager.Instance.DestroyActor(actor);
    }

    /// <summary>
    /// Hands out the same instance each time and only sets its owner anew; the skill editor gets
    /// none.
    /// </summary>
    static IEntityVisual? CreateBattleLevelLogicVisual(int typeId, Entity entity)
    {
        if (GameRuntime.IsSkillEditor)
            return null;
        BattleSys.Instance.LogicVisual.SetOwner(entity);
        return BattleSys.Instance.LogicVisual;
    }

    /// <summary>
    /// The lambdas capture nothing: the type arguments alone select the pool and the cast. A type
    /// registered with the wrong bullet class therefore fails with an invalid cast when its first
    /// entity is shown.
    /// </summary>
    static void RegBullet<TBullet, TVisual>(BattleCore.EntityVisualFactory factory, EntityTypeDefine type)
        where TBullet : Bullet
        where TVisual : BulletVisual<TBullet>, new() =>
        factory.RegVisualFactory(
            (int)type,
            static (_, entity) =>
            {
                // Create runs on each allocation, because a pooled visual has to be tied to its
                // new bullet.
                var visual = GameMemPool<TVisual>.Instance.Alloc();
                visual.Create((TBullet)entity);
                return visual;
            },
            static (_, visual) => GameMemPool<TVisual>.Instance.Free(visual as TVisual)
        );
}
