/*
 * Checks how bullets, shields and beams deal with walls and with actors of either side. Each test
 * places walls and actors, lets BulletTests.Record collect the hits as pairs of a tag and a damage
 * amount, plays the skill and steps the arena. Since the tag names the actor, an expected list
 * also shows who was spared.
 */
using BattleCore.Physics2D;
using Xunit;
using ZylFixLib;
using static BattleCore.Tests.Skills.Arena;

namespace BattleCore.Tests.Skills;

public class SceneTests
{
    [Fact]
    public void ABulletBouncesAsOftenAsItMayAndItsLastWallIsAnEvent()
    {
        var bullet = new SkillElemBullet();
        // One bounce is allowed, and it halves the damage of 100. The bullet turns at the wall in
        // front and comes back past the caster, so the second wall is the one that ends it.
        bullet.m_bulletData.m_sceneReflectCount = 1;
        bullet.m_bulletData.m_hitSceneDamageRatio = FP.Half;
        bullet.m_impactData.m_shootId = 4;
        // Listens for ground or wall hits with id 4, the id given to the bullet.
        var splash = On(SkillRepeatTriggleEvent.HitSceneEvent, 4, new SkillElemShootPoint());
        splash.m_position.m_type = SkillElemPositionType.FromHitPoint;
        splash.m_shootPointLife.m_lifeType = SkillShootPointLifeType.LifeSepearte;
        splash.m_shootPointLife.m_lifeTime = FP.EN1;
        using var arena = new Arena((1, Cast(FP.One, At(FP.Zero, bullet), splash)));
        AddWall(arena, 0, 5);
        AddWall(arena, 0, -5);
        var caster = arena.Add(ActorEntitySide.SideAtk, 0, 0);
        var hits = new List<(int, long)>();
        BulletTests.Record(arena.Add(ActorEntitySide.SideDef, 0, -2), 0, hits);
        BulletTests.Record(arena.Add(ActorEntitySide.SideDef, 2, -4), 1, hits);
        caster.SkillCaster!.PlaySkill(1, null, false, true, false);
        arena.Run(14);
        // The wall is centred at 5 and is 1 deep, so its face is at 4.5 and the bullet must not
        // get past that.
        Assert.InRange((float)arena.Bullets[0].transform.position.z, 4.4f, 4.5f);
        Assert.Empty(hits);
        arena.Run(20);
        // The actor at z = -2 stops the returning bullet, so it gets the halved 50 and the one
        // further back gets nothing.
        Assert.Equal([(0, 50)], hits);
        Assert.Empty(arena.Bullets);

        // Without anyone in the way the second wall ends the bullet and splashes on who stands near it.
        arena.Context.actorMgr.DestroyActor(arena.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef)[0]);
        hits.Clear();
        caster.SkillCaster.PlaySkill(1, null, false, true, false);
        arena.Run(60);
        // The splash deals the full 100: the halving belongs to the bullet and is not handed on to
        // the element it triggers.
        Assert.Equal([(1, 100)], hits);
    }

    /// <summary>
    /// The caster stands at z = -1 and the offset of 3 puts the bullet at z = 2, already beyond the
    /// wall that fills 0.5 to 1.5. It must still end without reaching the actor at z = 3, so the
    /// way from the caster to the starting point counts too.
    /// </summary>
    [Fact]
    public void NobodyIsHitThroughAWall()
    {
        var bullet = new SkillElemBullet();
        bullet.m_bulletData.m_position.m_posOffset = new TSVector(0, 0, 3);
        using var arena = new Arena((1, Cast(FP.One, At(FP.Zero, bullet))));
        AddWall(arena, 0, 1);
        var hits = new List<(int, long)>();
        BulletTests.Record(arena.Add(ActorEntitySide.SideDef, 0, 3), 0, hits);
        arena.Add(ActorEntitySide.SideAtk, 0, -1).SkillCaster!.PlaySkill(1, null, false, true, false);
        arena.Run(30);
        Assert.Empty(hits);
        Assert.Empty(arena.Bullets);
    }

    /// <summary>
    /// The shield is cast first by an actor at z = 4, between the attacker and the recorded actor
    /// at z = 7. Held by a defender it stops the bullet; held by the attacker's own side it lets
    /// the bullet through.
    /// </summary>
    [Theory]
    [InlineData(ActorEntitySide.SideDef, 0)]
    [InlineData(ActorEntitySide.SideAtk, 1)]
    public void AShieldStopsTheBulletsOfTheOtherSideOnly(ActorEntitySide owner, int expectedHits)
    {
        var shield = new SkillElemShootPoint { m_disableImpact = true };
        shield.m_shootTestParam.m_range.m_radiusOut = 1;
        using var arena = new Arena((1, Cast(FP.One, At(FP.Zero, new SkillElemBullet()))), (2, Attach(shield)));
        var hits = new List<(int, long)>();
        arena.Add(owner, 0, 4).SkillCaster!.PlaySkill(2, null, false, true, false);
        BulletTests.Record(arena.Add(ActorEntitySide.SideDef, 0, 7), 0, hits);
        arena.Add(ActorEntitySide.SideAtk, 0, 0).SkillCaster!.PlaySkill(1, null, false, true, false);
        arena.Run(40);
        Assert.Equal(expectedHits, hits.Count);
    }

    [Fact]
    public void ABeamGrowsToTheWallAndEndsWithItsElement()
    {
        var beam = Until(FP.One, At(FP.Zero, new SkillElemBullet()));
        beam.m_bulletData.m_bulletType = SkillBulletType.RayBullet;
        beam.m_bulletTestParam.m_hasShootPoint = true;
        beam.m_bulletTestParam.m_shootTestParam.m_type = SkillShootTestType.SHOOTTEST_DYNAMIC_RAY;
        beam.m_bulletTestParam.m_shootFireCount.m_fireCount = 0;
        // A pause of 10 s between hits on the same target is longer than the test, so the actor in
        // the beam is hit once.
        beam.m_bulletTestParam.m_shootFireCount.m_minTargetImpactDurTime = 10;
        using var arena = new Arena((1, Cast(2, beam)));
        AddWall(arena, 0, 6);
        // Tag 0 stands in the beam, tag 1 behind the wall and tag 2 beside the beam.
        var hits = new List<(int, long)>();
        BulletTests.Record(arena.Add(ActorEntitySide.SideDef, 0, 4), 0, hits);
        BulletTests.Record(arena.Add(ActorEntitySide.SideDef, 0, 8), 1, hits);
        BulletTests.Record(arena.Add(ActorEntitySide.SideDef, 3, 3), 2, hits);
        arena.Add(ActorEntitySide.SideAtk, 0, 0).SkillCaster!.PlaySkill(1, null, false, true, false);
        arena.Run(5);
        // After five frames the beam has not yet grown as far as z = 4.
        Assert.Empty(hits);
        arena.Run(22);
        Assert.Equal([(0, 100)], hits);
        Assert.Equal(5.49f, (float)arena.Bullets[0].transform.position.z, 2);
        // Frame 33 is past the element's end at 1 s, while the skill itself would last 2 s; the
        // beam follows the element.
        arena.Run(6);
        Assert.Empty(arena.Bullets);
    }

    /// <summary>
    /// The position is the centre of a box 10 wide along x and 1 deep along z, so its faces lie
    /// half a unit before and behind z.
    /// </summary>
    private static void AddWall(Arena arena, FP x, FP z) =>
        arena.Context.world.AddBoxCollider(
            "wall",
            new TSVector2(x, z),
            TSVector2.right,
            new TSVector2(10, 1),
            BattleLayer.BounderLayer,
            BodyType.Static,
            0
        );
}
