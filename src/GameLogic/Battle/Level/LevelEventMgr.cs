namespace GameLogic;

/// <summary>Extras of a stage: totems, figures to meet, choices of skills. Each kind has its own handler.</summary>
public sealed class LevelEventMgr
{
    const uint NpcEffect = 5;
    const float NpcDelay = 0.3f;

    readonly LevelMgr m_owner;
    readonly Dictionary<LevelEventType, LevelEventHandleBase> m_eventHandles;
    readonly BAsyncOper m_loadModelOper = new();
    GameTimer? m_npcTimer;
    Action<Node>? m_onTrigger;
    Node? m_npcObj;

    public LevelEventMgr(LevelMgr owner)
    {
        m_owner = owner;
        var ui = () => GameEvent.Get<IBattleUI>();
        m_eventHandles = new()
        {
            [LevelEventType.LevelEventOpenBox] = new LevelEventHandleOpenBox(this),
            [LevelEventType.LevelEventEvil] = new LevelEventHandleNpc(FuncIdDef.EvilEventModelID, e =>
            {
                if (e.SkillCount == 1)
                    ui().ShowEvilRandomSkillUI(e.EventGID, e.SkillList[0]);
            }),
            [LevelEventType.LevelEventShop] = new LevelEventHandleNpc(FuncIdDef.ShopEventModelID, e =>
                ui().ShowMysteriousLadyBossUI(e.EventGID, e.SkillCount, e.SkillList)
            ),
            [LevelEventType.LevelEventGuide] = new LevelEventHandleNpc(FuncIdDef.EvilEventModelID, _ => LevelEventGuideUI.Open()),
            [LevelEventType.LevelEventGetReward] = new LevelEventHandleGetReward(this),
            [LevelEventType.LevelEventLevelUpSkill] = new LevelEventHandleLevelUpSkill(),
            [LevelEventType.LevelEventHellLevelRandomSkill] = new LevelEventHandleLevelUpSkill(),
            [LevelEventType.LevelEventXyQuickLearnSkill] = new LevelEventHandleOffer(e =>
                ui().ShowXyQuickLearnSkill(e.EventGID, e.SkillCount, e.SkillList)
            ),
            [LevelEventType.LevelEventHellLevelInitSkill] = new LevelEventHandleOffer(e =>
                ui().ShowHellLevelLearnSkill(e.EventGID, e.SkillCount, e.SkillList)
            ),
            [LevelEventType.LevelEventElementTeamQuickSkill] = new LevelEventHandleOffer(e =>
                ui().ShowElementTeamQuickSkill(e.EventGID, e.SkillCount, e.SkillList)
            ),
            [LevelEventType.LevelEventMHZBRandomSkill] = new LevelEventHandleOffer(e =>
                ui().ShowMHZBLearnSkill(e.EventGID, e.SkillCount, e.SkillList)
            ),
            [LevelEventType.LevelEventLeagueBossRandomSkill] = new LevelEventHandleOffer(e =>
                ui().ShowLeagueBossLearnSkill(e.EventGID, e.SkillCount, e.SkillList)
            ),
        };
        foreach (
            var type in (ReadOnlySpan<LevelEventType>)
                [
                    LevelEventType.LevelEventWorldBossInitSkill,
                    LevelEventType.LevelEventCustomBossInitSkill,
                    LevelEventType.LevelEventWXDungeonInitSkill,
                    LevelEventType.LevelEventXianYuanInitSkill,
                ]
        )
            m_eventHandles[type] = new LevelEventHandleOffer(e => ui().ShowWorldBossLearnSkill(e.EventGID, e.SkillCount, e.SkillList));
    }

    public Node? GetNpcColliderGo() => m_owner.NpcColliderGo;

    bool IsChoosing => m_eventHandles.Values.Any(handle => handle.IsChoosing);

    public bool HaveLearnSkillEvent() =>
        m_eventHandles[LevelEventType.LevelEventLevelUpSkill] is LevelEventHandleLevelUpSkill { HaveLearnSkillEvent: true };

