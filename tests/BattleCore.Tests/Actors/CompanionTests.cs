using ProtoBase;
using Xunit;
using ZylFixLib;
using static BattleCore.Tests.Actors.ActorArena;

namespace BattleCore.Tests.Actors;

public class CompanionTests
{
    private const uint Skill = 1;

    [Fact]
    public void APetFollowsItsMasterAndEarnsHisMana()
    {
        ActorArena arena = Arena(
            new PetBaseConfig
            {
                PetID = 3,
                ModelID = 1,
                AITaskID = 1,
                BornBuff = [0, 501, 0],
            },
            Task(1, AITaskType.SequeneceType, [2], 1),
            Task(2, AITaskType.PetFollowTask, [], 1, 1),
            new MonsterCfg
            {
                MonsterID = 120,
                ModelID = 1,
                Hp = 10,
                HpCount = 1,
                AddMP = 20,
            }
        );
        PlayerEntity player = arena.AddPlayer(10);
        var param = new PetCreateParam { m_petID = 3, m_normalSkillID = (int)Skill };
        param.m_attrData.MaxHP = 10;
        param.m_attrData.MoveSpeed = 4;
        var pet = (PetEntity)Create(arena, ActorEntityCreateData.CreatePetCreateData(param, ActorEntitySide.SideAtk));
        arena.Step(5);
        Assert.Equal(TSVector.zero, pet.Position);
        pet.SetOwnerEntity(player);
        arena.Step(150);
        Assert.InRange((float)TSVector.Distance(pet.Position, player.Position), 0.8f, 1.2f);
        Assert.Equal([501], pet.BuffMgr.GetBuffList().Select(buff => buff.BuffID));
        Assert.False(pet.ColliderEnable);

        ActorArena.Hit(arena.AddMonster(120), 50, pet);
        Assert.Equal(70, player.ActorData.MP);
        Assert.Equal(10, player.RealTotalDamage);
    }

    [Fact]
    public void AShadowIsWhereItsOwnerWasAMomentAgo()
    {
        ActorArena arena = Arena(ActorArena.Param(FuncIdDef.ShadowPlayerAIID, 1), Task(1, AITaskType.ShadowPlayerTask, [], FP.Half));
        PlayerEntity player = arena.AddPlayer();
        var shadow = (ShadowPlayerEntity)Create(
            arena,
            ActorEntityCreateData.CreateShadowPlayerCreateData(player.CreateData.m_playerParam!, ActorEntitySide.SideAtk)
        );
        shadow.SetOwnerEntity(player);
        ActorEntityEventHelper.SendCtrlMove(player, true, new TSVector2(1, 0));
        arena.Step(30);
        FP was = player.Position.x;
        Assert.Equal(ActorStateID.Move, shadow.CurrState);
        arena.Step(15);
        Assert.Equal(was, shadow.Position.x);
        Assert.False(ActorEntityHelper.CanBeSelectAsTarget(shadow));
    }

    [Theory]
    [InlineData(ActorEntitySide.SideAtk)]
    [InlineData(ActorEntitySide.SidePvp1)]
    public void ASummonedOneGoesWhenItsTimeIsUpAndTheNextWaitsForThat(ActorEntitySide side)
    {
        ActorArena arena = Arena(
            new SummonBaseConfig
            {
                SummonID = 8,
                ModelID = 1,
                FightTime = 2,
                Speed = 3,
            }
        );
        PlayerEntity player = arena.AddPlayer(
            change: param =>
            {
                param.summonData.m_elemDatas.Add(Summon());
                param.summonData.m_elemDatas.Add(Summon());
            },
            side: side
        );
        arena.Step();
        ActorEntityEventHelper.SendActorSummonPet(player);
        ActorEntityEventHelper.SendActorSummonPet(player);
        Assert.Equal(2, Count());
        arena.Step(63);
        Assert.Equal(1, Count());
        ActorEntityEventHelper.SendActorSummonPet(player);
        arena.Step(63);
        ActorEntityEventHelper.SendActorSummonPet(player);
        Assert.Equal(1, Count());

        int Count() => arena.Actors.GetAllActorsBySide(side).Count;

        static PlayerSummonElemData Summon()
        {
            var data = new PlayerSummonElemData { SummonID = 8 };
            data.AttrData.MaxHP = 10;
            return data;
        }
    }

