/*
 * Checks that a battle is repeatable by running the same crowded fight several times and comparing
 * a hash of its state after each frame. Fight builds a new arena, lets the living actors cast in a
 * fixed order, steps the arena and stores what StateOf returns. One run uses visuals that throw on
 * every event, which must not change the outcome.
 */
using Xunit;
using ZylFixLib;
using static BattleCore.Tests.Skills.Arena;

namespace BattleCore.Tests.Skills;

public class ReplayTests
{
    private const int Frames = 400;

    /// <summary>Everybody draws random numbers, pushes, summons lightning and dies.</summary>
    [Fact]
    public void EqualSeedsGiveEqualBattlesWhateverTheScreenDoes()
    {
        ulong[] first = Fight(false);
        Assert.Equal(first, Fight(false));
        Assert.Equal(first, Fight(true));
        // Guards against a hash that stands still, which would make the comparisons above pass
        // without meaning.
        Assert.NotEqual(first[^1], first[Frames / 2]);
    }

    private static ulong[] Fight(bool withBrokenScreen)
    {
        // The knife flies with a random spread and random turns, so the path of the fight depends
        // on the order of draws.
        var knife = new SkillElemBullet();
        knife.m_bulletData.m_hitActorType = SkillBulletHitActorType.HitReflect;
        knife.m_bulletData.m_reflectEnemyCount = 3;
        knife.m_bulletData.m_fireGroup.m_autoDegreeCount = 3;
        knife.m_bulletData.m_fireGroup.m_degreeRandomDeltaMax = 40;
        knife.m_bulletData.m_flyBulletMoveMode.m_flyBulletMoveType = FlyBulletMoveType.MoveRandomChangeDir;
        knife.m_bulletData.m_flyBulletMoveMode.m_maxDegree = 90;
        knife.m_bulletData.m_flyBulletMoveMode.m_selectMinTime = FP.EN1;
        knife.m_bulletData.m_shootRange = 15;
        knife.m_impactData.m_shootId = 1;
        knife.m_impactData.m_ImpactType = SkillImpactType.HIT_BACKOFF;
        knife.m_impactData.m_backOffDist = FP.Half;
        // Answers the knife's hits by their id 1 and starts from the actor that was hit. Its own
        // id is 2, so it does not trigger itself.
        var lightning = On(SkillRepeatTriggleEvent.ShootEvent, 1, new SkillElemLightChain());
        lightning.m_chainData.m_position.m_targetType = SkillLightChainFireTarget.TriggerTarget;
        lightning.m_chainData.m_reflectCount = 2;
        lightning.m_impactData.m_shootId = 2;

        using var arena = new Arena((1, Cast(FP.Half, At(FP.EN1, knife), lightning)));
        if (withBrokenScreen)
        {
            arena.Host.ReportsExceptions = true;
            for (int type = 1; type <= 7; type++)
                arena.Context.visualFactory.RegVisualFactory(type, (_, _) => new BrokenVisual(), (_, _) => { });
        }
        var actors = new List<MonsterEntity>();
        // Fills six columns and four rows, two units apart, with the sides alternating by column:
        // i = 7 is a defender at (2, 2).
        for (int i = 0; i < 24; i++)
            actors.Add(arena.Add(i % 2 == 0 ? ActorEntitySide.SideAtk : ActorEntitySide.SideDef, i % 6 * 2, i / 6 * 2));
        var hashes = new ulong[Frames];
        for (int frame = 0; frame < Frames; frame++)
        {
            foreach (var actor in actors)
                if (!actor.IsDied)
                    actor.SkillCaster!.PlaySkill(1, null, false, false, false);
            arena.Step();
            hashes[frame] = StateOf(arena, actors);
        }
        // Makes sure that the run also covers deaths, not just movement and hits.
        Assert.Contains(actors, actor => actor.IsDied);
        return hashes;
    }

    /// <summary>
    /// Folds the random state, then the actors, then the bullets into one number. Raw fixed-point
    /// values are used, so a difference in the last bit shows. The order of folding matters, so a
    /// changed order of bullets also changes the hash.
    /// </summary>
    private static ulong StateOf(Arena arena, List<MonsterEntity> actors)
    {
        ulong hash = arena.Context.random.StateHash(14695981039346656037);
        // The dead stay in the hash with their position and a life of 0.
        foreach (var actor in actors)
            Add(actor.Position, actor.IsDied ? 0 : actor.ActorData.HP);
        foreach (var bullet in arena.Bullets)
            Add(bullet.transform.position, bullet.GetTypeId());
        return hash;

        void Add(TSVector pos, long value)
        {
            foreach (long part in new[] { pos.x.RawValue, pos.y.RawValue, pos.z.RawValue, value })
                hash = (hash ^ (ulong)part) * 1099511628211;
        }
    }

    private sealed class BrokenVisual : IEntityVisual
    {
        public void OnEntityEvent(int eventId) => throw new InvalidOperationException("no screen");
    }
}
