/*
 * Plays single skill elements in an arena and checks their timing, their count and their effect on
 * actors. Most tests build an element with the Arena helpers At, Until and On, wrap it with Cast,
 * start it through PlaySkill and step the arena by frames. Elements made with On wait for an event
 * with a matching id from another element. The handle and summon tests call their classes
 * directly, and CountingHandle logs the callbacks it receives.
 */
using Xunit;
using ZylFixLib;
using static BattleCore.Tests.Skills.Arena;

namespace BattleCore.Tests.Skills;

public class ElementTests
{
    /// <summary>
    /// A flight of 0.4 s under gravity 20 peaks at 20 * 0.4 * 0.4 / 8 = 0.4. Seven frames are one
    /// of aiming and six of flight, which is half of the twelve, so the actor is at the top and
    /// halfway to z = 4. Fourteen frames are enough to land exactly on the target.
    /// </summary>
    [Fact]
    public void AJumpRisesAndLandsInTime()
    {
        var jump = At(FP.Zero, Until(FP.FromDecimal(0.4m), new SkillElemTranslate()));
        jump.m_transParam.m_destType = SkillMoveDestType.SKILL_JUMP_TO_POS;
        jump.m_transParam.m_gravity = 20;
        using var arena = new Arena((1, Cast(FP.One, jump)));
        var actor = arena.Add(ActorEntitySide.SideAtk, 0, 0);
        actor.SkillCaster!.PlaySkillToDestPosition(1, new TSVector(0, 0, 4));
        // One frame goes by while he takes aim.
        arena.Run(7);
        Assert.Equal(0.4f, (float)actor.Position.y, 2);
        Assert.Equal(2f, (float)actor.Position.z, 2);
        arena.Run(7);
        Assert.Equal(new TSVector(0, 0, 4), actor.Position);
    }

    /// <summary>
    /// The first animation lasts until 0.5 s, but the second takes over the index at 0.2 s. After
    /// 20 frames the first has run out, and its end must not clear the 7 set by its successor.
    /// After 40 frames the whole skill is over and the index returns to 0.
    /// </summary>
    [Fact]
    public void AnimationsLeaveTheIndexOfTheirSuccessorAlone()
    {
        var disp = Cast(FP.One);
        disp.m_allElemAnimation =
        [
            new SkillElemAnimation
            {
                m_prepareAnim = true,
                m_animatorTime = new SkillAnimationTime { m_durTime = FP.Half },
            },
            .. disp.m_allElemAnimation,
        ];
        At(FP.EN1 * 2, disp.m_allElemAnimation[1]).m_animatorId = 7;
        using var arena = new Arena((1, disp));
        var actor = arena.Add(ActorEntitySide.SideAtk, 0, 0);
        actor.SkillCaster!.PlaySkill(1, null, false, true, false);
        // Read before any frame has run, so PlaySkill itself must set the index.
        Assert.Equal(100, actor.VisualRuntime.SkillAnimIndex);
        arena.Run(20);
        Assert.Equal(7, actor.VisualRuntime.SkillAnimIndex);
        arena.Run(20);
        Assert.Equal(0, actor.VisualRuntime.SkillAnimIndex);
    }

    [Fact]
    public void AHandleStopsOnceAndNeverStartsAgain()
    {
        using var arena = new Arena((1, Cast(FP.One)));
        var actor = arena.Add(ActorEntitySide.SideAtk, 0, 0);
        actor.SkillCaster!.PlaySkill(1, null, false, true, false);
        // The handles need a running play to be bound to; the skill's own content does not matter
        // here.
        var play = actor.SkillCaster.SkillPlayData!;
        var handles = new[] { new CountingHandle(), new CountingHandle() };
        foreach (var handle in handles)
            handle.Init(play, []);
        Assert.Equal(handles[0].m_handleGID + 1, handles[1].m_handleGID);

        // Stopping a handle that was not started calls no OnStop, but it still bars the later
        // Start, so only the destroy is logged.
        handles[0].Stop();
        handles[0].Start(play, SkillTriggleEvent.TimeEvent);
        handles[0].Destroy();
        Assert.Equal("destroy ", handles[0].Calls);
        handles[1].Start(play, SkillTriggleEvent.TimeEvent);
        // Destroy on a running handle stops it first, which gives the order start, stop, destroy.
        handles[1].Destroy();
        Assert.Equal("start stop destroy ", handles[1].Calls);
    }

