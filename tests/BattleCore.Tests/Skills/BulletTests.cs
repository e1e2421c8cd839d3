using BattleCore.Tests.Base;
using Xunit;
using ZylFixLib;
using static BattleCore.Tests.Skills.Arena;

namespace BattleCore.Tests.Skills;

public class BulletTests
{
    [Fact]
    public void AFanIsEvenAroundTheAim()
    {
        var bullet = new SkillElemBullet();
        bullet.m_bulletData.m_fireGroup.m_autoDegreeCount = 5;
        bullet.m_bulletData.m_fireGroup.m_autoDegreeDelta = 15;
        Assert.Equal([-30, -15, 0, 15, 30], Fire(bullet).Select(DegreeOf));
    }

    [Fact]
    public void ParallelBulletsSpreadAcrossTheirDirection()
    {
        var bullet = new SkillElemBullet();
        var group = bullet.m_bulletData.m_fireGroup;
        group.m_groupType = SkillBulletFireGroupType.DirFixed;
        group.m_fixedDir = [SkillFixedBulletDir.DirLeftRight, SkillFixedBulletDir.DirMax];
        group.m_fixDirParallelBulletNum = [3];
        bullet.m_bulletData.m_parallelBulletDist = FP.Half;
        bullet.m_bulletData.m_delayMove = 1;
        var bullets = Fire(bullet);
        Assert.Equal([-90, -90, -90, 90, 90, 90], bullets.Select(DegreeOf));
        Assert.Equal([-0.5, 0, 0.5, 0.5, 0, -0.5], bullets.Select(b => Math.Round((float)b.transform.position.z, 3)));
    }

    [Fact]
    public void ASequenceFiresOneVolleyMoreThanItsNumber()
    {
        var bullet = new SkillElemBullet();
        bullet.m_bulletData.m_seqTimeBulletNum = 2;
        bullet.m_bulletData.m_seqDistanceRatio = FP.Half;
        bullet.m_bulletData.m_shootRange = 40;
        using var arena = new Arena((1, Cast(FP.One, At(FP.Zero, Until(FP.One, bullet)))));
        arena.Add(ActorEntitySide.SideAtk, 0, 0).SkillCaster!.PlaySkill(1, null, false, true, false);
        var lives = new Dictionary<Bullet, int>();
        for (int i = 0; i < 150; i++)
        {
            arena.Step();
            foreach (var flying in arena.Bullets)
                lives[flying] = lives.GetValueOrDefault(flying) + 1;
        }
        Assert.Equal([120, 60, 30], lives.Values.Select(frames => (int)Math.Round(frames / 30.0) * 30));
    }

    [Theory]
    [InlineData(20, 10)]
    [InlineData(4, 4)]
    public void AnArcComesDownAtItsDestination(int maxHeight, int upwardSpeed)
    {
        var bullet = new SkillElemBullet();
        bullet.m_bulletData.m_hasGravity = true;
        bullet.m_bulletData.m_gravity = 20;
        bullet.m_bulletData.m_gravityHitDistance = 10;
        using var arena = new Arena((1, Cast(FP.One, At(FP.Zero, bullet))));
        arena.Host.SetParam(FuncIdDef.BulletMaxFlyHeight, maxHeight);
        arena.Add(ActorEntitySide.SideAtk, 0, 0).SkillCaster!.PlaySkill(1, null, false, true, false);
        var start = arena.Bullets[0].transform.position;
        arena.Step();
        Assert.Equal(start + new TSVector(0, upwardSpeed, 10) * arena.Context.deltaTime, arena.Bullets[0].transform.position);
        arena.Run(29);
        Assert.InRange((float)arena.Bullets[0].transform.position.z, 9.9f, 10.1f);
    }

