using ProtoBase;
using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Actors;

public class BuffTests
{
    private const int Id = 501;

    [Theory]
    [InlineData(0, 50, 80, 0, 1000)]
    [InlineData(0, 150, 0, 0, 980)]
    [InlineData((int)SkillAttrDamageType.ATTR_TYPE_SHIELD_NEW_RECOVER, 50, 100, 30, 950)]
    public void ShieldsTakeTheDamageTheNewerOneFirst(int damageType, int damage, int shield, int shieldNew, int hp)
    {
        var arena = new ActorArena();
        PlayerEntity player = arena.AddPlayer(change: param => (param.Shield, param.ShieldNew) = (100, 30));
        arena.Step();
        ActorArena.Hit(player, damage, damageType: damageType);
        Assert.Equal((shield, shieldNew, hp), (player.ActorData.Shield, player.ActorData.ShieldNew, (int)player.ActorData.HP));
        arena.Step(2);
        Assert.Equal(shield > 0, player.BuffMgr.GetBufferItem(201) != null);
    }

    [Fact]
    public void TwoBuffsThatKeepAliveSpendOneChargeForOneHit()
    {
        var arena = new ActorArena(1, BuffRows.Of(Id, level => level.FuncData.FuncId = (int)BuffFuncType.FuncKeepNoDeath));
        PlayerEntity player = arena.AddPlayer(change: param => param.NoDeathCount = 2);
        arena.Step();
        player.BuffMgr.AddBuff(Id, null, false, 0);
        ActorArena.Hit(player, 5000);
        Assert.Equal((1, 1), ((int)player.ActorData.HP, player.ActorData.NoDeathCount));
    }

    /// <summary>A boss who is long dead turns furious; his place among the attributes has gone to the next monster.</summary>
    [Fact]
    public void WhatIsAddedToTheDestroyedChangesNobodyElse()
    {
        var arena = new ActorArena(1, BuffRows.Of(Id, level =>
            {
                level.AttrData[0].DataType = (short)ActorAttrDataType.Damage;
                level.AttrData[0].AddType = (byte)ActorAttrAddType.ABSOLUTE_VAL;
                level.AttrData[0].Value = 1000;
            }));
        MonsterEntity dead = arena.AddMonster();
        arena.Step();
        arena.Actors.DestroyActor(dead);
        MonsterEntity next = arena.AddMonster();
        arena.Step();
        long before = (long)next.ActorData.AttrData.Damage;
        Assert.False(dead.BuffMgr.AddBuff(Id, null, false, 0));
        arena.Step(2);
        Assert.Equal(before, (long)next.ActorData.AttrData.Damage);
    }

    [Fact]
    public void ADodgedShotIsAnsweredOnceInACoolDown()
    {
        var arena = new ActorArena(
            1,
            BuffRows.Of(Id, level =>
                (level.FuncData.FuncId, level.FuncData.FuncParam[1], level.FuncData.FuncParam[2]) = (
                    (int)BuffFuncType.FuncMissAntiJury,
                    30,
                    5
                )
            )
        );
        PlayerEntity dodger = arena.AddPlayer(),
            shooter = arena.AddPlayer();
        arena.Step();
        dodger.BuffMgr.AddBuff(Id, null, false, 0);
        arena.Step(160);
        long before = shooter.ActorData.HP;
        for (int shot = 0; shot < 2; shot++)
            ActorEntityEventHelper.SendSkillImpacted(
                dodger,
                shooter,
                new() { isMiss = true, sourceType = DamageSourceType.SourceBullet },
                new() { m_ImpactType = SkillImpactType.HIT_NO_IMPACT },
                null
            );
        Assert.Equal(before - 30, (long)shooter.ActorData.HP);
    }

