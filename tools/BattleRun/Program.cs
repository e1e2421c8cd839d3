using System.Diagnostics;
using System.Globalization;
using BattleCore;
using ProtoBase;

const string Usage = """
    usage: BattleRun CHAPTER STAGE [--script FILE] [--frames N] [--seed N] [--hash] [--content FOLDER] [--log]
    Fights a stage without a screen and prints how it ended. --hash prints the state every 30 frames, too.
    """;
const uint FramesOfTenMinutes = 18000;
const uint HeroWeapon = 110001;

string? Option(string name)
{
    int at = Array.IndexOf(args, name);
    return at >= 0 && at + 1 < args.Length ? args[at + 1] : null;
}

if (args.Length < 2 || !int.TryParse(args[0], out int chapter) || !int.TryParse(args[1], out int stage))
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

StartLevelParam? param = BattleStage.Find(chapter, stage, BattleStage.MakeHero(HeroWeapon, 1000, 100));
if (param == null)
{
    Console.Error.WriteLine($"no stage {stage} in chapter {chapter} under {content}");
    return 1;
}
int seed = int.Parse(Option("--seed") ?? "1", CultureInfo.InvariantCulture);
using BattleRunner? runner = BattleRunner.Start(param, seed);
if (runner == null)
{
    Console.Error.WriteLine($"level {param.m_levelID} on map {param.m_mapID} does not start");
    return 1;
}

BattleScript script = BattleScript.Parse(Option("--script") is { } file ? File.ReadAllText(file) : "");
uint frames = uint.Parse(Option("--frames") ?? FramesOfTenMinutes.ToString(CultureInfo.InvariantCulture), CultureInfo.InvariantCulture);
bool hashes = args.Contains("--hash");
long start = Stopwatch.GetTimestamp();
while (runner.Frame < frames && !runner.IsFinished)
{
    script.Feed(runner.Input!, runner.Frame + 1);
    runner.RunFrame();
    if (hashes && runner.Frame % 30 == 0)
        Console.WriteLine($"{runner.Frame,6} {runner.Hash:x16}");
}
double seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;

BattleRuntimeCheckSnap snap = runner.Battle.GetCurrSnap();
Console.WriteLine($"level {param.m_levelID} {(runner.IsFinished ? "decided" : "undecided")} after {runner.Frame} frames, state {runner.Hash:x16}");
for (int i = 0; i < snap.m_playerCount; i++)
{
    BattlePlayRuntimeData player = snap.m_playerData[i];
    Console.WriteLine($"player {player.m_roleID}: HP {player.m_HP}, damage {player.m_damage}, gold {player.m_gold}, revived {player.m_totalReliveNum}");
}
Console.WriteLine($"{snap.m_monsterCount} monsters left; {runner.Frame / seconds:0} frames a second");
return 0;

sealed class ConsoleLog : BIDLogHandler
{
    public void Log(BLogEvent logEvent) => Console.Error.WriteLine(logEvent.Message);
}
