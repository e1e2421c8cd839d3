namespace GameLogic;

public enum EffectObjectType
{
    WorldPosType = 0,
    FollowType = 1,
    ConnectionType = 2,
    LineRender = 3,
    SperialLineRender = 4,
}

/// <summary>One effect of the world: a carrier that stands still or follows an actor, and below it what was loaded.</summary>
public sealed class EffectObject : IMemPoolObject
{
    const float ShortestDelay = 0.001f,
        ShortestFade = 0.25f,
        LongestLine = 100;

    static readonly List<ParticleView> s_particles = [];

    readonly BAsyncOper m_oper = new();
    readonly List<TSVector2> refractResult = [];
    readonly List<Node> m_effChildObjList = [];
    EffectObjectType m_effectType;
    EffectPos? m_followPos;
    Quaternion m_followLocalRot;
    bool m_syncRotation,
        m_delayDestroy,
        m_effectActive,
        m_created,
        m_needSetGround,
        m_visible;
    float m_createTime,
        m_waitVisibleTime,
        m_lineMaxDistance;
    int m_lineColliderLayer,
        m_lineColliderCount;
    Node? m_effectGo;
    LineView? m_lineRender;

    internal ulong m_effectId;
    internal bool m_destroy;
    internal float m_durTime,
        m_delayDestroyTime,
        m_delayShowTime;
    internal Node m_trans = null!;
    internal EffectNumLimitType NumLimitType;

    public void InitFromPool()
    {
        (m_trans, m_effectId, m_createTime) = (EffectSys.Instance.AllocEffectObject(), EffectSys.Instance.AllocEffectId(), GameTime.time);
        m_durTime = 5;
        m_delayDestroyTime = 0;
        m_delayShowTime = 0;
        m_waitVisibleTime = 0;
        m_syncRotation = false;
        m_destroy = false;
        m_delayDestroy = false;
        m_created = false;
        m_needSetGround = false;
        (m_effectActive, m_visible, m_effectType) = (true, true, EffectObjectType.WorldPosType);
    }

    public void Destroy()
    {
        m_oper.Cancel();
        ZylUtil.SafeDestroy(m_effectGo, true);
        foreach (var part in m_effChildObjList)
            ZylUtil.SafeDestroy(part, true);
        m_effChildObjList.Clear();
        (m_effectGo, m_lineRender, m_followPos) = (null, null, null);
        EffectSys.Instance.FreeEffectObject(m_trans);
    }

    public void CreateWorldEffect(string effectPath, Vector3 pos, Quaternion rotation, float scale, int skillAni = -1)
    {
        if (!Begin(EffectObjectType.WorldPosType, effectPath, scale))
            return;
        (m_trans.LocalPosition, m_trans.LocalRotation) = (pos, rotation);
        if (m_delayShowTime > ShortestDelay)
            (m_visible, m_waitVisibleTime) = (false, GameTime.time + m_delayShowTime);
        Load(effectPath, go =>
        {
            SetEffectGo(go);
            if (skillAni >= 0)
                go.Below<Animator>()?.Set(AnimatorParamDefine.SkillIndex, skillAni);
        });
    }

    public void CreateFollowEffect(string effectPath, EffectPos effectPos, Quaternion localRot, float scale, bool syncRot) =>
        Follow(EffectObjectType.FollowType, effectPath, effectPos, localRot, scale, syncRot);

    public void CreateLineEffect(
        string effectPath,
        EffectPos effectPos,
        Quaternion localRot,
        float scale,
        bool syncRot,
        int colliderLayer,
        int colliderCount,
        float maxDistance,
        bool special
    )
    {
        (m_lineColliderLayer, m_lineColliderCount, m_lineMaxDistance) = (
            colliderLayer,
            colliderCount,
            maxDistance <= 0 ? LongestLine : maxDistance
        );
        Follow(special ? EffectObjectType.SperialLineRender : EffectObjectType.LineRender, effectPath, effectPos, localRot, scale, syncRot);
    }

    void Follow(EffectObjectType type, string effectPath, EffectPos effectPos, Quaternion localRot, float scale, bool syncRot)
    {
        if (!Begin(type, effectPath, scale))
            return;
        (m_followPos, m_followLocalRot, m_syncRotation) = (effectPos, localRot, syncRot);
        if (!syncRot)
            m_trans.LocalRotation = localRot;
        Load(effectPath, go =>
        {
            if (type == EffectObjectType.SperialLineRender)
                SetSpecialEffectGo(go);
            else
                SetEffectGo(go);
            UpdateFollowPos();
        });
    }

    bool Begin(EffectObjectType type, string path, float scale)
    {
        if (m_created)
            return false;
        (m_created, m_effectType) = (true, type);
        m_trans.LocalScale = new(scale);
        return true;
    }

    /// <summary>It may arrive within the call, so everything else must be set before.</summary>
    void Load(string path, Action<Node> arrived)
    {
        m_oper.Begin();
        DResources.AllocGameObjectAsync(
            path,
            go =>
            {
                if (go != null)
                    arrived(go);
            },
            m_trans,
            m_oper
        );
    }