    /// <summary>Buffs of one second with three levels; the frame in which they end depends on when and how they are added again.</summary>
    [Theory]
    [InlineData(0, 29, 1, 1, 59)]
    [InlineData(1, 0, 1, 1, 30)]
    [InlineData(2, 0, 1, 1, 60)]
    [InlineData(3, 0, 2, 3, 30)]
    [InlineData(4, 0, 2, 3, 30)]
    [InlineData(6, 29, 2, 3, 59)]
    public void AddingAgainStacksOrProlongs(byte replaceType, int againFrame, int stack, int highestStack, int endFrame)
    {
        var arena = new ActorArena(
            1,
            BuffRows.Of(
                Id,
                level => level.DurTime = 1,
                buff =>
                {
                    buff.TimeType = (byte)BuffTimeType.BUFF_TIME_DURING;
                    buff.ReplaceType = replaceType;
                },
                levels: 3
            )
        );
        BuffManger buffs = arena.AddPlayer().BuffMgr;
        buffs.AddBuff(Id, null, false, 0);
        arena.Step(againFrame);
        Assert.Equal(replaceType != BuffReplaceType.Refuse, buffs.AddBuff(Id, null, false, 0));
        Assert.Equal(stack, buffs.GetSpecifiedBuffStack(Id));
        arena.Step(endFrame - againFrame - 1);
        Assert.NotNull(buffs.GetBufferItem(Id));
        arena.Step();
        Assert.Null(buffs.GetBufferItem(Id));

        for (int i = 0; i < 5; i++)
            buffs.AddBuff(Id, null, false, 0);
        Assert.Equal(highestStack, buffs.GetSpecifiedBuffStack(Id));
    }

    [Fact]
    public void ATriggerStackSwitchesItsStateOnAndRefusesMore()
    {
        var arena = new ActorArena(
            1,
            BuffRows.Of(
                Id,
                changeBuff: buff =>
                {
                    buff.TimeType = (byte)BuffTimeType.BUFF_TRIGGER_STATUS;
                    buff.ReplaceType = 5;
                    buff.TriggerStackNum = 3;
                    buff.TriggerState = (int)BuffStateID.BUFF_STATE_STUN;
                    buff.TriggerInternal = 1;
                },
                levels: 5
            )
        );
        PlayerEntity player = arena.AddPlayer();
        Assert.True(player.BuffMgr.AddBuff(Id, null, false, 0) && player.BuffMgr.AddBuff(Id, null, false, 0));
        Assert.Equal(ActorStateID.Idle, player.CurrState);
        Assert.True(player.BuffMgr.AddBuff(Id, null, false, 0));
        Assert.Equal(ActorStateID.Stun, player.CurrState);
        Assert.False(player.BuffMgr.AddBuff(Id, null, false, 0));
        arena.Step(31);
        Assert.Equal(ActorStateID.Idle, player.CurrState);
    }

    [Fact]
    public void SuperArmourEndsStunsAndPressedStunsHold()
    {
        var arena = new ActorArena(
            1,
            [
                .. BuffRows.State(1, BuffStateID.BUFF_STATE_STUN),
                .. BuffRows.State(19, BuffStateID.BUFF_STATE_SUPER_ARMOR),
                .. BuffRows.State(21, BuffStateID.BUFF_STATE_PRESS_STUN),
            ]
        );
        PlayerEntity player = arena.AddPlayer();
        BuffManger buffs = player.BuffMgr;
        buffs.AddBuff(1, null, false, 0);
        Assert.Equal((ActorStateID.Stun, false), (player.CurrState, buffs.CanMove()));
        buffs.AddBuff(19, null, false, 0);
        Assert.Equal((ActorStateID.Idle, true), (player.CurrState, buffs.CanMove()));
        Assert.Null(buffs.GetBufferItem(1));
        Assert.True(buffs.IsBuffStateSet(BuffStateID.BUFF_STATE_STUN));
        Assert.False(buffs.AddBuff(1, null, false, 0));

        buffs.AddBuff(21, null, false, 0);
        Assert.True(buffs.AddBuff(1, null, false, 0));
        Assert.False(buffs.CanMove() || buffs.CanSkill());
        Assert.Equal(ActorStateID.Stun, player.CurrState);
    }

    [Fact]
    public void LaterStatesDecideAboutTheCollider()
    {
        var arena = new ActorArena(
            1,
            [.. BuffRows.State(8, BuffStateID.BUFF_STATE_WALK_WATER), .. BuffRows.State(10, BuffStateID.BUFF_STATE_FORCE_COLLIDER)]
        );
        PlayerEntity player = arena.AddPlayer();
        player.BuffMgr.AddBuff(8, null, false, 0);
        Assert.False(player.ColliderEnable);
        player.BuffMgr.AddBuff(10, null, false, 0);
        Assert.True(player.ColliderEnable);
    }

