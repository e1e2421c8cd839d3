using BattleCore.Tests.Base;
using Xunit;
using ZylFixLib;
using static BattleCore.Tests.Skills.Arena;

namespace BattleCore.Tests.Skills;

public class TriggerTests
{
    [Fact]
    public void BattleStartSkillsFireOneAfterAnotherAndOnceAStack()
    {
        using var arena = new Arena((1, Attach(StartRule(), SelfArea())), (2, Attach(StartRule(), SelfArea())));
        var first = arena.Add(ActorEntitySide.SideAtk, 0, 0);
        var second = arena.Add(ActorEntitySide.SideAtk, 50, 0);
        var enemies = new[] { arena.Add(ActorEntitySide.SideDef, 0, 1), arena.Add(ActorEntitySide.SideDef, 50, 1) };
        first.SkillCaster!.PlaySkill(1, null, false, true, false);
        for (int i = 0; i < 3; i++)
            second.SkillCaster!.PlaySkill(2, null, false, true, false);
        var times = new List<(int, int)>();
        for (int i = 0; i < 2; i++)
        {
            int player = i;
            enemies[i]
                .Event.AddEventListener<ActorEntity?, DamageInfo, SkillImpactData, SkillImpactSource?>(
                    ActorEntityEventType.SkillImpacted,
                    (_, _, _, _) => times.Add((player, (int)Math.Round((float)arena.Now * 30))),
                    this
                );
        }
        int count = 0;
        first.SkillCaster.RepeatTriggerMgr.TriggerStartBattle(ref count);
        second.SkillCaster!.RepeatTriggerMgr.TriggerStartBattle(ref count);
        arena.Run(120);
        Assert.Equal(2, count);
        Assert.Equal([(0, 15), (1, 30), (1, 60), (1, 90)], times);
    }

    [Fact]
    public void AnotherSkillsHitsFireUntilTheSkillIsForgotten()
    {
        // Skill 2 answers the hits of all skills but the main one and itself.
        using var arena = new Arena(
            (1, Attach(Area(1))),
            (2, Attach(On(SkillRepeatTriggleEvent.SkillShootEvent, 0, Area(7), global: true))),
            (3, Attach(Area(3)))
        );
        var caster = arena.Add(ActorEntitySide.SideAtk, 0, 0).SkillCaster!;
        caster.MainSkillId = 1;
        var hits = new List<(int, long)>();
        BulletTests.Record(arena.Add(ActorEntitySide.SideDef, 0, 1), 0, hits);
        caster.PlaySkill(2, null, false, true, false);
        Assert.Equal(1, HitsOf(1));
        Assert.Equal(2, HitsOf(3));
        caster.RepeatTriggerMgr.DestroyRepeatSkill(2);
        Assert.Equal(1, HitsOf(3));

        int HitsOf(uint skill)
        {
            hits.Clear();
            caster.StopAttachSkill(skill);
            arena.Run(2);
            caster.PlaySkill(skill, null, false, true, false);
            arena.Run(10);
            return hits.Count;
        }
    }

    [Fact]
    public void AForgottenSkillCanBeLearntAgain()
    {
        const uint entry = 9;
        using var arena = new Arena(
            (1, Attach(Area(1))),
            (2, Attach(On(SkillRepeatTriggleEvent.SkillShootEvent, 0, Area(7), global: true)))
        );
        arena.Host.SetRows(
            new RandomSkillLibraryConfig
            {
                ID = entry,
                Type = (byte)RandomSkillType.AttachSkillIDType,
                SkillID = 2,
            }
        );
        var hero = arena.Add(ActorEntitySide.SideAtk, 0, 0);
        var hits = new List<(int, long)>();
        BulletTests.Record(arena.Add(ActorEntitySide.SideDef, 0, 1), 0, hits);
        hero.ProcessLibrarySkill(entry, true);
        Assert.Equal(2, Hits());
        hero.ForgetLibrarySkill(entry);
        Assert.Equal(1, Hits());
        hero.ProcessLibrarySkill(entry, true);
        Assert.Equal(2, Hits());

        int Hits()
        {
            hits.Clear();
            hero.SkillCaster!.StopAttachSkill(1);
            hero.SkillCaster.PlaySkill(1, null, false, true, false);
            arena.Run(10);
            return hits.Count;
        }
    }

    [Fact]
    public void ARockBreaksOverWhoeverStandsStill()
    {
        var rule = At(FP.Zero, new SkillElemRuleEvent { m_eventType = SkillRuleEventType.RuleHitGroundEvnet });
        (rule.m_triggerHitScene.m_shootId, rule.m_triggerHitScene.m_type, rule.m_triggerHitScene.m_range) = (
            1,
            SkillElemRulePositionType.FromLockTargetPos,
            0
        );
        var chip = On(SkillRepeatTriggleEvent.HitSceneEvent, 1, new SkillElemBullet());
        chip.m_layerMask.m_maskActor = false;
        (chip.m_bulletData.m_position.m_type, chip.m_bulletData.m_position.m_fireDir) = (
            SkillElemPositionType.FromHitPoint,
            SkillBulletFireDir.FireAsNearEnemy
        );
        (chip.m_bulletData.m_fireGroup.m_autoDegreeCount, chip.m_bulletData.m_fireGroup.m_autoDegreeDelta) = (4, 90);
        using var arena = new Arena((1, Cast(FP.One, rule, chip)));
        var caster = arena.Add(ActorEntitySide.SideAtk, 0, 0);
        caster.SkillCaster!.PlaySkill(1, arena.Add(ActorEntitySide.SideDef, 0, 4), false, true, false);
        arena.Run(6);
        Assert.Equal(4, arena.Bullets.Select(bullet => bullet.transform.position).Distinct().Count());
    }