    void SetEffectGo(Node go)
    {
        ZylUtil.SafeDestroy(m_effectGo, true);
        m_effectGo = go;
        DEngineUtil.SetLayer(go, GameLayer.EffectLayer, GameLayer.ColliderSceneBoxLayer);
        go.LocalScale = Vector3.One;
        m_effectActive = go.Active;
        if (m_effectType == EffectObjectType.LineRender)
            m_lineRender = go.Below<LineView>();
        if (m_needSetGround)
            DoSetGround();
        RefreshVisible();
    }

    /// <summary>One copy for each stretch between two walls.</summary>
    void SetSpecialEffectGo(Node go)
    {
        SetEffectGo(go);
        for (int i = 0; i <= m_lineColliderCount; i++)
            if (Node.Copy(go, m_trans) is { } part)
            {
                (part.LocalScale, part.Active) = (Vector3.One, false);
                m_effChildObjList.Add(part);
            }
        go.Active = m_effectActive = false;
    }

    public void SetToGround()
    {
        m_needSetGround = true;
        if (m_effectGo != null)
            DoSetGround();
    }

    void DoSetGround()
    {
        DEngineUtil.SetRendererOrder(m_effectGo, "MapBackground", 101, 2000);
        m_needSetGround = false;
    }

    void RefreshVisible()
    {
        if (m_effectGo != null)
            m_effectGo.Active = m_effectActive && m_visible;
    }

    void SetEffectActive(bool active)
    {
        if (m_effectGo == null || m_effectActive == active)
            return;
        m_effectActive = active;
        RefreshVisible();
    }

    public void SetVisible(bool visible)
    {
        m_visible = visible;
        RefreshVisible();
    }

    public void SetEffectPos(EffectPos pos) => m_followPos = pos;

    /// <summary>What already flies ends in the air; nothing new comes.</summary>
    internal void DelayDestroy()
    {
        if (m_delayDestroy)
            return;
        (m_delayDestroy, m_delayDestroyTime) = (true, Math.Max(m_delayDestroyTime, ShortestFade));
        foreach (var particles in Particles)
            particles.FadeOut(m_delayDestroyTime);
    }

    /// <summary>It was somebody else's and ends now, where it is.</summary>
    internal void TakeOver(Node go)
    {
        (m_created, m_effectGo) = (true, go);
        DelayDestroy();
    }

    List<ParticleView> Particles
    {
        get
        {
            s_particles.Clear();
            m_effectGo?.AllBelow(s_particles);
            return s_particles;
        }
    }

    bool HasParticles()
    {
        foreach (var particles in Particles)
            if (particles.Live > 0)
                return true;
        return false;
    }

    /// <summary>Those that last until they are ended survive a change of level.</summary>
    internal void MarkDurEffectToDestroy() => m_destroy |= !m_delayDestroy && m_durTime > 0;

    internal void LateTick()
    {
        if (m_destroy)
            return;
        if (m_delayDestroy)
        {
            m_delayDestroyTime -= GameTime.deltaTime;
            m_destroy = m_delayDestroyTime < 0;
        }
        else if (m_durTime > 0 && m_createTime + m_durTime < GameTime.time)
        {
            if (m_delayDestroyTime > 0 || HasParticles())
                DelayDestroy();
            else
                m_destroy = true;
        }
        if (m_destroy)
            return;
        if (!m_visible && m_waitVisibleTime > 0 && m_waitVisibleTime <= GameTime.time)
        {
            m_waitVisibleTime = 0;
            SetVisible(true);
        }
        if (m_effectType == EffectObjectType.WorldPosType)
            return;
        UpdateFollowPos();
        if (m_lineRender != null)
            UpdateLineTarget();
        else if (m_effChildObjList.Count > 0)
            UpdateSpecialLineTarget();
    }

    void UpdateFollowPos()
    {
        if (m_effectGo == null || m_followPos == null)
            return;
        bool there = m_followPos.GetWorldPosRot(out var pos, out var rot);
        if (m_effChildObjList.Count == 0)
            SetEffectActive(there);
        if (!there)
            return;
        if (m_syncRotation)
            m_trans.LocalRotation = rot * m_followLocalRot;
        m_trans.LocalPosition = pos;
    }

    void FindPoints() =>
        BattleCoreUtil.GetRefractPos(
            m_trans.LocalPosition,
            m_trans.Forward,
            m_lineColliderCount,
            m_lineMaxDistance,
            m_lineColliderLayer,
            refractResult
        );

    Vector3 PointAt(int i) => new(refractResult[i].x.AsFloat(), m_trans.LocalPosition.Y, refractResult[i].y.AsFloat());

    void UpdateLineTarget()
    {
        FindPoints();
        Span<Vector3> points = stackalloc Vector3[refractResult.Count];
        for (int i = 0; i < points.Length; i++)
            points[i] = PointAt(i);
        m_lineRender!.InWorld = true;
        m_lineRender.SetPoints(points);
    }

    void UpdateSpecialLineTarget()
    {
        FindPoints();
        for (int i = 0; i < m_effChildObjList.Count; i++)
        {
            var part = m_effChildObjList[i];
            part.Active = i + 1 < refractResult.Count;
            if (!part.Active)
                continue;
            var (from, to) = (PointAt(i), PointAt(i + 1));
            (part.Position, part.LocalScale) = (from, new(1, 1, Vector3.Distance(from, to)));
            part.LookAt(to);
        }
    }
}
