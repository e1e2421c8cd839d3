namespace GameLogic;

/// <summary>A control with which the player steers.</summary>
public interface IUICtrlMove
{
    /// <summary>Right and up on the screen; false: not steering.</summary>
    bool TryGetMoveDir(out ZylVector2? dir);
}

/// <summary>Turns the steering on the screen into a way through the world and tells it to the battle, every frame.</summary>
public sealed class InPutSys : BaseLogicSys<InPutSys>
{
    static readonly Door s_dispatch = Door.To<SummonDispatchMainUI>();

    readonly ZylVector2 m_moveDir = new();

    public IUICtrlMove? MoveCtrlUI { get; set; }

    public override void OnUpdate()
    {
        if (MiniBattleSys.Instance.IsInBattle)
        {
            if (MoveCtrlUI != null && MoveCtrlUI.TryGetMoveDir(out var aim))
                MiniBattleSys.Instance.SetRuntimeInput(true, aim!);
        }
        else if (GameRuntime.IsSkillEditor || BattleSys.Instance.GetLevelMgr().IsLoadedStatus)
            UpdateManualMove();
        if (GameRuntime.IsDeveloper)
            ProccessSysInput();
    }

    void UpdateManualMove()
    {
        if (MoveCtrlUI != null && MoveCtrlUI.TryGetMoveDir(out var dir))
            StartMoveToScreenDir(dir!.x, dir.y);
        else
            HeroStopManualMove();
    }

    public void OnUIManualStop() => HeroStopManualMove();

    static void HeroStopManualMove()
    {
        BattleCoreSys.Instance.SetRuntimeInput(false, null);
        GameEvent.Get<IBattleLogic>().StopMove();
    }

    void StartMoveToScreenDir(float dragX, float dragY)
    {
        if (!GetCurrentCameraRotation(out float sin, out float cos))
        {
            BattleCoreSys.Instance.SetRuntimeInput(false, null);
            return;
        }
        Turn(m_moveDir, dragX, dragY, sin, cos);
        BattleCoreSys.Instance.SetRuntimeInput(true, m_moveDir);
        GameEvent.Get<IBattleLogic>().StartMove();
    }

    /// <summary>Up on the screen is away from the camera, whichever way that looks.</summary>
    internal static void Turn(ZylVector2 result, float dragX, float dragY, float sin, float cos)
    {
        result.Set(cos * dragX + sin * dragY, cos * dragY - sin * dragX);
        result.Normalize();
    }

    static bool GetCurrentCameraRotation(out float sin, out float cos)
    {
        (sin, cos) = (0, 0);
        if (UISys.WorldCamera is not { } camera)
            return false;
        DTransform.GetTransformEularRotation(camera.Node, out sin, out cos);
        return true;
    }

    static void ProccessSysInput()
    {
        if (Engine.Input.Pressed(Key.F1))
            GameEvent.Get<ICommUI>().ShowGmPannel();
        if (Engine.Input.Pressed(Key.F11))
        {
            if (MiniBattleSys.Instance.IsInBattle)
                MiniBattleSys.Instance.OnGameOver(true);
            GameEvent.Get<IChannelMiniGameLogic>().OnMiniGameOver(true);
            BattleSys.Instance.StopBattle(false);
        }
        if (Engine.Input.Pressed(Key.F8))
            s_dispatch.Open();
        FilmMode.ReadKeys();
    }
}
