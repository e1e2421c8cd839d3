/*
 * Lets simulated players fight through chapters with many seeds and prints the averages as console
 * tables. Print gives a row for each chapter and difficulty, PrintStages a row for each stage, and
 * both get their numbers from Fight. A run is the list of its stage ends in order, so its length
 * tells how far the hero came. Only the good player's runs are watched by judges, whose mean fills
 * the columns behind the bar. Seeds run from 1 to the given count and also decide the cards, so
 * rows can be compared.
 */
using System.Globalization;
using BattleCore;

namespace BattleRun;

/// <summary>
/// The table of all fights: how a hero of fair strength fares in
/// each chapter who stands still, looks up late, or takes care.
/// </summary>
/// <param name="share">Hundredths of the strength that is fair.</param>
public sealed class Verdict(int seeds, int share = 100)
{
    /// <summary>
    /// Difficulties count from 1: normal, elite, hell. They index the columns of s_heroes less one,
    /// so each chapter there needs three pairs.
    /// </summary>
    const int Difficulties = 3,
        Hell = 3,
        SkillsBeforeHell = 3;

    /// <summary>Somebody who hides or is stuck keeps a stage from ending.</summary>
    const uint FramesOfEndless = 30 * 120;

    /// <summary>Frames between two looks; 0: he walks up and stands.</summary>
    static readonly (string Name, int Reaction)[] s_players = [("still", 0), ("slow", 20), ("good", 9)];

    /// <summary>Attack and health of a hero whom the chapter expects: normal, elite, hell.</summary>
    static readonly (int Attack, int Health)[][] s_heroes =
    [
        [(42, 920), (50, 1000), (110, 1600)],
        [(50, 1000), (66, 1050), (150, 2000)],
        [(59, 1050), (91, 1250), (205, 2600)],
        [(90, 1250), (145, 1850), (290, 3560)],
        [(135, 1700), (215, 2550), (445, 4900)],
        [(195, 2300), (310, 3450), (640, 6600)],
        [(610, 6650), (960, 9900), (1980, 18900)],
        [(1070, 11300), (1700, 16900), (3500, 32300)],
        [(1700, 17850), (2700, 26700), (5650, 51000)],
        [(3000, 30100), (4650, 45000), (9600, 85800)],
        [(5150, 52000), (8200, 77900), (16800, 148800)],
        [(9000, 91100), (14350, 136300), (29600, 259400)],
    ];

    /// <summary>
    /// Chapters count from 1 without gaps, and the table's length is their number. A chapter beyond
    /// it makes the lookups throw.
    /// </summary>
    public static int Chapters => s_heroes.Length;

    /// <summary>What a chapter expects of those who come.</summary>
    public static (int Attack, int Health) Fair(int chapter, int difficulty) => s_heroes[chapter - 1][difficulty - 1];

    public void Print(IEnumerable<int> chapters, int? difficulty)
    {
        Console.WriteLine(
            "              who stands still        slow player         good player       | threats  without danger   ways  heaps  stuck"
        );
        Console.WriteLine("chapter        won health stages    won health  sec     won health  sec     | a second  share longest  out");
        foreach (int chapter in chapters)
            for (int kind = 1; kind <= Difficulties; kind++)
                if (difficulty is null || difficulty == kind)
                    Console.WriteLine(Line(chapter, kind));
    }

