using BattleCore.Tests.Base;
using Xunit;
using ZylFixLib;
using static BattleCore.Tests.Skills.Arena;

namespace BattleCore.Tests.Skills;

public class CasterTests
{
    [Fact]
    public void ACommandWaitsForTheCastBeforeItAndTheLastOneWins()
    {
        using var arena = new Arena((1, Cast(FP.Half)), (2, Cast(FP.Half)), (3, Cast(FP.Half)));
        var caster = arena.Add(ActorEntitySide.SideAtk, 0, 0).SkillCaster!;
        caster.PlaySkill(1, null, true, true, true);
        arena.Step();
        caster.PlaySkill(2, null, false, true, false);
        Assert.False(caster.IsBusySkill());
        caster.PlaySkill(2, null, true, true, true);
        caster.PlaySkill(3, null, true, true, true);
        Assert.True(caster.IsBusySkill());

        var played = new List<uint>();
        for (int i = 0; i < 40; i++)
        {
            arena.Step();
            if (played.LastOrDefault(99u) != caster.CurrSkillId)
                played.Add(caster.CurrSkillId);
        }
        Assert.Equal([1, 3, 0], played);
    }

    [Theory]
    [InlineData(FP.L_HALF, 2)]
    [InlineData(FP.L_ONE * 201 / 200, 1)]
    public void AttackSpeedDrivesTheMainSkill(long attackSpeed, int scale)
    {
        using var arena = new Arena((MainSkill, Cast(FP.One)));
        var actor = arena.Add(ActorEntitySide.SideAtk, 0, 0);
        actor.ActorData.AttrData.AttackSpeed = FP.FromRaw(attackSpeed);
        actor.SkillCaster!.MainSkillId = MainSkill;
        actor.SkillCaster.PlaySkill(MainSkill, null, false, true, false);
        Assert.Equal(new FP(scale), actor.SkillCaster.SkillPlayData!.m_skillSpeedScale);
        Assert.Equal(scale, actor.VisualRuntime.SkillAnimScale);
        arena.Run(30 / scale - 2);
        Assert.Equal(MainSkill, actor.SkillCaster.CurrSkillId);
        arena.Run(4);
        Assert.Equal(0u, actor.SkillCaster.CurrSkillId);
        Assert.Equal(ActorStateID.Idle, actor.CurrState);
    }

    /// <summary>A cast ends with a frame, yet what is less than one is not lost.</summary>
    [Fact]
    public void AFewHundredthsOfAttackSpeedCount()
    {
        int Casts(double seconds)
        {
            using var arena = new Arena((MainSkill, Cast(FP.Half)));
            var actor = arena.Add(ActorEntitySide.SideAtk, 0, 0);
            actor.ActorData.AttrData.AttackSpeed = FP.FromRaw((long)(seconds * FP.L_ONE));
            actor.SkillCaster!.MainSkillId = MainSkill;
            int casts = 0;
            for (int frame = 0; frame < 3000; frame++)
            {
                if (actor.SkillCaster.CanPlayActiveSkill())
                {
                    actor.SkillCaster.PlaySkill(MainSkill);
                    casts++;
                }
                arena.Step();
            }
            return casts;
        }
        Assert.InRange((double)Casts(0.5 / 1.03) / Casts(0.5), 1.02, 1.035);
    }

    [Theory]
    [InlineData(0, 0, ActorStateID.Move)]
    [InlineData(1, 1, ActorStateID.Skill)]
    public void AMoveEndsACastThatAllowsIt(byte disableMove, uint stillCast, ActorStateID state)
    {
        using var arena = new Arena(row => row.DisableMove = disableMove, (1, Cast(FP.One)));
        var actor = arena.Add(ActorEntitySide.SideAtk, 0, 0);
        actor.SkillCaster!.PlaySkill(1, null, true, true, true);
        arena.Step();
        ActorEntityEventHelper.SendStateEvent(actor, ActorStateEvent.Actor_Move, null);
        Assert.Equal((stillCast, state), (actor.SkillCaster.CurrSkillId, actor.CurrState));
    }

    [Fact]
    public void CooldownsRunInBattleTimeAndCanBeBoughtOff()
    {
        using var arena = new Arena(
            row => (row.SkillCD, row.CostMP) = (3, row.SkillID == 2 ? 1u : 0u),
            (1, Cast(FP.EN1)),
            (2, Cast(FP.EN1))
        );
        var actor = arena.Add(ActorEntitySide.SideAtk, 0, 0);
        var caster = actor.SkillCaster!;
        actor.ActorData.AttrData.MaxMP = 10;
        actor.ActorData.MP = 2;
        actor.ActorData.AttrData.ZhaoShiCD = 5;

        caster.PlaySkill(1, null, false, true, false);
        arena.Run(45);
        Assert.True(caster.IsSkillInCD(1));
        Assert.Equal(0.5f, (float)caster.GetSkillCDPercent(1), 2);
        arena.Run(45);
        Assert.False(caster.IsSkillInCD(1));

        caster.PlaySkill(2, null, false, true, false);
        Assert.Equal(1, actor.ActorData.MP);
        Assert.False(caster.IsSkillInCD(2));
    }

