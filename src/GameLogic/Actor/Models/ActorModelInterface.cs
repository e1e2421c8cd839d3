/*
 * Loads, places and gives back the single parts of an actor, such as body, weapon or wings. A part
 * marked dirty compares its wanted path in CheckDirty, loads a new file in the background and
 * reports to its owner through IActorModelOwner; Show then makes it visible and lets the subclass
 * place it in OnShow. DestroyModel undoes this in a fixed order, so that effects and changed
 * materials do not go back with the instance. ActorModelFactory picks the subclass and calls Init,
 * without which the other methods have no actor to work on.
 */
namespace GameLogic;

/// <summary>What a model tells the display of its actor.</summary>
public interface IActorModelOwner
{
    /// <summary>
    /// Comes when the new instance is in ModelGo. BeforeModelDestroy comes while the former is
    /// still there, ModelDestroy when ModelGo is already null.
    /// </summary>
    void ModelCreate(ModelType type, Node go);
    void BeforeModelDestroy(ModelType type);
    void ModelDestroy(ModelType type);
}

/// <summary>One part of an actor: knows which file it shows, loads it, and puts it into its place when all parts are there.</summary>
public abstract class ActorModelInterface
{
    readonly BAsyncOper m_loadModelOper = new();
    IActorModelOwner m_owner = null!;
    /// <summary>
    /// The path wanted last, loaded or still loading. It is set when the load begins, so that a
    /// second CheckDirty does not ask for the same file again.
    /// </summary>
    string? m_curResPath;
    MaterialCycle? m_cycle;
    readonly List<Node> m_goEffList = [];

    protected ActorDisplayInfo m_displayInfo = null!;
    protected GameActor m_ownActor = null!;
    protected Node? m_go;
    protected bool m_isFromUI;

    public ModelType ModelType { get; private set; }
    /// <summary>
    /// Asks through Node's ==, so that a node which counts as null there reaches callers as a real
    /// null, which "?." and patterns see too.
    /// </summary>
    public Node? ModelGo => m_go == null ? null : m_go;
    public bool IsDirty { get; set; }
    public bool IsLoading { get; protected set; }

    public void Init(GameActor ownActor, ActorDisplayInfo displayInfo, IActorModelOwner owner, ModelType modelType, bool showInUi)
    {
        m_ownActor = ownActor;
        m_displayInfo = displayInfo;
        m_owner = owner;
        ModelType = modelType;
        m_isFromUI = showInUi;
    }

    /// <summary>Nothing: the part shows nothing.</summary>
    public virtual string? GetModelResPath() => null;

    public virtual uint GetModelID() => 0;

    public virtual void SetModelVisibleByType(bool visible, ModelType type) { }

    /// <summary>
    /// Asks for a new look at the path; if it is still the same, nothing is loaded again.
    /// </summary>
    public virtual void OnVisibleChg(bool visible) => IsDirty = true;

    public virtual void OnModelCreate(ModelType type) { }

    public virtual void OnBeforeModelDestroy(ModelType type) { }

    public virtual void OnModelDestroy(ModelType type) { }

    protected virtual void OnShow() { }

    protected static bool IsBattle => BattleSys.Instance.IsInBattle();

    protected Node? ActorPoint(string name) => m_ownActor.Display.ActorDummy.GetDummyPoint(name);

    protected Node? ActorPoint(DummyPoint point) => m_ownActor.Display.ActorDummy.GetDummyPoint(point);

    protected bool HasBody => m_ownActor.Display.GetModelGo(ModelType.MainModelType) != null;
    /// <summary>
    /// In a window effects belong to the UI layer, otherwise to the layer of the actor's side.
    /// </summary>
    protected int EffectLayer => m_displayInfo.IsShowInUI ? GameLayer.UILayer : ActorLayer.GetActorLayerBySide(m_ownActor.ActorSide);

    // ---- life of the instance
    public void CheckDirty()
    {
        if (!IsDirty)
            return;
        DoCreateModel(GetModelResPath());
        IsDirty = false;
    }

