/*
 * Builds the visible side of a battle entity: a root node and a set of components, one per type.
 * Create binds the entity, BaseInit makes the node and the two components needed at once, OnCreate
 * in the subclass chooses the model, and EnterMap sizes the capsule and calls OnEnterMap for the
 * rest. Destroy takes it all down and leaves an object that compares equal to null. ActorLayer
 * turns sides and hit flags into collision layers.
 */
namespace GameLogic;

public enum ActorType
{
    eActorNone = 0,
    eUIActor = 1,
    eGamePlayer = 2,
    eMonster = 3,
    ePet = 4,
    eShadowPlayer = 5,
    eSummonPet = 6,
    eUIMonster = 7,
    ePuppetPlayer = 8,
    eMiniBattleActor = 9,
    eMaxType = 10,
}

/// <summary>What is seen of a battle entity. A destroyed actor equals null.</summary>
public abstract partial class GameActor : IEntityVisual
{
    const float ThinnestCapsule = 0.1f;
    const int IgnoreBoxOrder = 200;

    readonly List<ActorCmpt> m_listCmpt = [];
    readonly Dictionary<Type, ActorCmpt> m_mapCmpt = [];
    /// <summary>
    /// True once Destroy starts on the components. It bars AddCmpt and RemoveCmpt, so that the
    /// loops there run over a fixed list.
    /// </summary>
    bool m_isDestroyAlling,
        m_visible;
    string m_name = "";

    public ActorAnimator Animator { get; private set; } = null!;
    public ActorDisplayCmpt Display { get; private set; } = null!;
    public Node GoModel { get; private set; } = null!;
    public Node ModelTrans => GoModel;
    public float CapsuleRadius { get; private set; }
    public float WalkRadius { get; private set; }
    public ActorEntity BindEntity { get; private set; } = null!;
    public bool IsDestroyed { get; private set; }
    public bool IsCtrlActor { get; protected set; }
    public ActorEventDispatcher Event { get; } = new();
    public ActorEventDispatcher EntityEvent { get; } = new();
    public ActorSMVisual? ActorSM { get; protected set; }
    public BuffStateVisualCmpt? BuffState { get; protected set; }
    public uint ActorID { get; internal set; }

    public abstract ActorType GetActorType();

    public virtual uint GetActorConfigId() => 0;

    /// <summary>
    /// Must fill Display.DisplayInfo, because EnterMap reads the body's config from it next. False
    /// stops the birth before there is a capsule.
    /// </summary>
    protected virtual bool OnCreate(ActorEntity entity) => false;

    protected virtual void OnEnterMap() { }

    /// <summary>
    /// Called by Destroy while the node and the components are still there, even if OnEnterMap was
    /// not reached.
    /// </summary>
    protected virtual void OnLeaveMap() { }

    protected virtual Node ModelParent => BattleSys.Instance.TransActorRoot;

    // ---- life
    public bool Create(ActorEntity entity)
    {
        (BindEntity, m_name) = (entity, entity.name);
        // Entity and name are set before this, as the root node's name may contain m_name. If
        // Create then returns false, the node and its components still exist until Destroy is
        // called.
        BaseInit();
        return OnCreate(entity) && EnterMap();
    }

    /// <summary>The part of its birth that actors in windows share.</summary>
    protected void BaseInit()
    {
        GoModel = new(GetModelRootName(), ModelParent);
        CreateStaticDummy(DummyPoint.DM_ACTOR_S_ROOT);
        CreateStaticDummy(DummyPoint.DM_ACTOR_S_HEAD);
        CreateStaticDummy(DummyPoint.DM_ACTOR_S_BREAST);
        ActorManager.Instance.BindGameActorGo(this, GoModel);
        Display = AddCmpt<ActorDisplayCmpt>()!;
        Animator = AddCmpt<ActorAnimator>()!;
    }

    void CreateStaticDummy(DummyPoint dummyType) => _ = new Node(AvatarDefine.GetDummyPointName(dummyType)!, GoModel);

