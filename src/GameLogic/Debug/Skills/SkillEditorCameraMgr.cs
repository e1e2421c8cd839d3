namespace GameLogic;

/// <summary>The skill editor's camera, which follows the newest hero that the player steers.</summary>
public sealed class SkillEditorCameraMgr : BaseLogicSys<SkillEditorCameraMgr>
{
    public EditorGameCamera CurrCamera { get; private set; } = null!;

    public override bool OnInit()
    {
        CurrCamera = new();
        CurrCamera.InitCamera("Camera/SkillEditorCamera");
        CurrCamera.FollowCtrl.ResetFollow();
        UISys.WorldCamera = CurrCamera.OwnCamera;
        ActorManager.Instance.OnActorCreate += OnActorCreate;
        return true;
    }

    public override void OnLateUpdate() => CurrCamera.LateUpdate();

    public void ProcessCameraDrag(Vector2 dragAngle) => CurrCamera.FollowCtrl.ProcessDrag(dragAngle);

    void OnActorCreate(GameActor actor)
    {
        if (ActorHelper.IsCtrlActor(actor))
            CurrCamera.SetFollowActor(actor);
    }
}

/// <summary>A camera made from a resource, and what moves it.</summary>
public sealed class EditorGameCamera
{
    string m_cameraPath = "";

    public Camera OwnCamera { get; private set; } = null!;
    public EditorCameraFollowBase FollowCtrl { get; private set; } = null!;
    public Node CameraTrans => OwnCamera.Node;

    /// <summary>Once for each path.</summary>
    public void InitCamera(string resPath)
    {
        if (resPath == m_cameraPath)
            return;
        m_cameraPath = resPath;
        FollowCtrl = new EditorCameraFollow(this);
        var go = DResources.AllocGameObject(resPath, null) ?? throw new InvalidOperationException($"load camera path failed: {resPath}");
        go.Keep = true;
        OwnCamera = go.Below<Camera>()
            ?? throw new InvalidOperationException($"invalid camera prefab, find camera failed, resource path: {resPath}");
    }

    public void SetFollowActor(GameActor actor) => FollowCtrl.SetFollowActor(actor);

    public void LateUpdate() => FollowCtrl.LateUpdate();
}
