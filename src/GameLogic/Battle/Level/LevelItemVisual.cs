namespace GameLogic;

/// <summary>What is seen of a thing that stands on the map.</summary>
public sealed class LevelItemVisual : IEntityVisual
{
    internal const string Ground = "MapBackground";
    const int WaterOrder = 100,
        ShadowOrder = 101;

    static readonly int s_visible = NameId.Of("Visible");

    readonly EntityTransformBinder m_binder = new();
    LevelItemEntity m_entity = null!;
    MapItemCfg? mapItemCfg;
    Node? m_go;
    Animator? m_anim;
    ulong m_effGoID;
    List<uint>? m_tmpIdList;

    static LevelMgr Level => BattleSys.Instance.GetLevelMgr();

    public static LevelItemVisual Create(LevelItemEntity entity)
    {
        var visual = new LevelItemVisual();
        visual.Init(entity);
        return visual;
    }

    public void Init(LevelItemEntity entity)
    {
        m_entity = entity;
        mapItemCfg = MonsterCfgMgr.Instance.GetMapItemCfg(entity.ItemID);
        if (mapItemCfg == null || mapItemCfg.ResPath.ElementAtOrDefault(Level.MapResIdx) is not { Length: > 0 } path)
            return;
        bool isWater = mapItemCfg.Type == (byte)BattleCore.MapItemType.MapItemWater;
        if (isWater && path.Length > 1)
            path = path[..^2] + Level.GetWaterRes((int)entity.GridPos.x.AsFloat(), (int)entity.GridPos.y.AsFloat());
        m_go = DResources.AllocGameObject(path, BattleSys.Instance.TransSceneRoot);
        if (m_go == null)
            return;
        m_anim = m_go.Below<Animator>();
        m_go.Position = BattleCoreUtil.TsToVec(entity.transform.position);
        if (mapItemCfg.ForbidAdjustOrder == 0)
            Sort(m_go, isWater);
        if (Level.GetSceneColor() is not 0 and var tint)
            DEngineUtil.SetSpriteRendererColor(m_go, tint);
        m_binder.Create(entity.transform, BattleCoreUtil.SmoothDeltaTime);
        m_binder.AddTrans(m_go);
    }

    internal static void Sort(Node go, bool isWater)
    {
        if (isWater)
        {
            DEngineUtil.SetRendererOrder(go, Ground, WaterOrder, 0);
            return;
        }
        DEngineUtil.SetRendererOrder(go.Find("shadow"), Ground, ShadowOrder, 0);
        if (go.Find("item") is not { } item)
            return;
        int order = LevelHelper.GetOder(LevelHelper.GetSceneItemBaseOrderByZ(go.Position.Z, DMoveUtil.ActorPosScale));
        foreach (var renderer in item.AllBelow<Renderer>())
            renderer.Order += order;
    }

    public void OnEntityEvent(int eventId)
    {
        switch ((EntityVisualEvent)eventId)
        {
            case EntityVisualEvent.BASE_TRANSFROM_CHANGE:
                m_binder.Sync();
                break;
            case EntityVisualEvent.LEVEL_JIANCI_TRAP_VISIBLE_CHG when m_entity.EventParam.GetCurrentParam(eventId) is bool isVisible:
                m_anim?.Set(s_visible, isVisible);
                Show(isVisible);
                break;
            case EntityVisualEvent.LEVEL_TRAP_DOT_EFF when m_entity.EventParam.GetCurrentParam(eventId) is TSVector at:
                ShowHarm(BattleCoreUtil.TsToVec(at));
                break;
            case EntityVisualEvent.LEVEL_TELEPORTER_POS_LOADING_CHG when m_entity is BattleCore.TeleporterPos teleporter:
                ShowTeleporter(teleporter);
                break;
        }
    }

    /// <summary>What a thing that comes and goes shows meanwhile.</summary>
    void Show(bool isOut)
    {
        m_go?.Find("out")?.Active = isOut;
        m_go?.Find("in")?.Active = !isOut;
    }

    /// <summary>One at a time, however many are hurt.</summary>
    void ShowHarm(Vector3 at)
    {
        if (mapItemCfg != null && EffectSys.Instance.GetEffectObject(m_effGoID) == null)
            m_effGoID = EffectSys.Instance.PlayCommonEffect((uint)mapItemCfg.DotEff, at, Vector3.UnitZ);
    }

    void ShowTeleporter(BattleCore.TeleporterPos teleporter)
    {
        if (BattleCoreSys.GetCurrCtrlEntity() is not { } player)
            return;
        teleporter.GetLoadingActorIdList(ref m_tmpIdList);
        if (!m_tmpIdList!.Contains(player.ActorID))
        {
            GameEvent.Get<IBattleUI>().HideTeleporterLoadingUI(teleporter.ItemID);
            return;
        }
        GameEvent
            .Get<IBattleUI>()
            .ShowTeleporterLoadingUI(
                new()
                {
                    ItemID = teleporter.ItemID,
                    Pos = BattleCoreUtil.TsToVec(teleporter.GetCenterPos()),
                    BeginTime = teleporter.GetLoadingBeginTime(player.ActorID).AsFloat(),
                    MaxTime = teleporter.GetCastTime().AsFloat(),
                }
            );
    }

    public void Destroy()
    {
        m_binder.Destroy();
        ZylUtil.SafeDestroy(m_go);
        m_go = null;
    }
}
