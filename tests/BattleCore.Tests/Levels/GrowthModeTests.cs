using BattleCore.Tests.Base;
using BattleCore.Tests.Frame;
using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Levels;

/// <summary>Modes in which players gain levels and pick things up: the secret realm and the challenge without end.</summary>
public class GrowthModeTests
{
    private const uint Level = 5;
    private const uint Insight = 1,
        Move = 2;
    private readonly TestHost m_host = CrowdTables.Register();
    private readonly List<(EntityVisualEvent Event, object? Param)> m_seen = [];

    public GrowthModeTests()
    {
        m_host.SetRows(
            new LevelBaseConfig
            {
                LevelID = Level,
                ChapterID = 50,
                Difficult = 1,
                TimeLimit = 100,
            }
        );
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
        m_host.SetRows(Cell<MiJingBornPosConfig>(1, 5, 15), Cell<MiJingBornPosConfig>(2, 5, 19), Cell<MiJingBornPosConfig>(3, 5, 19));
        m_host.SetRows(new MiJingParamConfig { MiJingFuncID = (int)MiJingFuncID.MiJingPrepareTime, FuncVal = 2 });
        m_host.SetRows(
            Enumerable
                .Range(1, 4)
                .Select(n => new RandomSkillConfig
                {
                    ID = (uint)n,
                    RandomSkillLibraryId = n,
                    ChapterID = 50,
                    Difficult = 1,
                    LevelUpRandomWeight = 1,
                })
                .ToArray()
        );
        m_host.SetRows(Enumerable.Range(1, 4).Select(n => new RandomSkillLibraryConfig { ID = (uint)n }).ToArray());
        m_host.SetRows(
            new MiJingLevelUpConfig { Lv = 1, Score = 10 },
            new MiJingLevelUpConfig { Lv = 2, Score = 10 },
            new MiJingLevelUpConfig { Lv = 3, Score = 1000 }
        );
        m_host.SetRows(
            new CollectItemConfig
            {
                ItemID = Insight,
                FuncType = (uint)PvpItemFuncType.AddExp,
                FuncParam = 3,
                ExistTime = 10,
                CollectTime = 1,
                CollectTimesLimit = 1,
            },
            new CollectItemConfig
            {
                ItemID = Move,
                FuncType = (uint)PvpItemFuncType.AddZhaoShi,
                FuncParam = 7,
                ExistTime = 10,
            }
        );
        m_host.SetRows(
            new WuXueLevelUpConfig
            {
                ID = 7,
                Level = 1,
                SkillID = 70,
            }
        );
    }

    [Fact]
    public void AStageOfTheRealmWaitsForItsSkillsToBeChosen()
    {
        SetWaves(
            1,
            new MiJingMonsterLibraryConfig
            {
                MonsterLibraryID = 3,
                MonsterID = CrowdTables.Monster,
                RefreshNum = 1,
                KillScore = 20,
            }
        );
        using BattleRunner battle = Start(new PlayerMiJIngData { MiJingCurWave = 4, MiJingScore = 100 });
        battle.RunTo(59);
        Assert.Empty(Monsters(battle));
        battle.RunTo(1500);

        // two levels at once: one offer at a time, and again while nobody answers
        Assert.False(battle.IsFinished);
        Assert.Empty(Monsters(battle));
        BattleMiJingPlayerInfo run = battle.Battle.Context.logic!.GetBattleLogicData().m_battleMiJingLevelData.BattleMiJingPlayerInfo!;
        Assert.Equal((3, 0, 120, 5), (run.Level, run.Exp, run.TotalExp, run.MaxWave));
        List<LevelEventParam> offers = Offers();
        Assert.True(offers.Count > 5);
        Assert.Single(offers.Distinct());
        Assert.Equal(3, offers[0].SkillList.Distinct().Count());

        Choose(battle, offers[0].GID, 99);
        Assert.Empty(run.SkillList);
        Choose(battle, offers[0].GID, offers[0].SkillList[0]);
        LevelEventParam second = Offers()[^1];
        // what may not come twice has left the library with the first offer
        Assert.Equal(4, offers[0].SkillList.Concat(second.SkillList).Distinct().Count());
        Assert.False(battle.IsFinished);
        Choose(battle, second.GID, second.SkillList[0]);
        Assert.True(battle.IsFinished);
        Assert.Equal([offers[0].SkillList[0], second.SkillList[0]], run.SkillList);
        Assert.Contains(m_seen, seen => seen.Event == EntityVisualEvent.LEVEL_MIJING_ENTER_NEXT_STAGE);
    }