    /// <summary>On a target with 1000 hit points, attack 100 and 50 mana; the caster's attack is 40.</summary>
    [Theory]
    [InlineData(1, 0.5, 7, 0, 57, 0)]
    [InlineData(2, 0.5, 7, 0, 57, 0)]
    [InlineData(3, 0.05, 7, 0, 57, 0)]
    [InlineData(7, 0.05, 7, 0, -57, 0)]
    [InlineData(8, 0.25, 7, 0, 0, 32)]
    [InlineData(14, 0.5, 7, 0, 27, 0)]
    [InlineData(15, 0.5, 7, 2, 80, 0)]
    [InlineData(15, 0.05, 7, 0, 57, 0)]
    [InlineData(16, 0.5, 7, 0, 57, 0)]
    [InlineData(17, 0.5, 7, 0, 57, 0)]
    [InlineData(21, 0.05, 7, 0.5, 57, 0)]
    [InlineData(0, 0.5, 7, 0, 0, 0)]
    [InlineData(99, 0.5, 7, 0, 0, 0)]
    public void ATickIsWorthWhatItsKindSays(int kind, double p1, double p2, double p3, long damage, int mp)
    {
        var arena = new ActorArena(1, BuffRows.Of(Id, level =>
            {
                level.DotDamageData = new SkillAttrDamageData
                {
                    AttrType = kind,
                    Param1 = Number(p1),
                    Param2 = Number(p2),
                    Param3 = Number(p3),
                };
                level.DotTickConfig = new BuffDotTickConfig { TickTime = 1 };
            }));
        PlayerEntity player = arena.AddPlayer();
        MonsterEntity caster = arena.AddMonster();
        caster.ActorData.m_baseData.Damage = 40;
        caster.ActorData.MarkBaseImpactDirty();
        player.ActorData.HP = 500;
        player.ActorData.MP = 10;
        (long Damage, int Mp) tick = default;
        player.Event.AddEventListener<ActorEntity?, DamageInfo, SkillImpactData, SkillImpactSource?>(
            ActorEntityEventType.SkillImpacted,
            (_, record, _, _) => tick = (record.addMP == 0 ? record.damage : 0, record.addMP),
            null
        );
        player.BuffMgr.AddBuff(Id, caster, false, 0);
        arena.Step(29);
        Assert.Equal((0L, 0), tick);
        arena.Step(2);
        // The receiver has written the real change into the record: it is the same.
        Assert.InRange(tick.Damage, damage - 1, damage + 1);
        Assert.InRange(tick.Mp, mp - 1, mp);
    }

    [Fact]
    public void AHealByShareIsSettledWhenTheBattleEnds()
    {
        var arena = new ActorArena(
            1,
            BuffRows.Of(
                Id,
                level =>
                {
                    level.DurTime = 10;
                    level.DotDamageData = new SkillAttrDamageData
                    {
                        AttrType = (int)SkillAttrDamageType.ATTR_TYPE_HP_RATIO,
                        Param1 = Number(0.01),
                    };
                    level.DotTickConfig = new BuffDotTickConfig { TickTime = 2 };
                },
                buff => buff.TimeType = (byte)BuffTimeType.BUFF_TIME_DURING
            )
        );
        PlayerEntity player = arena.AddPlayer();
        player.BuffMgr.AddBuff(Id, player, false, 0);
        player.ActorData.HP = 500;
        arena.Step(122);
        Assert.Equal(500 + 2 * 9, player.ActorData.HP);
        player.BuffMgr.OnBattleFinish();
        Assert.Equal(500 + 6 * 9, player.ActorData.HP);
        arena.Step(122);
        Assert.Equal(500 + 6 * 9, player.ActorData.HP);
    }

