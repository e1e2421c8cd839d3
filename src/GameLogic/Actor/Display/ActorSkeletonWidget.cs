namespace GameLogic;

/// <summary>Holds one flat, animated creature below a node.</summary>
public sealed class ActorSkeletonWidget
{
    readonly BAsyncOper m_loadModelOper = new();
    Node? m_root;
    int m_forward;
    float m_speed = 1;

    /// <summary>null while there is none.</summary>
    public Node? SkeletonModel { get; private set; }
    public GoDummyPoint ActorDummyPoint { get; } = new();

    public void Init(Node root) => m_root = root;

    public void CreateModel(SpineModelConfig cfg)
    {
        ReleaseModel();
        if (m_root != null && cfg.ModelFile != "" && DResources.AllocGameObject(cfg.ModelFile, m_root) is { } model)
            Take(model);
    }

    /// <summary>A newer wish replaces one that is still on its way.</summary>
    public void SyncCreateModel(SpineModelConfig cfg, Action? onCreate)
    {
        ReleaseModel();
        m_loadModelOper.Begin();
        if (m_root == null || cfg.ModelFile == "")
            return;
        DResources.AllocGameObjectAsync(
            cfg.ModelFile,
            model =>
            {
                if (model == null)
                    return;
                Take(model);
                SetForward(m_forward);
                onCreate?.Invoke();
            },
            m_root,
            m_loadModelOper
        );
    }

    void Take(Node model)
    {
        (SkeletonModel, model.LocalScale, model.Name) = (model, Vector3.One, "SpineModel");
        ActorDummyPoint.Refresh(model);
    }

    /// <param name="x">Below 0: mirrored; 0: as it is.</param>
    public void SetForward(int x)
    {
        m_forward = x;
        if (SkeletonModel is { } model && x != 0)
            model.LocalScale = model.LocalScale with { X = Math.Abs(model.LocalScale.X) * Math.Sign(x) };
    }

    public void SetAnimTimeScale(float timeScale)
    {
        m_speed = timeScale;
        foreach (var animator in SkeletonModel?.AllBelow<Animator>() ?? [])
            animator.Speed = timeScale;
    }

    /// <summary>It goes back to a pool, for others who want it at its own speed.</summary>
    public void ReleaseModel()
    {
        if (m_speed != 1)
            SetAnimTimeScale(1);
        ZylUtil.SafeDestroy(SkeletonModel, true);
        SkeletonModel = null;
    }

    public void OnDispose()
    {
        m_loadModelOper.Cancel();
        ReleaseModel();
    }
}
