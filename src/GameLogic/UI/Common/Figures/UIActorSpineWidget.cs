namespace GameLogic;

/// <summary>The portrait of a flat, animated creature in a window.</summary>
public sealed partial class UIActorSpineWidget : UIEffectWidget
{
    const float FirstScale = 100;

    Node m_modelRoot = null!;
    uint m_curModelId;

    public ActorSkeletonWidget ActorSpineWidget { get; } = new();

    protected override void OnCreate()
    {
        m_modelRoot = Root.Find("UIModelRoot") ?? new Node("UIModelRoot", Root);
        (m_modelRoot.LocalScale, m_modelRoot.LocalEuler) = (m_modelRoot.LocalScale * FirstScale, default);
        ActorSpineWidget.Init(m_modelRoot);
        m_sortingLayer = UIEffectSortingLayer.On(Root, 1);
    }

    protected override void OnDestroy() => ActorSpineWidget.OnDispose();

    /// <summary>At once.</summary>
    public void UpdateDisplayInfo(uint modelId)
    {
        if (m_curModelId == modelId)
            return;
        m_curModelId = modelId;
        if (ModelConfigMgr.Instance.GetSpineModelCfg(modelId) is not { } cfg)
            return;
        ActorSpineWidget.CreateModel(cfg);
        Place(cfg);
    }

    /// <summary>When it has come, the caller's own arrangements go first.</summary>
    public void UpdateDisPlayInfoSync(uint modelId, Action? onCreate)
    {
        m_curModelId = modelId;
        if (ModelConfigMgr.Instance.GetSpineModelCfg(modelId) is not { } cfg)
            return;
        ActorSpineWidget.SyncCreateModel(cfg, () =>
        {
            onCreate?.Invoke();
            Place(cfg);
        });
    }

    void Place(SpineModelConfig cfg)
    {
        if (ActorSpineWidget.SkeletonModel is not { } model)
            return;
        ZylUtil.SetLayer(model, GameLayer.UILayer);
        UIModel.LookLevel(model);
        model.LocalEuler = new(0, -180, 0); // creatures look away from whoever stands behind them
        (model.LocalPosition, model.LocalScale) = (
            new(cfg.UIOffsetX, cfg.UIOffsetY, 0),
            new(cfg.UIScale * Math.Sign(model.LocalScale.X), cfg.UIScale, 1)
        );
        ResetSortingLayer();
    }

    public void SetModelRootScale(float scale) => m_modelRoot.LocalScale = new(scale);

    public void SetForward(int x) => ActorSpineWidget.SetForward(x);

    /// <summary>Above the order of the window.</summary>
    public void SetSortingOrder(int sortingOrder) => ChangeSortOrder(sortingOrder);
}
