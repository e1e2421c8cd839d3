/*
 * Plays a single beast tide battle without a screen, one frame for each call of Step, and prints
 * how it went. The constructor starts the battle and hangs an Offers object on the level entity,
 * whose events leave the open skill offer, the kills and the learnt skills there. Step turns the
 * chosen direction and that offer into input and then runs the frame, so what the level says in
 * one frame is answered in the next. Tell drives Step until the battle is finished or the hero is
 * dead. The battle belongs to this object and ends with Dispose.
 */
using System.Diagnostics;
using System.Globalization;
using BattleCore;

namespace BattleRun;

/// <summary>A night of the beast tide, fought by somebody who keeps moving and takes what he is offered.</summary>
public sealed class Tide : IDisposable
{
    const int Fps = 30;

    readonly HordeWatcher m_watcher = new();
    readonly Offers m_offers = new();
    readonly Random m_luck;
    readonly int m_reaction;
    /// <summary>
    /// Minus one means standing. The direction is kept between two looks, and with a reaction of 0
    /// it stays at minus one for the whole battle.
    /// </summary>
    int m_direction = -1;

    public BattleRunner Battle { get; }
    public BattleBeastTideLevelLogic Logic => (BattleBeastTideLevelLogic)Battle.Battle.Context.logic!;
    public ActorEntity Hero => Battle.Battle.Context.actorMgr.GetPlayerEntityList()[0];
    public int Level => Logic.SelfBattleData.BattleBeastTidePlayerInfo.Values.First().Level;
    public int Alive => Battle.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef).Count(enemy => !enemy.IsDied);
    public int Kills => m_offers.Kills;
    public List<int> Learnt => m_offers.Learnt;

    /// <param name="reaction">He looks anew after so many frames; 0: he stands.</param>
    public Tide(uint level, uint map, int attack, int seed, int reaction = 9)
    {
        (m_luck, m_reaction) = (new(seed), reaction);
        // The callback can use m_offers because field initialisers run before the constructor
        // body. A battle that does not start comes back as null and becomes a UsageException.
        Battle = BattleRunner.Start(Param(level, map, attack), seed, prepare: context =>
            context.visualFactory.RegVisualFactory(
                (int)EntityTypeDefine.BattleLevelLogic,
                (_, entity) => m_offers.Of(entity),
                (_, _) => { }
            )
        ) ?? throw new UsageException($"there is no night of level {level} on map {map}");
    }

    public static StartLevelParam Param(uint level, uint map, int attack)
    {
        // Health is ten times the attack. Tell divides by the same product to print health as a
        // share, so both places must change together.
        var hero = BattleStage.MakeHero(Chapter.ReedBlade, attack * 10, attack);
        hero.m_baseAttrData.AttackSpeed = ZylFixLib.FP.Half;
        var param = new StartLevelParam
        {
            LevelType = LevelLogicType.YiJieShouChao,
            m_levelID = level,
            m_mapID = map,
            m_needRecordInputSet = true,
        };
        param.AddPlayerCreateParam(hero);
        return param;
    }

    public void Step()
    {
        // The test for 0 comes first because it also guards the modulo against division by zero.
        // With 9 he looks on frames 0, 9, 18 and so on.
        if (m_reaction > 0 && Battle.Frame % m_reaction == 0)
            m_direction = m_watcher.Choose(Battle.Battle.Context, Hero);
        // Angles are hundredths of a degree, 36000 for a full turn. Max keeps the minus one of a
        // standing hero from wrapping to a huge number in the cast to uint.
        Battle.Input!.SetInputMoveCmd(Hero, m_direction >= 0, (uint)(Math.Max(m_direction, 0) * 36000 / Watcher.Directions));
        if (m_offers.Open is { } offer)
        {
            // Cleared before the answer is sent and the frame is run, so that each offer is
            // answered once and one that arrives meanwhile is kept for the next step.
            m_offers.Open = null;
            // The choice comes from the seeded generator, so the same seed draws the same numbers
            // again.
            int taken = offer.SkillList[m_luck.Next(offer.skillCount)];
            Battle.Input!.SendSelectRandomSkillCmd(Hero, offer.GID, taken);
        }
        Battle.RunFrame();
    }

    /// <summary>Fills the field, whatever the waves would bring: with monsters that do not fall, and with things out of reach.</summary>
    public void Crowd(uint monster, int monsters, uint thing, int things)
    {
        var context = Battle.Battle.Context;
        for (int i = 0; i < monsters; i++)
        {
            var data = ActorEntityCreateData.CreateMonsterCreateData(monster, ActorEntitySide.SideDef);
            // Ten monsters to a row, x from -5 to 4, and 26 rows, z from -13 to 12. Number 37
            // stands at x 2, z -10; from number 260 on the places repeat.
            data.SetBornPos(new ZylFixLib.TSVector(i % 10 - 5, 0, i / 10 % 26 - 13), ZylFixLib.TSVector.back);
            context.actorMgr.CreateActorEntity(data, false)!.ActorData.HP = int.MaxValue;
        }
        var row = BeastTideCollectItemCfgMgr.Instance.GetBeastTideItemConfig(thing)!;
        // The same grid moved to z 20 to 45, beyond the last row of monsters.
        for (int i = 0; i < things; i++)
            Logic.GetBeastTideCollectMgr().Create(row, new ZylFixLib.TSVector(i % 10 - 5, 0, i / 10 % 26 + 20), Hero);
    }

    public void Dispose() => Battle.Dispose();

    public static void Tell(uint level, uint map, int attack, int seed, int reaction)
    {
        using var tide = new Tide(level, map, attack, seed, reaction);
        // The byte count begins after the battle is set up, so loading is left out; it covers this
        // thread alone.
        var (time, worst, bytes) = (0.0, 0.0, GC.GetAllocatedBytesForCurrentThread());
        while (!tide.Battle.IsFinished && !tide.Hero.IsDied)
        {
            long began = Stopwatch.GetTimestamp();
            tide.Step();
            // Taken before the progress line is written, so slow console output does not count as
            // frame time.
            double took = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
            (time, worst) = (time + took, Math.Max(worst, took));
            // Every 450 frames, which are 15 seconds of battle however long they took to compute.
            if (tide.Battle.Frame % (15 * Fps) == 0)
                Console.WriteLine(
                    string.Create(
                        CultureInfo.InvariantCulture,
                        $"  {tide.Battle.Frame / Fps, 4} s  wave {tide.m_offers.Wave, 2}  alive {tide.Alive, 3}  "
                            + $"fallen {tide.Kills, 4}  on the ground {tide.Logic.GetBeastTideCollectMgr().Count, 3}  "
                            + $"level {tide.Level, 2}  health {(double)(long)tide.Hero.ActorData.HP / (attack * 10), 4:0.00}"
                    )
                );
        }
        uint frames = tide.Battle.Frame;
        // The loop ends in two ways only, so a hero who is not dead here has a finished battle
        // behind him and counts as won.
        Console.WriteLine(
            string.Create(
                CultureInfo.InvariantCulture,
                $"seed {seed}: {(tide.Hero.IsDied ? "lost" : "won")} after {frames / Fps} s, {tide.Kills} fallen, "
                    + $"level {tide.Level}, health {(double)(long)tide.Hero.ActorData.HP / (attack * 10):0.00}; "
                    + $"{time / frames:0.00} ms a frame, worst {worst:0.0}, "
                    + $"{(GC.GetAllocatedBytesForCurrentThread() - bytes) / frames} bytes"
            )
        );
        Console.WriteLine($"  learnt {string.Join(' ', tide.Learnt)}");
    }

    /// <summary>What the level tells its players.</summary>
    sealed class Offers : IEntityVisual
    {
        Entity m_level = null!;
        public LevelEventParam? Open;
        public int Kills,
            Wave;
        public readonly List<int> Learnt = [];

        /// <summary>
        /// Called by the visual factory. It must run before the first event, since OnEntityEvent
        /// reads its parameters from this entity.
        /// </summary>
        public Offers Of(Entity level)
        {
            m_level = level;
            return this;
        }

        public void OnEntityEvent(int eventId)
        {
            // The type of the parameter decides, not the event number, except for learnt skills;
            // whatever matches no case is ignored.
            switch (m_level.EventParam.GetCurrentParam(eventId))
            {
                case LevelEventParam offer:
                    // A newer offer replaces one that is still unanswered.
                    Open = offer;
                    break;
                case LevelMonsterWaveParam wave:
                    (Kills, Wave) = (wave.killedMonsterCnt, wave.curWave);
                    break;
                case LearnSkillParam learnt when eventId == (int)EntityVisualEvent.LEVEL_PLAYER_LEARN_SKILL:
                    // Appended in the order of learning; a skill reported twice is listed twice.
                    Learnt.AddRange(learnt.SkillList);
                    break;
            }
        }
    }
}
