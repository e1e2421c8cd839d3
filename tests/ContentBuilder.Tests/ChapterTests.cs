using BattleCore;
using BattleRun;
using ContentBuilder.Core;
using ContentBuilder.Levels;
using ContentBuilder.Skills;
using ContentBuilder.Tables;
using ProtoBase;
using ZylFixLib;

namespace ContentBuilder.Tests;

/// <summary>The authored stages, compiled and fought by heroes who take care and by those who do not.</summary>
[Collection(nameof(BattleContent))]
public sealed class ChapterTests(BattleContent content)
{
    /// <summary>The marsh lets him stand, its ferryman does not.</summary>
    [Fact]
    public void WhoStandsStillMeetsHisEndAtTheFirstBoss()
    {
        for (int seed = 1; seed <= 6; seed++)
        {
            var end = Verdict.Fight(1, 1, seed, reaction: 0, null)[^1];
            Assert.Equal((3, Outcome.Lost), (end.Stage, end.Outcome));
        }
    }

    [Fact]
    public void WhoWatchesLeavesTheFirstChapterWithHealthToSpare()
    {
        for (int seed = 1; seed <= 3; seed++)
        {
            var end = new Chapter(1) { Player = battle => new Player(battle).Play, Pace = 0.5m }.Fight(seed)[^1];
            Assert.Equal((3, Outcome.Won), (end.Stage, end.Outcome));
            Assert.InRange(end.Hp, 350, 950);
        }
    }

    /// <summary>With the strength that a player has there, at the pace at which heroes really strike.</summary>
    [Theory]
    [InlineData(2, 58, 1080)]
    [InlineData(3, 85, 1350)]
    [InlineData(4, 128, 1780)]
    [InlineData(5, 195, 2450)]
    [InlineData(6, 280, 3300)]
    [InlineData(7, 540, 5900)]
    [InlineData(8, 900, 9500)]
    [InlineData(9, 1450, 15000)]
    [InlineData(10, 2400, 24500)]
    [InlineData(11, 4200, 42500)]
    [InlineData(12, 7600, 76500)]
    public void MovingDecidesLaterChapters(int chapter, int attack, int health)
    {
        Chapter With(Func<BattleRunner, Action> player) =>
            new(chapter)
            {
                Attack = attack,
                Health = health,
                Pace = 0.5m,
                Skills = [5007, 5009, 5010],
                Player = player,
            };
        for (int seed = 1; seed <= 3; seed++)
        {
            Assert.All(With(battle => new Player(battle, reaction: 9).Play).Fight(seed), end => Assert.Equal(Outcome.Won, end.Outcome));
            Assert.Equal(Outcome.Lost, With(WalkUp).Fight(seed)[^1].Outcome);
        }
    }

    /// <summary>The first while one still looks around, two in every stage, and none that has nothing left to do.</summary>
    [Fact]
    public void MonstersTeachAsTheyFall()
    {
        uint[] idleBeforeTheBoss = [5009, 5014, 5017, 5019, 5027, 5029];
        for (int chapter = 1; chapter <= Verdict.Chapters; chapter++)
        {
            int stages = Verdict.Stages(chapter, 1),
                stage = 0;
            uint last = uint.MaxValue,
                first = 0;
            var counts = new int[stages];
            HashSet<uint> offers = [];
            Verdict.Fight(chapter, 1, 1, reaction: 9, null, frame: battle =>
            {
                battle.RunFrame();
                var context = battle.Battle.Context;
                stage += battle.Frame < last ? 1 : 0;
                last = battle.Frame;
                if (context.logic!.OfferTo(((PlayerEntity)context.actorMgr.GetPlayerEntityList()[0]).m_roleId) is not { } offer)
                    return;
                first = first == 0 ? battle.Frame : first;
                Assert.Equal(3, offer.SkillList.Distinct().Count());
                if (!offers.Add(((uint)stage << 16) + offer.GID))
                    return;
                counts[stage - 1]++;
                if (stage == stages)
                    Assert.Empty(offer.SkillList.Intersect(idleBeforeTheBoss.Select(card => (int)card)));
            });
            Assert.InRange(first, 1u, 15 * 30u);
            Assert.All(counts[..^1], count => Assert.Equal(2, count));
            Assert.InRange(counts[^1], 1, 2);
        }
    }