    [Fact]
    public void EveryBulletMovesOncePerFrameWhenOthersEnd()
    {
        var shortOnes = new SkillElemBullet();
        shortOnes.m_bulletData.m_shootRange = 1;
        shortOnes.m_bulletData.m_fireGroup.m_autoDegreeCount = 2;
        shortOnes.m_bulletData.m_fireGroup.m_autoDegreeDelta = 90;
        var longOne = new SkillElemBullet();
        using var arena = new Arena((1, Cast(FP.One, At(FP.Zero, shortOnes), At(FP.Zero, longOne))));
        arena.Add(ActorEntitySide.SideAtk, 0, 0).SkillCaster!.PlaySkill(1, null, false, true, false);
        Assert.Equal(3, arena.Bullets.Count);
        var last = arena.Bullets[2];
        for (int i = 0; i < 5; i++)
        {
            FP before = last.transform.position.z;
            arena.Step();
            Assert.Equal(1f / 3, (float)(last.transform.position.z - before), 3);
        }
        Assert.Same(last, Assert.Single(arena.Bullets));
    }

    [Fact]
    public void ABulletBornOfAHitMovesInTheSameFrame()
    {
        var first = new SkillElemBullet();
        first.m_impactData.m_shootId = 1;
        var second = On(SkillRepeatTriggleEvent.ShootEvent, 1, new SkillElemBullet());
        second.m_impactData.m_shootId = 2;
        second.m_bulletData.m_position.m_type = SkillElemPositionType.FromCaster;
        using var arena = new Arena((1, Cast(FP.One, At(FP.Zero, first), second)));
        var caster = arena.Add(ActorEntitySide.SideAtk, 0, 0);
        arena.Add(ActorEntitySide.SideDef, 0, 3);
        caster.SkillCaster!.PlaySkill(1, null, false, true, false);
        while (arena.Bullets[0].m_shootId == 1)
            arena.Step();
        Assert.Equal(1f / 3, (float)(Assert.Single(arena.Bullets).transform.position - caster.Position with { y = 1 }).magnitude, 3);
    }

    [Fact]
    public void ABounceVisitsEachEnemyBeforeItComesBack()
    {
        var bullet = new SkillElemBullet();
        bullet.m_bulletData.m_hitActorType = SkillBulletHitActorType.HitReflect;
        bullet.m_bulletData.m_reflectEnemyCount = 2;
        bullet.m_bulletData.m_hitActorDamageRatio = FP.Half;
        using var arena = new Arena((1, Cast(FP.One, At(FP.Zero, bullet))));
        var caster = arena.Add(ActorEntitySide.SideAtk, 0, 0);
        var hits = new List<(int, long)>();
        var enemies = new[]
        {
            arena.Add(ActorEntitySide.SideDef, 0, 3),
            arena.Add(ActorEntitySide.SideDef, 3, 3),
            arena.Add(ActorEntitySide.SideDef, 3, 6),
        };
        for (int i = 0; i < enemies.Length; i++)
            Record(enemies[i], i, hits);
        caster.SkillCaster!.PlaySkill(1, null, false, true, false);
        arena.Run(60);
        Assert.Equal([(0, 100), (1, 50), (2, 25)], hits);
        Assert.Empty(arena.Bullets);
    }

    [Fact]
    public void AnActorIsHitWhenHeEntersTheWayNotWhileHeStaysInIt()
    {
        var bullet = new SkillElemBullet();
        bullet.m_bulletData.m_hitActorType = SkillBulletHitActorType.HitThrough;
        bullet.m_bulletData.m_initMoveSpeed = 2;
        bullet.m_bulletTestParam.m_type = SkillBulletTestType.SphereRay;
        bullet.m_bulletTestParam.m_radius = FP.Half;
        using var arena = new Arena((1, Cast(FP.One, At(FP.Zero, bullet))));
        var caster = arena.Add(ActorEntitySide.SideAtk, 0, 0);
        var hits = new List<(int, long)>();
        Record(arena.Add(ActorEntitySide.SideDef, 0, 3), 0, hits);
        caster.SkillCaster!.PlaySkill(1, null, false, true, false);
        arena.Run(100);
        Assert.Equal([(0, 100)], hits);
    }