    public void ProcessFinStageInfo(CSFinStagePlayerData playerData)
    {
        foreach (var learnData in playerData.EventList.Take(playerData.EventCount))
            StartEventGroup(learnData);
        LetMeet();
    }

    public void StartEventGroup(CSLevelEventData learnData)
    {
        if (!m_eventHandles.TryGetValue((LevelEventType)learnData.EventType, out var handle))
            return;
        handle.OnStartEventGroup(learnData);
        if (handle.NpcId != 0)
            NpcShow(handle.NpcId);
        if (handle.NeedColliderGo && GetNpcColliderGo() is { } trigger)
            Arm(trigger, handle, learnData);
    }

    /// <summary>Fires once, for this player only.</summary>
    void Arm(Node trigger, LevelEventHandleBase handle, CSLevelEventData data)
    {
        var box = trigger.Need<BoxColliderTriggerBehaviour>();
        if (m_onTrigger != null)
            box.RemoveTriggerEnter(m_onTrigger);
        box.AddTriggerEnter(
            m_onTrigger = who =>
            {
                if (ActorHelper.GetGameActor(who) is not { IsCtrlActor: true })
                    return;
                box.RemoveTriggerEnter(m_onTrigger!);
                m_onTrigger = null;
                trigger.Active = false;
                handle.OnEnterGateTrigger(data);
                if (handle.NpcId != 0)
                    NpcLeave();
            }
        );
    }

    /// <summary>Opens an NPC's talk after pending skill cards, not beneath them.</summary>
    void LetMeet()
    {
        if (m_onTrigger != null && !IsChoosing)
            GetNpcColliderGo()?.Show(true);
    }

    // ---- the figure that waits
    void PlayNpcEffect()
    {
        if (GetNpcColliderGo() is { } spot)
            EffectSys.Instance.PlayCommonEffect(NpcEffect, new(spot.Position.X, 0, spot.Position.Z - 1), Vector3.UnitZ);
    }

    void After(string name, Action action)
    {
        GameTimerMgr.Instance.DestroyTimer(m_npcTimer);
        m_npcTimer = GameTimerMgr.Instance.CreateOnceTimer(name, NpcDelay, action);
    }

    void NpcShow(int modelId)
    {
        PlayNpcEffect();
        After("LevelEventMgr.npcShow", () =>
        {
            if (ModelConfigMgr.Instance.GetModelConfig((uint)modelId) is not { } row)
                return;
            DestroyNpcModel();
            m_loadModelOper.Begin();
            DResources.AllocGameObjectAsync(
                row.ModelFile,
                go =>
                {
                    m_npcObj = go;
                    if (go == null)
                        return;
                    DEngineUtil.SetLayer(go, GameLayer.ActorDefLayer);
                    var spot = GetNpcColliderGo()?.Position ?? default;
                    (go.Position, go.Forward) = (spot with { Y = 0 }, -Vector3.UnitZ);
                    if (go.Below<Figure>() is { } figure)
                        figure.Order = LevelHelper.GetOder(LevelHelper.GetSceneItemBaseOrderByZ(spot.Z, DMoveUtil.ActorPosScale));
                },
                BattleSys.Instance.TransActorRoot,
                m_loadModelOper
            );
        });
    }

    void NpcLeave() => After("LevelEventMgr.npcLeave", () =>
        {
            PlayNpcEffect();
            DestroyNpcModel();
        });

    void DestroyNpcModel()
    {
        m_loadModelOper.Cancel();
        ZylUtil.SafeDestroy(m_npcObj, true);
        m_npcObj = null;
    }

    public void OnSelectLevelEvent()
    {
        foreach (var handle in m_eventHandles.Values)
            handle.OnSelectLevelEvent();
        LetMeet();
    }

    /// <summary>After a reconnect, drops choices that were answered already.</summary>
    public void OnLearnt(List<int> skills) =>
        (m_eventHandles[LevelEventType.LevelEventLevelUpSkill] as LevelEventHandleLevelUpSkill)?.OnLearnt(skills);

