using Bullet = BattleCore.Bullet;

namespace GameLogic;

/// <summary>What is seen of a bullet: pieces that follow it, some of them a little later.</summary>
public abstract class BulletVisual<T> : IEntityVisual, IMemPoolObject
    where T : Bullet
{
    const float ShortestDelay = 0.001f;

    protected readonly BAsyncOper m_oper = new();
    readonly List<Node> m_listGo = [];
    IEntityTransformBinder? m_binder;
    GameTimer? m_setEffectVisibleTimer;
    bool m_effectVisible;

    protected T Entity { get; private set; } = null!;

    protected abstract void OnCreate();

    protected virtual void OnDispose() { }

    protected virtual IEntityTransformBinder CreateTransformBinder(IEntityTransformBinder? old)
    {
        var binder = old as EntityTransformBinder ?? new();
        binder.Create(Entity.transform, BattleCoreUtil.SmoothDeltaTime);
        return binder;
    }

    public void Create(T entity)
    {
        (Entity, m_effectVisible) = (entity, true);
        m_binder = CreateTransformBinder(m_binder);
        if (!SkillEffectHandleComm.MaskEffect(entity.m_skillId, entity.GetCaster()?.ActorType == ActorEntityType.eMonster))
            OnCreate();
    }

    public void OnEntityEvent(int eventId)
    {
        if (eventId == (int)EntityVisualEvent.BASE_TRANSFROM_INIT_POS)
            m_binder!.SyncInit();
        else if (eventId == (int)EntityVisualEvent.BASE_TRANSFROM_CHANGE)
            m_binder!.Sync();
    }

    protected void SetDelayShowTime(float delayShowTime)
    {
        if (delayShowTime <= ShortestDelay)
            return;
        m_effectVisible = false;
        m_setEffectVisibleTimer = GameTimerMgr.Instance.CreateOnceTimer("Bullet SetVisible", delayShowTime, () =>
        {
            (m_setEffectVisibleTimer, m_effectVisible) = (null, true);
            foreach (var go in m_listGo)
                go.Active = true;
        });
    }

    protected void Load(string path) =>
        DResources.AllocGameObjectAsync(
            path,
            go =>
            {
                if (go != null)
                    AddBulletGo(go);
            },
            null,
            BattleCoreUtil.TsToVec(Entity.transform.position),
            BattleCoreUtil.TsToVec(Entity.transform.forward),
            m_oper
        );

    protected virtual void AddBulletGo(Node go)
    {
        ZylUtil.SetLayer(go, GameLayer.DefaultLayer);
        go.Active = m_effectVisible;
        m_binder!.AddTrans(go);
        m_listGo.Add(go);
    }

    public void InitFromPool() { }

    public void Destroy()
    {
        m_oper.Cancel();
        m_binder?.Destroy();
        OnDispose();
        GameTimerMgr.Instance.DestroyTimer(m_setEffectVisibleTimer);
        m_setEffectVisibleTimer = null;
        foreach (var go in m_listGo)
            if (go.Active)
                EffectSys.Instance.RunOut(go);
            else
                ZylUtil.SafeDestroy(go);
        m_listGo.Clear();
        Entity = null!;
    }
}

public sealed class FlyBulletVisual : BulletVisual<BattleCore.FlyBullet>
{
    const string Blade = "Effect/Demo/cut",
        HostileBlade = "Effect/Land/cut";

    /// <summary>In a duel all strike alike, and what hurts must not look like one's own.</summary>
    bool IsRivals =>
        BattleSys.Instance.IsPvp && Entity.GetCaster()?.GetOwnerEntity() is { } rival && !ActorHelper.IsCtrlActor(rival.ActorID);

    protected override void OnCreate()
    {
        var data = Entity.m_bulletData;
        SetDelayShowTime(data.m_delayShowBullet.AsFloat());
        m_oper.Begin();
        foreach (
            var effect in (ReadOnlySpan<BattleCore.SkillBulletEffect>)
                [data.m_bulletEffect, data.m_bulletEffect2, data.m_bulletEffect3, data.m_bulletEffect4]
        )
            if (!string.IsNullOrEmpty(effect.m_prefabPath))
                Load(effect.m_prefabPath == Blade && IsRivals ? HostileBlade : effect.m_prefabPath);
    }
}

