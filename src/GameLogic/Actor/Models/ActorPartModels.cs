namespace GameLogic;

/// <summary>A part that hangs on the body and waits when the body changes.</summary>
public abstract class ActorAttachedModel : ActorModelInterface
{
    protected abstract void OnAttachTo();

    protected sealed override void OnShow()
    {
        if (HasBody)
            OnAttachTo();
    }

    public override void OnModelDestroy(ModelType type)
    {
        if (type == ModelType.MainModelType)
            WaitForNextBody();
    }
}

public sealed class ActorWeaponModel : ActorAttachedModel
{
    WeaponClothModelConfig? Row => m_displayInfo.WeaponModelCfg;

    public override string? GetModelResPath() =>
        m_isFromUI && !string.IsNullOrEmpty(Row?.ModelFileUI) ? Row.ModelFileUI : Row?.ModelData?.ModelFile;

    public override uint GetModelID() => Row?.ModelID ?? 0;

    protected override void OnAttachTo()
    {
        if (Row?.ModelData is not { } data)
            return;
        Attach(ActorPoint(data.DummyPoint), 1);
        RefreshEffect(data.EffectID);
    }
}

/// <summary>Its nodes have the names of the body's, so the body's animations move it too.</summary>
public sealed class ActorClothModel : ActorAttachedModel
{
    WeaponClothModelConfig? Row => m_displayInfo.ClothModelCfg;

    public override string? GetModelResPath() => Row?.ModelData?.ModelFile;

    public override uint GetModelID() => Row?.ModelID ?? 0;

    protected override void OnAttachTo()
    {
        Attach(m_ownActor.Display.GetModelGo(ModelType.MainModelType), 1);
        m_ownActor.Animator.ReBind();
        RefreshEffect(Row?.ModelData?.EffectID ?? 0);
    }
}

public sealed class ActorWingModel : ActorAttachedModel
{
    ModelConfig? Row => m_displayInfo.WingModelCfg;

    public override string? GetModelResPath() => Row?.ModelFile;

    public override uint GetModelID() => Row?.ModelID ?? 0;

    public override void OnVisibleChg(bool visible)
    {
        if (m_go == null)
            return;
        m_go.Active = visible;
        IsDirty = true;
    }

    protected override void OnAttachTo()
    {
        if (Row is not { } row)
            return;
        var point = ActorPoint(DummyPoint.DM_ACTOR_WING);
        Attach(point, row.ModelScale);
        // they stand by themselves, too: worn, their joint comes to lie on the point
        if (point != null && m_go?.FindDeep("back") is { } joint)
            m_go.LocalPosition = -point.ToLocal(joint.Position);
        RefreshEffect(row.SelfEffectID);
    }
}

/// <summary>A treasure that floats beside the head.</summary>
public sealed class ActorFaBaoModel : ActorAttachedModel
{
    const float LeftX = 0.85f,
        RightX = -0.85f,
        UsualY = -1.65f;

    /// <summary>Alone on a stage it is as tall as its owner; beside him it must hide neither him nor whom he fights.</summary>
    const float Beside = 0.34f;

    bool IsRight => ModelType == ModelType.FaBaoModelTypeRight;
    ModelConfig? Row => IsRight ? m_displayInfo.FaBaoModelCfgRight : m_displayInfo.FaBaoModelCfgLeft;

    public override string? GetModelResPath() => Row?.ModelFile;

    public override uint GetModelID() => Row?.ModelID ?? 0;

    protected override void OnAttachTo()
    {
        uint id = IsRight ? m_displayInfo.GetFaBaoIDRight() : m_displayInfo.GetFaBaoIDLeft();
        if (ActorPoint(DummyPoint.DM_ACTOR_S_HEAD) is { } head)
        {
            Attach(head, Beside * (Row?.UIScale ?? 1));
            var treasure = FaBaoConfigMgr.Instance.GetFaBaoBaseConfig(id);
            m_go!.LocalPosition = new(
                IsRight ? RightX : LeftX,
                treasure is { EquipUIPosY: not 0 } ? treasure.EquipUIPosY : UsualY,
                treasure?.EquipUIPosZ ?? 0
            );
            DestroyEffect();
            if (!EffectMaskSettingCfgMgr.Instance.CheckBattleEffectMask(EffectMaskTypeDef.MaskFaBao))
                Keep(ActorHelper.CreateFaBaoEffect(m_go, id, EffectLayer, IsBattle));
            if (!IsBattle)
                ZylUtil.SetLayer(m_go, GameLayer.UIShenqiLayer);
        }
        InitMaterialConfig();
    }

