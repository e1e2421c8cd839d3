using System.Diagnostics;
using BattleCore;
using BattleRun;
using ProtoBase;

const string Usage = """
    Fights without a screen and prints how it ended.

    BattleRun skill ID...|all
        What a skill, card, state or set changes for a hero before a crowd and before a lone boss, and what its text promises.
    BattleRun CHAPTER STAGE|all [--difficulty N] [--script FILE] [--frames N] [--level N] [--attack N] [--health N] [--skills ID,ID...]
              [--reaction N] [--seed N] [--seeds N] [--judge] [--hash]
        Without a script the hero defends himself as a person would, looking up every --reaction frames. --seeds fights that many
        times; --judge tells what each stage asks of its player; --hash fights twice and compares the state of every frame.
    BattleRun CHAPTER|all table [--stages] [--difficulty N] [--seeds N] [--share PERCENT]
        How heroes of fair strength fare in each chapter, or stage, who stand still, look up late, or take care; --share gives them
        less, or more, of it.
    BattleRun CHAPTER|all steady [--difficulty N]
        Fights each stage twice and tells whether all states are equal, the time of a frame and what it allocates.
    BattleRun tide LEVEL MAP [--attack N] [--reaction N] [--seed N] [--seeds N]
        A night of the beast tide.

    Each takes --content FOLDER, and --log for what the battle reports.
    """;

var options = new Options(args);
string content = options.Text(Options.Content) ?? Path.Combine(AppContext.BaseDirectory, "../../../content");
try
{
    if (options.Has("--log"))
    {
        BLogger.SetLogHandler(new ConsoleLog());
        BLogger.SetLevel(31);
    }
    new BattleFileDriver(content).Register();
    return options.Words switch
    {
        ["skill", .. var ids] => SkillCommand.Run(ids, content),
        ["tide", var level, var map] => FightTide(Options.ToNumber(level), Options.ToNumber(map)),
        [var chapter, "table"] => PrintTable(Chapters(chapter)),
        [var chapter, "steady"] => PrintSteadiness(Chapters(chapter)),
        [var chapter, "all"] => FightStages((int)Options.ToNumber(chapter), null),
        [var chapter, var stage] => FightStages((int)Options.ToNumber(chapter), (int)Options.ToNumber(stage)),
        _ => throw new UsageException(Usage),
    };
}
catch (UsageException wrong)
{
    Console.Error.WriteLine(wrong.Message);
    return 2;
}

static IEnumerable<int> Chapters(string word) => word == "all" ? Enumerable.Range(1, Verdict.Chapters) : [(int)Options.ToNumber(word)];

int FightTide(uint level, uint map)
{
    for (int i = 0; i < options.Number("--seeds", 1); i++)
        Tide.Tell(level, map, options.Number("--attack", 3500), options.Number("--seed", 1) + i, options.Number("--reaction", 9));
    return 0;
}

int PrintTable(IEnumerable<int> chapters)
{
    var verdict = new Verdict(options.Number("--seeds", 4), options.Number("--share", 100));
    if (options.Has("--stages"))
        verdict.PrintStages(chapters, options.Number("--difficulty"));
    else
        verdict.Print(chapters, options.Number("--difficulty"));
    return 0;
}

int PrintSteadiness(IEnumerable<int> chapters)
{
    int[] difficulties = options.Number("--difficulty") is { } one ? [one] : [1, 2, 3];
    bool repeat = true;
    foreach (var fight in chapters.SelectMany(chapter => difficulties.SelectMany(difficulty => Steadiness.Of(chapter, difficulty))))
    {
        Console.WriteLine(fight);
        repeat &= fight.Repeats;
    }
    return repeat ? 0 : 1;
}

int FightStages(int chapter, int? stage)
{
    var script = options.Text("--script") is { } file ? BattleScript.Parse(File.ReadAllText(file)) : null;
    bool hashes = options.Has("--hash");
    long frames = 0;
    bool judges = options.Has("--judge");
    Judge? judge = null;
    Player? player = null;
    var judgements = new List<Judge>();
    var states = new List<ulong>();
    var run = new Chapter(chapter, options.Number("--level", 1))
    {
        Difficulty = options.Number("--difficulty", 1),
        Attack = options.Number("--attack"),
        Health = options.Number("--health"),
        Pace = 0.5m,
        Skills = options.Text("--skills") is { } skills ? [.. skills.Split(',').Select(Options.ToNumber)] : [5001, 5003],
        LastFrame = (uint)options.Number("--frames", (int)Chapter.FramesOfTenMinutes),
        Player = battle =>
        {
            player = new Player(battle, options.Number("--reaction", 6));
            judgements.Add(judge = new Judge());
            return script == null ? player.Play : () => script.Feed(battle.Input!, battle.Frame + 1);
        },
        AfterFrame = battle =>
        {
            frames++;
            if (judges)
                judge!.See(battle, player!);
            if (hashes)
                states.Add(battle.Hash);
        },
    };

    int seed = options.Number("--seed", 1);
    long start = Stopwatch.GetTimestamp();
    for (int i = 0; i < options.Number("--seeds", 1); i++)
    {
        var ends = Fight(seed + i);
        if (ends.Count == 0)
            throw new UsageException($"no stage {stage ?? 1} in chapter {chapter} under {content}");
        foreach (var (end, told) in ends.Zip(judgements))
        {
            Console.WriteLine(
                $"seed {seed + i} stage {end.Stage}: {end.Outcome} after {end.Frames} frames with {end.Hp} health, state {end.Hash:x16}"
            );
            if (judges)
                Console.WriteLine(told);
        }
        judgements.Clear();
        if (!hashes)
            continue;
        ulong[] first = [.. states];
        states.Clear();
        _ = Fight(seed + i);
        judgements.Clear();
        int same = first.Zip(states).TakeWhile(pair => pair.First == pair.Second).Count();
        bool repeats = same == first.Length && same == states.Count;
        Console.WriteLine(
            repeats ? $"seed {seed + i}: all {same} states are equal on repetition" : $"seed {seed + i}: another state after {same} frames"
        );
        if (!repeats)
            return 1;
        states.Clear();
    }
    Console.WriteLine($"{frames / Stopwatch.GetElapsedTime(start).TotalSeconds:0} frames a second");
    return 0;

    List<StageEnd> Fight(int with) => stage is { } only ? run.Fight(with, only, only) : run.Fight(with);
}

sealed class ConsoleLog : BIDLogHandler
{
    public void Log(BLogEvent logEvent) => Console.Error.WriteLine(logEvent.Message);
}
