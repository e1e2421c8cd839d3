namespace GameLogic;

/// <summary>A part of the game that takes part in the passes of <see cref="GameApp"/>.</summary>
public interface ILogicSys
{
    /// <summary>False leaves the system out of every pass.</summary>
    bool OnInit();
    void OnDestroy();
    void OnStart();
    void OnUpdate();
    void OnLateUpdate();
    void OnFixedUpdate();
    void OnRoleLogout();
}
