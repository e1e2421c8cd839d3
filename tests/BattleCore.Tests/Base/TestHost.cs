using BattleCore.Tests.Numbers;
using ZylFixLib;

namespace BattleCore.Tests.Base;

/// <summary>A host without files, with clocks that the test moves.</summary>
internal sealed class TestHost : IBattleCoreDriver
{
    private static readonly string[] s_layers =
    [
        "Default", "Collider_Walk", "Collider_Boundary", "Collider_Scene_Box", "Collider_Scene_Water", "Effect", "UI",
        "Actor_None", "Actor_Atk", "Actor_Def", "Collider_Atk_Box", "Collider_Def_box",
    ];

    public double Time { get; set; }

    /// <summary>What the presentation throws fails the test, unless it is meant to.</summary>
    public bool ReportsExceptions { get; set; }

    public readonly List<string> Exceptions = [];

    public readonly Dictionary<string, byte[]> Tables = [];
    public readonly Dictionary<string, SkillDispData> SkillDisps = [];
    public readonly Dictionary<string, LevelData> Levels = [];

    public static TestHost Register()
    {
        SineTable.Load();
        var host = new TestHost();
        BattleCoreMgr.RegDriver(host);
        return host;
    }

    public LevelColliderData? LoadLevelColliderData(string colliderFileName) => null;
    public LevelColliderData? LoadSkillEditorCollider() => null;
    public byte[]? LoadBinAsset(string fileName) => Tables.GetValueOrDefault(fileName);
    public SkillDispData? LoadSkillDispData(string resPath) => SkillDisps.GetValueOrDefault(resPath);
    public LevelData? LoadLevelData(string resPath) => Levels.GetValueOrDefault(resPath);
    public double GetEngineTime() => Time;
    public double GetEngineRealTime() => Time;
    public int GetEngineFrameCount() => (int)(Time * 60);
    public int NameToLayer(string name) => Array.IndexOf(s_layers, name);

    public void ReportException(string exception, string message)
    {
        if (!ReportsExceptions)
            throw new InvalidOperationException(exception + message);
        Exceptions.Add(exception);
    }

    public void PushGizmozColor(byte r, byte g, byte b)
    {
    }

    public void PopGizmozColor()
    {
    }

    public void DrawGizmozSphere(TSVector center, FP radius)
    {
    }

    public void DrawGizmozCube(TSVector center, TSVector size, TSVector forward)
    {
    }

    public void DrawLine(TSVector center, TSVector end)
    {
    }
}
