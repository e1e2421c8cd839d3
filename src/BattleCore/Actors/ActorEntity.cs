/*
 * Holds the state of one fighter and carries it from creation to destruction. Create attaches the
 * base components step by step, with hooks for subclasses between the steps; CallFixedUpdate then
 * runs the components in the order in which they were attached, and Destroy takes them down
 * backwards. The setters of target, collect item and state, like the two collider refreshes,
 * compare with the stored value first and send events only on a change. BuffMgr and SkillCaster
 * can be missing, so queries that need them fall back to a neutral answer.
 */
using System.Runtime.CompilerServices;

namespace BattleCore;

/// <summary>
/// Every creature that fights. A destroyed actor equals null, so that whoever keeps one from frame to frame tests it with
/// <c>== null</c>, never with <c>is null</c> or <c>?.</c>.
/// </summary>
public abstract partial class ActorEntity : Entity, IEquatable<ActorEntity>
{
    protected string m_actorName = "";
    private ActorEntity? m_target;
    private CollectItemEntity? m_curCollectItem;
    /// <summary>
    /// What is left below one RecordMaxDamage unit, or the whole total when that parameter is 0.
    /// </summary>
    private int m_realTotalDamage;
    private bool m_haveTriggleGate;
    /// <summary>
    /// True while Destroy runs; it turns away a nested Destroy, new components and frame steps.
    /// </summary>
    private bool m_isDestroyAlling;

    /// <summary>
    /// Writing this field directly skips the events and the collider refresh that the CurrState
    /// setter brings.
    /// </summary>
    internal ActorStateID m_currState = ActorStateID.Idle;

    public ActorEntityCreateData CreateData = null!;
    public uint ActorID;
    /// <summary>
    /// ActorEntityMgr files the actor in the list of this side and looks there again on removal, so
    /// the value has to stay the same in between.
    /// </summary>
    public ActorEntitySide ActorEntitySide;
    public bool IsStartActor;
    public ActorSM SM = null!;

    /// <summary>Not there yet while the actor's attributes are being set.</summary>
    public BuffManger BuffMgr = null!;
    public ActorMoveCmpt? MoveCmpt;
    public EntityDummyPoint DmPoint = null!;
    /// <summary>
    /// Null until AddSkillCaster; the cooldown queries answer zero or false until then.
    /// </summary>
    public SkillCaster? SkillCaster;

    /// <summary>When a dead actor goes.</summary>
    public FP m_waitDestroyTime;

    /// <summary>Whether hits and searches find the actor.</summary>
    public bool ColliderEnable = true;
    /// <summary>
    /// Starts at 0, which no walk mask equals because the boundary bit is in each of them, so the
    /// refresh in Create sends the first change event.
    /// </summary>
    public int MoveColliderMask;
    public uint KillCasterId;
    public ActorData ActorData = null!;
    public readonly ActorConfigData ConfigData = new();
    public ActorVisualRuntime VisualRuntime = null!;
    /// <summary>
    /// Full units of RecordMaxDamage; the total is this count times the unit, plus RealTotalDamage.
    /// </summary>
    public int RealTotalDamageCnt;
    public TSVector TranslatePos;
    public bool IsExpectMove;
    public TSVector ExpectMovePos;

    /// <summary>Still a target, though without collider.</summary>
    public bool IsVirtualSpirit;
    public readonly ActorEntityEventDispatcher Event = new();

    protected ActorEntity(BattleContext context)
        : base(context) { }

    public abstract ActorEntityType ActorType { get; }
    public override string name => GetActorName();
    /// <summary>
    /// Turns true only near the end of Destroy, so during OnDestroy and the clean-up of the
    /// components the actor does not equal null yet.
    /// </summary>
    public bool IsDestroyed { get; private set; }
    /// <summary>
    /// Follows the state, not the hit points: with HP at 0 the actor counts as alive until its
    /// state is Die.
    /// </summary>
    public bool IsDied => m_currState == ActorStateID.Die;
    public int RealTotalDamage => m_realTotalDamage;

    public TSVector Position
    {
        get => transform.position;
        set => transform.position = value;
    }

    public TSVector Forward
    {
        get => transform.forward;
        set => transform.forward = value;
    }

    public ActorEntity? Target
    {
        get => m_target;
        set
        {
            // This is the overloaded ==. When the old target has been destroyed, setting null is
            // no change: no event goes out and the old reference stays, still testing as null.
            if (m_target == value)
                return;
            m_target = value;
            SendVisualEvent(EntityVisualEvent.ACTOR_TARGET_CHANGE, null, true, false);
        }
    }

