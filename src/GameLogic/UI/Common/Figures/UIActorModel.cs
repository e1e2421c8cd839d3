namespace GameLogic;

/// <summary>An actor that stands in a window: the looks of a fighter without a battle.</summary>
public sealed class UIActorModel(Node modelRoot) : GameActor
{
    const uint LoadingEffect = 139;
    const float LookDown = 22;
    static readonly ModelType[] s_parts =
    [
        ModelType.MainModelType, ModelType.ClothModelType, ModelType.WeaponModelType, ModelType.HorseModelType, ModelType.EffectModelType,
        ModelType.WingModelType, ModelType.FaBaoModelTypeLeft, ModelType.FaBaoModelTypeRight, ModelType.ShadowPlayerEffectType,
    ];

    UIEffectGo? m_loadingEffect;

    public override ActorType GetActorType() => ActorType.eUIActor;
    protected override Node ModelParent => modelRoot;

    public void Create()
    {
        BaseInit();
        Display.DisplayInfo.IsShowInUI = true;
        AddCmpt<ShaderSelector>()!.Init(true);
        ZylUtil.SetLayer(GoModel, GameLayer.UIActorLayer);
        foreach (var part in s_parts) Display.AddModel(part, true);
        Event.AddEventListener<bool>((int)ActorEventType.ModelLoadStateChg, ShowLoading, this);
        Event.AddEventListener<ModelType>((int)ActorEventType.ModelCreated, _ => LookLevel(), this);
        Visible = true;
    }

    /// <summary>In a window one meets figures eye to eye.</summary>
    void LookLevel()
    {
        foreach (var figure in GoModel.AllBelow<Figure>()) figure.LookDown = LookDown;
    }

    void ShowLoading(bool loading)
    {
        m_loadingEffect?.Destroy();
        m_loadingEffect = loading ? UIEffectHelper.CreateUIEffectGoById(LoadingEffect, modelRoot, UIEffectSortingLayer.On(modelRoot, 0)) : null;
        if (m_loadingEffect != null) m_loadingEffect.localScale = new(0.01f);
    }

    protected override void OnLeaveMap() => m_loadingEffect?.Destroy();
}
