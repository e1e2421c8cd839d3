using BattleCore.Tests.Base;
using BattleCore.Tests.Frame;
using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Levels;

/// <summary>Hordes, what they leave behind, and what players choose when they rise.</summary>
public class BeastTideTests
{
    private const uint Level = 5,
        Orb = 1,
        LargeOrb = 2,
        Magnet = 3;

    private readonly TestHost m_host = CrowdTables.Register();
    private readonly List<LevelEventParam> m_offers = [];

    public BeastTideTests()
    {
        m_host.SetRows(
            new MapConfig
            {
                MapID = 1,
                LevelCfgPath = "level",
                Width = 9,
                Height = 30,
            }
        );
        m_host.Levels["level"] = new LevelData();
        m_host.SetRows(
            new LevelBaseConfig
            {
                LevelID = Level,
                ChapterID = 301,
                TimeLimit = 60,
            }
        );
        m_host.SetRows(
            Param(BeastTideParam.MONSTER_REFRESH_TIME, 1),
            Param(BeastTideParam.PREPARE_TIME, 1),
            Param(BeastTideParam.PLAYERA_SPAWNPOS_LIB_ID, 1),
            Param(BeastTideParam.BEAST_TIDE_MAO_SKILL_ID, 1),
            Param(BeastTideParam.BEAST_TIDE_MAX_SKILL_LV, 3),
            Param(BeastTideParam.BEAST_TIDE_MAX_ACTIVE_SKILL_COUNT, 2),
            Param(BeastTideParam.BEAST_TIDE_MAX_ATTACH_SKILL_COUNT, 1),
            Param(BeastTideParam.MERGE_MAX_NUM, 3),
            Param(BeastTideParam.MERGE_GRID_NUM, 3),
            Param(BeastTideParam.BEAST_TIDE_COLLECT_MAX_DIS, 9),
            Param(BeastTideParam.BEAST_TIDE_ITEM_COLLECTTIME, FP.Half)
        );
        m_host.SetRows(new BeastTideMonsterLibConfig { MonsterLibID = 1, MonsterID = CrowdTables.Monster });
        m_host.SetRows([
            new BeastTideSpawnPosConfig
            {
                SpawnPosLibID = 1,
                Column = 5,
                Row = 2,
                Weight = 1,
            },
            .. Enumerable
                .Range(2, 6)
                .Select(column => new BeastTideSpawnPosConfig
                {
                    SpawnPosLibID = 2,
                    Column = column,
                    Row = 28,
                    Weight = 1,
                }),
        ]);
        m_host.SetRows(
            new BeastTideCollectItemConfig
            {
                ItemID = Orb,
                FuncType = 1,
                FuncParam1 = 1,
                CanMerge = 1,
                MergeNum = 4,
                MergeItemID = LargeOrb,
            },
            new BeastTideCollectItemConfig
            {
                ItemID = LargeOrb,
                FuncType = 1,
                FuncParam1 = 4,
            },
            new BeastTideCollectItemConfig
            {
                ItemID = Magnet,
                FuncType = 7,
                FuncParam2 = 1,
            }
        );
        m_host.SetRows(new CiTieFuncConfig { GroupID = 1, TypeList = [1] });
        m_host.SetRows([.. Enumerable.Range(1, 9).Select(level => new BeastTideLvUpConfig { Lv = level, NeedExp = 4 })]);
    }