    /// <summary>Drops the open choice and shows the next one.</summary>
    public void DropChoice()
    {
        GameEvent.Get<IBattleUI>().CloseAllEventUI();
        OnSelectLevelEvent();
    }

    public void OnLeaveLevel()
    {
        GameTimerMgr.Instance.DestroyTimer(m_npcTimer);
        foreach (var handle in m_eventHandles.Values)
            handle.Clear();
        DestroyNpcModel();
        m_onTrigger = null;
    }
}

public abstract class LevelEventHandleBase
{
    /// <summary>The figure that stands for it; 0: none.</summary>
    public virtual int NpcId => 0;

    /// <summary>The player must walk to it.</summary>
    public virtual bool NeedColliderGo => false;

    /// <summary>Cards lie before the player, or will in a moment.</summary>
    public virtual bool IsChoosing => false;

    public virtual void OnStartEventGroup(CSLevelEventData learnData) { }

    public virtual void OnEnterGateTrigger(CSLevelEventData data) { }

    public virtual void OnSelectLevelEvent() { }

    public virtual void Clear() { }
}

/// <summary>A choice that opens at once.</summary>
public sealed class LevelEventHandleOffer(Action<CSLevelEventData> show) : LevelEventHandleBase
{
    public override void OnStartEventGroup(CSLevelEventData learnData) => show(learnData);
}

/// <summary>An NPC on the map that the player can walk to.</summary>
public sealed class LevelEventHandleNpc(FuncIdDef model, Action<CSLevelEventData> meet) : LevelEventHandleBase
{
    public override int NpcId => ParamConfigMgr.Instance.GetIntParam(model);
    public override bool NeedColliderGo => true;

    public override void OnEnterGateTrigger(CSLevelEventData data) => meet(data);
}

/// <summary>A totem that shines and hums until it is touched.</summary>
public abstract class LevelEventHandleTotem : LevelEventHandleBase
{
    const uint TotemEffect = 48;

    readonly LevelEventMgr m_owner;
    ulong m_npcEffect;
    uint m_soundId;

    protected LevelEventHandleTotem(LevelEventMgr owner)
    {
        m_owner = owner;
        GameEvent.AddListener(IBattleUI_Event.OnLevelEventSuccess, OnLevelEventSuccess);
    }

    public override bool NeedColliderGo => true;
    protected abstract void OnLevelEventSuccess(LevelEventType eventType, CSSelectLevelEventRes resData);
    protected virtual bool IsHidden => false;

    public override void OnStartEventGroup(CSLevelEventData learnData)
    {
        if (IsHidden || m_owner.GetNpcColliderGo() is not { } spot)
            return;
        m_npcEffect = EffectSys.Instance.PlayCommonEffect(TotemEffect, spot.Position with { Y = 0 }, -Vector3.UnitZ);
        m_soundId = AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundAwardTotem);
    }

    public override void Clear()
    {
        EffectSys.Instance.End(ref m_npcEffect);
        if (m_soundId != 0)
            AudioSys.GameMgr.StopAudioClip(m_soundId);
        m_soundId = 0;
    }
}

public sealed class LevelEventHandleOpenBox(LevelEventMgr owner) : LevelEventHandleTotem(owner)
{
    public override void OnEnterGateTrigger(CSLevelEventData data) =>
        GameEvent.Get<IBattleUI>().ShowLevelEventOpenBoxUI(data.EventGID, data.SkillCount, data.SkillList);

    protected override void OnLevelEventSuccess(LevelEventType eventType, CSSelectLevelEventRes resData)
    {
        if (eventType == LevelEventType.LevelEventOpenBox)
            GameEvent.Get<IBattleUI>().CloseLevelEventOpenBoxUI();
    }
}

/// <summary>The server picks what it gives; the player sees it for a moment.</summary>
public sealed class LevelEventHandleGetReward(LevelEventMgr owner) : LevelEventHandleTotem(owner)
{
    CSLevelEventData? m_dataCache;
    GameTimer? m_gameTimer;

    protected override bool IsHidden => BattleSys.Instance.CheckNotShowAward();

