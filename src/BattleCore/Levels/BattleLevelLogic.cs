namespace BattleCore;

/// <summary>
/// The rules of one level. Each mode overrides what differs; here every question has its neutral answer. It also tells the
/// presentation what happens in the level.
/// </summary>
public class BattleLevelLogic : Entity
{
    protected readonly List<AutoReliveTimerData> m_autoRelivePlayerTimerList = [];
    protected LevelLogicType m_levelLogicType;
    protected int m_mapID;
    protected uint m_levelID;
    protected StartLevelParam m_startParam = null!;
    protected LevelBaseConfig? m_curLevelBaseCfg;
    private readonly BattleLogicData m_battleLogicData = new();
    private bool m_hasSendStartBattleEvent;

    public BattleLevelLogic(BattleContext context)
        : base(context) => CreateVisual();

    public override string name => GetType().Name;
    public uint LevelID => m_levelID;
    public LevelLogicType LogicType => m_levelLogicType;

    public override int GetTypeId() => (int)EntityTypeDefine.BattleLevelLogic;

    public LevelBaseConfig? GetCurLevelBaseCfg() => m_curLevelBaseCfg;

    public bool Init(Battle battle)
    {
        m_battleLogicData.Reset();
        return OnInit();
    }

    public bool Start(int mapID, StartLevelParam startParam)
    {
        m_mapID = mapID;
        m_startParam = startParam;
        m_levelID = startParam.m_levelID;
        m_curLevelBaseCfg = LevelCfgMgr.Instance.GetLevelBaseCfg(m_levelID);
        if (m_curLevelBaseCfg == null && m_levelID != 0)
            BLogger.Warning("no level {0}, its monsters keep their own strength", m_levelID);
        return OnStart();
    }

    public void Update()
    {
        FlushVisualEvent();
        OnUpdate();
    }

    public void Destroy()
    {
        DestoryVisual();
        OnDestroy();
    }

    public AutoReliveTimerData? GetAutoReliveTimerData(uint timerID) => m_autoRelivePlayerTimerList.Find(data => data.TimerID == timerID);

    /// <summary>What players do at the start of a fight; the first monsters start it.</summary>
    public void TriggerStartBattle()
    {
        if (m_hasSendStartBattleEvent)
            return;
        m_hasSendStartBattleEvent = true;
        int count = 0;
        foreach (ActorEntity player in Context.actorMgr.GetPlayerEntityList())
            player.SkillCaster?.RepeatTriggerMgr.TriggerStartBattle(ref count);
    }

    /// <summary>The first so many that are not 0.</summary>
    public void AddBuffs(ActorEntity actor, uint[] buffs, int count)
    {
        for (int i = 0; i < count; i++)
        {
            if (buffs[i] != 0)
                actor.BuffMgr.AddBuff((int)buffs[i], null, false, 0);
        }
    }

    public virtual bool OnInit() => true;

    public virtual bool OnStart() => true;

    public virtual void OnUpdate() { }

    public virtual void OnDestroy() { }

    public virtual void OnAfterBattleWin() { }

    public virtual BattleLogicData GetBattleLogicData() => m_battleLogicData;

    // Where actors may go, and whom they may fight.

    /// <summary>Null in levels without cells.</summary>
    public virtual LevelLogicInfo? GetLogicInfo() => null;

    public virtual bool CheckPosIsValid(FP x, FP y) => true;

    /// <summary>For what may be collected.</summary>
    public virtual bool GetFreePosForCollectItem(out TSVector2 freePos)
    {
        freePos = TSVector2.zero;
        return false;
    }

    /// <summary>Leaves the list as it is when there is no way.</summary>
    public virtual void FindPath(TSVector startPos, TSVector endPos, List<TSVector> movePath) { }

    public virtual void GetTargetList(ActorEntity selfActor, FMultiList<ActorEntity> listResult) =>
        Context.actorMgr.GetAllActorsBySide(ActorEntityHelper.GetEnemySide(selfActor), listResult);

    public virtual bool PlayerOnlyMoveLeftRight() => false;

    public virtual bool OnlyTurnNoMove() => false;

    public virtual bool IgnoreAimToTarget() => false;

    /// <summary>Null in modes without levels of their own.</summary>
    public virtual LevelExpCalc? GetExpCalc() => null;

    /// <summary>Null where no hordes come.</summary>
    public virtual BeastTideCollectItemMgr? GetBeastTideCollectMgr() => null;