/// <summary>A line between where it comes from and where it has got to.</summary>
public sealed class RayBulletVisual : BulletVisual<BattleCore.RayBullet>
{
    protected override IEntityTransformBinder CreateTransformBinder(IEntityTransformBinder? old)
    {
        var binder = old as LineRenderTransformBinder ?? new();
        binder.Create(Entity.transform, BattleCoreUtil.SmoothDeltaTime);
        return binder;
    }

    protected override void OnCreate()
    {
        m_oper.Begin();
        Load(Entity.m_bulletData.m_bulletEffect.m_prefabPath);
    }
}

/// <summary>Lightning that jumps from one to the next, a line for each jump.</summary>
public sealed class LightChainBulletVisual : BulletVisual<BattleCore.LightChainBullet>
{
    readonly List<LightChainNodeVisual> m_listNode = [];

    protected override void OnCreate() =>
        (Entity.VisualInter.CreateLightNode, Entity.VisualInter.UpdateNodePos) = (CreateLightNode, UpdateNodePos);

    void CreateLightNode(uint nodeId, TSVector startPos)
    {
        if (!EffectSys.Instance.CheckCnt(EffectNumLimitType.HitEffect))
            return;
        string path = Entity.m_elemData.m_chainData.m_lightingEffect.m_prefabPath;
        if (DResources.AllocGameObject(path) is not { } go)
        {
            DLogger.EditorFatal("SkillId[{0}] invalid light chain path: {1}", Entity.m_skillId, path);
            return;
        }
        var node = GameMemPool<LightChainNodeVisual>.Instance.Alloc();
        node.Init(nodeId, go, BattleCoreUtil.TsToVec(startPos));
        m_listNode.Add(node);
        EffectSys.Instance.AddCnt(EffectNumLimitType.HitEffect);
    }

    void UpdateNodePos(uint nodeId, TSVector endPos)
    {
        for (int i = m_listNode.Count - 1; i >= 0; i--)
            if (m_listNode[i].NodeId == nodeId)
            {
                m_listNode[i].SetEndPostion(BattleCoreUtil.TsToVec(endPos));
                return;
            }
    }

    protected override void OnDispose()
    {
        foreach (var node in m_listNode)
        {
            GameMemPool<LightChainNodeVisual>.Instance.Free(node);
            EffectSys.Instance.FreeCnt(EffectNumLimitType.HitEffect);
        }
        m_listNode.Clear();
    }
}

public sealed class LightChainNodeVisual : IMemPoolObject
{
    readonly LineRenderTransformBinder m_lineRenderBinder = new();
    Node? m_go;

    public uint NodeId { get; private set; }

    public void Init(uint nodeId, Node go, Vector3 start)
    {
        (NodeId, m_go) = (nodeId, go);
        m_lineRenderBinder.Create(start, start, BattleCoreUtil.SmoothDeltaTime);
        m_lineRenderBinder.AddTrans(go);
    }

    public void SetEndPostion(Vector3 endPos) => m_lineRenderBinder.SetTargetDestPos(endPos);

    public void InitFromPool() { }

    public void Destroy()
    {
        m_lineRenderBinder.Destroy();
        ZylUtil.SafeDestroy(m_go);
        m_go = null;
    }
}

/// <summary>What circles round an actor and shoots. So many may live that they have a limit of their own.</summary>
public sealed class ShootPointBulletVisual : BulletVisual<BattleCore.ShootPointBullet>
{
    static int s_count;
    bool m_counted;
    TrailView? m_trail;

    protected override void OnCreate()
    {
        var info = Entity.m_elemData.m_effectInfo;
        SetDelayShowTime(info.m_delayShowTime.AsFloat());
        int most = ParamConfigMgr.Instance.GetIntParam(FuncIdDef.ShootPointEffectMaxNum);
        bool fits = most == -1 || s_count < most || Entity.GetCaster()?.IsBoss() == true;
        if (!fits || string.IsNullOrEmpty(info.m_prefabPath))
            return;
        m_oper.Begin();
        m_counted = true;
        s_count++;
        Load(info.m_prefabPath);
    }

    protected override void AddBulletGo(Node go)
    {
        base.AddBulletGo(go);
        if (Entity.m_elemData.m_effectInfo.m_isLocalTrailEffect && go.Below<TrailView>() is { } trail)
            (m_trail, trail.Anchor) = (trail, ActorManager.Instance.GetActorByEntity(Entity.BindActor)?.GoModel);
    }

    protected override void OnDispose()
    {
        if (m_counted)
            s_count--;
        if (m_trail != null)
            m_trail.Anchor = null;
        (m_counted, m_trail) = (false, null);
    }
}
