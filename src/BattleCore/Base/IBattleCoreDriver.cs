namespace BattleCore;

/// <summary>All that a battle asks of its host.</summary>
public interface IBattleCoreDriver
{
    LevelColliderData? LoadLevelColliderData(string colliderFileName);
    LevelColliderData? LoadSkillEditorCollider();
    byte[]? LoadBinAsset(string fileName);
    SkillDispData? LoadSkillDispData(string resPath);
    LevelData? LoadLevelData(string resPath);

    /// <summary>Seconds of game time, standing still while the host pauses.</summary>
    double GetEngineTime();

    /// <summary>Seconds of a clock that never stops.</summary>
    double GetEngineRealTime();

    int GetEngineFrameCount();
    int NameToLayer(string name);
    void ReportException(string exception, string message);

    void PushGizmozColor(byte r, byte g, byte b);
    void PopGizmozColor();
    void DrawGizmozSphere(TSVector center, FP radius);
    void DrawGizmozCube(TSVector center, TSVector size, TSVector forward);
    void DrawLine(TSVector center, TSVector end);
}