    [Fact]
    public void ElementDamageDrawsEvenWithoutAChance()
    {
        ProtoBaseStruct[] rows = BuffRows.Of(Id, level =>
            level.DotDamageData = new SkillAttrDamageData
            {
                AttrType = (int)SkillAttrDamageType.ATTR_TYPE_FOUR_ELEMENT_DMG,
                Param3 = (int)ActorAttrDataType.SkyAtk,
            }
        );
        var arena = new ActorArena(5, rows);
        arena.AddPlayer().BuffMgr.AddBuff(Id, null, false, 0);
        TSRandom expected = TSRandom.New(5);
        expected.Next(FP.Zero, FP.One);
        Assert.Equal(expected.Next(), arena.Context.random.Next());
    }

    [Fact]
    public void ABuffThatAddsItselfEnds()
    {
        var arena = new ActorArena(1, [.. BuffRows.Of(Id, level =>
                {
                    level.DotDamageData = new SkillAttrDamageData
                    {
                        AttrType = (int)SkillAttrDamageType.ATTR_TYPE_DMG_NO_DEFEND,
                        Param2 = 1,
                    };
                    level.DotTickConfig = new BuffDotTickConfig { TickTime = 1, TickWhenAdd = 1 };
                }), .. BuffRows.Of(Id + 1, level => (level.FuncData.FuncId, level.FuncData.FuncParam[0]) = ((int)BuffFuncType.FuncHittdAddBuff, Id))]);
        PlayerEntity player = arena.AddPlayer();
        player.BuffMgr.AddBuff(Id + 1, null, false, 0);
        player.BuffMgr.AddBuff(Id, null, false, 0);
        Assert.Single(player.BuffMgr.GetBuffList(), buff => buff.BuffID == Id);
        arena.Step(40);
        Assert.False(player.IsDied);
    }

    [Fact]
    public void OneStackLessStartsAnew()
    {
        var arena = new ActorArena(
            1,
            BuffRows.Of(
                Id,
                level =>
                    level.AttrData[0] = new ResAttrImpactData
                    {
                        DataType = (short)ActorAttrDataType.Damage,
                        AddType = (byte)ActorAttrAddType.ABSOLUTE_VAL,
                        Value = 10 * level.StackNum,
                    },
                levels: 3
            )
        );
        PlayerEntity player = arena.AddPlayer();
        player.BuffMgr.AddBuff(Id, null, false, 3, 5);
        Assert.Equal((BigNumber)135, player.ActorData.AttrData.Damage);
        player.BuffMgr.LoseBuff(Id);
        Assert.Equal((BigNumber)120, player.ActorData.AttrData.Damage);
        player.BuffMgr.ChangeBuffStack(Id, 1);
        player.BuffMgr.LoseBuff(Id);
        Assert.Equal((BigNumber)100, player.ActorData.AttrData.Damage);
        Assert.Equal(-1, player.BuffMgr.GetSpecifiedBuffStack(Id));
    }

    [Fact]
    public void WhatWasLearntTwiceIsForgottenOnceAtATime()
    {
        const uint entry = 9;
        var row = new RandomSkillLibraryConfig
        {
            ID = entry,
            Type = (byte)RandomSkillType.BuffIDType,
            BuffID = Id,
        };
        var arena = new ActorArena(1, [row, .. BuffRows.Of(Id, levels: 2)]);
        PlayerEntity player = arena.AddPlayer();
        player.ProcessLibrarySkill(entry, true);
        player.ProcessLibrarySkill(entry, true);
        player.ForgetLibrarySkill(entry);
        Assert.Equal(1, player.BuffMgr.GetSpecifiedBuffStack(Id));
        player.ForgetLibrarySkill(entry);
        Assert.Equal(-1, player.BuffMgr.GetSpecifiedBuffStack(Id));
    }

    [Fact]
    public void ABuffWithoutLevelsIsNoneAndTheOthersStay()
    {
        var arena = new ActorArena(1, [new BuffConfig { BuffID = 77 }, .. BuffRows.Of(Id)]);
        BuffManger buffs = arena.AddPlayer().BuffMgr;
        Assert.False(buffs.AddBuff(77, null, false, 0));
        Assert.True(buffs.AddBuff(Id, null, false, 0));
    }

    private static FP Number(double value) => FP.FromDecimal((decimal)value);
}