    [Fact]
    public void AnAreaTicksAndGivesEachActorHisRest()
    {
        var area = new SkillElemShootPoint();
        area.m_shootPointLife.m_lifeType = SkillShootPointLifeType.LifeSepearte;
        area.m_shootPointLife.m_lifeTime = 3;
        area.m_shootFireCount.m_fireCount = 0;
        area.m_shootFireCount.m_fireInterval = FP.FromRaw(FP.L_ONE / 4);
        area.m_shootFireCount.m_minTargetImpactDurTime = 1;
        using var arena = new Arena((1, Cast(FP.One, At(FP.Zero, area))));
        var caster = arena.Add(ActorEntitySide.SideAtk, 0, 0);
        var hits = new List<(int, long)>();
        Record(arena.Add(ActorEntitySide.SideDef, 0, 1), 0, hits);
        caster.SkillCaster!.PlaySkill(1, null, false, true, false);
        arena.Run(89);
        Assert.Equal(3, hits.Count);
        Assert.Single(arena.Bullets);
        arena.Run(3);
        Assert.Empty(arena.Bullets);
    }

    [Fact]
    public void AnAreaThatEndsBeforeItsFirstTickStillFiresAndItsOldHandleEndsNoOther()
    {
        var area = new SkillElemShootPoint();
        area.m_shootFireCount.m_delayStart = 5;
        using var arena = new Arena((1, Cast(FP.One, At(FP.Zero, Until(FP.Half, area)))));
        var caster = arena.Add(ActorEntitySide.SideAtk, 0, 0);
        var hits = new List<(int, long)>();
        Record(arena.Add(ActorEntitySide.SideDef, 0, 1), 0, hits);
        caster.SkillCaster!.PlaySkill(1, null, false, true, false);
        var first = (ShootPointBullet)arena.Bullets[0];
        uint serial = first.m_sessSeq;
        arena.Run(14);
        Assert.Empty(hits);
        arena.Run(3);
        Assert.Single(hits);
        Assert.Empty(arena.Bullets);

        arena.Run(20);
        caster.SkillCaster.PlaySkill(1, null, false, true, false);
        Assert.Same(first, arena.Bullets[0]);
        arena.Context.bulletMgr.DestroyBindShootPointBullet(first, serial);
        arena.Step();
        Assert.Single(arena.Bullets);
    }

    [Fact]
    public void SlowedTimeIsForTheBulletsThatThreatenThePlayers()
    {
        using var arena = new Arena((1, Cast(FP.One, At(FP.Zero, new SkillElemBullet()))));
        arena.Add(ActorEntitySide.SideAtk, 0, 0).SkillCaster!.PlaySkill(1, null, false, true, false);
        arena.Add(ActorEntitySide.SideDef, 50, 0).SkillCaster!.PlaySkill(1, null, false, true, false);
        arena.Context.globalAttr.AddAttrData(BattleContextAttrType.ContextAttrBulletSpeed, FP.Half, 10);
        arena.Run(3);
        Assert.Equal([1.0, 0.5], arena.Bullets.Select(b => Math.Round((float)b.transform.position.z, 3)));
    }

    private static List<Bullet> Fire(SkillElemBullet bullet)
    {
        using var arena = new Arena((1, Cast(FP.One, At(FP.Zero, bullet))));
        arena.Add(ActorEntitySide.SideAtk, 0, 0).SkillCaster!.PlaySkill(1, null, false, true, false);
        // Pooled bullets lose their place with the battle, so the test looks at copies.
        return [.. arena.Bullets.Select(b => new BulletCopy(b))];
    }

    private static int DegreeOf(Bullet bullet) =>
        (int)Math.Round(Math.Atan2((float)bullet.transform.forward.x, (float)bullet.transform.forward.z) * 180 / Math.PI);

    internal static void Record(ActorEntity actor, int id, List<(int, long)> hits) =>
        actor.Event.AddEventListener<ActorEntity?, DamageInfo, SkillImpactData, SkillImpactSource?>(
            ActorEntityEventType.SkillImpacted,
            (_, damage, _, _) => hits.Add((id, damage.damage)),
            hits
        );

    private sealed class BulletCopy : Bullet
    {
        public BulletCopy(Bullet bullet)
        {
            InitEntity(bullet.Context);
            transform.SetInitPos(bullet.transform.position, bullet.transform.forward);
        }

        public override string name => "copy";

        public override int GetTypeId() => 0;

        public override void SelfDestroy() { }
    }
}