    bool EnterMap()
    {
        var info = Display.DisplayInfo;
        if (info.BodyModelConfig is not { } config)
        {
            DLogger.Warning(
                "get modelfg Failed! BodyModelId:{0} BodyType:{1} cloth:{2} Actor: {3}",
                info.BodyResId,
                info.Source.m_bodyType,
                info.Source.m_clothId,
                m_name
            );
            return false;
        }
        SetParamFromResConfig(config);
        Display.RefreshStaticDummyPos();
        // Comes before OnEnterMap adds the models, since each model copies GoModel's layer when it
        // has loaded.
        SetLayer(ActorSide);
        OnEnterMap();
        return true;
    }

    /// <summary>
    /// The radius is at least 0.1, while WalkRadius is taken as it is. The centre lies at half the
    /// height, so that the capsule stands on the ground: height 2 gives 1. If the radius is the
    /// larger, it counts instead: height 0 and radius 0.5 give 0.25.
    /// </summary>
    void SetParamFromResConfig(ModelConfig config)
    {
        (CapsuleRadius, WalkRadius) = (Math.Max(ThinnestCapsule, config.CapsuleRadius), config.WalkRadius);
        var capsule = GoModel.Add<CapsuleShape>();
        (capsule.Radius, capsule.Height, capsule.Center) = (
            CapsuleRadius,
            config.CapsuleHeight,
            new(0, Math.Max(config.CapsuleHeight, CapsuleRadius) * 0.5f, 0)
        );
        GoModel.Add<CapsuleColliderBehaviour>();
    }

    internal void SetLayer(ActorEntitySide side) => ZylUtil.SetLayer(GoModel, ActorLayer.GetActorLayerBySide(side));

    public void Destroy()
    {
        if (IsDestroyed)
            return;
        // Goes through Display, so it has to happen before the components are freed.
        Visible = false;
        OnLeaveMap();
        ActorManager.Instance.UnbindGameActorGo(GoModel);
        m_isDestroyAlling = true;
        // Two passes, last added first. In BeforeDestroy a component can still reach the others,
        // some of which a single loop would already have freed.
        for (int i = m_listCmpt.Count - 1; i >= 0; i--)
            m_listCmpt[i].BeforeDestroy();
        for (int i = m_listCmpt.Count - 1; i >= 0; i--)
            m_listCmpt[i].Free();
        m_listCmpt.Clear();
        m_mapCmpt.Clear();
        Event.DestroyAllEventListener();
        ZylUtil.SafeDestroy(GoModel);
        // Set last, because from here on == treats the actor as null.
        IsDestroyed = true;
    }

    // ---- components
    public T? AddCmpt<T>()
        where T : ActorCmpt, new()
    {
        if (IsDestroyed || m_isDestroyAlling)
        {
            DLogger.EditorFatal("Actor is destoryed, cant add component: {0}, IsDestrying[{1}]", typeof(T).Name, m_isDestroyAlling);
            return null;
        }
        // Asking twice gives the component that is already there, so callers need not check first.
        if (m_mapCmpt.TryGetValue(typeof(T), out var known))
            return (T)known;
        var cmpt = ActorCmptPool.Instance.AllocCmpt<T>();
        // Runs before the component is registered, so GetCmpt for this type finds nothing yet
        // inside Attach.
        cmpt.Attach(this);
        m_listCmpt.Add(cmpt);
        m_mapCmpt.Add(typeof(T), cmpt);
        return cmpt;
    }

    /// <summary>
    /// Looks up the exact type; asking for a base class of an added component finds nothing.
    /// </summary>
    public T? GetCmpt<T>()
        where T : ActorCmpt => (T?)m_mapCmpt.GetValueOrDefault(typeof(T));

    public void RemoveCmpt<T>()
        where T : ActorCmpt
    {
        if (m_isDestroyAlling || !m_mapCmpt.Remove(typeof(T), out var cmpt))
            return;
        // Already out of the map here, so GetCmpt no longer gives it out. Its listeners go before
        // Free, or events could reach a freed component.
        cmpt.BeforeDestroy();
        Event.RemoveAllListenerByOwner(cmpt);
        EntityEvent.RemoveAllListenerByOwner(cmpt);
        m_listCmpt.Remove(cmpt);
        cmpt.Free();
    }

