namespace GameLogic;

/// <summary>The materials of all models of an actor: which shader they have, their parameters, and what they are drawn over.</summary>
public sealed class ShaderSelector : ActorCmpt
{
    readonly Dictionary<ModelType, List<ShaderRenderer>> m_dicCacheRenders = [];
    bool m_showModel,
        m_alphaFadeStatus,
        m_xRayStatus;
    int m_order;

    protected override void OnAttach()
    {
        AddEventListener<ModelType>(ActorEventType.ModelCreated, OnModelCreate);
        AddEventListener<ModelType>(ActorEventType.ModelDestroy, OnModelDestroy);
        AddEntityEventListener(EntityVisualEvent.ACTOR_GRASS_INTENSITY, id =>
        {
            if (OwnActor.BindEntity.EventParam.GetCurrentParam(id) is int intensity)
                SetAllMatFloatVal(ShaderParamDefine.NPRShadowIntensity, intensity);
        });
    }

    /// <param name="isShowModel">It stands in a window.</param>
    public void Init(bool isShowModel)
    {
        m_showModel = isShowModel;
        RefreshAllRender();
    }

    public void SetAlphaFadeShader(bool enable)
    {
        if (m_alphaFadeStatus == enable)
            return;
        m_alphaFadeStatus = enable;
        RefreshAllRender();
    }

    public void SetXRayShader(bool enable)
    {
        if (m_xRayStatus == enable)
            return;
        m_xRayStatus = enable;
        RefreshAllRender();
    }

    internal ActorShaderEnvType EnvType
    {
        get
        {
            if (m_showModel && !m_xRayStatus)
                return ActorShaderEnvType.EnvShow;
            if (m_alphaFadeStatus)
                return ActorShaderEnvType.EnvAlphaFade;
            if (m_xRayStatus)
                return ActorShaderEnvType.EnvXRay;
            return ActorShaderEnvType.EnvNormal;
        }
    }

    void RefreshAllRender()
    {
        foreach (var list in m_dicCacheRenders.Values)
            RefreshRenderShader(list);
    }

    void RefreshRenderShader(List<ShaderRenderer> list)
    {
        var type = EnvType;
        foreach (var renderer in list)
            renderer.ShaderEnvType = type;
    }

    public List<ShaderRenderer>? GetModelRenders(ModelType modelType) => m_dicCacheRenders.GetValueOrDefault(modelType);

    // ---- parameters
    public void SetMatValue(ModelType modelType, int id, float value) => SetMatValue(modelType, id, new Vector4(value, 0, 0, 0));

    public void SetMatValue(ModelType modelType, int id, Vector4 value)
    {
        if (GetModelRenders(modelType) is { } list)
            Write(list, id, value);
    }

    public void SetAllMatFloatVal(int id, float value) => SetAllMatVector3Val(id, new(value, 0, 0, 0));

    public void SetAllMatVector3Val(int id, Vector4 value)
    {
        foreach (var list in m_dicCacheRenders.Values)
            Write(list, id, value);
    }

    static void Write(List<ShaderRenderer> list, int id, Vector4 value)
    {
        foreach (var renderer in list)
            if (renderer.IsValid)
                foreach (var material in renderer.renderer.Own)
                    material.Set(id, value);
    }

    public void EnableKeyword(string keyword) => SwitchKeyword(keyword, true);

    public void DisableKeyword(string keyword) => SwitchKeyword(keyword, false);

    void SwitchKeyword(string keyword, bool on)
    {
        foreach (var list in m_dicCacheRenders.Values)
            SwitchKeyword(list, keyword, on);
    }

    static void SwitchKeyword(List<ShaderRenderer> list, string keyword, bool on)
    {
        foreach (var renderer in list)
            if (renderer.IsValid)
                foreach (var material in renderer.renderer.Own)
                    material.Keyword(keyword, on);
    }

