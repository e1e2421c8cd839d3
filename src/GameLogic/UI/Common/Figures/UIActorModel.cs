namespace GameLogic;

/// <summary>A figure with all that it wears, and the effects that belong around it.</summary>
public sealed class UIActorModel : UIModel
{
    const int Behind = -2,
        InFront = 2;

    readonly Node m_root,
        m_back,
        m_front;
    readonly List<UIEffectGo> m_sceneEffect = [];
    UIEffectGo? m_loadingEffect;
    ModelType m_shownFor;

    /// <summary>The effects of this part alone; none: of the first part that has any.</summary>
    internal ModelType WantedEffects;

    /// <summary>Tips have less room.</summary>
    internal bool InTip;

    public override ActorType GetActorType() => ActorType.eUIActor;

    public UIActorModel(Node modelRoot, Node back, Node front)
        : base(modelRoot)
    {
        (m_root, m_back, m_front) = (modelRoot, back, front);
        UIEffectSortingLayer.On(back, Behind);
        UIEffectSortingLayer.On(front, InFront);
        Create(
            true,
            ModelType.MainModelType,
            ModelType.ClothModelType,
            ModelType.WeaponModelType,
            ModelType.HorseModelType,
            ModelType.EffectModelType,
            ModelType.WingModelType,
            ModelType.FaBaoModelTypeLeft,
            ModelType.FaBaoModelTypeRight,
            ModelType.ShadowPlayerEffectType,
            ModelType.CompanionPetType
        );
        Event.AddEventListener<bool>((int)ActorEventType.ModelLoadStateChg, ShowLoading, this);
        Event.AddEventListener<ModelType>((int)ActorEventType.ModelShow, ShowSceneEffects, this);
    }

    void ShowLoading(bool loading)
    {
        m_loadingEffect?.Destroy();
        m_loadingEffect = loading
            ? UIEffectHelper.CreateUIEffectGoById((uint)CommonEffectID.EffectLoadingModel, m_root, UIEffectSortingLayer.On(m_root, 0))
            : null;
        if (m_loadingEffect != null)
            m_loadingEffect.localScale = new(0.01f);
    }

    // ---- effects that the tables put around a body, a mount or wings
    public bool WithSceneEffects { get; set; } = true;

    void ShowSceneEffects(ModelType part)
    {
        if (part == ModelType.MainModelType || part == m_shownFor)
            EndSceneEffects();
        if (!WithSceneEffects || m_shownFor != 0 || Display.DisplayInfo.SpiritID != 0)
            return;
        var wanted = WantedEffects != 0 ? WantedEffects : part;
        var looks = Display.DisplayInfo;
        var body = wanted switch
        {
            ModelType.MainModelType => looks.BodyModelConfig,
            ModelType.WingModelType => looks.WingModelCfg,
            ModelType.HorseModelType => looks.HorseModelConfig,
            _ => null,
        };
        foreach (uint id in body?.UISceneEffectID ?? [])
        {
            if (id == 0)
                continue;
            m_shownFor = wanted;
            if (CommonEffectConfigMgr.Instance.GetModelSceneEffectConfig(id) is { } row)
                m_sceneEffect.Add(Make(row));
        }
    }

    UIEffectGo Make(ModelSceneEffectConfig row)
    {
        var side = row.LayerType == 0 ? m_back : m_front;
        var effect = UIEffectHelper.CreateUIEffectGo(row.EffectPath, side, side.Get<UIEffectSortingLayer>());
        effect.localScale = InTip ? new(row.TipScale, row.TipScale, row.TipScaleZ) : new(row.Scale);
        return effect;
    }

    void EndSceneEffects()
    {
        foreach (var effect in m_sceneEffect)
            effect.Destroy();
        m_sceneEffect.Clear();
        m_shownFor = 0;
    }

    protected override void OnLeaveMap()
    {
        m_loadingEffect?.Destroy();
        EndSceneEffects();
    }
}