    public CollectItemEntity? CurCollectItem
    {
        get => m_curCollectItem;
        set
        {
            // By reference, so going from an item to null is a change that the visual hears of.
            if (ReferenceEquals(m_curCollectItem, value))
                return;
            m_curCollectItem = value;
            SendVisualEvent(EntityVisualEvent.ACTOR_COLLECT_TARGET_CHANGE, null, true, false);
        }
    }

    /// <summary>Changed by the state machine only.</summary>
    public ActorStateID CurrState
    {
        get => m_currState;
        set
        {
            if (m_currState == value)
                return;
            ActorStateID old = m_currState;
            // Stored before the notice, so listeners that read CurrState already see the new
            // state.
            m_currState = value;
            OnEntityStateChg(old, value);
        }
    }

    /// <summary>The actor is passing a gate and stands still for it; only after the battle.</summary>
    public bool HaveTriggleGate
    {
        get => m_haveTriggleGate;
        set
        {
            // Before the battle is finished a write is dropped silently, false as well as true.
            if (m_context.IsBattleFinish)
                m_haveTriggleGate = value;
        }
    }

    /// <summary>
    /// Two different destroyed actors are equal to each other here, since both count as null.
    /// </summary>
    public static bool operator ==(ActorEntity? a, ActorEntity? b) => ReferenceEquals(a, b) || (IsAbsent(a) && IsAbsent(b));

    public static bool operator !=(ActorEntity? a, ActorEntity? b) => !(a == b);

    public virtual uint GetSkillByIdx(uint idx) => 0;

    public virtual uint GetAITaskID() => 0;

    public virtual string GetActorName() => m_actorName;

    public virtual void AfterCreated() { }

    /// <summary>
    /// Needs refreshed attributes, because the maxima come from AttrData; BaseAfterInit calls it
    /// after RefreshAttr.
    /// </summary>
    public virtual void SetInitHP()
    {
        ActorData.HP = ActorData.AttrData.MaxHP;
        if (ActorData.HpCount != ActorData.AttrData.MaxHpCount)
            ActorData.HpCount = ActorData.AttrData.MaxHpCount;
    }

    /// <summary>
    /// Runs with ActorData in place but before BaseAfterInit adds SM and BuffMgr; false makes
    /// Create fail.
    /// </summary>
    public virtual bool OnCreate(ActorEntityCreateData createData) => true;

    /// <summary>
    /// The last step before the collider refreshes and the visual, with the base components
    /// attached; false makes Create fail.
    /// </summary>
    public virtual bool OnEnterMap() => true;

    /// <summary>
    /// Runs between the adding of SM and RefreshAttr, while BuffMgr is still missing; false makes
    /// Create fail.
    /// </summary>
    public virtual bool OnInitActorAttr() => true;

    /// <summary>
    /// Runs first in Destroy, while components and listeners are still there.
    /// </summary>
    public virtual void OnDestroy() { }

    public virtual bool IsBoss() => false;

    public virtual bool IsWorldBoss() => false;

    public virtual bool IsXianYuanBoss() => false;

    public virtual bool IsMHZBBoss() => false;

    public virtual bool IsLeagueBoss() => false;

    public virtual bool IsElite() => false;

    public virtual ActorEntity? GetOwnerEntity() => this;

    /// <summary>After every change of hit points.</summary>
    public virtual void OnCheckHpPercentChange() { }

    /// <summary>
    /// False until BuffMgr exists. MoveColliderMask caches the answer, so a change takes effect
    /// only after RefreshMoveColliderMask.
    /// </summary>
    public virtual bool CanIgnoreBox() => BuffMgr != null && BuffMgr.CanWalkOnBox();

    public virtual bool CanIgnoreWater() => BuffMgr != null && BuffMgr.CanWalkOnWater();

    /// <summary>
    /// Comes before Create, so that hooks and components can read id and side while they are set
    /// up.
    /// </summary>
    public void SetBaseData(uint actorID, ActorEntitySide side)
    {
        ActorID = actorID;
        ActorEntitySide = side;
    }

    /// <summary>The order of these steps is the order of the components, and with it that of every frame.</summary>
    public bool Create(ActorEntityCreateData createData)
    {
        CreateData = createData;
        if (createData.m_hasBornPos)
            transform.SetInitPos(createData.m_bornPos, createData.m_bornForward);
        ActorData = AddCmpt<ActorData>()!;
        VisualRuntime = new ActorVisualRuntime(this);
        // On failure nothing is undone here; ActorEntityMgr.CreateActorEntity destroys the
        // half-made actor.
        if (!OnCreate(createData) || !BaseAfterInit())
            return false;

        // Both refreshes ask BuffMgr, so they have to follow BaseAfterInit.
        RefreshMoveColliderMask();
        RefreshColliderVisible();
        CreateVisual();
        // AddCmpt announces the visual only if there is one already; components added before
        // CreateVisual hear of it here, even when none was made.
        for (int i = 0; i < m_listCmpt.Count; i++)
            m_listCmpt[i].OnVisualReady();
        AfterCreated();
        return true;
    }