    string Line(int chapter, int difficulty)
    {
        string line = $"{chapter, 2} {(difficulty switch { 1 => "normal", 2 => "elite", _ => "hell" }), -8}";
        // One list for all seeds and stages, since this row shows a single mean. It is handed only
        // to the last of s_players.
        var judges = new List<Judge>();
        foreach (var (_, reaction) in s_players)
        {
            // ToList makes the fights happen here and once; left lazy, each average below would
            // fight them all again. Entry i belongs to seed i + 1.
            var runs = Enumerable
                .Range(1, seeds)
                .Select(seed =>
                    Fight(chapter, difficulty, seed, reaction, reaction == s_players[^1].Reaction ? judges : null, share: share)
                )
                .ToList();
            int stages = Stages(chapter, difficulty);
            // A stage of more than 3600 frames, 120 seconds, is reported on the error stream,
            // which keeps the table whole. The cards are dealt again from the same seed, so the
            // message names them without the run having to store them; for stage 5 it lists the
            // first four.
            for (int i = 0; i < seeds; i++)
                if (runs[i].Find(end => end.Frames > FramesOfEndless) is { } endless)
                    Console.Error.WriteLine(
                        $"chapter {chapter}, difficulty {difficulty}, seed {i + 1}, reaction {reaction}: "
                            + $"stage {endless.Stage} takes {endless.Frames / 30} s, "
                            + $"cards {string.Join(',', Cards(chapter, difficulty, i + 1).Take(endless.Stage - 1))}"
                    );
            // A run breaks off early when he loses, so the last stage must have been reached as
            // well as won.
            var won = runs.FindAll(run => run.Count == stages && run[^1].Outcome == Outcome.Won);
            // Rounded down just as in Fight. Were the two to differ, an unhurt hero would not show
            // 100 %.
            int health = s_heroes[chapter - 1][difficulty - 1].Health * share / 100;
            // Health left is averaged over won runs only. Without any there is a dash, because
            // Average throws on an empty list.
            string left = won.Count == 0 ? "-" : $"{won.Average(run => 100.0 * run[^1].Hp / health):0} %";
            // For the one who stands still the third column is the number of stages he fought, for
            // the others the seconds of the whole run at 30 frames each.
            string third =
                reaction == 0 ? $"{runs.Average(run => run.Count):0.0}" : $"{runs.Average(run => run.Sum(end => end.Frames) / 30.0):0}";
            line += string.Create(CultureInfo.InvariantCulture, $"    {100.0 * won.Count / seeds, 3:0} %{left, 7}{third, 6}");
        }
        return line + " |" + Judge.Mean(judges);
    }

    /// <summary>The same for each stage: who stands still begins it unhurt, the others have fought their way there.</summary>
    public void PrintStages(IEnumerable<int> chapters, int? difficulty)
    {
        Console.WriteLine("                still    slow player         good player       | threats  without danger   ways  heaps  stuck");
        Console.WriteLine("stage             won    won  loses  sec     won  loses  sec   | a second  share longest  out");
        foreach (int chapter in chapters)
            for (int kind = 1; kind <= Difficulties; kind++)
                if (difficulty is null || difficulty == kind)
                    PrintStages(chapter, kind);
    }

