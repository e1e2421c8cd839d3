namespace GameLogic;

/// <summary>Views of the loot of a beast tide. Collected items are animated here in one pass.</summary>
public sealed class BeastTideCollectItemVisMgr : BaseLogicSys<BeastTideCollectItemVisMgr>
{
    readonly List<BeastTideCollectItemVisuall> m_flying = [];

    /// <summary>Null for loot of another player.</summary>
    public BeastTideCollectItemVisuall? Create(BeastTideCollectItemEntity entity)
    {
        if (BeastTideConfigMgr.Instance.GetItemCfg(entity.ItemId) is not { } cfg)
            return null;
        bool isPrivate = entity.FuncType == BeastTideCollectItemFuncType.BeastTideAddBootys || cfg.FuncParam2 == 1;
        if (isPrivate && BattleSys.Instance.IsMulti() && entity.ToAtkActor is { } owner && !ActorHelper.IsCtrlActor(owner.ActorID))
            return null;
        var visual =
            entity.FuncType == BeastTideCollectItemFuncType.BeastTideAddBootys
                ? new BeastTideCollectItemBootysVisuall()
                : new BeastTideCollectItemVisuall();
        visual.Init(entity, cfg);
        return visual;
    }

    internal void Fly(BeastTideCollectItemVisuall visual) => m_flying.Add(visual);

    public override void OnLateUpdate()
    {
        int kept = 0;
        for (int i = 0; i < m_flying.Count; i++)
            if (m_flying[i].Move(GameTime.deltaTime))
                m_flying[kept++] = m_flying[i];
        m_flying.RemoveRange(kept, m_flying.Count - kept);
    }
}

/// <summary>View of one item: when collected it hops away, then flies to the hero.</summary>
public class BeastTideCollectItemVisuall : IEntityVisual
{
    const string Generic = "Level/Tide/reward";
    const float DropRangeMin = 0.5f,
        DropRangeMax = 1.5f,
        Nearer = 0.35f;

    static readonly float s_hopTime = Param(BeastTideParam.BEAST_TIDE_ITEM_COLLECTTIME),
        s_flyTime = Param(BeastTideParam.COLLECT_ITEM_FLY_TIME),
        s_hop = Param(BeastTideParam.BEAST_TIDE_EXPAND_SCALE);

    protected BeastTideCollectItemEntity m_entity = null!;
    protected Node? m_model;
    Node? m_to;
    Vector3 m_from,
        m_away;
    float m_time;

    static float Param(BeastTideParam id) => BeastTideConfigMgr.Instance.GetBeastTideParam(id);

    public void Init(BeastTideCollectItemEntity entity, BeastTideCollectItemConfig cfg)
    {
        m_entity = entity;
        m_model = DResources.AllocGameObject(cfg.ResPath is { Length: > 0 } path ? path : Generic, BattleSys.Instance.TransSceneRoot);
        if (m_model == null)
            return;
        m_model.Active = true;
        var at = BattleCoreUtil.TsToVec(entity.transform.position);
        Place(at + new Vector3(Scatter(), 0, Scatter()));
        if (cfg.ResPath is null or "")
            ShowReward(m_model.Find("item")?.Get<SpriteView>());
    }

    /// <summary>Not where it fell, or all would lie in one spot. Small things stay closer.</summary>
    float Scatter()
    {
        float range =
            DEngineUtil.RandomRangeFloat(DropRangeMin, DropRangeMax)
            * (m_entity.FuncType == BeastTideCollectItemFuncType.BeastTideAddExp ? Nearer : 1);
        return DEngineUtil.RandomRangeInt(0, 2) == 0 ? range : -range;
    }

    protected virtual void ShowReward(SpriteView? picture) { }

    protected void Place(Vector3 at)
    {
        m_model!.Position = at;
        if (m_model.Find("item")?.Get<SpriteView>() is { } picture)
            picture.Order = LevelHelper.GetOder(LevelHelper.GetSceneItemBaseOrderByZ(at.Z, DMoveUtil.ActorPosScale));
    }