    void DoCreateModel(string? resPath)
    {
        // No path means that the part is to show nothing, so the present model goes at once
        // instead of waiting for a successor.
        if (string.IsNullOrEmpty(resPath))
        {
            DestroyModel();
            return;
        }
        if (m_curResPath == resPath)
            return;
        m_curResPath = resPath;
        m_loadModelOper.Begin();
        IsLoading = true;
        DResources.AllocGameObjectAsync(resPath, go => OnLoaded(go, resPath), m_ownActor.GoModel, false, m_loadModelOper);
    }

    /// <summary>The former one stays until this one has come.</summary>
    void OnLoaded(Node? go, string resPath)
    {
        // Also resets IsLoading and m_curResPath, which is why the path is set again on the next
        // line.
        DestroyModel();
        m_curResPath = resPath;
        // After a failed load the path stays set, so the same file is not asked for again until
        // another is wanted or DestroyModel is called.
        if (go == null)
            return;
        m_go = go;
        ZylUtil.SetLayer(go, m_ownActor.GoModel.Layer);
        // The instance may still have a scale from earlier use, and a body whose row says 0 or 1
        // would not set its own.
        go.LocalScale = Vector3.One;
        OnRefreshShaderParam();
        m_owner.ModelCreate(ModelType, go);
    }

    public void DestroyModel()
    {
        // Stands outside the check for a model, because a first load may be under way with nothing
        // to show yet.
        m_loadModelOper.Cancel();
        IsLoading = false;
        if (m_go is { } go)
        {
            // The owner hears of it while the node still stands, so that parts hanging on it can
            // be moved away before it is given back.
            m_owner.BeforeModelDestroy(ModelType);
            DestroyEffect(); // others will get the model, but not its light
            ResetMaterial();
            // Cleared before ModelDestroy, so that whoever asks for the model during that call
            // finds none.
            m_go = null;
            ZylUtil.SafeDestroy(go, true);
            m_owner.ModelDestroy(ModelType);
        }
        m_curResPath = null;
    }

    public void Show(bool show)
    {
        if (m_go == null)
            return;
        m_go.Active = show;
        if (!show)
            return;
        // Runs at each Show(true), not just the first, so overrides must bear being repeated, as
        // RefreshEffect does.
        OnShow();
        ActorEventHelper.SendModelShow(m_ownActor, ModelType);
    }

    /// <summary>When the body goes, what hung on it waits below the actor for the next one.</summary>
    protected void WaitForNextBody()
    {
        if (m_go == null)
            return;
        m_go.SetParent(m_ownActor.GoModel, false);
        m_go.Active = false;
    }

    protected void Attach(Node? point, float scale)
    {
        if (m_go == null || point == null)
            return;
        // The next line overwrites the local place, turn and scale, so nothing is left over from
        // the former parent.
        m_go.SetParent(point, false);
        (m_go.LocalPosition, m_go.LocalRotation, m_go.LocalScale) = (default, Quaternion.Identity, new(scale));
    }

    /// <summary>The light round the edges that spirits have.</summary>
    public void OnRefreshShaderParam()
    {
        if (m_ownActor.GetCmpt<ShaderSelector>() is not { } selector)
            return;
        var spirits = SpiritConfigMgr.Instance;
        // A row for this very model with this spirit goes first, then the colour of the spirit
        // itself, then 0. If that colour has no display row, the shader values stay untouched.
        uint color = spirits.GetModelSpecialDisplayCfg(GetModelID(), m_displayInfo.SpiritID)?.ColorID
            ?? spirits.GetSpiritBaseConfig(m_displayInfo.SpiritID)?.ColorID
            ?? 0;
        if (spirits.GetSpiritDisplayCfg(color) is not { } row)
            return;
        selector.SetMatValue(ModelType, ShaderParamDefine.RayRimColor, ShaderParamValue.Color(row.RimColor));
        selector.SetMatValue(ModelType, ShaderParamDefine.RayRimRange, row.RimRange);
        selector.SetMatValue(ModelType, ShaderParamDefine.RayRimScale, row.RimScale);
        selector.SetMatValue(ModelType, ShaderParamDefine.RayAlpha, row.Alpha);
    }