    void PrintStages(int chapter, int difficulty)
    {
        int stages = Stages(chapter, difficulty),
            health = s_heroes[chapter - 1][difficulty - 1].Health * share / 100;
        // A list for each seed, unlike in Line, so that the judge of a stage can be found by its
        // position.
        var judges = Enumerable.Range(0, seeds).Select(_ => new List<Judge>()).ToList();
        var slow = Enumerable
            .Range(0, seeds)
            .Select(i => Fight(chapter, difficulty, i + 1, s_players[1].Reaction, null, share: share))
            .ToList();
        var good = Enumerable
            .Range(0, seeds)
            .Select(i => Fight(chapter, difficulty, i + 1, s_players[2].Reaction, judges[i], share: share))
            .ToList();
        for (int stage = 1; stage <= stages; stage++)
        {
            // Each of these fights starts and ends at this stage, so the list's last entry is the
            // stage itself, whatever happened in earlier ones.
            double still = Enumerable
                .Range(1, seeds)
                .Average(seed => Fight(chapter, difficulty, seed, 0, null, stage, share: share)[^1].Outcome == Outcome.Won ? 100.0 : 0);
            // Seeds that fell before this stage have no judge for it and are left out.
            var seen = judges.FindAll(run => run.Count >= stage).ConvertAll(run => run[stage - 1]);
            Console.WriteLine(
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"{chapter, 2}-{stage} {(difficulty switch { 1 => "normal", 2 => "elite", _ => "hell" }), -8} {still, 6:0} %  "
                        + $"{Share(slow)}   {Share(good)}  |{Judge.Mean(seen)}"
                )
            );

            // Wins are counted against all seeds, loss and time only over the runs that came this
            // far. If 10 of 20 seeds get here and 8 win, it prints 40 %.
            string Share(List<List<StageEnd>> runs)
            {
                var there = runs.FindAll(run => run.Count >= stage);
                if (there.Count == 0)
                    return "   -      -     -";
                // He begins the first stage with full health and any later one with what the stage
                // before left him. With 1000 in full, 800 after stage one and 650 after stage two,
                // stage two costs 15 %. The number is negative if he healed more than he lost.
                double lost = there.Average(run => (stage == 1 ? health : run[stage - 2].Hp) - run[stage - 1].Hp) * 100.0 / health;
                return string.Create(
                    CultureInfo.InvariantCulture,
                    $"{100.0 * there.Count(run => run[stage - 1].Outcome == Outcome.Won) / seeds, 4:0} "
                        + $"% {lost, 4:0} % {there.Average(run => run[stage - 1].Frames) / 30, 4:0}"
                );
            }
        }
    }

    /// <summary>
    /// Counted from the level configuration, so a chapter or difficulty without rows gives 0.
    /// </summary>
    public static int Stages(int chapter, int difficulty) =>
        LevelCfgMgr.Instance.GetAllLevelBaseCfg().Count(row => row.ChapterID == chapter && row.Difficult == difficulty);

    /// <summary>
    /// With only at 0 the run goes from stage 1 as far as it gets; any other number is both first
    /// and last stage. Given cards replace those the seed would deal, and a given frame action
    /// takes the place of RunFrame, so it has to advance the battle itself.
    /// </summary>
    public static List<StageEnd> Fight(
        int chapter,
        int difficulty,
        int seed,
        int reaction,
        List<Judge>? judges,
        int only = 0,
        Action<BattleRunner>? frame = null,
        uint[]? cards = null,
        int share = 100
    )
    {
        var (attack, health) = s_heroes[chapter - 1][difficulty - 1];
        (attack, health) = (attack * share / 100, health * share / 100);
        // Both are set anew when a battle asks for its player and read after each frame, so the
        // judge always sees the battle at hand.
        Player? player = null;
        Judge? judge = null;
        return new Chapter(chapter)
        {
            Difficulty = difficulty,
            Attack = attack,
            Health = health,
            Pace = 0.5m,
            Skills = cards ?? Cards(chapter, difficulty, seed),
            FirstSkills = difficulty == Hell ? SkillsBeforeHell : 0,
            Player = battle =>
            {
                // Without a list the judge is not even created, as ?. skips its argument too. That
                // fits AfterFrame, which is then null.
                judges?.Add(judge = new Judge());
                // Created even for the one who stands still, since a judge needs a player to look
                // at; only its Play goes unused. Max keeps the reaction at 1 or more.
                player = new Player(battle, Math.Max(1, reaction));
                return reaction == 0 ? WalkUp(battle) : player.Play;
            },
            Step = frame ?? (battle => battle.RunFrame()),
            AfterFrame = judges == null ? null : battle => judge!.See(battle, player!),
        }.Fight(seed, Math.Max(1, only), only > 0 ? only : int.MaxValue);
    }

    /// <summary>
    /// The script is parsed once for each battle and fed frame by frame. It covers frames 1 to 240,
    /// eight seconds, and is asked for the frame after the current one, the one about to run.
    /// </summary>
    static Action WalkUp(BattleRunner battle)
    {
        var walk = BattleScript.Parse("1-240 move 90");
        return () => walk.Feed(battle.Input!, battle.Frame + 1);
    }

    /// <summary>What luck deals him, by the weights of the chapter.</summary>
    static uint[] Cards(int chapter, int difficulty, int seed)
    {
        // A weighted shuffle without repeats: each card draws a number u and is sorted by u to the
        // power of 1 / weight, highest first. With u = 0.5 a weight of 1 gives 0.5 and a weight of
        // 4 gives 0.84, so heavy cards tend to the front. Weights below 1 count as 1, which also
        // avoids dividing by zero. The same seed gives the same order as long as the configuration
        // lists the same rows in the same order; a missing list gives no cards.
        var luck = new Random(seed);
        return
        [
            .. (SkillConfigMgr.Instance.GetRandomSkillCfgList((uint)chapter, (uint)difficulty) ?? [])
                .OrderByDescending(row => Math.Pow(luck.NextDouble(), 1.0 / Math.Max(1, row.LevelUpRandomWeight)))
                .Select(row => (uint)row.RandomSkillLibraryId),
        ];
    }
}
