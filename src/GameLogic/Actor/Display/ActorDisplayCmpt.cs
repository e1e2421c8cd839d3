namespace GameLogic;

/// <summary>What an actor looks like. All parts that change are loaded together and shown in the same frame.</summary>
public sealed class ActorDisplayCmpt : ActorCmpt, IActorModelOwner
{
    readonly ActorModelInterface?[] m_actorModels = new ActorModelInterface?[(int)ModelType.MaxModelType];
    readonly List<ActorModelInterface> m_allModel = [];
    readonly EntityTransformBinder m_binder = new();
    bool m_modelDirty,
        m_isLoading,
        m_isExpectMove;

    public ActorDisplayInfo DisplayInfo { get; private set; } = null!;
    public GoDummyPoint ActorDummy { get; } = new();

    ActorEntity Entity => OwnActor.BindEntity;
    bool NeedBindEntity => OwnActor.GetActorType() is not (ActorType.eUIActor or ActorType.eUIMonster or ActorType.eMiniBattleActor);

    protected override void OnAttach()
    {
        DisplayInfo = new(this);
        ActorDummy.Refresh(OwnActor.GoModel);
        if (!NeedBindEntity)
            return;
        bool isPlayer = Entity.ActorType == ActorEntityType.eGamePlayer;
        m_binder.Create(Entity.transform, BattleCoreUtil.SmoothDeltaTime * (isPlayer ? 1 : 2));
        m_binder.AddTrans(OwnActor.GoModel);
        m_binder.SetTransPosChgCallBack(OwnActor.ResetOrder);
        AddEntityEventListener(EntityVisualEvent.BASE_TRANSFROM_CHANGE, _ =>
        {
            if (!m_isExpectMove)
                m_binder.Sync();
        });
        AddEntityEventListener(EntityVisualEvent.BASE_TRANSFROM_INIT_POS, _ =>
        {
            if (!m_isExpectMove)
                m_binder.SyncInit();
        });
        AddEntityEventListener(EntityVisualEvent.PLAYER_ENTITY_DECREASE_HP, _ => ReportRunData());
        AddEntityEventListener(EntityVisualEvent.PLAYER_ENTITY_MP_CHG, OnMpChange);
        AddEntityEventListener(EntityVisualEvent.PLAYER_ENTITY_ZHAOSHI_CHG, _ =>
        {
            if (OwnActor.IsCtrlActor)
                GameEvent.Get<IBattleUI>().MainPlayerZhaoShiChg();
        });
        AddEntityEventListener(EntityVisualEvent.EXPECTATION_VISUAL_TRANSFORM_CHG, OnExpectMove);
        AddEntityEventListener(EntityVisualEvent.AFTER_EXPECT_MOVE_SYNC_POS, _ => m_isExpectMove = false);
        AddEventListener(ActorEventType.AnimRun, OnStep);
        AddEntityEventListener(EntityVisualEvent.ACTOR_WEAPON_CHANGE, OnWeaponChange);
        AddEntityEventListener(EntityVisualEvent.LEVEL_SACRED_BEAST_NEED_LEARN_BUFFID_TRIGGER, _ => ReportRunData());
        if (OwnActor.GetActorType() == ActorType.eGamePlayer)
        {
            AddEntityEventListener(EntityVisualEvent.ACTOR_BUFF_CHANGE, id =>
            {
                if (OwnActor.IsCtrlActor)
                    GameEvent.Get<IBattleUI>().BuffDataChange(id);
            });
            AddEntityEventListener(EntityVisualEvent.LEVEL_BEAST_TIDE_COLLECTITEM_DATA_CHG, OnTideGold);
        }
        if (OwnActor is GameMonster monster)
            AddEntityEventListener(EntityVisualEvent.LEVEL_TOUGHNESS_CHANGED, id =>
            {
                if (EventParam<ToughnessChangeParam>(id) is { } change)
                    monster.ShowToughnessEffect(change);
            });
    }

    protected override void OnDetach()
    {
        foreach (var model in m_allModel)
            model.DestroyModel();
        m_allModel.Clear();
        Array.Clear(m_actorModels);
        m_binder.Destroy();
    }

    // ---- what the battle says
    void ReportRunData()
    {
        if (OwnActor.IsCtrlActor && !GameRuntime.IsSkillEditor && BattleSys.Instance.Replay == null)
            LevelNetMsgMgr.Instance.ReportLevelRunDataReq(Entity.ActorData);
    }

    void OnMpChange(int eventId)
    {
        if (!OwnActor.IsCtrlActor)
            return;
        GameEvent.Get<IBattleUI>().MainPlayerMPChg();
        if (Entity.EventParam.GetCurrentParam(eventId) is true)
            ReportRunData();
    }

    void OnTideGold(int eventId)
    {
        if (OwnActor.IsCtrlActor && Entity.EventParam.GetCurrentParam(eventId) is ulong gold)
            GameEvent.Get<IBattleUI>().RefreshBeastTideGoldNum(gold);
    }

    /// <summary>Shown ahead of the battle, which confirms the move later.</summary>
    void OnExpectMove(int eventId)
    {
        if (EventParam<BattleCore.ExpectationVisualParam>(eventId) is not { } move)
            return;
        m_isExpectMove = true;
        m_binder.SyncExpectMove(new(move.PosX, move.PosY, move.PosZ), new(move.ForwardX, 0, move.ForwardZ));
    }