    /// <summary>Who is asked what he wants to learn and does not answer is asked again; nothing ends without him.</summary>
    [Fact]
    public void AStageWaitsForTheAnswer()
    {
        var run = new Chapter(2)
        {
            Health = 1_000_000,
            Attack = 100_000,
            Player = _ => () => { },
        };
        var asked = new Asked();
        using var battle = BattleRunner.Start(run.Param(1, 1_000_000)!, 1, prepare: asked.Watch)!;
        var player = new Player(battle, learns: false);
        int calm = 0;
        while (calm < 10 * 30 && battle.Frame < 240 * 30)
        {
            player.Play();
            battle.RunFrame();
            calm = battle.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef).Count == 0 ? calm + 1 : 0;
        }
        Assert.False(battle.IsFinished);
        Assert.InRange(asked.Gids.Count(gid => gid == 1), 3, 60);
        for (int frame = 0; frame < 90 && !battle.IsFinished; frame++)
        {
            Player.Choose(battle);
            battle.RunFrame();
        }
        Assert.True(battle.IsFinished);
        Assert.Equal(2, battle.Battle.Context.logic!.Learnt.Count);
    }

    sealed class Asked : IEntityVisual
    {
        Entity? m_level;

        public List<uint> Gids { get; } = [];

        public void Watch(BattleContext context) =>
            context.visualFactory.RegVisualFactory(
                (int)EntityTypeDefine.BattleLevelLogic,
                (_, level) =>
                {
                    m_level = level;
                    return this;
                },
                (_, _) => { }
            );

        public void OnEntityEvent(int eventId)
        {
            if (eventId == (int)EntityVisualEvent.LEVEL_START_LEVEL_EVENT)
                Gids.Add(((LevelEventParam)m_level!.EventParam.GetCurrentParam(eventId)!).GID);
        }
    }

    /// <summary>The cards with which it used to be enough.</summary>
    [Fact]
    public void NoLuckSavesWhoStandsStill()
    {
        uint[] cards = [5011, 5016, 5030, 5012, 5027];
        for (int difficulty = 1; difficulty <= 3; difficulty++)
        for (int chapter = difficulty == 1 ? 2 : 1; chapter <= Verdict.Chapters; chapter++)
        for (int seed = 1; seed <= 2; seed++)
            Assert.Equal(Outcome.Lost, Verdict.Fight(chapter, difficulty, seed, reaction: 0, null, cards: cards)[^1].Outcome);
    }

    /// <summary>Whoever takes one step in time is not hurt, nor is who waits below for the fight to begin.</summary>
    [Theory]
    [InlineData("1-1000 move 270", 0)]
    [InlineData("100-110 move 0\n220-230 move 180\n340-350 move 0\n460-470 move 180", 0)]
    [InlineData("", 2)]
    public void TheGroundBurnsOnlyWhoStays(string steps, int burns)
    {
        var script = BattleScript.Parse(steps);
        int felt = 0;
        bool burnt = false;
        new Chapter(2)
        {
            Health = 1_000_000,
            Attack = 1,
            LastFrame = 9 * 30,
            Player = battle => () => script.Feed(battle.Input!, battle.Frame + 1),
            AfterFrame = battle =>
            {
                bool burning = battle.Battle.Context.actorMgr.GetPlayerEntityList()[0].BuffMgr.GetBufferItem(30413) != null;
                if (burning && !burnt)
                    felt++;
                burnt = burning;
            },
        }.Fight(1, 1, 1);
        Assert.Equal(burns, felt);
    }

    /// <summary>Nobody runs from the ground while he reads what he may learn.</summary>
    [Fact]
    public void AfterAVictoryTheGroundIsCalm()
    {
        var run = new Chapter(2)
        {
            Health = 1_000_000,
            Attack = 100_000,
            Pace = 0.5m,
            Player = battle => new Player(battle).Play,
        };
        using var battle = BattleRunner.Start(run.Param(1, 1_000_000)!, 1)!;
        var player = new Player(battle);
        while (!battle.IsFinished)
        {
            player.Play();
            battle.RunFrame();
        }
        var hero = battle.Battle.Context.actorMgr.GetPlayerEntityList()[0];
        battle.Input!.SetInputMoveCmd(hero, false, 0);
        for (int frame = 0; frame < 10 * 30; frame++)
        {
            battle.RunFrame();
            Assert.True(frame < 4 * 30 || hero.BuffMgr.GetBufferItem(30412) == null);
            Assert.Null(hero.BuffMgr.GetBufferItem(30413));
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void WhoNeverStrikesLosesEveryStage(int chapter)
    {
        var hold = BattleScript.Parse("1-20000 move 90");
        var run = new Chapter(chapter) { Player = battle => () => hold.Feed(battle.Input!, battle.Frame + 1) };
        for (int stage = 1; stage <= 3; stage++)
            Assert.Equal(Outcome.Lost, Assert.Single(run.Fight(1, stage, stage)).Outcome);
    }

    /// <summary>
    /// Seen from outside in every way that must not matter: alone,
    /// after another battle, on a broken screen, from its record.
    /// </summary>
    [Theory]
    [InlineData(1, 2)]
    [InlineData(2, 3)]
    [InlineData(3, 3)]
    public void EveryFrameOfAStageRepeats(int chapter, int stage)
    {
        var run = new Chapter(chapter, level: 4) { Player = battle => new Player(battle).Play };
        var states = Fight(run.Param(stage, 1300)!, out var record);
        Assert.Equal(states, Fight(run.Param(stage, 1300)!, out _));

        int broken = 0;
        Assert.Equal(states, Fight(run.Param(stage, 1300)!, out _, context =>
            {
                foreach (int type in Enum.GetValues<EntityTypeDefine>())
                    context.visualFactory.RegVisualFactory(
                        type,
                        (_, _) => new BrokenVisual(() => ++broken % 20 == 0),
                        (_, _) => throw new InvalidOperationException("no screen")
                    );
            }));
        Assert.True(broken > 1000);

        using var replay = BattleRunner.StartReplay(run.Param(stage, 1300)!, record, 7)!;
        foreach (ulong state in states)
        {
            replay.RunFrame();
            Assert.Equal(state, replay.Hash);
        }
        Assert.True(replay.IsFinished);
    }

    /// <summary>One of each kind; "BattleRun all steady" fights all 162.</summary>
    [Theory]
    [InlineData(5, 2)]
    [InlineData(11, 3)]
    public void HarderStagesRepeatAndKeepLittle(int chapter, int difficulty)
    {
        foreach (var stage in Steadiness.Of(chapter, difficulty, last: 2))
        {
            Assert.True(stage.Repeats, stage.ToString());
            // the record of what the player did, and little else
            Assert.InRange(stage.BytesAFrame, 0, 2000);
        }
    }

    const string Line = "content/levels/stages.csv(2)";

    [Theory]
    [InlineData("101@4,17 1x", "'1x' is not monster@column,row")]
    [InlineData("101@11,17", "lies outside a map of 11 by 24")]
    [InlineData("999@4,17", "there is no monster 999")]
    [InlineData("201@4,17", "a boss fights here, and his bar needs BossHp", "content/tables/levels/MapConfig.csv(3)")]
    [InlineData("", "nobody waits here")]
    [InlineData("101@4,17", "there is no map item 7", Line, "7@3,3")]
    [InlineData("101@4,17", "obstacles keep 101@4,17 from the hero", Line, "22@3,17 22@5,17 22@4,16 22@4,18")]
    [InlineData("101@4,17", "an obstacle stands on the way up to the gate", Line, "21@5,9")]
    public void AFaultInAStageNamesItsLine(string wave, string message, string place = Line, string obstacles = "")
    {
        string root = Path.Combine(content.Folder, "source", Guid.NewGuid().ToString("N"));
        foreach (
            string file in new[]
            {
                "levels/walls.csv",
                "levels/places.csv",
                "tables/levels/MapConfig.csv",
                "tables/levels/LevelBaseConfig.csv",
                "tables/levels/MapItemCfg.csv",
                "tables/figures/MonsterCfg.csv",
                "tables/chapters/01-marsh.csv",
            }
        )
        {
            string to = Path.Combine(root, "content", file);
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            File.Copy(Path.Combine(BattleContent.Root(), "content", file), to);
        }
        File.WriteAllText(
            Path.Combine(root, "content/levels/stages.csv"),
            $"MapID,LevelID,Wave1,Obstacles\n1101,101,\"{wave}\",\"{obstacles}\"\n"
        );
        var log = new StringWriter();
        Assert.False(new Build(new Sources(root), Path.Combine(root, "out"), log).Run([new LevelRoom()]));
        Assert.Contains($"{place}: error: ", log.ToString());
        Assert.Contains(message, log.ToString());
    }

    static Action WalkUp(BattleRunner battle)
    {
        var walk = BattleScript.Parse("1-240 move 90");
        return () => walk.Feed(battle.Input!, battle.Frame + 1);
    }

    static List<ulong> Fight(StartLevelParam param, out InputCmdDataSet record, Action<BattleContext>? prepare = null)
    {
        var states = new List<ulong>();
        using var battle = BattleRunner.Start(param, 7, prepare: prepare)!;
        var player = new Player(battle);
        while (!battle.IsFinished && battle.Frame < Chapter.FramesOfTenMinutes)
        {
            player.Play();
            battle.RunFrame();
            states.Add(battle.Hash);
        }
        var buffer = new PbWriteBuf(1 << 20);
        Assert.True(battle.Battle.InputSet.ToSerilizeData(buffer, out _));
        record = new InputCmdDataSet();
        Assert.True(record.FromSerilizeData(new PbReadBuf(buffer.getBeginPtr(), buffer.getUsedSize())));
        return states;
    }

    sealed class BrokenVisual(Func<bool> breaks) : IEntityVisual
    {
        public void OnEntityEvent(int eventId)
        {
            if (breaks())
                throw new InvalidOperationException("no screen");
        }
    }
}
