using System.Diagnostics;
using System.Text.Json;

namespace BattleCore;

/// <summary>
/// A host without a screen: it reads tables, levels and skills from the game's content folder. Battles that are run by
/// hand, in tests or to check a player's result all use it.
/// </summary>
public class BattleFileDriver : IBattleCoreDriver
{
    /// <summary>Collider files store these numbers.</summary>
    private static readonly string[] s_layers =
    [
        "Default",
        "Collider_Walk",
        "Collider_Boundary",
        "Collider_Scene_Box",
        "Collider_Scene_Water",
        "Effect",
        "UI",
        "Actor_None",
        "Actor_Atk",
        "Actor_Def",
        "Collider_Atk_Box",
        "Collider_Def_box",
        "UI_Actor",
        "UI_Shenqi",
    ];

    private readonly string m_content;
    private readonly long m_start = Stopwatch.GetTimestamp();

    /// <param name="contentFolder">The folder that holds Resources and StreamingAssets.</param>
    public BattleFileDriver(string contentFolder) => m_content = contentFolder;

    /// <summary>Makes it the host of all battles of the process and loads the sine table.</summary>
    public void Register()
    {
        if (!Fix64LutData.IsLoaded)
            Fix64LutData.LoadLut(ReadFile("Resources/Config/FixLibData/Fix64LutData.bytes") ?? Fix64LutBuilder.Build());
        BattleCoreMgr.RegDriver(this);
    }

    public LevelColliderData? LoadLevelColliderData(string colliderFileName) =>
        ReadJson<LevelColliderData>("Config/LevelCollider/" + colliderFileName);

    /// <summary>A square floor with walls around it.</summary>
    public LevelColliderData? LoadSkillEditorCollider()
    {
        const int half = 12;
        int boundary = NameToLayer("Collider_Boundary");
        LevelCollider Wall(int x, int y)
        {
            TSVector2 Corner(int right, int up) => new(right * (x == 0 ? half : 1), up * (y == 0 ? half : 1));
            return new()
            {
                name = "Wall",
                layer = boundary,
                m_loop = true,
                center = new TSVector2(x * (half + 1), y * (half + 1)),
                m_listVertex = [Corner(-1, -1), Corner(1, -1), Corner(1, 1), Corner(-1, 1)],
            };
        }
        return new() { m_collider = [Wall(-1, 0), Wall(1, 0), Wall(0, -1), Wall(0, 1)] };
    }

    public byte[]? LoadBinAsset(string fileName) => ReadFile($"StreamingAssets/ResBin_fp/{fileName}.bytes");

    public SkillDispData? LoadSkillDispData(string resPath)
    {
        byte[]? json = ReadFile($"Resources/{resPath}.json");
        int id = 0;
        SkillDispData? data = json == null ? null : SkillDispReader.Read(json, out id);
        if (data == null)
            BLogger.Warning("load skill disp failed: {0}", resPath);
        else if (!resPath.EndsWith($"/{id}"))
            BLogger.Warning("{0} holds skill {1}", resPath, id);
        return data;
    }

    public LevelData? LoadLevelData(string resPath) => ReadJson<LevelData>(resPath);

    public virtual double GetEngineTime() => GetEngineRealTime();

    public virtual double GetEngineRealTime() => Stopwatch.GetElapsedTime(m_start).TotalSeconds;

    public virtual int GetEngineFrameCount() => (int)(GetEngineRealTime() * 60);

    /// <summary>An unknown layer must not become a bit that colliders carry.</summary>
    public int NameToLayer(string name)
    {
        int layer = Array.IndexOf(s_layers, name);
        return layer >= 0 ? layer : 0;
    }

    public virtual void ReportException(string exception, string message) => BLogger.Warning("{0} {1}", exception, message);

    public void PushGizmozColor(byte r, byte g, byte b) { }

    public void PopGizmozColor() { }

    public void DrawGizmozSphere(TSVector center, FP radius) { }

    public void DrawGizmozCube(TSVector center, TSVector size, TSVector forward) { }

    public void DrawLine(TSVector center, TSVector end) { }

    /// <param name="file">Below the content folder.</param>
    protected virtual byte[]? ReadFile(string file) =>
        Path.Combine(m_content, file) is var path && File.Exists(path) ? File.ReadAllBytes(path) : null;

    private T? ReadJson<T>(string resPath)
        where T : class
    {
        byte[]? json = ReadFile($"Resources/{resPath}.json");
        try
        {
            return json == null ? null : BattleJson.Read<T>(json);
        }
        catch (JsonException e)
        {
            BLogger.Warning("{0} cannot be read: {1}", resPath, e.Message);
            return null;
        }
    }
}