    void OnWeaponChange(int eventId)
    {
        if (EventParam<BattleCore.WeaponChangeParam>(eventId) is not { } change)
            return;
        DisplayInfo.Source.m_weaponID = change.WeaponId;
        uint model = change.ModelId != 0 ? change.ModelId : ItemConfigMgr.Instance.GetEquipCfg(change.WeaponId)?.EquipModelID ?? 0;
        if (model != 0)
            DisplayInfo.ChangeWeaponModel(model);
        MainModelCheckAnim();
    }

    void OnStep()
    {
        if ((DisplayInfo.HorseModelConfig ?? DisplayInfo.BodyModelConfig) is { StepSoundID: not 0, StepVisualEffect.Length: > 0 } row)
            AudioSys.GameMgr.PlayWorldSoundEffect(GameAudioMixType.SceneSound, row.StepSoundID, OwnActor.Position);
    }

    // ---- models
    public void AddModel(ModelType modelType, bool showInUi = false, Func<string>? animatorPathFunc = null)
    {
        if (
            m_actorModels[(int)modelType] != null
            || ActorModelFactory.Create(OwnActor, modelType, DisplayInfo, this, showInUi, animatorPathFunc) is not { } model
        )
            return;
        m_actorModels[(int)modelType] = model;
        m_allModel.Add(model);
        SetModelDirty(modelType);
    }

    public Node? GetModelGo(ModelType modelType) => m_actorModels[(int)modelType]?.ModelGo;

    public void SetModelDirty(ModelType modelType)
    {
        if (m_actorModels[(int)modelType] is not { } model)
            return;
        model.IsDirty = true;
        MarkModelDirty();
    }

    public void MarkModelDirty()
    {
        m_modelDirty = true;
        RequestLoopUpdate();
    }

    public void MainModelCheckAnim() => (m_actorModels[(int)ModelType.MainModelType] as ActorMainModel)?.CheckAnimator();

    public void RefreshShaderParam(ModelType modelType)
    {
        foreach (var model in m_allModel)
            if (modelType == ModelType.NoneModelType || model.ModelType == modelType)
                model.OnRefreshShaderParam();
    }

    public void OnVisibleChg(bool visible)
    {
        foreach (var model in m_allModel)
            model.OnVisibleChg(visible);
        MarkModelDirty();
    }

    public void OnVisibleChgToModel(ModelType modelType, bool visible) => m_actorModels[(int)modelType]?.OnVisibleChg(visible);

    public void SetModelVisibleByType(bool visible, ModelType modelType)
    {
        foreach (var model in m_allModel)
            model.SetModelVisibleByType(visible, modelType);
    }

    protected override void OnTick()
    {
        bool wasLoading = m_isLoading;
        if (m_modelDirty)
        {
            m_modelDirty = false;
            foreach (var model in m_allModel)
                model.CheckDirty();
            m_isLoading = true;
            foreach (var model in m_allModel)
                model.Show(false);
        }
        if (m_isLoading && !(m_isLoading = IsAnyLoading()))
        {
            for (int i = 0; i < m_allModel.Count; i++)
                m_allModel[i].Show(true);
            if (!m_modelDirty)
                StopLoopUpdate();
        }
        if (m_isLoading != wasLoading)
            OwnActor.Event.SendEvent((int)ActorEventType.ModelLoadStateChg, m_isLoading);
    }

    bool IsAnyLoading()
    {
        foreach (var model in m_allModel)
            if (model.IsLoading)
                return true;
        return false;
    }

    void IActorModelOwner.ModelCreate(ModelType type, Node go)
    {
        RefreshDummies();
        foreach (var model in m_allModel)
            model.OnModelCreate(type);
        if (type == ModelType.MainModelType)
            RefreshStaticDummyPos();
        ActorEventHelper.SendModelCreated(OwnActor, type);
    }

    void IActorModelOwner.BeforeModelDestroy(ModelType type)
    {
        foreach (var model in m_allModel)
            model.OnBeforeModelDestroy(type);
    }

    void IActorModelOwner.ModelDestroy(ModelType type)
    {
        RefreshDummies();
        foreach (var model in m_allModel)
            model.OnModelDestroy(type);
        ActorEventHelper.SendModelDestroy(OwnActor, type);
    }

    // ---- fixed points
    public float GetHpBarHeight() => DisplayInfo.GetModelCfgHigh();

    void RefreshDummies() => ActorDummy.Refresh(OwnActor.GoModel, GetModelGo(ModelType.MainModelType));

    public void RefreshStaticDummyPos()
    {
        RefreshDummies();
        float height = DisplayInfo.GetModelCfgHigh();
        SetStaticDummyPos(DummyPoint.DM_ACTOR_S_ROOT, 0);
        SetStaticDummyPos(DummyPoint.DM_ACTOR_S_BREAST, height * 0.5f);
        SetStaticDummyPos(DummyPoint.DM_ACTOR_S_HEAD, height);
    }

    public void SetStaticDummyPos(DummyPoint point, float localY)
    {
        if (ActorDummy.GetDummyPoint(point) is not { } node)
            return;
        (node.LocalPosition, node.LocalRotation) = (new(0, localY, 0), Quaternion.Identity);
    }
}