    /// <summary>
    /// A range of 0 leaves one hit at the caster's own place, whatever count is asked. With a range
    /// of 3 the count of 2.5 becomes 3 hits.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(3, 3)]
    public void GroundHitsComeInTheNumberAsked(int range, int expected)
    {
        var rule = At(FP.Zero, new SkillElemRuleEvent { m_eventType = SkillRuleEventType.RuleHitGroundEvnet });
        rule.m_triggerHitScene.m_shootId = 5;
        rule.m_triggerHitScene.m_range = range;
        rule.m_triggerHitScene.m_triggerCount = FP.Half * 5;
        // The area answers ground hits with id 5, the m_shootId given to the rule above, and
        // appears in arena.Bullets. Its own lifetime of 1 keeps it there to be counted.
        var area = On(SkillRepeatTriggleEvent.HitSceneEvent, 5, new SkillElemShootPoint());
        area.m_position.m_type = SkillElemPositionType.FromHitPoint;
        area.m_shootPointLife.m_lifeType = SkillShootPointLifeType.LifeSepearte;
        area.m_shootPointLife.m_lifeTime = 1;
        using var arena = new Arena((1, Cast(FP.One, rule, area)));
        arena.Add(ActorEntitySide.SideAtk, 2, 2).SkillCaster!.PlaySkill(1, null, false, true, false);
        // No frame is stepped in between: a rule at time zero fires inside PlaySkill.
        Assert.Equal(expected, arena.Bullets.Count);
        if (range == 0)
            Assert.Equal(new TSVector(2, FP.EN2, 2), arena.Bullets[0].transform.position);
    }

    /// <summary>
    /// Firings fall at 0, 0.5 and 1 s, the first because m_runWhenTrigger is set. Frame 20 is at
    /// 0.67 s and sees two bullets. Frame 80 is at 2.67 s and sees three, because m_tickCount ends
    /// the loop although the rule itself runs until 5 s.
    /// </summary>
    [Fact]
    public void ASelfTriggerFiresAsOftenAsItSays()
    {
        var rule = At(FP.Zero, Until(5, new SkillElemRuleEvent { m_eventType = SkillRuleEventType.RuleSelfTrigger }));
        rule.m_selfTriggerEvent.m_loopType = SkillSelfTriggerLoopType.Loop;
        rule.m_selfTriggerEvent.m_runWhenTrigger = true;
        rule.m_selfTriggerEvent.m_tickCount = 3;
        rule.m_selfTriggerEvent.m_intervalTime = FP.Half;
        var bullet = On(SkillRepeatTriggleEvent.TriggerSelf, 0, new SkillElemBullet());
        using var arena = new Arena((1, Cast(FP.One, rule, bullet)));
        arena.Add(ActorEntitySide.SideAtk, 0, 0).SkillCaster!.PlaySkill(1, null, false, true, false);
        Assert.Single(arena.Bullets);
        arena.Run(20);
        Assert.Equal(2, arena.Bullets.Count);
        arena.Run(60);
        Assert.Equal(3, arena.Bullets.Count);
    }

    /// <summary>
    /// The delay of 0.5 s is 15 frames, so after 14 the caster is still alone. After 17 there are
    /// three actors, the caster and the two of the second call; the five of the first call were
    /// dropped.
    /// </summary>
    [Fact]
    public void ADelayedSummonWaitsAndTheNextOneReplacesIt()
    {
        using var arena = new Arena((1, Cast(FP.One)));
        var caster = arena.Add(ActorEntitySide.SideAtk, 0, 0);
        foreach (int count in new[] { 5, 2 })
        {
            var summon = new SkillElemSummonNpc
            {
                m_npcResID = 1,
                m_summonNpcCount = count,
                m_range = 3,
                m_delayShowTime = FP.Half,
            };
            SkillSummonNpcHandle.DelaySummonNpc(arena.Context, caster.Position, TSVector.forward, summon, caster);
        }
        arena.Run(14);
        Assert.Single(arena.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideAtk));
        arena.Run(3);
        Assert.Equal(3, arena.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideAtk).Count);
    }

    /// <summary>
    /// The point given is 3 units up, and the summoned actor must stand at height 0 with x, z and
    /// direction kept.
    /// </summary>
    [Fact]
    public void WhoIsCalledFromMidLeapStandsOnTheGround()
    {
        using var arena = new Arena((1, Cast(FP.One)));
        var caster = arena.Add(ActorEntitySide.SideAtk, 0, 0);
        var summon = new SkillElemSummonNpc
        {
            m_npcResID = 1,
            m_summonNpcCount = 1,
            m_isUseSummonNpcPoint = true,
        };
        summon.m_position.m_type = SkillElemPositionType.FromHitPoint;
        SkillSummonNpcHandle.DelaySummonNpc(arena.Context, new TSVector(2, 3, 2), TSVector.forward, summon, caster);
        // Without a delay the actor exists as soon as the call returns, and it gets the id after
        // the caster's.
        var called = arena.Context.actorMgr.GetActorById(caster.ActorID + 1)!;
        Assert.Equal((new TSVector(2, 0, 2), TSVector.forward), (called.Position, called.Forward));
    }

    /// <summary>
    /// Logs the callbacks in the order they come, so one string comparison checks both their number
    /// and their order.
    /// </summary>
    private sealed class CountingHandle() : SkillTemplateHandle<SkillElemClear>(new SkillElemClear())
    {
        public string Calls { get; private set; } = "";

        public override void OnStart(SkillPlayData playData, SkillTriggleEvent eventType) => Calls += "start ";

        public override void OnStop() => Calls += "stop ";

        public override void OnDestroy() => Calls += "destroy ";
    }
}