    [Fact]
    public void UnknownSkillsAndMissingDisplayDataLeaveTheActorFree()
    {
        using var arena = new Arena(
            (1, null),
            (2, Cast(FP.Half)),
            (3, new SkillDispData { m_allElemAnimation = [new() { m_prepareAnim = true }] })
        );
        var actor = arena.Add(ActorEntitySide.SideAtk, 0, 0);
        foreach (uint skill in new uint[] { 0, 1, 3, 4711 })
        {
            actor.SkillCaster!.PlaySkill(skill, null, true, true, true);
            arena.Step();
            Assert.Equal((0u, ActorStateID.Idle), (actor.SkillCaster.CurrSkillId, actor.CurrState));
        }
        actor.SkillCaster!.PlaySkill(2, null, true, true, true);
        Assert.Equal((2u, ActorStateID.Skill), (actor.SkillCaster.CurrSkillId, actor.CurrState));
    }

    [Fact]
    public void AnAttachedSkillCastAgainGainsAStack()
    {
        using var arena = new Arena((5, Attach()));
        var caster = arena.Add(ActorEntitySide.SideAtk, 0, 0).SkillCaster!;
        for (int i = 0; i < 3; i++)
            caster.PlaySkill(5, null, false, true, false);
        arena.Run(2);
        Assert.Equal(3, caster.RepeatTriggerMgr.FindRepeatPlayData(5)!.m_stackCount);
        Assert.Equal(0u, caster.CurrSkillId);
    }

    [Fact]
    public void SubSkillsChangeTheMainAttackOfTheirActorAlone()
    {
        using var arena = new Arena((1, Cast(FP.Half, At(FP.Zero, new SkillElemBullet()))));
        arena.Host.SkillDisps["SkillDisp/20"] = new SkillDispData { m_allSubElemBullet = [new SkillSubElemBullet()] };
        arena.Host.SetRows(new SubSkillConfg { SkillID = 2001, SkillDispID = 20 });
        arena.Host.SetRows(AttrOf(1), AttrOf(2));
        var caster = arena.Add(ActorEntitySide.SideAtk, 0, 0).SkillCaster!;
        caster.CreateSubSkillMgr();
        caster.m_subSkillMgr!.SetMainSkillId(1, null, null);
        foreach (int bullets in new[] { 2, 3 })
        {
            caster.m_subSkillMgr.AddSubSkillId(2001);
            caster.m_subSkillMgr.ApplyAllSubSkill();
            Assert.Equal(bullets, BulletsOf(caster));
        }
        Assert.Equal(1, BulletsOf(arena.Add(ActorEntitySide.SideAtk, 9, 0).SkillCaster!));
        caster.m_subSkillMgr.LoseSubSkill(2001);
        caster.m_subSkillMgr.LoseSubSkill(4711);
        caster.m_subSkillMgr.ApplyAllSubSkill();
        Assert.Equal(2, BulletsOf(caster));

        int BulletsOf(SkillCaster who)
        {
            arena.Context.bulletMgr.ClearBullet();
            who.PlaySkill(1, null, false, true, false);
            int count = arena.Bullets.Count;
            arena.Run(20);
            return count;
        }

        static SubSkillAttrConfig AttrOf(int stacks) =>
            new()
            {
                SkillID = 2001,
                StackNum = stacks,
                AddCount = stacks,
                DamageRatio = FP.One,
            };
    }

    [Fact]
    public void ACastThatEndsItsOwnActorIsOver()
    {
        var area = At(FP.Zero, new SkillElemShootPoint());
        area.m_shootPointLife.m_lifeType = SkillShootPointLifeType.LifeSepearte;
        using var arena = new Arena((1, Cast(FP.One, area, At(FP.Zero, new SkillElemBullet()))));
        var caster = arena.Add(ActorEntitySide.SideAtk, 0, 0);
        var enemy = arena.Add(ActorEntitySide.SideDef, 0, 1);
        enemy.Event.AddEventListener<ActorEntity?, DamageInfo, SkillImpactData, SkillImpactSource?>(
            ActorEntityEventType.SkillImpacted,
            (_, _, _, _) => arena.Context.actorMgr.DestroyActor(caster),
            this
        );
        for (int i = 0; i < 3; i++)
            caster.SkillCaster!.PlaySkill(1, null, true, false, false);
        arena.Run(60);
        Assert.True(caster == null);
        Assert.Empty(arena.Bullets);
    }
}