    public void Destroy()
    {
        if (IsDestroyed || m_isDestroyAlling)
            return;
        m_isDestroyAlling = true;
        // The subclass goes first, then the components from last to first, so a later component
        // can still reach the earlier ones in its OnDestroy.
        OnDestroy();
        BeforeDestroyAllCmpt();
        DestroyAllCmpt();
        // Only after the components' OnDestroy, which can therefore still send events to
        // listeners.
        Event.DestroyAllEventListener();
        // From here on the actor equals null, also for whatever DestoryVisual runs.
        IsDestroyed = true;
        m_isDestroyAlling = false;
        DestoryVisual();
    }

    public void OnEntityStateChg(ActorStateID old, ActorStateID newVal)
    {
        ActorEntityEventHelper.SendStateChanged(this, old, newVal);
        SendVisualEvent(EntityVisualEvent.ACTOR_STATE_CHANGE, null, true, false);
        // Die is the only state that enters into the collider rule. Listeners of the events above
        // run before ColliderEnable is brought up to date.
        if (old == ActorStateID.Die || newVal == ActorStateID.Die)
            RefreshColliderVisible();
    }

    public void SetScale(FP scale)
    {
        transform.SetScale(scale);
        ConfigData.ActorScale = scale;
    }

    public void RefreshColliderVisible()
    {
        // Death switches the collider off whatever the buffs say. For the living BuffMgr decides,
        // and until it exists the configured default does.
        bool enable = !IsDied && (BuffMgr != null ? BuffMgr.IsColliderVisible() : !ConfigData.m_defaultNoCollider);
        if (enable == ColliderEnable)
            return;
        ColliderEnable = enable;
        ActorEntityEventHelper.SendActorColliderEnableChange(this);
    }

    public void RefreshMoveColliderMask()
    {
        // An actor that may cross boxes but not water gets the bits of boundary and water.
        int mask = ActorEntityLayer.GetActorWalkColliderLayerMask(CanIgnoreBox(), CanIgnoreWater());
        if (mask == MoveColliderMask)
            return;
        MoveColliderMask = mask;
        ActorEntityEventHelper.SendMoveColliderChanged(this);
    }

    /// <summary>
    /// An actor that lives but has no BuffMgr yet keeps its flag. No event is sent, unlike in the
    /// other refreshes.
    /// </summary>
    public void RefreshVirtualSpirit()
    {
        if (IsDied)
            IsVirtualSpirit = false;
        else if (BuffMgr != null)
            IsVirtualSpirit = BuffMgr.IsVirtualSpirit();
    }

    public bool IsBianShenState() => CheckSetBuffStateId((int)BuffStateID.BUFF_STATE_BIANSHENS);

    public bool CheckSetBuffStateId(int buffStateId) => BuffMgr != null && BuffMgr.IsBuffStateSet(buffStateId);

    /// <summary>
    /// A second call finds the same component, as AddCmpt keeps one per class.
    /// </summary>
    public void AddSkillCaster() => SkillCaster = AddCmpt<SkillCaster>();

    public FP GetSkillCDPercent(uint skillId) => SkillCaster?.GetSkillCDPercent(skillId) ?? FP.Zero;

    public bool IsSkillInCD(uint skillId) => SkillCaster?.IsSkillInCD(skillId) ?? false;

    public FP GetLongHunSkillCDPercent() => ActorData?.GetLongHunSkillCDPercent() ?? FP.Zero;

    public ActorBootyCmpt? GetBootyMgr() => GetCmpt<ActorBootyCmpt>();

    /// <summary>Applies an entry of the library from which skills are drawn during a run.</summary>
    public void ProcessLibrarySkill(uint libSkillId, bool forceCalcByClient)
    {
        RandomSkillLibraryConfig? row = SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(libSkillId);
        // Without a SkillCaster buff entries are ignored too, although they go to BuffMgr.
        if (SkillCaster == null || row == null)
            return;
        switch ((RandomSkillType)row.Type)
        {
            case RandomSkillType.AttachSkillIDType:
                SkillCaster.PlaySkill((uint)row.SkillID);
                break;
            case RandomSkillType.SubSkillIDType:
                SkillCaster.m_subSkillMgr?.AddSubSkillId((uint)row.SkillID);
                break;
            case RandomSkillType.BuffIDType:
                // True only when the caller does not force counting by the client and the kind of
                // battle does not count all buffs.
                bool countedByServer = !forceCalcByClient && !m_context.Kind.CountsAllBuffs;
                BuffMgr?.AddBuff((int)row.BuffID, this, countedByServer, 0);
                break;
        }
    }

