using System.Diagnostics;
using System.Globalization;
using BattleCore;
using BattleRun;
using ProtoBase;

const string Usage = """
    usage: BattleRun CHAPTER STAGE|all [--difficulty N] [--script FILE] [--frames N] [--level N] [--attack N] [--health N] [--skills ID,ID...]
           [--reaction N] [--seed N] [--seeds N] [--judge] [--hash] [--content FOLDER] [--log]
           BattleRun CHAPTER|all steady [--difficulty N] [--content FOLDER]
           BattleRun CHAPTER|all table [--stages] [--difficulty N] [--seeds N] [--share PERCENT] [--content FOLDER]
    Fights without a screen and prints how it ended. Without a script the hero defends himself as a person would,
    looking up every --reaction frames.
    --seeds fights that many times; --judge tells what each stage asks of its player; --hash fights twice and compares the state of every frame.
    table: how heroes of fair strength fare in each chapter, or stage, who stand still, look up late, or take care; --share gives them less, or more, of it.
    BattleRun tide LEVEL MAP [--attack N] [--reaction N] [--seed N] [--seeds N]: a night of the beast tide.
    steady: fights each stage twice and tells whether all states are equal, the time of a frame and what it allocates.
    """;

string? Option(string name)
{
    int at = Array.IndexOf(args, name);
    return at >= 0 && at + 1 < args.Length ? args[at + 1] : null;
}

int Number(string name, int otherwise) => Option(name) is { } text ? int.Parse(text, CultureInfo.InvariantCulture) : otherwise;

int stage = 0,
    chapter = 0;
bool table = args.Length > 1 && args[1] is "table" or "steady";
bool tide = args.Length > 2 && args[0] == "tide";
if (
    args.Length < 2
    || !tide && !(table && args[0] == "all" || int.TryParse(args[0], out chapter))
    || (!tide && args[1] != "all" && !table && !int.TryParse(args[1], out stage))
)
{
    Console.Error.WriteLine(Usage);
    return 2;
}

if (args.Contains("--log"))
{
    BLogger.SetLogHandler(new ConsoleLog());
    BLogger.SetLevel(31);
}
string content = Option("--content") ?? Path.Combine(AppContext.BaseDirectory, "../../../content");
new BattleFileDriver(content).Register();

if (tide)
{
    for (int i = 0; i < Number("--seeds", 1); i++)
        Tide.Tell(
            uint.Parse(args[1], CultureInfo.InvariantCulture),
            uint.Parse(args[2], CultureInfo.InvariantCulture),
            Number("--attack", 3500),
            Number("--seed", 1) + i,
            Number("--reaction", 9)
        );
    return 0;
}

if (table)
{
    var verdict = new Verdict(Number("--seeds", 4), Number("--share", 100));
    IEnumerable<int> chapters = chapter > 0 ? [chapter] : Enumerable.Range(1, Verdict.Chapters);
    int? difficulty = Option("--difficulty") is { } only ? int.Parse(only, CultureInfo.InvariantCulture) : null;
    if (args[1] == "steady")
    {
        var fights = chapters.SelectMany(number =>
            (difficulty is { } one ? [one] : new[] { 1, 2, 3 }).SelectMany(kind => Steadiness.Of(number, kind))
        );
        bool repeat = true;
        foreach (var fight in fights)
        {
            Console.WriteLine(fight);
            repeat &= fight.Repeats;
        }
        return repeat ? 0 : 1;
    }
    if (args.Contains("--stages"))
        verdict.PrintStages(chapters, difficulty);
    else
        verdict.Print(chapters, difficulty);
    return 0;
}

var script = Option("--script") is { } file ? BattleScript.Parse(File.ReadAllText(file)) : null;
bool hashes = args.Contains("--hash");
long frames = 0;
bool judges = args.Contains("--judge");
Judge? judge = null;
Player? player = null;
var judgements = new List<Judge>();
var states = new List<ulong>();
var run = new Chapter(chapter, Number("--level", 1))
{
    Difficulty = Number("--difficulty", 1),
    Attack = Option("--attack") is { } attack ? int.Parse(attack, CultureInfo.InvariantCulture) : null,
    Health = Option("--health") is { } health ? int.Parse(health, CultureInfo.InvariantCulture) : null,
    Pace = 0.5m,
    Skills = Option("--skills") is { } skills ? [.. skills.Split(',').Select(uint.Parse)] : [5001, 5003],
    LastFrame = (uint)Number("--frames", (int)Chapter.FramesOfTenMinutes),
    Player = battle =>
    {
        player = new Player(battle, Number("--reaction", 6));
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

int seed = Number("--seed", 1);
long start = Stopwatch.GetTimestamp();
for (int i = 0; i < Number("--seeds", 1); i++)
{
    var ends = stage == 0 ? run.Fight(seed + i) : run.Fight(seed + i, stage, stage);
    if (ends.Count == 0)
    {
        Console.Error.WriteLine($"no stage {args[1]} in chapter {chapter} under {content}");
        return 1;
    }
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
    _ = stage == 0 ? run.Fight(seed + i) : run.Fight(seed + i, stage, stage);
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

sealed class ConsoleLog : BIDLogHandler
{
    public void Log(BLogEvent logEvent) => Console.Error.WriteLine(logEvent.Message);
}