    public override void SetModelVisibleByType(bool visible, ModelType type)
    {
        if (type != ModelType || m_go == null)
            return;
        m_go.Active = visible;
        if (visible)
            InitMaterialConfig();
        else
            ResetMaterial();
    }

    public override void OnModelDestroy(ModelType type)
    {
        base.OnModelDestroy(type);
        if (type != ModelType.MainModelType)
            return;
        DestroyEffect();
        ResetMaterial();
    }
}

/// <summary>What surrounds a spirit.</summary>
public sealed class ActorShadowPlayerModel : ActorAttachedModel
{
    FashionKindEffectConfig? Row => m_displayInfo.ShadowEffectConfig;

    public override string? GetModelResPath() => (IsBattle ? Row?.Path : Row?.UIPath)?.FirstOrDefault();

    protected override void OnAttachTo()
    {
        if ((IsBattle ? Row?.Dummy : Row?.UIDummy)?.FirstOrDefault() is { } name)
            Attach(ActorPoint(name), Row!.Scale);
    }

    public override void SetModelVisibleByType(bool visible, ModelType type)
    {
        if (type == ModelType && m_go != null)
            m_go.Active = visible;
    }
}

/// <summary>Light round an actor, started anew from time to time.</summary>
public sealed class ActorEffectModel : ActorModelInterface
{
    const float UsualPause = 8;

    readonly List<(TrailView Trail, float Width)> m_trailRendererList = [];
    GameTimer? m_effectGapShowTimer;
    float m_lastScale,
        m_lastRefreshTime;
    bool m_effectVisible = true;

    ActorEffectConfig? Row => m_displayInfo.EffectCfg;

    public override string? GetModelResPath() => Row?.Path;

    protected override void OnShow()
    {
        if (!HasBody || Row is not { } row || ActorPoint(row.Dummy) is not { } point)
            return;
        m_go!.SetParent(point);
        RestoreTrails();
        foreach (var trail in m_go.AllBelow<TrailView>())
            m_trailRendererList.Add((trail, trail.Width));
        m_lastScale = 0;
        RefreshWidth();
        GameTimerMgr.Instance.DestroyTimer(m_effectGapShowTimer);
        m_effectGapShowTimer = GameTimerMgr.Instance.CreateLoopFrameTimer(nameof(ActorEffectModel), Repeat);
        if (!IsBattle)
            ZylUtil.SetLayer(m_go, GameLayer.UIShenqiLayer);
    }

    void RestoreTrails()
    {
        foreach (var (trail, width) in m_trailRendererList)
            trail.Width = width;
        m_trailRendererList.Clear();
    }

    void RefreshWidth()
    {
        float scale = m_go!.WorldScale.X;
        if (scale == m_lastScale)
            return;
        m_lastScale = scale;
        foreach (var (trail, width) in m_trailRendererList)
            trail.Width = width * scale;
    }

    void Repeat()
    {
        if (m_go == null || !m_effectVisible)
            return;
        if (GameTime.time - m_lastRefreshTime > (Row is { } row ? row.EffectGapTime + row.EffectPlayTime : UsualPause))
        {
            m_go.Active = false;
            m_go.Active = true;
            m_lastRefreshTime = GameTime.time;
        }
        RefreshWidth();
    }

    public override void OnVisibleChg(bool visible)
    {
        m_effectVisible = visible;
        if (m_go != null)
            m_go.Active = visible;
    }

    public override void OnBeforeModelDestroy(ModelType type)
    {
        if (type == ModelType)
            RestoreTrails();
    }

    public override void OnModelDestroy(ModelType type)
    {
        GameTimerMgr.Instance.DestroyTimer(m_effectGapShowTimer);
        m_effectGapShowTimer = null;
        if (type != ModelType.MainModelType)
            return;
        DestroyModel();
        IsDirty = true; // the next body bears it, too
    }
}

/// <summary>What carries the actor: each frame its saddle holds the rider.</summary>
public abstract class ActorCarrierModel : ActorModelInterface
{
    /// <summary>So little lower that it is drawn before its rider, who stands on the same spot.</summary>
    static readonly Vector3 s_below = new(0, -0.02f, 0);