    public override void OnEnterGateTrigger(CSLevelEventData data)
    {
        m_dataCache = data;
        LevelNetMsgMgr.Instance.SelectLevelEventReq(data.EventGID, 0);
        base.Clear();
    }

    protected override void OnLevelEventSuccess(LevelEventType eventType, CSSelectLevelEventRes resData)
    {
        if (eventType != LevelEventType.LevelEventGetReward || !BattleSys.Instance.IsInBattle() || m_dataCache is not { } data)
            return;
        if (resData.TaoistRandIdx < 0 || resData.TaoistRandIdx >= data.SkillCount)
            return;
        GameEvent.Get<ICommUI>().ShowGetRewardUIInBattle(data.SkillList[resData.TaoistRandIdx]);
        GameTimerMgr.Instance.DestroyTimer(m_gameTimer);
        m_gameTimer = GameTimerMgr.Instance.CreateOnceTimer(
            "GetRewardUIInBattle",
            ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.GetRewardUIInBattleShowTime),
            CloseReward
        );
    }

    static void CloseReward() => GameEvent.Get<ICommUI>().CloseGetRewardUIInBattle();

    public override void Clear()
    {
        base.Clear();
        if (!GameTimer.IsNull(m_gameTimer))
            CloseReward();
        GameTimerMgr.Instance.DestroyTimer(m_gameTimer);
        (m_gameTimer, m_dataCache) = (null, null);
    }
}

/// <summary>Choices of new skills, one after the other.</summary>
public sealed class LevelEventHandleLevelUpSkill : LevelEventHandleBase
{
    readonly List<CSLevelEventData> m_toLearnSkills = [];

    /// <summary>Offers from the time that a reconnect has missed: their answers may follow when it has caught up.</summary>
    readonly HashSet<uint> m_missed = [];
    GameTimer? m_checkLearnSkillTimer;
    bool m_isLearning;

    public LevelEventHandleLevelUpSkill()
    {
        GameEvent.AddListener(IBattleUI_Event.OnLearnSkillSuccess, () => m_isLearning = false);
        GameEvent.AddListener(IBattleUI_Event.CloseAllEventUI, () => m_isLearning = false);
    }

    public bool HaveLearnSkillEvent => m_toLearnSkills.Count > 0;
    public override bool IsChoosing => m_isLearning || HaveLearnSkillEvent;

    /// <summary>A battle asks again until it has heard the answer.</summary>
    public override void OnStartEventGroup(CSLevelEventData learnData)
    {
        if (m_toLearnSkills.Exists(known => known.EventGID == learnData.EventGID))
            return;
        m_toLearnSkills.Add(learnData);
        if (BattleCoreSys.Instance.IsCatchingUp)
            m_missed.Add(learnData.EventGID);
        if (GameTimer.IsNull(m_checkLearnSkillTimer))
            AskLater();
    }

    void AskLater() =>
        m_checkLearnSkillTimer = GameTimerMgr.Instance.CreateUnscaleOnceTimer(
            "check learn skill timer",
            ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.ShowLvUpSelectSkillDelay),
            OnSelectLevelEvent
        );

    public void OnLearnt(List<int> skills)
    {
        int offer = m_toLearnSkills.FindIndex(offered =>
            m_missed.Contains(offered.EventGID) && offered.SkillList.Take(offered.SkillCount).Any(skills.Contains)
        );
        if (offer >= 0)
            m_toLearnSkills.RemoveAt(offer);
    }

    public override void OnSelectLevelEvent()
    {
        if (m_isLearning || m_toLearnSkills is not [var next, ..])
            return;
        if (BattleCoreSys.Instance.IsCatchingUp)
        {
            AskLater();
            return;
        }
        m_toLearnSkills.RemoveAt(0);
        m_isLearning = true;
        GameEvent.Get<IBattleUI>().ShowRandomSkillUI(next);
    }

    public override void Clear()
    {
        GameTimerMgr.Instance.DestroyTimer(m_checkLearnSkillTimer);
        (m_checkLearnSkillTimer, m_isLearning) = (null, false);
        m_missed.Clear();
        m_toLearnSkills.Clear();
    }
}
