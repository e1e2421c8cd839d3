using BattleCore.Tests.Base;
using BattleCore.Tests.Frame;
using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Levels;

/// <summary>What levels add to fights: things on the map, drops, experience and the waves of the secret realm.</summary>
public class LevelRulesTests
{
    private const int Buff = 7;
    private const BuffStateID Hurt = BuffStateID.BUFF_STATE_GET_UPSPEED;

    private readonly TestHost m_host = CrowdTables.Register();

    public LevelRulesTests()
    {
        var buff = new BuffConfig { BuffID = Buff };
        buff.State.StateID = (ushort)Hurt;
        m_host.SetRows(buff);
        m_host.SetRows(
            new BuffAttrConfig
            {
                BuffID = Buff,
                StackNum = 1,
                DurTime = FP.EN1,
            }
        );
        m_host.SetRows(
            new MapConfig
            {
                MapID = 1,
                LevelCfgPath = "level",
                Width = 9,
                Height = 30,
                RefreshTime = 100,
            }
        );
    }

    [Fact]
    public void SpikesHurtInTwoSecondsOfFour()
    {
        using BattleRunner battle = Start(
            MapItemType.MapItemTrap,
            new MapItemCfg
            {
                Width = 1,
                Height = 1,
                BuffId = Buff,
            }
        );
        ActorEntity hero = Hero(battle);
        hero.Position = CellOf(battle, 5, 15);
        bool[] hurt = Enumerable
            .Range(0, 240)
            .Select(_ =>
            {
                battle.RunFrame();
                return hero.BuffMgr.IsBuffStateSet(Hurt);
            })
            .ToArray();
        Assert.True(hurt[5] && hurt[55] && hurt[130]);
        Assert.False(hurt[70] || hurt[115] || hurt[190]);
    }

    [Fact]
    public void ATeleporterTakesWhoWaitsAndDoesNotSendHimBack()
    {
        m_host.SetRows(
            new MapItemCfg
            {
                ItemID = 1,
                Type = (byte)MapItemType.TeleporterPos,
                Width = 1,
                Height = 1,
                param = [2, 1],
            },
            new MapItemCfg
            {
                ItemID = 2,
                Type = (byte)MapItemType.TeleporterPos,
                Width = 1,
                Height = 1,
                param = [1, 1],
            }
        );
        using BattleRunner battle = Start((1, 5, 15), (2, 2, 25));
        ActorEntity hero = Hero(battle);
        hero.Position = CellOf(battle, 5, 15);
        Run(battle, 28);
        Assert.Equal(CellOf(battle, 5, 15), hero.Position);
        Run(battle, 35);
        Assert.Equal(CellOf(battle, 2, 25), hero.Position);
        Run(battle, 120);
        Assert.Equal(CellOf(battle, 2, 25), hero.Position);
        hero.Position = CellOf(battle, 7, 20);
        battle.RunFrame();
        hero.Position = CellOf(battle, 2, 25);
        Run(battle, 160);
        Assert.Equal(CellOf(battle, 5, 15), hero.Position);
    }

    [Theory]
    [InlineData(3, 1)]
    [InlineData(1, 3)]
    public void AWheelRollsAlongItsLongerSideAndBack(uint width, uint height)
    {
        using BattleRunner battle = Start(
            MapItemType.Wheel,
            new MapItemCfg
            {
                Width = width,
                Height = height,
                BuffId = Buff,
            }
        );
        ActorEntity hero = Hero(battle);
        LevelItemEntity wheel = battle.Battle.Context.logic!.GetItemEntityByCfgId(1)!;
        TSVector start = wheel.transform.position;
        FP Way() => width > height ? wheel.transform.position.x - start.x : start.z - wheel.transform.position.z;

        // A tenth of a cell a frame; the rounded tenth is a little more than one.
        foreach ((uint frame, double way) in new[] { (10u, 1.0), (30u, 3.0), (45u, 1.5), (60u, 0.0), (70u, 1.0) })
        {
            Run(battle, frame);
            Assert.Equal(way, (double)Way(), 0.0001);
        }
        hero.Position = wheel.GetCenterPos();
        battle.RunFrame();
        Assert.True(hero.BuffMgr.IsBuffStateSet(Hurt));
    }

    [Fact]
    public void GrassHidesHeroesAndMarksAMonsterAgainOnlyAfterItsTime()
    {
        Monsters((CrowdTables.Monster, 1));
        var shown = new List<(uint Frame, int Intensity)>();
        var param = new MapItemCfg
        {
            Width = 3,
            Height = 3,
            ForMonsterBuffId = Buff,
            DotTime = 1,
        };
        BattleRunner battle = null!;
        using BattleRunner started = battle = Start(MapItemType.Grass, param, context =>
            context.visualFactory.RegVisualFactory(
                (int)EntityTypeDefine.EntityHero,
                (_, hero) => new GrassWatcher(hero, intensity => shown.Add((battle.Frame, intensity))),
                (_, _) => { }
            )
        );
        ActorEntity hero = Hero(battle);
        TSVector grass = CellOf(battle, 6, 16),
            far = CellOf(battle, 2, 2);
        battle.RunFrame();
        ActorEntity monster = battle.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef)[0];