    [Fact]
    public void NothingLeftToLearnHoldsNobodyUp()
    {
        m_host.SetRows<RandomSkillConfig>();
        SetWaves(
            1,
            new MiJingMonsterLibraryConfig
            {
                MonsterLibraryID = 3,
                MonsterID = CrowdTables.Monster,
                RefreshNum = 1,
                KillScore = 20,
            }
        );
        using BattleRunner battle = Start(new PlayerMiJIngData { MiJingCurWave = 4 });
        battle.RunTo(1500);
        Assert.True(battle.IsFinished);
        Assert.Empty(Offers());
    }

    [Fact]
    public void MonstersComeInTheOrderOfTheirLibrary()
    {
        m_host.SetRows(
            Enumerable
                .Range(1, 2)
                .Select(id => new MonsterCfg
                {
                    MonsterID = (uint)id,
                    ModelID = 1,
                    Hp = 9_000_000,
                    HpCount = 1,
                    ModelScale = 1,
                })
                .ToArray()
        );
        SetWaves(
            5,
            new()
            {
                MonsterLibraryID = 3,
                MonsterID = 1,
                RefreshNum = 2,
            },
            new()
            {
                MonsterLibraryID = 3,
                MonsterID = 2,
                RefreshNum = 1,
            }
        );
        using BattleRunner battle = Start(new PlayerMiJIngData { MiJingCurWave = 4 });
        battle.RunTo(61);
        Assert.Equal([1u, 1u, 2u, 1u, 1u], Monsters(battle).Select(monster => monster.CreateData.m_monsterID));
        battle.RunTo(5000);
        // the time is up, though all live
        Assert.Equal((true, 3000u), (battle.IsFinished, battle.Frame));
    }

    [Fact]
    public void AStageWhoseMonstersAreMissingDoesNotStart()
    {
        SetWaves(1);
        Assert.Null(TryStart(new PlayerMiJIngData()));
    }