    [Fact]
    public void ADeadCastersLastBulletsStillFireWhatTheyTrigger()
    {
        var bullet = new SkillElemBullet();
        bullet.m_impactData.m_shootId = 1;
        var splash = On(SkillRepeatTriggleEvent.ShootEvent, 1, Area(2));
        splash.m_position.m_type = SkillElemPositionType.FromTarget;
        using var arena = new Arena((1, Cast(FP.One, At(FP.Zero, bullet), splash)));
        var caster = arena.Add(ActorEntitySide.SideAtk, 0, 0);
        arena.Add(ActorEntitySide.SideDef, 0, 4);
        caster.SkillCaster!.PlaySkill(1, null, false, true, false);
        var triggers = caster.SkillCaster.RepeatTriggerMgr;
        arena.Run(2);
        arena.Context.actorMgr.DestroyActor(caster);
        Assert.False(triggers.m_destroy);
        arena.Run(30);
        Assert.True(triggers.m_destroy);
        Assert.Empty(arena.Bullets);
    }

    [Fact]
    public void RulesThatRaiseEachOtherForEverAreCut()
    {
        SkillElemRuleEvent Again(int from, byte to)
        {
            var rule = On(
                SkillRepeatTriggleEvent.ShootEvent,
                from,
                new SkillElemRuleEvent { m_eventType = SkillRuleEventType.RuleHitRandomTriggerHit }
            );
            rule.m_hitRandomTriggerHit.m_random = 1;
            rule.m_hitRandomTriggerHit.m_shootId = to;
            return rule;
        }
        using var arena = new Arena((1, Attach(Area(1), Again(1, 2), Again(2, 1))));
        var hits = new List<(int, long)>();
        var caster = arena.Add(ActorEntitySide.SideAtk, 0, 0).SkillCaster!;
        BulletTests.Record(arena.Add(ActorEntitySide.SideDef, 0, 1), 0, hits);
        caster.PlaySkill(1, null, false, true, false);
        arena.Run(5);
        Assert.Single(hits);
    }

    [Fact]
    public void AnElementThatAnswersItsOwnHitsIsLeftOut()
    {
        using var arena = new Arena((1, Attach(On(SkillRepeatTriggleEvent.ShootEvent, 1, Area(1)), Area(1))));
        var hits = new List<(int, long)>();
        var caster = arena.Add(ActorEntitySide.SideAtk, 0, 0).SkillCaster!;
        BulletTests.Record(arena.Add(ActorEntitySide.SideDef, 0, 1), 0, hits);
        caster.PlaySkill(1, null, false, true, false);
        arena.Run(30);
        Assert.Single(hits);
    }

    [Fact]
    public void LightningJumpsToTheNearestAndBackWhenNobodyIsLeft()
    {
        var chain = new SkillElemLightChain();
        chain.m_chainData.m_reflectCount = 3;
        chain.m_chainData.m_moveNodeTime = FP.EN1;
        chain.m_chainData.m_position.m_targetType = SkillLightChainFireTarget.RandomTarget;
        using var arena = new Arena((1, Cast(FP.One, At(FP.Zero, chain))));
        var caster = arena.Add(ActorEntitySide.SideAtk, 0, 0).SkillCaster!;
        var hits = new List<(int, long)>();
        BulletTests.Record(arena.Add(ActorEntitySide.SideDef, 0, 6), 0, hits);
        BulletTests.Record(arena.Add(ActorEntitySide.SideDef, 0, 2), 1, hits);
        caster.PlaySkill(1, null, false, true, false);
        arena.Run(20);
        Assert.Equal([(1, 100), (0, 100), (1, 100)], hits);
    }

    [Fact]
    public void APresentationThatThrowsChangesNothing()
    {
        var effect = At(FP.Zero, Until(FP.Half, new SkillElemEffect()));
        using var arena = new Arena((1, Cast(FP.One, effect, At(FP.Zero, new SkillElemBullet()))));
        arena.Host.ReportsExceptions = true;
        var caster = arena.Add(ActorEntitySide.SideAtk, 0, 0).SkillCaster!;
        caster.PlaySkill(1, null, false, true, false);
        caster.SkillPlayData!.VisualInterface.OnHandleStop = _ => throw new InvalidOperationException("no effect");
        arena.Run(40);
        Assert.Equal(0u, caster.CurrSkillId);
        Assert.Equal("[Exception]SkillPlayVisualInterface.OnHandleStop. skillId:1.", Assert.Single(arena.Host.Exceptions));
    }

    private static SkillElemShootPoint Area(int shootId)
    {
        var area = new SkillElemShootPoint();
        area.m_impactData.m_shootId = shootId;
        area.m_shootPointLife.m_lifeType = SkillShootPointLifeType.LifeSepearte;
        area.m_shootPointLife.m_lifeTime = FP.EN1;
        return area;
    }

    private static SkillElemRuleEvent StartRule()
    {
        var rule = On(
            SkillRepeatTriggleEvent.TriggerStartBattle,
            0,
            new SkillElemRuleEvent { m_eventType = SkillRuleEventType.RuleSelfTrigger }
        );
        rule.m_triggleRepeat.m_startBattleDelayTime = FP.Half;
        rule.m_selfTriggerEvent.m_triggerSelfId = 9;
        return rule;
    }

    private static SkillElemShootPoint SelfArea()
    {
        var area = On(SkillRepeatTriggleEvent.TriggerSelf, 0, Area(1));
        area.m_triggleRepeat.m_triggerSelfId = 9;
        return area;
    }
}
