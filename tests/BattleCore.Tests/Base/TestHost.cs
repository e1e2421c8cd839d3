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

    public readonly Dictionary<string, byte[]> Tables = [];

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
    public SkillDispData? LoadSkillDispData(string resPath) => null;
    public LevelData? LoadLevelData(string resPath) => null;
    public double GetEngineTime() => Time;
    public double GetEngineRealTime() => Time;
    public int GetEngineFrameCount() => (int)(Time * 60);
    public int NameToLayer(string name) => Array.IndexOf(s_layers, name);
    public void ReportException(string exception, string message) => throw new InvalidOperationException(exception + message);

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