    /// <summary>Each chapter has its own light on figures, but not on those in windows.</summary>
    static void SetNPRShaderParam(List<ShaderRenderer> list)
    {
        if (LevelCfgMgr.Instance.GetLevelActorMatParamCfg(BattleSys.Instance.CurrChapter) is not { } row)
            return;
        void Set(int id, float value) => Write(list, id, new(value, 0, 0, 0));
        void Tint(int id, ColorRGB? color) => Write(list, id, ShaderParamValue.Color(color));
        Set(ShaderParamDefine.NPRShadowOn, row.ShadowON);
        if (!BattleSys.Instance.IsInBattle())
            return;
        Tint(ShaderParamDefine.NPRBaseColor, row.BaseColor);
        Set(ShaderParamDefine.NPRBasePos, row.BasePos);
        Set(ShaderParamDefine.NPRBaseSmooth, row.BaseSmooth);
        Tint(ShaderParamDefine.NPRItemColor, row.ItemColor);
        Tint(ShaderParamDefine.NPRItemShadow, row.ItemShadow);
        Tint(ShaderParamDefine.NPRSkinColor, row.SkinColor);
        Tint(ShaderParamDefine.NPRSkinShadow, row.SkinShadow);
        Set(ShaderParamDefine.NPRShadowScale, row.ShadowScale);
        Tint(ShaderParamDefine.NPRHighColor, row.HighColor);
        Tint(ShaderParamDefine.NPRRimColor, row.RimColor);
        Set(ShaderParamDefine.NPRRimPos, row.RimPos);
        Set(ShaderParamDefine.NPRRimSmooth, row.RimSmooth);
        Set(ShaderParamDefine.NPRRimScale, row.RimScale);
        Set(ShaderParamDefine.NPRRimXPos, row.RimXPos);
        Set(ShaderParamDefine.NPRRimXSmooth, row.RimXSmooth);
        Set(ShaderParamDefine.NPRYRimPos, row.RimYPos);
        Set(ShaderParamDefine.NPRShadowPos, row.RimShadowPos);
        Write(list, ShaderParamDefine.NPRShadowColor, ShaderParamValue.ShadowColor);
    }

    // ---- models come and go
    void OnModelCreate(ModelType modelType)
    {
        var renderers = OwnActor.Display.GetModelGo(modelType)?.AllBelow<Renderer>() ?? [];
        if (renderers.Count == 0)
        {
            m_dicCacheRenders.Remove(modelType);
            DLogger.EditorFatal("create model success but no renderer {0} {1}", modelType, OwnActor.Display.DisplayInfo.BodyResId);
            return;
        }
        var list = renderers.Select(renderer => new ShaderRenderer(renderer)).ToList();
        m_dicCacheRenders[modelType] = list;
        if (!m_showModel)
            SetNPRShaderParam(list);
        RefreshRenderShader(list);
        SwitchKeyword(list, ShaderKeywordDefine.HighLightOff, true);
        Write(list, ShaderParamDefine.NPRShadowIntensity, Vector4.UnitX);
        DoSetOrder();
        ActorEventHelper.SendShaderReady(OwnActor, modelType);
    }

    void OnModelDestroy(ModelType modelType) => m_dicCacheRenders.Remove(modelType);

    // ---- order
    public void SetOrder(int order)
    {
        if (m_order == order)
            return;
        m_order = order;
        DoSetOrder();
    }

    void DoSetOrder()
    {
        int order = LevelHelper.GetOder(m_order);
        foreach (var list in m_dicCacheRenders.Values)
        foreach (var renderer in list)
            renderer.renderer.Order = order;
    }
}

/// <summary>Parameters that an actor keeps whatever its models are.</summary>
public sealed class ShaderParamOperator : ActorCmpt
{
    readonly Dictionary<(ModelType, int), Vector4> m_allParam = [];

    protected override void OnAttach() => AddEventListener<ModelType>(ActorEventType.ShaderReady, OnShaderReady);

    public void SetMatValue(int id, float value, ModelType modelType = ModelType.NoneModelType) =>
        SetMatValue(id, new Vector4(value, 0, 0, 0), modelType);

    /// <param name="modelType">None: all models.</param>
    public void SetMatValue(int id, Vector4 value, ModelType modelType = ModelType.NoneModelType)
    {
        m_allParam[(modelType, id)] = value;
        var selector = OwnActor.GetCmpt<ShaderSelector>();
        if (modelType == ModelType.NoneModelType)
            selector?.SetAllMatVector3Val(id, value);
        else
            selector?.SetMatValue(modelType, id, value);
    }

    void OnShaderReady(ModelType modelType)
    {
        if (OwnActor.GetCmpt<ShaderSelector>() is not { } selector)
            return;
        foreach (var ((type, id), value) in m_allParam)
            if (type == ModelType.NoneModelType)
                selector.SetMatValue(modelType, id, value);
        foreach (var ((type, id), value) in m_allParam)
            if (type == modelType)
                selector.SetMatValue(modelType, id, value);
    }
}
