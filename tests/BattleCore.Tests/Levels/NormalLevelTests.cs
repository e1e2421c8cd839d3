using BattleCore.Tests.Base;
using BattleCore.Tests.Frame;
using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Levels;

public class NormalLevelTests
{
    private readonly TestHost m_host = CrowdTables.Register();

    [Fact]
    public void AStageIsWonWaveByWave()
    {
        SetLevel(1, 2, 2);
        using BattleRunner runner = Start(0);
        var seen = new List<int>();
        while (!runner.IsFinished && runner.Frame < 5000)
        {
            runner.RunFrame();
            int alive = Monsters(runner).Count(monster => !monster.IsDied);
            if (seen.Count == 0 || seen[^1] != alive)
                seen.Add(alive);
        }
        Assert.True(runner.IsFinished);
        Assert.Equal(0, runner.Battle.GetCurrSnap().m_monsterCount);
        Assert.Equal(2, seen.Count(alive => alive == 2));
    }

    [Theory]
    [InlineData(new[] { 1 }, 0)]
    [InlineData(new[] { 1, 1 }, 2)]
    public void AnOnlyWaveComesAtOnceAndWithoutTheBuffsOfSeveral(int[] waves, int buffs)
    {
        m_host.SetRows(new BuffConfig { BuffID = 90001 }, new BuffConfig { BuffID = 90002 });
        m_host.SetRows(
            new BuffAttrConfig
            {
                BuffID = 90001,
                StackNum = 1,
                DurTime = 9,
            },
            new BuffAttrConfig
            {
                BuffID = 90002,
                StackNum = 1,
                DurTime = 9,
            }
        );
        SetLevel(waves);
        using BattleRunner runner = Start(0);
        runner.RunTo(waves.Length == 1 ? 1u : 3u);
        Assert.Equal(buffs, Assert.Single(Monsters(runner)).BuffMgr.GetBuffCount());
    }

    [Fact]
    public void TheFirstOfSeveralWavesWaitsForAPlayerToComeNear()
    {
        SetLevel(1, 2);
        using BattleRunner runner = Start(1);
        runner.RunTo(100);
        Assert.Empty(Monsters(runner));
        BattleScript walk = BattleScript.Parse("1-1000 move 90");
        while (Monsters(runner).Count == 0 && runner.Frame < 1000)
        {
            walk.Feed(runner.Input!, runner.Frame + 1);
            runner.RunFrame();
        }
        ActorEntity hero = runner.Battle.Context.actorMgr.GetPlayerEntityList()[0];
        Assert.Equal(11, runner.Battle.Context.logic!.GetLogicInfo()!.ConvMapPosToGridPos(hero.Position).y);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(0, 0)]
    public void AHeroWithALifeLeftStandsUpAfterTwoSeconds(int lives, int revived)
    {
        SetLevel(1);
        using BattleRunner runner = Start(1, lives);
        ActorEntity hero = runner.Battle.Context.actorMgr.GetPlayerEntityList()[0];
        runner.RunTo(5);
        hero.ActorData.HP = 0;
        ActorEntityEventHelper.SendStateEvent(hero, ActorStateEvent.Actor_Die, null);
        runner.RunTo(64);
        Assert.True(hero.IsDied);
        runner.RunTo(66);
        Assert.Equal((revived == 0, revived, 0), (hero.IsDied, hero.ActorData.TotalReliveCnt, hero.ActorData.AutoReliveCnt));
    }

    [Fact]
    public void WhoIsRevivedByHandAndDiesAgainSpendsOneLife()
    {
        SetLevel(1);
        using BattleRunner runner = Start(1, 2);
        ActorEntity hero = runner.Battle.Context.actorMgr.GetPlayerEntityList()[0];
        foreach (uint frame in new uint[] { 5, 35 })
        {
            runner.RunTo(frame);
            hero.BuffMgr.ClearAllBuff(false);
            hero.ActorData.HP = 0;
            ActorEntityEventHelper.SendStateEvent(hero, ActorStateEvent.Actor_Die, null);
            if (frame == 5)
                runner.Battle.Context.logic!.RelivePlayer(hero, FP.One, 0);
        }
        Assert.True(hero.IsDied);
        runner.RunTo(130);
        Assert.Equal((false, 1), (hero.IsDied, hero.ActorData.AutoReliveCnt));
    }