        var marked = new List<uint>();
        while (battle.Frame < 70)
        {
            (hero.Position, monster.Position) = (battle.Frame < 35 ? grass : far, grass);
            battle.RunFrame();
            if (monster.BuffMgr.IsBuffStateSet(Hurt) && (marked.Count == 0 || battle.Frame > marked[^1] + 10))
                marked.Add(battle.Frame);
        }
        Assert.Equal(3, marked.Count);
        Assert.InRange(marked[1] - marked[0], 30u, 34u);
        Assert.Equal(0, shown[0].Intensity);
        Assert.InRange(shown[0].Frame, 2u, 6u);
        Assert.Equal(1, shown[^1].Intensity);
        Assert.InRange(shown[^1].Frame, 36u, 40u);
    }

    [Fact]
    public void ATrapThatGoesAfterActingActsOnce()
    {
        using BattleRunner battle = Start(
            MapItemType.Ice,
            new MapItemCfg
            {
                Width = 3,
                Height = 3,
                BuffId = Buff,
                AutoDestroy = 1,
            }
        );
        Hero(battle).Position = CellOf(battle, 6, 16);
        Assert.NotNull(battle.Battle.Context.logic!.GetItemEntityByCfgId(1));
        Run(battle, 10);
        Assert.Null(battle.Battle.Context.logic!.GetItemEntityByCfgId(1));
        Assert.False(Hero(battle).BuffMgr.IsBuffStateSet(Hurt));
    }

    [Theory]
    [InlineData(60, 4, 110)]
    [InlineData(1000, 5, 0)]
    [InlineData(-100, 3, 50)]
    public void ExperienceClimbsLevelsUpToTheTop(int gained, int level, int left)
    {
        m_host.SetRows(new PvpLevelUpConfig { Lv = 3, Exp = 100 }, new PvpLevelUpConfig { Lv = 4, Exp = 200 });
        using BattleRunner battle = Start();
        BattleLogicData data = battle.Battle.Context.logic!.GetBattleLogicData();
        data.HavePvpLevelData = true;
        data.m_battlePvpLevelData.PlayerBattleInfos.Add(new BattlePvpPlayerInfo(1, 3) { Exp = 150 });
        ExpParam? change = null;
        var calc = new LevelExpCalc(battle.Battle.Context.logic!);
        calc.Init((_, param) => change = param);
        calc.AddExp(Hero(battle), gained);
        Assert.Equal((3, 150, level, left), (change!.oldLv, change.oldExp, change.newLv, change.newExp));
    }

    [Theory]
    [InlineData(60, 4, 110, 200)]
    [InlineData(1000, 5, 0, 0)]
    public void AgainstHordesTheReportSaysWhatTheNewLevelNeeds(int gained, int level, int left, int need)
    {
        m_host.SetRows(new BeastTideLvUpConfig { Lv = 3, NeedExp = 100 }, new BeastTideLvUpConfig { Lv = 4, NeedExp = 200 });
        using BattleRunner battle = Start();
        BattleLogicData data = battle.Battle.Context.logic!.GetBattleLogicData();
        data.HaveYiJieShouChao = true;
        data.m_battleBeastTideLevelData.BattleBeastTidePlayerInfo[1] = new BattleBeastTideInfo(3) { Exp = 150, TotalExp = 400 };
        ExpParam? change = null;
        var calc = new LevelExpCalc(battle.Battle.Context.logic!);
        calc.Init((_, param) => change = param);
        calc.AddExp(Hero(battle), gained);
        Assert.Equal((level, left, need, 400 + gained), (change!.newLv, change.newExp, change.curLevelExp, change.totalExp));

        data.Reset();
        Assert.False(data.HaveYiJieShouChao);
        Assert.Empty(data.m_battleBeastTideLevelData.BattleBeastTidePlayerInfo);
    }

    [Theory]
    [InlineData(3, 30, 3, 0, 30)]
    [InlineData(3, 0, 2, 51, 50)]
    [InlineData(2, 0, 2, 0, 50)]
    public void ADeathInADuelCostsExperienceAndThenALevel(int level, int exp, int newLevel, int newExp, int lost)
    {
        m_host.SetRows(new PvpParamConfig { PvpFuncID = (int)PvpFuncID.PvpLvProtect, FuncVal = 2 });
        m_host.SetRows(new PvpLevelUpConfig { Lv = 2, Exp = 101 });
        using BattleRunner battle = Start();
        BattleLogicData data = battle.Battle.Context.logic!.GetBattleLogicData();
        data.HavePvpLevelData = true;
        data.m_battlePvpLevelData.PlayerBattleInfos.Add(new BattlePvpPlayerInfo(1, level) { Exp = exp });
        ExpParam? change = null;
        var calc = new LevelExpCalc(battle.Battle.Context.logic!);
        calc.Init((_, param) => change = param);
        calc.PvpActorDie(Hero(battle));
        Assert.Equal((newLevel, newExp, lost), (change!.newLv, change.newExp, change.loseExpVal));
    }

    [Fact]
    public void DrawsFollowWeightsAndChances()
    {
        using BattleRunner battle = Start();
        BattleContext context = battle.Battle.Context;
        var weights = new List<uint> { 1, 0, 1 };
        Assert.Equal([1, 1], LevelBootyHelper.RandomItem(context, weights, 3, weight => weight, _ => false));
        Assert.Equal([5, 5, 5, 5], LevelBootyHelper.RandomItem(context, [5u], 4, weight => weight, _ => true));

        m_host.SetRows(
            new BootyConfig
            {
                BootyID = 1,
                BootyType = 1,
                RandParam = 10000,
                ItemID = 11,
                ItemCnt = 2,
            },
            new BootyConfig
            {
                BootyID = 1,
                BootyType = 1,
                RandParam = 0,
                ItemID = 12,
            },
            new BootyConfig
            {
                BootyID = 1,
                BootyType = 1,
                RandParam = 10000,
                MinLevel = 10,
                ItemID = 13,
            },
            new BootyConfig
            {
                BootyID = 2,
                BootyType = 1,
                RandParam = 10000,
                ItemID = 14,
            },
            new BootyConfig
            {
                BootyID = 3,
                BootyType = 1,
                RandParam = 10000,
                ItemID = 15,
                ItemCnt = 1,
            }
        );
        var box = new GoodsConfig { ItemID = 11 };
        (box.Func.FuncValue, box.Func.ArrFuncParam[0]) = ((byte)GoodsFuncType.GOODS_FUNCTYPE_BOOTY, 2);
        var endless = new GoodsConfig { ItemID = 15 };
        (endless.Func.FuncValue, endless.Func.ArrFuncParam[0]) = ((byte)GoodsFuncType.GOODS_FUNCTYPE_BOOTY, 3);
        m_host.SetRows(box, endless);
        Assert.Equal([11, 13], LevelBootyHelper.RandomBooty(context, 10, 1).Select(row => row.ItemID));
        List<BootyConfig> drops = LevelBootyHelper.RandomBooty(context, 9, 1);
        Assert.Equal([14, 14], LevelBootyHelper.CheckBootyItem(context, 9, ref drops).Select(row => row.ItemID));
        drops = LevelBootyHelper.RandomBooty(context, 9, 3);
        Assert.Empty(LevelBootyHelper.CheckBootyItem(context, 9, ref drops));
    }

    [Fact]
    public void WavesWithGapsAllComeAndMissingMonstersAreNoVictory()
    {
        Monsters((CrowdTables.Monster, 2), (CrowdTables.Monster, 5), (99, 6));
        using BattleRunner battle = Start();
        int born = 0;
        battle.Battle.Context.actorMgr.OnActorCreate += _ => born++;
        battle.RunTo(5000);
        Assert.Equal((true, 2), (battle.IsFinished, born));

        Monsters((99, 1));
        Assert.Null(TryStart());
        Monsters();
        using BattleRunner empty = Start();
        empty.RunTo(2);
        Assert.True(empty.IsFinished);
    }

    [Fact]
    public void HealthFromTheHostArrivesAfterTheEnd()
    {
        using BattleRunner battle = Start();
        BattleLevelLogic logic = battle.Battle.Context.logic!;
        logic.SyncPlayerEntityData(1, 500, 0, 0, 0, FP.Zero, 0, 0, 0);
        Assert.Equal(2000, (int)Hero(battle).ActorData.HP);
        battle.RunTo(2);
        foreach (int hp in new[] { 500, 1500, 0 })
        {
            logic.SyncPlayerEntityData(1, hp, 1, 0, 0, FP.Zero, 0, 0, 0);
            Assert.Equal(Math.Max(1, hp), (int)Hero(battle).ActorData.HP);
        }
        Assert.Equal(1, Hero(battle).ActorData.AutoReliveCnt);
    }

    [Theory]
    [InlineData(0, new[] { 3, 4 }, new[] { "1043:4" })]
    [InlineData(0, new[] { 1 }, new string[0])]
    [InlineData(1, new[] { 2, 1 }, new[] { "1043:1", "1044:1" })]
    public void ABeastActsWhereItsTimeHasCome(int condition, int[] beasts, string[] events)
    {
        m_host.SetRows(new LevelBaseConfig { LevelID = 5, TriggerCondition = (byte)condition });
        m_host.SetRows(
            beasts
                .Select(beast => new SacredBeastFieldConfig
                {
                    ID = beast,
                    SkillID = 50 + beast,
                    SkillTriggerPercent = 100,
                })
                .ToArray()
        );
        m_host.SetRows(beasts.Select(beast => new RandomSkillLibraryConfig { ID = (uint)(50 + beast), SkillID = 1 }).ToArray());
        m_host.Levels["level"] = new LevelData();
        PlayerCreateParam hero = CrowdTables.Hero();
        hero.SacredBeastData.SacredBeastSkillList.AddRange(beasts.Select(beast => (uint)(50 + beast)));
        var param = new StartLevelParam
        {
            LevelType = LevelLogicType.NormalLevelType,
            m_mapID = 1,
            m_levelID = 5,
        };
        param.AddPlayerCreateParam(hero);
        var seen = new List<string>();
        using BattleRunner battle = BattleRunner.Start(param, 1, prepare: context =>
            context.visualFactory.RegVisualFactory(
                (int)EntityTypeDefine.BattleLevelLogic,
                (_, level) => new Listener(level, seen),
                (_, _) => { }
            )
        )!;
        battle.RunFrame();
        Assert.Equal(events, seen);
        Assert.Equal(1, Hero(battle).ActorData.SacredBeastStage);
    }

    private sealed class Listener(Entity level, List<string> seen) : IEntityVisual
    {
        public void OnEntityEvent(int eventId)
        {
            if (
                (EntityVisualEvent)eventId
                is EntityVisualEvent.LEVEL_SACRED_BEAST_REALM_TRIGGER
                    or EntityVisualEvent.LEVEL_SACRED_BEAST_EFFECT_TRIGGER
            )
                seen.Add($"{eventId}:{((SacredBeastRealmParam)level.EventParam.GetCurrentParam(eventId)!).Type}");
        }
    }

    private sealed class GrassWatcher(Entity hero, Action<int> seen) : IEntityVisual
    {
        public void OnEntityEvent(int eventId)
        {
            if (eventId == (int)EntityVisualEvent.ACTOR_GRASS_INTENSITY)
                seen((int)hero.EventParam.GetCurrentParam(eventId)!);
        }
    }

    private static ActorEntity Hero(BattleRunner battle) => battle.Battle.Context.actorMgr.GetPlayerEntityList()[0];

    /// <summary>Also behind the end: a level without monsters is over at once.</summary>
    private static void Run(BattleRunner battle, uint lastFrame)
    {
        while (battle.Frame < lastFrame)
            battle.RunFrame();
    }

    private static TSVector CellOf(BattleRunner battle, int column, int row) =>
        battle.Battle.Context.logic!.GetLogicInfo()!.ConvGridPosToMapPos(new TSVector2(column, row), true);

    private void Monsters(params (uint Id, int Wave)[] monsters) =>
        m_host.Levels["level"] = new LevelData
        {
            m_Monsters =
            [
                .. monsters.Select(monster => new MonsterData
                {
                    m_Id = monster.Id,
                    m_Wave = monster.Wave,
                    m_Position = new TSVector2(5, 20),
                }),
            ],
        };

    private BattleRunner Start(MapItemType type, MapItemCfg item, Action<BattleContext>? prepare = null)
    {
        (item.ItemID, item.Type) = (1, (byte)type);
        m_host.SetRows(item);
        return Start(prepare, (1, 5, 15));
    }

    private BattleRunner Start(params (uint Id, int Column, int Row)[] items) => Start(null, items);

    private BattleRunner Start(Action<BattleContext>? prepare, params (uint Id, int Column, int Row)[] items)
    {
        if (!m_host.Levels.TryGetValue("level", out LevelData? level))
            m_host.Levels["level"] = level = new LevelData();
        foreach ((uint id, int column, int row) in items)
            level.m_Obstacles.Add(new ObstacleData { m_Id = id, m_Position = new TSVector2(column, row) });
        return TryStart(prepare)!;
    }

    private static BattleRunner? TryStart(Action<BattleContext>? prepare = null)
    {
        var param = new StartLevelParam { LevelType = LevelLogicType.NormalLevelType, m_mapID = 1 };
        param.AddPlayerCreateParam(CrowdTables.Hero());
        return BattleRunner.Start(param, 1, prepare: prepare);
    }
}