    ActorBindTransformAgent? m_bindAgent;

    protected abstract ModelConfig? Row { get; }

    public override string? GetModelResPath() => Row?.ModelFile;

    protected override void OnShow()
    {
        if (!HasBody || Row is not { } row)
            return;
        ActorBindTransformPool.DestroyBindTranform(m_bindAgent);
        m_bindAgent = ActorBindTransformPool.CreateBindTransform();
        m_bindAgent.SetBindTransform(ActorPoint(DummyPoint.DM_ACTOR_BIND), m_go!.FindDeep(nameof(DummyPoint.DM_HORSE_ACTOR)), () =>
            m_ownActor.Display.GetModelGo(ModelType.ClothModelType)
        );
        m_go.LocalPosition = s_below;
        RefreshEffect(row.SelfEffectID);
        if (row.ModelScale is not (0 or 1) && IsBattle)
            m_go.LocalScale = new(row.ModelScale);
    }

    /// <summary>The rider gets down before he goes, for others will get his body.</summary>
    public override void OnBeforeModelDestroy(ModelType type)
    {
        ActorBindTransformPool.DestroyBindTranform(m_bindAgent);
        m_bindAgent = null;
    }

    public override void OnModelDestroy(ModelType type) => DestroyEffect();
}

public sealed class ActorHorseModel : ActorCarrierModel
{
    protected override ModelConfig? Row => m_displayInfo.HorseModelConfig;

    public override uint GetModelID() => Row?.ModelID ?? 0;
}

/// <summary>Only in windows.</summary>
public sealed class ActorCompanionPet : ActorCarrierModel
{
    protected override ModelConfig? Row => m_isFromUI ? ModelConfigMgr.Instance.GetModelConfig(GetModelID()) : null;

    public override uint GetModelID() => m_displayInfo.BodyModelConfig?.CompanionPetID ?? 0;
}

/// <summary>A rider and the seat that carries it.</summary>
public sealed class ActorBindTransformAgent
{
    Node? m_tranActorBind,
        m_transHorseBind,
        m_cloth,
        m_clothHip;
    Vector3 m_hipAt,
        m_clothHipAt;
    Func<Node?>? m_worn;

    /// <param name="worn">Clothes have joints of their own, which sit where the rider's do.</param>
    public void SetBindTransform(Node? tranActorBind, Node? transHorseBind, Func<Node?>? worn = null)
    {
        (m_tranActorBind, m_transHorseBind, m_worn) = (tranActorBind, transHorseBind, worn);
        m_hipAt = tranActorBind?.Parent?.LocalPosition ?? default;
    }

    public void LateUpdate()
    {
        DTransform.BindTransform(m_tranActorBind, m_transHorseBind);
        if (m_tranActorBind?.Parent is not { } hip || m_transHorseBind == null || m_worn?.Invoke() is not { } cloth)
            return;
        if (m_cloth != cloth)
        {
            (m_cloth, m_clothHip) = (cloth, cloth.FindDeep(hip.Name));
            m_clothHipAt = m_clothHip?.LocalPosition ?? default;
        }
        if (m_clothHip != null)
            (m_clothHip.Position, m_clothHip.Rotation) = (hip.Position, hip.Rotation);
    }

    /// <summary>Motions turn a hip, but none puts it back to its place.</summary>
    public void Release()
    {
        PutBack(m_tranActorBind == null ? null : m_tranActorBind.Parent, m_hipAt);
        PutBack(m_clothHip, m_clothHipAt);
    }

    static void PutBack(Node? hip, Vector3 at)
    {
        if (hip != null)
            (hip.LocalPosition, hip.LocalRotation) = (at, Quaternion.Identity);
    }
}

public static class ActorBindTransformPool
{
    static readonly List<ActorBindTransformAgent> m_listTransform = [];

    public static ActorBindTransformAgent CreateBindTransform()
    {
        var agent = new ActorBindTransformAgent();
        m_listTransform.Add(agent);
        return agent;
    }

    public static void DestroyBindTranform(ActorBindTransformAgent? agent)
    {
        if (agent != null && m_listTransform.Remove(agent))
            agent.Release();
    }

    public static void LateLoop()
    {
        foreach (var agent in m_listTransform)
            agent.LateUpdate();
    }
}