    [Theory]
    [InlineData(0, 3, 6, 7, 5)]
    [InlineData(1, 3, 6, 7, 7)]
    public void AHordeComesInBatchesAndItsDeadComeAgainWhileItsTimeRuns(byte reloads, int first, int second, int third, int afterTwoDeaths)
    {
        Waves((7, 3, reloads, 1, 20));
        using BattleRunner battle = Start();
        Assert.Equal([0, first, second, third], new uint[] { 45, 65, 95, 125 }.Select(frame => Alive(battle, frame)));
        foreach (ActorEntity monster in battle.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef).Take(2).ToList())
            Kill(monster);
        Assert.Equal(afterTwoDeaths, Alive(battle, 128));
    }

    [Fact]
    public void ANightIsOverWhenTheLastWaveIsDeadAndNotBeforeItHasCome()
    {
        Waves((2, 2, 0, 2, 0), (3, 3, 0, 2, 0));
        using BattleRunner battle = Start();
        Assert.Equal(2, Alive(battle, 70));
        KillAll(battle);
        Assert.Equal(0, Alive(battle, 85));
        Assert.False(battle.IsFinished);
        Assert.Equal(3, Alive(battle, 110));
        KillAll(battle);
        battle.RunTo(112);
        Assert.True(battle.IsFinished);
    }

    [Fact]
    public void AWaveWhoseTimeComesWhileTheHeroLiesThereWaitsForHim()
    {
        Waves((2, 2, 0, 1, 3), (3, 3, 0, 1, 20));
        using BattleRunner battle = Start();
        battle.RunTo(110);
        KillAll(battle);
        Kill(Hero(battle));
        Assert.Equal(0, Alive(battle, 170));
        battle.Input!.SendReliveCmd(Hero(battle), 0);
        Assert.Equal(3, Alive(battle, 210));
    }

    [Fact]
    public void ATimeLimitEndsIt()
    {
        Waves((1, 1, 0, 1, 90));
        using BattleRunner battle = Start();
        battle.RunTo(5000);
        Assert.InRange(battle.Frame, 1800u, 1802u);
    }

    [Fact]
    public void WavesWithoutMonstersAreNoVictory()
    {
        Waves((1, 1, 0, 1, 20));
        m_host.SetRows(new BeastTideMonsterLibConfig { MonsterLibID = 9 });
        Assert.Null(BattleRunner.Start(StartParam(), 1));
    }

    [Fact]
    public void OrbsInACrowdedCellBecomeALargerOne()
    {
        Waves((1, 1, 0, 1, 90));
        using BattleRunner battle = Start();
        for (int i = 0; i < 3; i++)
            Drop(battle, Orb, far: true);
        battle.RunTo(3);
        BeastTideCollectItemMgr things = Things(battle);
        m_host.SetRows(
            new BeastTideCollectItemPoolConfig
            {
                PoolID = 1,
                ItemID = Orb,
                OutputType = 2,
                Param = [1, 0],
            }
        );
        ActorEntity monster = battle.Battle.Context.actorMgr.CreateActorEntity(
            ActorEntityCreateData.CreateMonsterCreateData(
                new MonsterCreateParam
                {
                    m_monsterID = CrowdTables.Monster,
                    m_haveBeastTideData = true,
                    m_beastTideExtraData =
                    {
                        m_dropItemGroupID = 1,
                        m_dropItemCount = 1,
                        m_dropItemRatio = 1,
                    },
                },
                ActorEntitySide.SideDef
            ),
            false
        )!;
        monster.Position = Far;
        monster.KillCasterId = Hero(battle).ActorID;
        Kill(monster);
        battle.RunTo(6);
        Assert.Equal(2, things.Count);
        TSVector2 cell = battle.Battle.Context.logic!.GetLogicInfo()!.ConvMapPosToGridPos(Far);
        Assert.Equal(
            [LargeOrb, Orb],
            things.CollectDataIndexer.GetGridExpCollectNode(cell)!.m_listEntity.Select(item => item.ItemId).Order().Reverse()
        );
    }

    [Fact]
    public void AnOrbIsPickedUpNearbyAndAMagnetDrawsTheOthers()
    {
        Waves((1, 1, 0, 1, 90));
        using BattleRunner battle = Start();
        Drop(battle, Orb, far: false);
        Drop(battle, Orb, far: true);
        battle.RunTo(40);
        BattleBeastTideInfo info = Assert
            .Single(((BattleBeastTideLevelLogic)battle.Battle.Context.logic!).SelfBattleData.BattleBeastTidePlayerInfo)
            .Value;
        Assert.Equal((1, 1), (info.TotalExp, Things(battle).Count));
        Drop(battle, Magnet, far: false);
        battle.RunTo(90);
        Assert.Equal((2, 0), (info.TotalExp, Things(battle).Count));
    }

    [Fact]
    public void OneOfferStandsOpenAtATimeAndIsMadeAgainUntilItIsAnswered()
    {
        Skills(1, 1, 2, 3);
        Waves((1, 1, 0, 1, 90));
        using BattleRunner battle = Start();
        battle.RunTo(40);
        Rise(battle, 2);
        battle.RunTo(45);
        LevelEventParam first = Assert.Single(m_offers);
        Assert.Equal([11, 21, 31], first.SkillList.Order());
        battle.RunTo(110);
        Assert.Equal([first, first], m_offers);

        Choose(battle, first, 99);
        battle.RunTo(112);
        Assert.Equal(2, m_offers.Count);
        Choose(battle, first, 21);
        battle.RunTo(115);
        Assert.Equal([11, 22, 31], m_offers[^1].SkillList.Order());
    }

    /// <summary>Two skills that strike, and no more.</summary>
    [Fact]
    public void WhoHasAllThatHeMayHaveIsOnlyOfferedHigherLevelsAndInTheEndNothing()
    {
        Skills(1, 1, 2, 3, 4);
        Waves((1, 1, 0, 1, 90));
        using BattleRunner battle = Start();
        battle.RunTo(40);
        var taken = new List<int>();
        for (int i = 0; i < 8; i++)
        {
            Rise(battle, 1);
            battle.RunTo(battle.Frame + 3);
            if (m_offers.Count == taken.Count)
                break;
            taken.Add(m_offers[^1].SkillList.Order().First());
            Choose(battle, m_offers[^1], taken[^1]);
            battle.RunTo(battle.Frame + 3);
        }
        Assert.Equal([11, 12, 13, 21, 22, 23], taken);
    }

    private static readonly TSVector Far = new(3, 0, 10);

    private static BeastTideParamConfig Param(BeastTideParam id, FP value) => new() { FuncID = (uint)id, FuncValue = value };

    /// <param name="waves">How many monsters, how many at once, whether they come again, how the wave ends, after how long.</param>
    private void Waves(params (uint Total, uint Batch, byte Reloads, int End, int Seconds)[] waves)
    {
        m_host.SetRows([
            .. waves.Select(
                (wave, i) =>
                    new BeastTideLevelWaveConfig
                    {
                        LevelID = Level,
                        WaveID = (uint)i + 1,
                        WaveType = 1,
                        WaveTime = wave.Seconds,
                        RefreshLibID = (uint)i + 1,
                        EndType = wave.End,
                    }
            ),
        ]);
        m_host.SetRows([
            .. waves.Select(
                (wave, i) =>
                    new BeastTideWaveRefreshConfig
                    {
                        RefreshLibID = (uint)i + 1,
                        MonsterLibID = 1,
                        MonsterTotalNum = wave.Total,
                        SingleRefreshNum = wave.Batch,
                        IsNeedReload = wave.Reloads,
                        SpawnPosLibID = 2,
                        AtkRate = 1,
                        HpRate = 1,
                    }
            ),
        ]);
    }

    /// <summary>Skill 2 has the entries 21, 22 and 23.</summary>
    private void Skills(byte type, params uint[] numbers)
    {
        m_host.SetRows([
            .. from no in numbers
            from level in new uint[] { 1, 2, 3 }
            select new BeastTideSkillConfig
            {
                SkillNo = no,
                RandomSkillLibID = no * 10 + level,
                SkillLv = level,
                SkillType = type,
                Weight = 1,
            },
        ]);
        m_host.SetRows([
            .. from no in numbers
            from level in new uint[] { 1, 2, 3 }
            select new RandomSkillLibraryConfig { ID = no * 10 + level, Type = (byte)RandomSkillType.BuffIDType },
        ]);
    }

    private static StartLevelParam StartParam()
    {
        var param = new StartLevelParam
        {
            LevelType = LevelLogicType.YiJieShouChao,
            m_mapID = 1,
            m_levelID = Level,
            m_needRecordInputSet = true,
        };
        PlayerCreateParam hero = CrowdTables.Hero();
        hero.m_baseAttrData.Damage = 0;
        param.AddPlayerCreateParam(hero);
        return param;
    }

    private BattleRunner Start() =>
        BattleRunner.Start(StartParam(), 1, prepare: context =>
            context.visualFactory.RegVisualFactory(
                (int)EntityTypeDefine.BattleLevelLogic,
                (_, logic) => new OfferWatcher(logic, m_offers),
                (_, _) => { }
            )
        )!;

    private static ActorEntity Hero(BattleRunner battle) => battle.Battle.Context.actorMgr.GetPlayerEntityList()[0];

    private static BeastTideCollectItemMgr Things(BattleRunner battle) => battle.Battle.Context.logic!.GetBeastTideCollectMgr()!;

    private static void Drop(BattleRunner battle, uint item, bool far) =>
        Things(battle)
            .Create(BeastTideCollectItemCfgMgr.Instance.GetBeastTideItemConfig(item)!, far ? Far : Hero(battle).Position, Hero(battle));

    private static void Rise(BattleRunner battle, int levels) =>
        battle.Battle.Context.logic!.GetExpCalc()!.AddExp(Hero(battle), 4 * levels);

    private static void Choose(BattleRunner battle, LevelEventParam offer, int skill) =>
        battle.Input!.SendSelectRandomSkillCmd(Hero(battle), offer.GID, skill);

    private static int Alive(BattleRunner battle, uint frame)
    {
        battle.RunTo(frame);
        return battle.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef).Count(monster => !monster.IsDied);
    }

    private static void Kill(ActorEntity monster)
    {
        monster.ActorData.HP = 0;
        ActorEntityEventHelper.SendStateEvent(monster, ActorStateEvent.Actor_Die, null);
    }

    private static void KillAll(BattleRunner battle)
    {
        foreach (ActorEntity monster in battle.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef).ToList())
            Kill(monster);
    }

    private sealed class OfferWatcher(Entity logic, List<LevelEventParam> offers) : IEntityVisual
    {
        public void OnEntityEvent(int eventId)
        {
            if (logic.EventParam.GetCurrentParam(eventId) is LevelEventParam offer)
                offers.Add(offer);
        }
    }
}