    // ---- looks and place
    public void OnEntityEvent(int eventId) => EntityEvent.SendEvent(eventId, eventId);

    public bool Visible
    {
        set
        {
            // Starts as false, so destroying an actor that was never shown does not trouble
            // Display.
            if (m_visible == value)
                return;
            m_visible = value;
            Display.OnVisibleChg(value);
        }
    }

    public Vector3 Position => GoModel == null ? default : GoModel.Position;
    /// <summary>
    /// Without a node this falls back to the Z axis and not to zero, so that callers still get a
    /// direction to look along.
    /// </summary>
    public Vector3 Forward => GoModel == null ? Vector3.UnitZ : GoModel.Forward;
    public Quaternion Rotation => GoModel == null ? Quaternion.Identity : GoModel.Rotation;
    public ActorEntitySide ActorSide => BindEntity == null ? ActorEntitySide.SideNone : BindEntity.ActorEntitySide;

    public bool CanIgnoreBox() => BindEntity != null && BindEntity.CanIgnoreBox();

    public bool IsBoss() => BindEntity != null && BindEntity.IsBoss();

    public bool IsWorldBoss() => BindEntity != null && BindEntity.IsWorldBoss();

    public bool IsMHZBBoss() => BindEntity != null && BindEntity.IsMHZBBoss();

    public string GetActorName() => m_name;

    string GetModelRootName() =>
        DPlatform.IsEditorPlatform() ? $"[{ActorID}][{GetActorType()}][{GetActorConfigId()}][{m_name}]" : "GameActor";

    /// <summary>Who stands further down on the screen covers who stands behind.</summary>
    public void ResetOrder()
    {
        // The "or" belongs to the pattern, so CanIgnoreBox is asked of players and monsters alike.
        // Those who pass get the fixed order 200, the others one worked out from their Z.
        bool over = GetActorType() is ActorType.eGamePlayer or ActorType.eMonster && CanIgnoreBox();
        GetCmpt<ShaderSelector>()
            ?.SetOrder(over ? IgnoreBoxOrder : LevelHelper.GetSceneItemBaseOrderByZ(GoModel.Position.Z, DMoveUtil.ActorPosScale));
    }

    /// <summary>
    /// Null and destroyed actors count as the same nothing, hence two destroyed actors are equal
    /// too. To tell a destroyed actor from a missing one, use "is null" or ReferenceEquals.
    /// </summary>
    public static bool operator ==(GameActor? a, GameActor? b) =>
        ReferenceEquals(a, b) || (a is null || a.IsDestroyed) && (b is null || b.IsDestroyed);

    public static bool operator !=(GameActor? a, GameActor? b) => !(a == b);

    public override bool Equals(object? obj) => ReferenceEquals(this, obj) || obj is null && IsDestroyed;

    /// <summary>
    /// Goes by identity, so the hash does not change when the actor is destroyed and a dictionary
    /// can still find its entry.
    /// </summary>
    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);
}

public static class ActorLayer
{
    /// <summary>
    /// Sides other than SideNone and SideDef share the attacker's layer.
    /// </summary>
    public static int GetActorLayerBySide(ActorEntitySide side) =>
        side switch
        {
            ActorEntitySide.SideNone => GameLayer.ActorNoneLayer,
            ActorEntitySide.SideDef => GameLayer.ActorDefLayer,
            _ => GameLayer.ActorAtkLayer,
        };

    public static int GetSceneColliderLayerMask(BattleCore.SkillBulletHitLayerMask data) =>
        Bit(data.m_maskGround, GameLayer.WalkerLayer)
        | Bit(data.m_maskWall, GameLayer.BounderLayer)
        | Bit(data.m_maskItem, GameLayer.ColliderSceneBoxLayer);

    /// <summary>
    /// Turns a layer number into its bit, so that the masks can be joined with "|": layer 5 gives
    /// 32, a flag that is off gives 0.
    /// </summary>
    static int Bit(bool on, int layer) => on ? 1 << (layer & 31) : 0;
}