    // ---- effects that belong to the model
    protected void RefreshEffect(uint effectId)
    {
        // Old effects go first, so that repeated calls do not pile them up; with id 0 this is all
        // that happens.
        DestroyEffect();
        if (effectId != 0 && m_go != null)
            Keep(ActorHelper.CreateFashionKindEffectByEffID(m_go, effectId, EffectLayer));
    }

    protected void Keep(List<Node>? effects)
    {
        if (effects != null)
            m_goEffList.AddRange(effects);
    }

    protected IReadOnlyList<Node> Effects => m_goEffList;

    protected void DestroyEffect()
    {
        foreach (var effect in m_goEffList)
            ZylUtil.SafeDestroy(effect, true);
        m_goEffList.Clear();
    }

    // ---- one special model changes its looks by and by
    protected void InitMaterialConfig()
    {
        // Called for several parts of the actor, but a cycle that runs is not started again. Ids
        // of 0 are ruled out first, or a model without an id would match a parameter of 0.
        if (
            m_cycle == null
            && m_go != null
            && GetModelID() is > 0 and var id
            && id == ParamConfigMgr.Instance.GetIntParam(FuncIdDef.ChangeMatTargetModelID)
        )
            m_cycle = new(m_go);
    }

    protected void ResetMaterial()
    {
        m_cycle?.Stop();
        m_cycle = null;
    }

    sealed class MaterialCycle
    {
        readonly Renderer? m_catchRenderer;
        readonly Material?[] m_catchMaterials;
        readonly GameTimer? m_changeMatTimer;
        int m_matIndex;

        public MaterialCycle(Node go)
        {
            m_catchRenderer = go.Below<Renderer>();
            // A copy of the full set, from which OnTimer takes its materials and which Stop puts
            // back.
            m_catchMaterials = m_catchRenderer == null ? [] : [.. m_catchRenderer.Shared];
            // Without materials there is no timer, so OnTimer cannot divide by a length of 0.
            if (m_catchMaterials.Length > 0)
                m_changeMatTimer = GameTimerMgr.Instance.CreateLoopTimer(
                    "ChangeMaterialTimer",
                    Math.Max(1, ParamConfigMgr.Instance.GetIntParam(FuncIdDef.ChangeMatInterval)),
                    OnTimer
                );
        }

        void OnTimer()
        {
            if (m_catchRenderer == null)
                return;
            // The renderer gets one material at a time. With three of them the ticks show 0, 1, 2
            // and then 0 again.
            m_catchRenderer.Shared = [m_catchMaterials[m_matIndex]];
            m_matIndex = (m_matIndex + 1) % m_catchMaterials.Length;
        }

        public void Stop()
        {
            // The timer ends before the materials are put back, so that no later tick changes them
            // again.
            GameTimerMgr.Instance.DestroyTimer(m_changeMatTimer);
            if (m_catchRenderer != null)
                m_catchRenderer.Shared = m_catchMaterials;
        }
    }
}

public static class ActorModelFactory
{
    public static ActorModelInterface? Create(
        GameActor ownActor,
        ModelType modelType,
        ActorDisplayInfo info,
        IActorModelOwner owner,
        bool showInUi,
        Func<string>? animatorPathFunc
    )
    {
        // A type without a class gives null, which callers have to expect. Of the parts, the body
        // alone takes the function for the animator path.
        ActorModelInterface? model = modelType switch
        {
            ModelType.MainModelType => new ActorMainModel(animatorPathFunc),
            ModelType.WeaponModelType => new ActorWeaponModel(),
            ModelType.ClothModelType => new ActorClothModel(),
            ModelType.HorseModelType => new ActorHorseModel(),
            ModelType.EffectModelType => new ActorEffectModel(),
            ModelType.WingModelType => new ActorWingModel(),
            ModelType.FaBaoModelTypeLeft or ModelType.FaBaoModelTypeRight => new ActorFaBaoModel(),
            ModelType.ShadowPlayerEffectType => new ActorShadowPlayerModel(),
            ModelType.CompanionPetType => new ActorCompanionPet(),
            _ => null,
        };
        model?.Init(ownActor, info, owner, modelType, showInUi);
        return model;
    }
}
