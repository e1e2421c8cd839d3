using BattleCore.Tests.Numbers;

namespace BattleCore.Tests.Base;

/// <summary>A host whose files are what the test gives it, with a clock that the test moves.</summary>
internal sealed class TestHost() : BattleFileDriver(""), IBattleCoreDriver
{
    public double Time { get; set; }

    /// <summary>What the presentation throws fails the test, unless it is meant to.</summary>
    public bool ReportsExceptions { get; set; }

    public readonly List<string> Exceptions = [];
    public readonly Dictionary<string, byte[]> Tables = [];
    public readonly Dictionary<string, SkillDispData> SkillDisps = [];
    public readonly Dictionary<string, LevelData> Levels = [];

    public static new TestHost Register()
    {
        SineTable.Load();
        var host = new TestHost();
        BattleCoreMgr.RegDriver(host);
        return host;
    }

    SkillDispData? IBattleCoreDriver.LoadSkillDispData(string resPath) => SkillDisps.GetValueOrDefault(resPath);

    LevelData? IBattleCoreDriver.LoadLevelData(string resPath) => Levels.GetValueOrDefault(resPath);

    public override double GetEngineRealTime() => Time;

    public override void ReportException(string exception, string message)
    {
        if (!ReportsExceptions)
            throw new InvalidOperationException(exception + message);
        Exceptions.Add(exception);
    }

    protected override byte[]? ReadFile(string path) => Tables.GetValueOrDefault(Path.GetFileNameWithoutExtension(path));
}
