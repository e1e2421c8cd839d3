namespace GameLogic;

/// <summary>The component through which the engine's calls reach the game's logic.</summary>
public sealed class ScriptApp : BBehaviourSingleton<ScriptApp>
{
    public void InitInGameMode() => GameLogicMain.Init();

    public void InitInSkillEditorMode() => GameLogicMain.InitInSkillEditorMode();

    protected override void OnStart() => GameLogicMain.Start();

    protected override void OnUpdate() => GameLogicMain.Update();

    protected override void OnLate() => GameLogicMain.LateUpdate();

    protected override void OnFixed() => GameLogicMain.FixedUpdate();

    protected override void OnDestroy() => GameLogicMain.Destroy();
}
