/*
 * Shows a collectable item of the battle and keeps it in step with its entity. Init picks the
 * configuration, allocates a node and binds it to the entity's transform; after that OnEntityEvent
 * drives movement, hiding and the tip. Without a configuration or a node the visual stays empty
 * and its events change nothing in the scene. FullSkillTip holds one clock shared by all items.
 */
namespace GameLogic;

/// <summary>What is seen of a thing that may be picked up.</summary>
public sealed class CollectItemVisuall : IEntityVisual
{
    const string Template = "Level/Collect/CollectItem",
        Ground = "MapBackground";
    const int ShadowOrder = 101;

    readonly EntityTransformBinder m_binder = new();
    CollectItemEntity m_entity = null!;
    /// <summary>
    /// Null until Init has allocated it, when that failed, and after Destroy.
    /// </summary>
    Node? m_go;
    CollectItemConfig? cfg;

    /// <summary>Experience lies there as itself, all else as a picture over a light.</summary>
    bool IsExpType => cfg?.FuncType == (uint)BattleCore.PvpItemFuncType.AddExp;

    public static CollectItemVisuall Create(CollectItemEntity entity)
    {
        var visual = new CollectItemVisuall();
        visual.Init(entity);
        return visual;
    }

    public void Init(CollectItemEntity entity)
    {
        m_entity = entity;
        cfg = PvpConfigMgr.Instance.GetPvpItemCfg(entity.ItemId);
        if (cfg == null)
            return;
        m_go = DResources.AllocGameObject(IsExpType ? cfg.ResPath : Template, BattleSys.Instance.TransSceneRoot);
        if (m_go == null)
            return;
        m_go.Active = true;
        // Has to be set before ShowPicture, which derives the draw order from Z.
        m_go.Position = BattleCoreUtil.TsToVec(entity.transform.position);
        ShowPicture();
        m_binder.Create(entity.transform, BattleCoreUtil.SmoothDeltaTime);
        m_binder.AddTrans(m_go);
    }

    public void OnEntityEvent(int eventId)
    {
        switch ((EntityVisualEvent)eventId)
        {
            // Only the player's own actor brings up the tip; attempts of others pass silently.
            case EntityVisualEvent.LEVEL_CANT_GET_COLLECTITEM
                when m_entity.EventParam.GetCurrentParam(eventId) is ActorEntity { CreateData.m_playerParam: { } player }
                    && ActorHelper.IsSelfRoleId(player.roleId):
                FullSkillTip.Say();
                break;
            // The node is only hidden here and stays allocated until Destroy.
            case EntityVisualEvent.LEVEL_COLLECTITEM_DATA_CHG
                when m_entity.ItemState == BattleCore.CollectItemState.Collected && m_go != null:
                m_go.Active = false;
                break;
            case EntityVisualEvent.BASE_TRANSFROM_CHANGE:
                m_binder.Sync();
                // The draw order depends on Z, so it is worked out again whenever the entity
                // moves.
                ShowPicture();
                break;
        }
    }

    public void Destroy()
    {
        // The binder goes first, so that the pool no longer moves a node about to be destroyed.
        m_binder.Destroy();
        ZylUtil.SafeDestroy(m_go);
        m_go = null;
    }

    void ShowPicture()
    {
        // For experience ResPath named the object itself; for the rest it names the sprite put on
        // the template.
        if (m_go == null || cfg == null || IsExpType)
            return;
        var item = m_go.Find("item");
        UISpriteHelper.Instance.SetSprite(item?.Get<SpriteView>(), cfg.ResPath);
        DEngineUtil.SetRendererOrder(
            item,
            "",
            LevelHelper.GetOder(LevelHelper.GetSceneItemBaseOrderByZ(m_go.Position.Z, DMoveUtil.ActorPosScale)),
            0
        );
        DEngineUtil.SetRendererOrder(m_go.Find("shadow"), Ground, ShadowOrder, 0);
    }
}

/// <summary>One walks over many things that teach nothing any more: once in a while is enough for all of them.</summary>
static class FullSkillTip
{
    /// <summary>
    /// Negative infinity lets the first call through, however early it comes.
    /// </summary>
    static float s_said = float.NegativeInfinity;

    public static void Say()
    {
        // With an interval of 3, a tip at second 10 silences the calls up to and including second
        // 13.
        if (GameTime.unscaledTime - s_said <= ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.LevelCollectTipsIntervalTime))
            return;
        s_said = GameTime.unscaledTime;
        Ui.Tip(ID_TIPS_SKILL_LV_MAX);
    }
}