    public virtual void OnEntityEvent(int eventId)
    {
        switch ((EntityVisualEvent)eventId)
        {
            case EntityVisualEvent.LEVEL_BEAST_TIDE_COLLECTITEM_DATA_CHG
                when m_entity.ItemState
                    is BattleCore.BeastTideCollectItemState.StartCollect
                        or BattleCore.BeastTideCollectItemState.BeCollecting:
                FlyTo(m_entity.CurTouchActor);
                break;
            case EntityVisualEvent.LEVEL_BEAST_TIDE_COLLECTITEM_DATA_CHG
                when m_entity.ItemState >= BattleCore.BeastTideCollectItemState.Collected && m_model != null:
                m_model.Active = false;
                break;
            case EntityVisualEvent.LEVEL_BEAST_TIDE_CANT_GET_COLLECTITEM
                when m_entity.EventParam.GetCurrentParam(eventId) is ActorEntity actor && ActorHelper.IsCtrlActor(actor.ActorID):
                FullSkillTip.Say();
                break;
        }
    }

    protected void FlyTo(ActorEntity? actor)
    {
        if (m_to != null || m_model == null || s_hopTime <= 0 || actor?.visual is not GameActor { GoModel: { } to })
            return;
        m_to = to;
        m_from = m_model.Position;
        var way = m_from - to.Position;
        m_away = m_from + (way.LengthSquared() > 0.01f ? Vector3.Normalize(way) * s_hop : default);
        m_time = 0;
        BeastTideCollectItemVisMgr.Instance.Fly(this);
        // sparks of experience come all the time
        if (m_entity.FuncType != BeastTideCollectItemFuncType.BeastTideAddExp && ActorHelper.IsCtrlActor(actor.ActorID))
            AudioSys.GameMgr.PlayWorldSoundEffect(GameAudioMixType.SceneSound, (int)SysEffectSoundID.SysSoundYJSCPick);
    }

    /// <summary>False: it has arrived, or is gone.</summary>
    internal bool Move(float step)
    {
        if (m_model == null || m_to is not { Alive: true })
            return false;
        m_time += step;
        if (m_time < s_hopTime)
        {
            m_model.Position = Vector3.Lerp(m_from, m_away, m_time / s_hopTime);
            return true;
        }
        float t = Math.Min(1, (m_time - s_hopTime) / Math.Max(0.01f, s_flyTime));
        m_model.Position = Vector3.Lerp(m_away, m_to.Position + new Vector3(0, 0.6f, 0), t * t);
        if (t < 1)
            return true;
        Arrived();
        return false;
    }

    protected virtual void Arrived() { }

    public void Destroy()
    {
        ZylUtil.SafeDestroy(m_model);
        m_model = null;
    }
}

/// <summary>A reward. What still lies there at the end flies home by itself.</summary>
public sealed class BeastTideCollectItemBootysVisuall : BeastTideCollectItemVisuall
{
    protected override void ShowReward(SpriteView? picture)
    {
        if (
            m_entity.BootyCfg is { } booty
            && BootyHelper.GetBaseShowData((uint)booty.ItemID, booty.ItemCnt, (BootyItemType)booty.ItemType) is { } shown
        )
            UISpriteHelper.Instance.SetSprite(picture, shown.Icon);
    }

    public override void OnEntityEvent(int eventId)
    {
        base.OnEntityEvent(eventId);
        if ((EntityVisualEvent)eventId == EntityVisualEvent.LEVEL_BEAST_TIDE_COLLECT_ITEM_END_FLY)
            FlyTo(m_entity.ToAtkActor);
    }

    protected override void Arrived()
    {
        if (m_entity.ToAtkActor?.GetBootyMgr() is { } booty)
            GameEvent.Get<IBattleUI>().RefreshBeastTideGoldNum(booty.Gold);
        Destroy();
    }
}