    [Fact]
    public void ATransformationLastsItsSecondsAndGivesEverythingBack()
    {
        ActorArena arena = Arena([
            new BianShenBaseConfig
            {
                BianShenType = 4,
                SkillID = 2,
                BianShenTime = 2,
            },
            new BianShenUpStarLvConfig
            {
                BianShenType = 4,
                StarLv = 3,
                BianShenAddTime = FP.Half,
            },
            new BianShenParamConfig { BianShenFuncID = (int)BianShenFuncID.BianShenUnDeadBuffID, FuncVal = 501 },
            new BianShenSkillIDConfig
            {
                BianShenSkillID = 9,
                BianShenSkillTriggerType = 4,
                BuffID = 502,
            },
            .. BuffRows.Of(502, changeBuff: buff => buff.TimeType = (byte)BuffTimeType.BUFF_BIANSHEN_TYPE),
        ]);
        PlayerEntity player = arena.AddPlayer(change: param =>
            param.AddBianShenData(
                new BianShenEntry
                {
                    m_bianShenType = 4,
                    m_leftBianShenCount = 2,
                    m_bianShenStarLv = 3,
                    m_isFighting = true,
                    m_allSkillIdList = [9],
                }
            )
        );
        uint mainSkill = player.NormalSkillId;
        ActorEntityEventHelper.SetActorBianShenStart(player, 4);
        Assert.Equal((2u, 1), (player.NormalSkillId, player.ActorData.GetBianShenEntry(4)!.m_leftBianShenCount));
        Assert.Equal([501, 502], player.BuffMgr.GetBuffList().Select(buff => buff.BuffID));
        arena.Step(89);
        Assert.Equal(2u, player.NormalSkillId);
        arena.Step(2);
        Assert.Equal(mainSkill, player.NormalSkillId);
        Assert.Empty(player.BuffMgr.GetBuffList());
    }

    [Fact]
    public void APuppetChangesItsWeapon()
    {
        ActorArena arena = Arena();
        PlayerEntity player = arena.AddPlayer();
        var puppet = (PuppetPlayerEntity)Create(
            arena,
            ActorEntityCreateData.CreatePuppetPlayerCreateData(player.CreateData.m_playerParam!, ActorEntitySide.SideAtk)
        );
        puppet.SetOwnerEntity(player);
        var weapon = new IslandAdvWeaponLibraryConfig();
        weapon.AttrData[0] = new ResAttrImpactData
        {
            DataType = (short)ActorAttrDataType.Damage,
            AddType = 1,
            Value = 30,
        };
        puppet.EquipWeapon(weapon);
        puppet.EquipWeapon(weapon);
        Assert.Equal((BigNumber)130, puppet.ActorData.AttrData.Damage);
        arena.Step(10);
        Assert.Equal(0, player.GetShadowPlayerCnt());
        Assert.True(arena.Actors.DestroyActor(puppet));
        Assert.False(arena.Actors.DestroyActor(puppet));
    }

    [Fact]
    public void DropsAreCountedForEachPlayerAndHealASecondLater()
    {
        ActorArena arena = Arena([
            new MonsterCfg
            {
                MonsterID = 121,
                ModelID = 1,
                Hp = 10,
                HpCount = 1,
                GoldNum = 7,
                RecoverNum = 2,
                BootyId = [0, 6, 0],
            },
            new BootyConfig
            {
                BootyID = 6,
                BootyType = 1,
                RandParam = 10000,
                ItemType = 1,
                ItemID = 55,
                ItemCnt = 3,
            },
            new BootyConfig
            {
                BootyID = 6,
                BootyType = 1,
                RandParam = 10000,
                MinLevel = 10,
                ItemType = 1,
                ItemID = 56,
                ItemCnt = 1,
            },
            new BootyConfig
            {
                BootyID = 6,
                BootyType = 1,
                RandParam = 0,
                ItemType = 1,
                ItemID = 57,
                ItemCnt = 1,
            },
            ActorArena.Param(FuncIdDef.RecoverBuffId, 501),
        ]);
        ActorBootyCmpt booty = arena.AddPlayer().GetBootyMgr()!;
        PlayerEntity other = arena.AddPlayer(3);
        ActorArena.Hit(arena.AddMonster(121), 50, other);
        Assert.Equal((7u, false), (booty.Gold, booty.NoRecoveryItem()));
        Assert.Equal([55], booty.BootyAwardCfg.Select(row => row.ItemID));
        Assert.Equal(7u, other.GetBootyMgr()!.Gold);
        arena.Step(29);
        Assert.Null(other.BuffMgr.GetBufferItem(501));
        arena.Step(2);
        Assert.NotNull(other.BuffMgr.GetBufferItem(501));
        Assert.True(booty.NoRecoveryItem());
    }

    private static ActorArena Arena(params ProtoBaseStruct[] rows)
    {
        var arena = new ActorArena(
            1,
            [
                .. rows,
                .. BuffRows.Of(501),
                new SkillBaseConfg { SkillID = Skill, SkillDispID = 1 },
                new SkillBaseConfg { SkillID = 2, SkillDispID = 1 },
            ]
        );
        arena.Host.SkillDisps["SkillDisp/1"] = Skills.Arena.Cast(FP.Half);
        return arena;
    }

    private static ActorEntity Create(ActorArena arena, ActorEntityCreateData data)
    {
        data.SetBornPos(TSVector.zero, TSVector.forward);
        return arena.Actors.CreateActorEntity(data, false)!;
    }
}