    [Fact]
    public void HeroesAreBornInTheMiddleOfTheFirstStageAndBelowLaterOnes()
    {
        SetLevel(1);
        foreach ((int progress, int row) in new[] { (0, 15), (1, 1) })
        {
            using BattleRunner runner = Start(progress);
            BattleContext context = runner.Battle.Context;
            Assert.Equal(
                new TSVector2(5, row),
                context.logic!.GetLogicInfo()!.ConvMapPosToGridPos(context.actorMgr.GetPlayerEntityList()[0].Position)
            );
        }
    }

    [Fact]
    public void TheArenaPutsItsGuardianInPlaceOfTheMapsOwn()
    {
        SetLevel(1);
        using BattleRunner runner = Start(0, type: LevelLogicType.MHZBType, guardian: CrowdTables.Guardian);
        while (Monsters(runner).Count == 0 && runner.Frame < 300)
            runner.RunFrame();
        ActorEntity guardian = Assert.Single(Monsters(runner));
        Assert.Equal(CrowdTables.Guardian, ((MonsterEntity)guardian).GetMonsterId());
        guardian.ActorData.HP = 0;
        ActorEntityEventHelper.SendStateEvent(guardian, ActorStateEvent.Actor_Die, null);
        runner.RunTo(runner.Frame + 60);
        Assert.True(runner.IsFinished);
    }

    private sealed class Asked(List<object?> who) : IEntityVisual
    {
        public BattleLevelLogic? Logic;

        public void OnEntityEvent(int eventId)
        {
            if (eventId == (int)EntityVisualEvent.LEVEL_SHOW_RELIVE)
                who.Add(Logic!.EventParam.GetCurrentParam(eventId));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TwoWhoFallAreBothAsked(bool sameFrame)
    {
        SetLevel(1);
        PlayerCreateParam one = CrowdTables.Hero(),
            two = CrowdTables.Hero();
        two.roleId = one.roleId + 1;
        var param = new StartLevelParam
        {
            LevelType = LevelLogicType.NormalLevelType,
            m_mapID = 1,
            m_progress = 1,
        };
        param.AddPlayerCreateParam(one);
        param.AddPlayerCreateParam(two);
        var who = new List<object?>();
        var asked = new Asked(who);
        using BattleRunner runner = BattleRunner.Start(param, 1, prepare: context =>
            context.visualFactory.RegVisualFactory((int)EntityTypeDefine.BattleLevelLogic, (_, _) => asked, (_, _) => { })
        )!;
        asked.Logic = runner.Battle.Context.logic;
        runner.RunTo(5);
        foreach (ActorEntity hero in runner.Battle.Context.actorMgr.GetPlayerEntityList().ToArray())
        {
            hero.ActorData.HP = 0;
            ActorEntityEventHelper.SendStateEvent(hero, ActorStateEvent.Actor_Die, null);
            if (!sameFrame)
                runner.RunTo(runner.Frame + 2);
        }
        runner.RunTo(runner.Frame + 3);
        Assert.Equal(2, who.Count);
    }

    private static List<ActorEntity> Monsters(BattleRunner runner) =>
        runner.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef);

    private static BattleRunner Start(int progress, int lives = 0, LevelLogicType type = LevelLogicType.NormalLevelType, uint guardian = 0)
    {
        PlayerCreateParam hero = CrowdTables.Hero();
        hero.AutoReliveNum = lives;
        hero.AutoReliveHpPercent = FP.Half;
        var param = new StartLevelParam
        {
            LevelType = type,
            m_mapID = 1,
            m_progress = progress,
            m_needRecordInputSet = true,
        };
        if (guardian != 0)
            param.m_mhzbStartParam = new MHZBStartParam { MonsterID = guardian };
        param.AddPlayerCreateParam(hero);
        return BattleRunner.Start(param, 1)!;
    }

    /// <param name="waves">How many monsters come in each.</param>
    private void SetLevel(params int[] waves)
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
        var level = new LevelData();
        for (int wave = 1; wave <= waves.Length; wave++)
        {
            for (int i = 0; i < waves[wave - 1]; i++)
                level.m_Monsters.Add(
                    new MonsterData
                    {
                        m_Id = CrowdTables.Monster,
                        m_Position = new TSVector2(3 + i * 2, 20),
                        m_Wave = wave,
                    }
                );
        }
        m_host.Levels["level"] = level;
    }
}