    [Fact]
    public void WhoStandsOnAThingLongEnoughGetsItAsOftenAsHeMay()
    {
        SetWaves(
            1,
            new MiJingMonsterLibraryConfig
            {
                MonsterLibraryID = 3,
                MonsterID = CrowdTables.Monster,
                RefreshNum = 1,
            }
        );
        m_host.SetRows(
            new BootyConfig
            {
                BootyID = 9,
                BootyType = (byte)BootyType.BOOTY_TYPE_RAND_ABSOLUTE,
                RandParam = 10_000,
                ItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_MAP_COLLECT,
                ItemID = (int)Insight,
                ItemCnt = 2,
            }
        );
        m_host.SetRows(
            new CollectItemWaveConfig
            {
                WaveType = (byte)CollectItemWaveType.MiJingWaveType,
                WaveID = 1,
                triggerTime = 1,
                BootyID = 9,
            }
        );
        using BattleRunner battle = Start(new PlayerMiJIngData { MiJingCurWave = 4 });
        ActorEntity hero = battle.Battle.Context.actorMgr.GetPlayerEntityList()[0];
        LevelCollectItemMgr items = ((BattleMiJingLevelLogic)battle.Battle.Context.logic!).CollectItems;
        battle.RunTo(29);
        Assert.Empty(items.Items);
        battle.RunTo(31);
        Assert.Equal(2, items.Items.Count);
        Assert.NotEqual(items.Items[0].GridPos, items.Items[1].GridPos);
        (TSVector first, TSVector second) = (items.Items[0].transform.position, items.Items[1].transform.position);

        void Stand(TSVector at, int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                hero.Position = at;
                battle.RunFrame();
            }
        }
        BattleMiJingPlayerInfo run = battle.Battle.Context.logic!.GetBattleLogicData().m_battleMiJingLevelData.BattleMiJingPlayerInfo!;
        Stand(first, 25);
        Assert.NotNull(hero.CurCollectItem);
        Stand(first + new TSVector(3, 0, 0), 2);
        Assert.Null(hero.CurCollectItem);
        Stand(first, 25);
        Assert.Equal(0, run.Exp);
        Stand(first, 10);
        Assert.Equal((3, 1u), (run.Exp, run.CollectItemRecore[0].CollectTimes));
        Assert.Single(items.Items);
        Stand(second, 40);
        Assert.Equal(3, run.Exp);
        // nobody wants it: it vanishes after its time
        battle.RunTo(331);
        Assert.Empty(items.Items);
    }

    [Fact]
    public void MovesFillTwoPlacesAndAreUsedOnce()
    {
        SetWaves(
            1,
            new MiJingMonsterLibraryConfig
            {
                MonsterLibraryID = 3,
                MonsterID = CrowdTables.Monster,
                RefreshNum = 1,
            }
        );
        using BattleRunner battle = Start(new PlayerMiJIngData { MiJingCurWave = 4 });
        ActorEntity hero = battle.Battle.Context.actorMgr.GetPlayerEntityList()[0];
        BattleMiJingLevelLogic logic = (BattleMiJingLevelLogic)battle.Battle.Context.logic!;
        for (int i = 0; i < 3; i++)
        {
            logic.CollectItems.CreateCollectItemEntity(Move, logic.GetLogicInfo()!.ConvMapPosToGridPos(hero.Position));
            battle.RunFrame();
            battle.RunFrame();
        }
        GatherRecord run = logic.SelfBattleData.BattleMiJingPlayerInfo!;
        Assert.Equal([7, 7], run.CurEquipZhaoShi.Select(move => move.m_id));
        Assert.Single(logic.CollectItems.Items);
        logic.OnCmdSkill(hero, 70);
        Assert.Equal([0, 7], run.CurEquipZhaoShi.Select(move => move.m_id));
    }

    [Fact]
    public void ABossPaysForWhatHeLosesInWholeSteps()
    {
        m_host.SetRows(new MiJingParamConfig { MiJingFuncID = (int)MiJingFuncID.MiJingHpAddRate, FuncVal = FP.One / 4 });
        SetWaves(
            1,
            new MiJingMonsterLibraryConfig
            {
                MonsterLibraryID = 3,
                MonsterID = CrowdTables.Monster,
                RefreshNum = 1,
            }
        );
        m_host.SetRows(
            new MiJingMonsterConfig
            {
                MapID = Level,
                WaveID = 5,
                IsBoss = 1,
                MonsterLibraryID = 3,
                RefreshPointNum = 1,
                RefreshMoneterNum = 1,
                HpRate = 1000,
                HpAddRateValue = 2,
            }
        );
        using BattleRunner battle = Start(new PlayerMiJIngData { MiJingCurWave = 4 });
        battle.RunTo(3);
        BattleMiJingPlayerInfo run = battle.Battle.Context.logic!.GetBattleLogicData().m_battleMiJingLevelData.BattleMiJingPlayerInfo!;
        ActorEntity boss = Assert.Single(Monsters(battle));
        var paid = new List<int>();
        foreach (FP share in new[] { FP.EN1 * 9, FP.EN1 * 4, FP.EN1 * 8, FP.EN1 * 3, FP.EN1 * 2, FP.Zero })
        {
            ActorEntityEventHelper.SendHpChg(boss, share, true);
            paid.Add(run.TotalExp);
        }
        Assert.Equal([0, 4, 4, 4, 6, 8], paid);
    }

    [Fact]
    public void InTheChallengeWithoutEndAllBeginEquallyStrong()
    {
        m_host.SetRows(Cell<ForeverBornPosConfig>(1, 5, 15), Cell<ForeverBornPosConfig>(2, 5, 19));
        m_host.SetRows(
            new ForeverMonsterConfig
            {
                LevelID = Level,
                WaveID = 1,
                MonsterLibraryID = 3,
                RefreshPointNum = 2,
                RefreshMoneterNum = 1,
                HpRate = 1,
                AtkRate = 1,
                KillScoreRate = 1,
            }
        );
        m_host.SetRows(
            new ForeverMonsterLibraryConfig
            {
                MonsterLibraryID = 3,
                MonsterID = CrowdTables.Monster,
                RefreshNum = 9,
                KillScore = 5,
            }
        );
        m_host.SetRows(new ForeverLevelUpConfig { Lv = 1, Score = 5 });
        var row = new ForeverAtrEntryConfig { LevelID = Level };
        row.Atrrs[0] = new ForeverAtrEntry { Type = (uint)ActorAttrDataType.MaxHp, Value = 777 };
        m_host.SetRows(row);
        using BattleRunner battle = TryStart(new PlayerMiJIngData(), LevelLogicType.ForeverLevel)!;
        ActorEntity hero = battle.Battle.Context.actorMgr.GetPlayerEntityList()[0];
        Assert.Equal((777, 777), ((int)(long)hero.ActorData.HP, (int)(long)hero.ActorData.AttrData.MaxHP));
        battle.RunTo(1500);
        Assert.True(battle.IsFinished);
        Assert.Equal(10, battle.Battle.Context.logic!.GetBattleLogicData().m_battleForeverLevelData.BattleMiJingPlayerInfo!.TotalExp);
        Assert.NotEmpty(Offers());
    }

    [Fact]
    public void WhatASummonedCreatureBeatsCountsForNobody()
    {
        m_host.SetRows(new PvpParamConfig { PvpFuncID = (int)PvpFuncID.PvpBattleMaxKill, FuncVal = 9 });
        using BattleRunner battle = TryStart(new PlayerMiJIngData(), LevelLogicType.PVPLevelType, players: 3)!;
        BattleContext context = battle.Battle.Context;
        var players = context.actorMgr.GetPlayerEntityList();
        ActorEntity pet = context.actorMgr.CreateActorEntity(
            ActorEntityCreateData.CreatePetCreateData(new PetCreateParam(), ActorEntitySide.SidePvp1),
            false
        )!;
        foreach (ActorEntity killer in new[] { pet, players[0] })
            context.actorMgr.OnActorKill(killer, players[1], [players[0], players[2]]);
        Assert.Equal(
            [(1, 0), (0, 0), (0, 1)],
            context
                .logic!.GetBattleLogicData()
                .m_battlePvpLevelData.PlayerBattleInfos.Select(player => (player.BattleRecore.KillCnt, player.BattleRecore.AssistKillCnt))
        );
    }

    private static T Cell<T>(int type, int column, int row)
        where T : new()
    {
        object cell = new T();
        if (cell is MiJingBornPosConfig realm)
            (realm.PosType, realm.Column, realm.Row) = (type, column, row);
        else if (cell is ForeverBornPosConfig forever)
            (forever.PosType, forever.Column, forever.Row) = (type, column, row);
        return (T)cell;
    }

    private void SetWaves(int places, params MiJingMonsterLibraryConfig[] library)
    {
        m_host.SetRows(
            new MiJingMonsterConfig
            {
                MapID = Level,
                WaveID = 5,
                MonsterLibraryID = 3,
                RefreshPointNum = places,
                RefreshMoneterNum = 1,
                HpRate = 1,
                AtkRate = 1,
                KillScoreRate = 1,
            }
        );
        m_host.SetRows(library);
    }

    private BattleRunner Start(PlayerMiJIngData from) => TryStart(from)!;

    private BattleRunner? TryStart(PlayerMiJIngData from, LevelLogicType type = LevelLogicType.MiJingLevelType, uint players = 1)
    {
        var param = new StartLevelParam
        {
            LevelType = type,
            m_mapID = 1,
            m_levelID = Level,
        };
        for (uint id = 1; id <= players; id++)
        {
            PlayerCreateParam hero = CrowdTables.Hero(id);
            hero.MiJingData = from;
            param.AddPlayerCreateParam(hero);
        }
        return BattleRunner.Start(param, 1, prepare: context =>
            context.visualFactory.RegVisualFactory(
                (int)EntityTypeDefine.BattleLevelLogic,
                (_, level) => new Listener(level, m_seen),
                (_, _) => { }
            )
        );
    }

    private List<LevelEventParam> Offers() =>
        m_seen.Where(seen => seen.Event == EntityVisualEvent.LEVEL_START_LEVEL_EVENT).Select(seen => (LevelEventParam)seen.Param!).ToList();

    private static void Choose(BattleRunner battle, uint offer, int skill)
    {
        battle.Input!.SendSelectRandomSkillCmd(battle.Battle.Context.actorMgr.GetPlayerEntityList()[0], offer, skill);
        for (int i = 0; i < 3; i++)
            battle.RunFrame();
    }

    private static List<ActorEntity> Monsters(BattleRunner battle) =>
        battle.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef);

    private sealed class Listener(Entity level, List<(EntityVisualEvent Event, object? Param)> seen) : IEntityVisual
    {
        public void OnEntityEvent(int eventId) => seen.Add(((EntityVisualEvent)eventId, level.EventParam.GetCurrentParam(eventId)));
    }
}
