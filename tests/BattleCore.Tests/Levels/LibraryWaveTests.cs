using BattleCore.Tests.Base;
using BattleCore.Tests.Frame;
using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Levels;

/// <summary>Waves with rows of their own, as in the secret realm.</summary>
public class LibraryWaveTests
{
    private readonly TestHost m_host = CrowdTables.Register();

    [Fact]
    public void ABossGrowsFuriousThreeTimesAndIsWorthPoints()
    {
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
        m_host.SetRows(new BuffConfig { BuffID = 7, ReplaceType = 1 });
        m_host.SetRows(
            new BuffAttrConfig
            {
                BuffID = 7,
                StackNum = 1,
                DurTime = FP.Half,
            }
        );
        m_host.SetRows(
            new MiJingMonsterConfig
            {
                MapID = 1,
                WaveID = 1,
                IsBoss = 1,
                MonsterLibraryID = 3,
                HpRate = 1000,
                AtkRate = 1,
                KillScoreRate = FP.One + FP.Half,
                FuriousStartTime = 1,
                FuriousBuffID = [7, 0, 0],
                FuriousBuffGap = [2, 1, 1],
            }
        );
        m_host.SetRows(
            new MiJingMonsterLibraryConfig
            {
                MonsterLibraryID = 3,
                MonsterID = CrowdTables.Monster,
                KillScore = 10,
            }
        );
        m_host.SetRows(new MiJingLevelUpConfig { Lv = 1, Score = 12 });
        m_host.Levels["level"] = new LevelData
        {
            m_Monsters =
            [
                new MonsterData
                {
                    m_Id = CrowdTables.Monster,
                    m_Wave = 1,
                    m_Position = new TSVector2(5, 29),
                },
            ],
        };

        Realm realm = null!;
        var param = new StartLevelParam
        {
            LevelType = LevelLogicType.MiJingLevelType,
            m_mapID = 1,
            CreateLogic = context => realm = new Realm(context),
        };
        param.AddPlayerCreateParam(CrowdTables.Hero());
        using BattleRunner battle = BattleRunner.Start(param, 1)!;
        realm.Waves.StartSpawn();
        ActorEntity boss = Assert.Single(battle.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef));
        Assert.True(boss.CreateData.m_monsterParam!.m_isBoss);

        // half a second each time, and the gap of two seconds between them
        var furious = new List<uint>();
        while (battle.Frame < 300)
        {
            bool before = boss.BuffMgr.GetBufferItem(7) != null;
            battle.RunFrame();
            if (!before && boss.BuffMgr.GetBufferItem(7) != null)
                furious.Add(battle.Frame / 30);
        }
        Assert.Equal([1u, 3u, 5u], furious);

        realm.Waves.OnActorkill(battle.Battle.Context.actorMgr.GetPlayerEntityList()[0], boss);
        Assert.Equal((1, 2, 0, 15), (realm.Change!.oldLv, realm.Change.newLv, realm.Change.newExp, realm.Change.totalExp));
        Assert.Equal(1, realm.GetBattleLogicData().m_battleMiJingLevelData.BattleMiJingPlayerInfo!.MaxWave);
    }

    private sealed class Realm : NormalLevelLogic
    {
        private readonly LevelExpCalc m_calc;

        public Realm(BattleContext context)
            : base(context)
        {
            m_levelLogicType = LevelLogicType.MiJingLevelType;
            m_calc = new LevelExpCalc(this);
            m_calc.Init((_, change) => Change = change);
        }

        public ExpParam? Change { get; private set; }
        public LevelMonsterMgr Waves => m_monsterMgr;

        public override LevelExpCalc GetExpCalc() => m_calc;

        public override bool OnStart()
        {
            GetBattleLogicData().HaveMiJingLevelData = true;
            GetBattleLogicData().m_battleMiJingLevelData.BattleMiJingPlayerInfo = new BattleMiJingPlayerInfo(1);
            return base.OnStart();
        }
    }
}