    /// <summary>Null where no hordes come.</summary>
    public virtual BeastTideLevelRandomSkillCtrl? GetBeastTideRandomSkillCtrl() => null;

    /// <summary>How many monsters live before more bosses may come.</summary>
    public virtual FP GetMonsterSpawnMaxLimit() => FP.Zero;

    public virtual void DestroyItem(LevelItemEntity entity) => BLogger.EditorFatal("call base DestroyItem. pls override");

    /// <summary>What stands and lies on the map.</summary>
    public virtual IReadOnlyList<LevelItemEntity> MapItems => [];

    public virtual LevelItemEntity? GetItemEntityByCfgId(uint cfgId)
    {
        BLogger.EditorFatal("call base GetItemEntityByCfgId. pls override");
        return null;
    }

    // What the host brings in between the stages of a run.

    public virtual void SyncPlayerEntityData(
        ulong roleID,
        BigNumber hp,
        int reliveNum,
        int noDeathCount,
        int shield,
        FP reliveHPPercent,
        int shieldNew,
        int noDeathCountNew,
        int needLearnBuffID
    ) { }

    public virtual void SyncPlayerEntityAttr(ulong roleID, ActorAttrData attrData) { }

    public virtual void SyncPlayerSkill(ulong roleID, uint skillID) { }

    public virtual void OpenGate() { }

    // What players do.

    /// <param name="cmdReliveType">Read by some modes only.</param>
    public virtual void RelivePlayer(ActorEntity entity, FP hpPercent, byte cmdReliveType)
    {
        if (!entity.IsDied)
            return;
        entity.ActorData.TotalReliveCnt++;
        entity.ActorData.HpCount = 1;
        Revive(entity, hpPercent);
        SendVisualEvent(EntityVisualEvent.LEVEL_PLAYER_ENTITY_RELIVE, entity, false, false);
    }

    /// <summary>Up again, with a part of the health, and safe for a moment.</summary>
    protected void Revive(ActorEntity entity, FP hpPercent)
    {
        ActorEntityEventHelper.SendStateEvent(entity, ActorStateEvent.Actor_Relive, null);
        ActorEntityHelper.DirectAddHp(entity, entity.ActorData.AttrData.MaxHP * hpPercent);
        BLogger.Info(
            "relive player now: {0}, frameId:{1} hpPercent:{2} currHP:{3}",
            entity.ActorID,
            Context.battle.m_currFrameId,
            (float)hpPercent,
            entity.ActorData.HP
        );
        entity.BuffMgr.AddBuff(ParamConfigMgr.Instance.GetIntParam(FuncIdDef.UnDeadBuffId), entity, false, 0);
    }

    public virtual void OnCmdSkill(ActorEntity actor, uint skillID) { }

    public virtual void ClientLearnSkill(ulong roleId, int skillId) { }

    /// <summary>The oldest choice of skills that this player has not answered.</summary>
    public virtual LevelEventParam? OfferTo(ulong roleId) => null;

    /// <summary>Whether this skill stands in a choice that waits for this player's answer.</summary>
    public virtual bool IsOffered(ActorEntity actor, uint gid, int skillId) => false;

    /// <summary>What the only player of this battle has learnt in it; modes with records of their own keep it there.</summary>
    public virtual IReadOnlyList<int> Learnt => [];

    public virtual void SelectClientRandomSkill(ActorEntity actor, uint gid, int skillId) { }

    public virtual void ClientReRandomSkill(ActorEntity actor, uint gid) { }

    public virtual void ClientEquipZhaoShi(ActorEntity actor, int zhaoShiId) { }

    public virtual void RecordMiJingNoDeathUseCount(int count) { }

    // What they pick up.

    public virtual bool CheckActorCanCollect(ActorEntity actorEntity, CollectItemEntity collectItemEntity) => true;

    public virtual void OnOnCollectSucc(ActorEntity actor, CollectItemEntity collectItemEntity) { }

    public virtual bool CheckActorCanCollectBeastTide(ActorEntity actorEntity, BeastTideCollectItemEntity collectItemEntity) => true;

    public virtual void OnBeastTideCollectSucc(ActorEntity actor, BeastTideCollectItemEntity collectItemEntity) { }

    public virtual void TriggerRandomSkillEvent(ulong roleID) { }

    public virtual void TriggerBoxRandomSkillEvent(ulong roleID, uint learnNum) { }

    /// <summary>Draws things of these types to the actor.</summary>
    public virtual void CollectItem(ActorEntity actor, int num, uint[] types) { }
}