    /// <summary>
    /// Takes back what ProcessLibrarySkill applied, chosen by the same row type; an id without a
    /// row does nothing.
    /// </summary>
    public void ForgetLibrarySkill(uint libSkillId)
    {
        RandomSkillLibraryConfig? row = SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(libSkillId);
        if (SkillCaster == null || row == null)
            return;
        switch ((RandomSkillType)row.Type)
        {
            case RandomSkillType.AttachSkillIDType:
                SkillCaster.StopAttachSkill((uint)row.SkillID);
                SkillCaster.RepeatTriggerMgr.DestroyRepeatSkill((uint)row.SkillID);
                break;
            case RandomSkillType.SubSkillIDType:
                SkillCaster.m_subSkillMgr?.LoseSubSkill((uint)row.SkillID);
                SkillCaster.m_subSkillMgr?.ApplyAllSubSkill();
                break;
            case RandomSkillType.BuffIDType:
                BuffMgr?.LoseBuff((int)row.BuffID);
                break;
        }
    }

    /// <summary>Keeps the total as a count of units and a rest, which fit the two 32-bit fields that report it.</summary>
    public void AddDamage(long damage)
    {
        long unit = ParamConfigMgr.Instance.GetIntParam(FuncIdDef.RecordMaxDamage);
        // A unit of 0 cannot divide, so the total is then kept whole in the rest field.
        if (unit == 0)
        {
            m_realTotalDamage = (int)(m_realTotalDamage + damage);
            return;
        }
        // Full units come off before the old rest is added, which keeps the sum small. With unit
        // 1000, rest 900 and damage 2300: 2 units, then 300 + 900 = 1200 gives 1 more, and 200
        // stays.
        long units = damage / unit;
        RealTotalDamageCnt += (int)units;
        long rest = damage - units * unit + m_realTotalDamage;
        units = rest / unit;
        RealTotalDamageCnt += (int)units;
        m_realTotalDamage = (int)(rest - units * unit);
    }

    /// <summary>
    /// A missing model leaves ConfigData as it was and is reported by false.
    /// </summary>
    public bool InitModelAttr(uint modelId)
    {
        ModelConfig? model = ModelConfigMgr.Instance.GetModelConfig(modelId);
        if (model == null)
        {
            BLogger.EditorFatal("get model config failed: {0}", modelId);
            return false;
        }
        ConfigData.m_baseMoveSpeed = model.BaseMoveSpeed;
        ConfigData.CapusRadius = model.CapsuleRadius;
        ConfigData.m_walkRadius = model.WalkRadius;
        ConfigData.m_capusHeight = model.CapsuleHeight;
        ConfigData.m_moveRotSpeed = model.MoveRotSpeed;
        ConfigData.m_aimRotSpeed = model.ShootRotSpeed;
        return true;
    }

    /// <summary>
    /// Stricter than ==: two different destroyed actors are not equal here, so List.Remove and
    /// Contains find exactly the given instance even after its Destroy.
    /// </summary>
    public bool Equals(ActorEntity? other) => ReferenceEquals(this, other) || (other is null && IsDestroyed);

    public override bool Equals(object? obj) => ReferenceEquals(this, obj) || (obj is null && IsDestroyed);

    /// <summary>
    /// By identity, so the hash does not change when the actor is destroyed. Actors that are equal
    /// by == can still have different hashes.
    /// </summary>
    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    /// <summary>
    /// Has to be "is null": == would call the operator that calls this method, without end.
    /// </summary>
    private static bool IsAbsent(ActorEntity? actor) => actor is null || actor.IsDestroyed;

    private bool BaseAfterInit()
    {
        SM = AddCmpt<ActorSM>()!;
        if (!OnInitActorAttr())
            return false;
        ActorData.RefreshAttr();
        // HP still at 0 means that nothing has set it so far; a value set by OnInitActorAttr, say
        // 300 of 1000, is kept.
        if (ActorData.HP == 0 && !IsDied)
            SetInitHP();
        // Added after the attributes, so code that runs in the steps above has to cope with a null
        // BuffMgr.
        BuffMgr = AddCmpt<BuffManger>()!;
        DmPoint = AddCmpt<EntityDummyPoint>()!;
        return OnEnterMap();
    }
}
