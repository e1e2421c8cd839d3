namespace BattleCore;

/// <summary>
/// What the rules of all modes have in common: a map with cells, the players and who goes with them, their deaths, and the
/// way to the end. A mode says when it is won.
/// </summary>
public abstract class ModeLogic(BattleContext context) : BattleLevelLogic(context)
{
    private static readonly FP s_autoReliveDelay = 2;
    private static readonly FP s_petDistance = 2;

    protected readonly LevelLogicInfo m_info = new();
    protected LevelItemMgr m_itemMgr = null!;
    protected SacredBeastCtrl m_beastCtrl = null!;
    private bool m_isSettled;
    private bool m_isLost;

    /// <summary>When the time is up; 0 without a limit.</summary>
    protected FP m_battleEndTime;

    public override LevelLogicInfo? GetLogicInfo() => m_info;

    public override bool CheckPosIsValid(FP x, FP y) => m_info.CheckPosIsValid(x, y, false);

    public override void FindPath(TSVector startPos, TSVector endPos, List<TSVector> movePath) =>
        m_info.FindPath(startPos, endPos, movePath);

    public override void DestroyItem(LevelItemEntity entity) => m_itemMgr.DestroyItem(entity);

    public override IReadOnlyList<LevelItemEntity> MapItems => m_itemMgr.Items;

    public override LevelItemEntity? GetItemEntityByCfgId(uint cfgId) => m_itemMgr.GetItemEntityByCfgId(cfgId);

    public override void OpenGate() => Context.battleLevel.OpenGate();

    public override void OnAfterBattleWin()
    {
        if (!m_isLost)
            SendVisualEvent(EntityVisualEvent.LEVEL_ALL_KILLED, null, true, false);
    }

    public override bool OnInit()
    {
        m_itemMgr = new LevelItemMgr(this);
        m_beastCtrl = new SacredBeastCtrl(this);
        Context.actorMgr.OnActorDieAction += OnActorDie;
        return true;
    }

    /// <summary>Ends with the time, or when the mode is won, a player lives and every drop has been picked up.</summary>
    public override void OnUpdate()
    {
        if (Context.IsBattleFinish)
            return;
        Context.IsBattleFinish = IsTimeUp();
        if (!AnyPlayerAlive() || (!m_startParam.m_isAutoFinish && !IsWon()) || HasDropsInFlight())
            return;
        if (!m_isSettled)
        {
            // Once: who waits here for an answer is not paid again each frame.
            m_isSettled = true;
            foreach (ActorEntity player in Context.actorMgr.GetPlayerEntityList())
            {
                if (!player.IsDied)
                    player.BuffMgr.OnBattleFinish();
            }
            BLogger.Info("player is alive, end the battle, CurrFrame:{0}", Context.battle.m_currFrameId);
        }
        OnWon();
    }

    public override void OnDestroy()
    {
        m_itemMgr.DestroyAll();
        foreach (AutoReliveTimerData data in m_autoRelivePlayerTimerList)
            data.DestroyTimer(Context);
        m_autoRelivePlayerTimerList.Clear();
    }

    public override void SyncPlayerEntityData(
        ulong roleID,
        BigNumber hp,
        int reliveNum,
        int noDeathCount,
        int shield,
        FP reliveHPPercent,
        int shieldNew,
        int noDeathCountNew,
        int needLearnBuffID
    )
    {
        if (FindPlayerAfterBattle(roleID) is not { } player)
            return;
        ActorData data = player.ActorData;
        // Nobody takes damage after the end, so a lower value would not arrive as damage.
        if (hp < data.HP && !player.IsDied)
            data.HP = hp >= 1 ? hp : 1;
        else if (hp != data.HP)
            ActorEntityHelper.DirectAddHp(player, hp - data.HP);
        data.AutoReliveCnt = reliveNum;
        data.ReliveHpPercent = reliveHPPercent;
        data.NoDeathCount = noDeathCount;
        data.NoDeathCountNew = noDeathCountNew;
        data.Shield = shield;
        data.ShieldNew = shieldNew;
        data.NeedLearnBuffID = needLearnBuffID;
        data.MarkBaseImpactDirty();
        BLogger.Info("HP[{0}] AutoRelive[{1}] NoDeathCount[{2}] Shield[{3}]", hp, reliveNum, noDeathCount, shield);
    }

    public override void SyncPlayerEntityAttr(ulong roleID, ActorAttrData attrData)
    {
        if (FindPlayerAfterBattle(roleID) is not { } player)
            return;
        player.ActorData.m_baseData.Set(attrData);
        player.ActorData.MarkBaseImpactDirty();
    }

    public override void SyncPlayerSkill(ulong roleID, uint skillID) => FindPlayerAfterBattle(roleID)?.LearnSkill(skillID);

    /// <summary>Asked each frame while a player lives; a level that ends at once does not ask.</summary>
    protected abstract bool IsWon();

    /// <summary>Each frame from the victory to the end.</summary>
    protected virtual void OnWon() => Context.IsBattleFinish = true;

    /// <summary>Over, though players still live: somebody has come through, or there is nothing left to fight with.</summary>
    protected void Lose()
    {
        if (Context.IsBattleFinish)
            return;
        m_isLost = true;
        SendVisualEvent(EntityVisualEvent.LEVEL_MONSTER_GOTO_END_POS, null, true, false);
        Context.IsBattleFinish = true;
    }

    /// <summary>Somebody who is no player.</summary>
    protected virtual void OnOtherDie(ActorEntity actor) { }

    /// <summary>He stands up by himself while he has lives left; otherwise he is asked.</summary>
    protected virtual void OnPlayerDie(ActorEntity player)
    {
        if (player.ActorData.AutoReliveCnt < 1)
        {
            SendVisualEvent(EntityVisualEvent.LEVEL_SHOW_RELIVE, player, false, false);
            return;
        }
        AutoReliveTimerData? data = GetAutoReliveTimerData(player.ActorID);
        if (data == null)
            m_autoRelivePlayerTimerList.Add(data = new AutoReliveTimerData());
        data.SetValue(
            player.ActorID,
            Context.timerMgr.CreateOnceTimer($"auto relive timer {player.ActorID}", s_autoReliveDelay, () => AutoRelive(player))
        );
    }

    protected bool IsTimeUp() => m_battleEndTime > FP.Zero && Context.time >= m_battleEndTime;

    /// <summary>The time limit of the level counts from now.</summary>
    protected void StartTimeLimit() => m_battleEndTime = Context.time + (m_curLevelBaseCfg?.TimeLimit ?? 0);

    /// <summary>The grid, and what stands on it. Null, and a report, when there is no such map.</summary>
    protected (MapConfig Row, LevelData Level)? LoadMap()
    {
        MapConfig? map = LevelCfgMgr.Instance.GetMapCfg((uint)m_mapID);
        if (map == null)
        {
            BLogger.EditorFatal("找不到关卡地图配置表:{0}", m_mapID);
            return null;
        }
        FProfiler.BeginTraceTime("GetLevelData");
        LevelData? level = BattleLevelConfigMgr.Instance.LoadLevelData(map.LevelCfgPath);
        FProfiler.EndTraceTime();
        if (level == null)
        {
            BLogger.EditorFatal("读取地图{0}分布数据{1}失败", m_mapID, map.LevelCfgPath);
            return null;
        }
        m_info.Init(map, level);
        m_itemMgr.Init(level.m_Obstacles);
        return (map, level);
    }

    /// <summary>That would be a victory: such a level does not start.</summary>
    protected bool NobodyToFight()
    {
        BLogger.EditorFatal("none of the monsters of level {0} exists", m_levelID);
        return false;
    }

    protected PlayerEntity? CreatePlayer(PlayerCreateParam param, TSVector bornPos, ActorEntitySide side = ActorEntitySide.SideAtk)
    {
        ActorEntityCreateData data = ActorEntityCreateData.CreatePlayerCreateData(param, side);
        data.SetBornPos(bornPos, TSVector.forward);
        return Context.actorMgr.CreateActorEntity(data, true) as PlayerEntity;
    }

    /// <summary>Null when he takes none along.</summary>
    protected ShadowPlayerEntity? CreateShadow(PlayerCreateParam param, PlayerEntity owner, TSVector bornPos)
    {
        if (!param.ShadowData.IsWear)
            return null;
        ActorEntityCreateData data = ActorEntityCreateData.CreateShadowPlayerCreateData(param, ActorEntitySide.SideAtk);
        data.SetBornPos(bornPos, TSVector.forward);
        if (Context.actorMgr.CreateActorEntity(data, false) is not ShadowPlayerEntity shadow)
            return null;
        shadow.SetOwnerEntity(owner);
        return shadow;
    }

    protected void CreatePets(PlayerCreateParam param, PlayerEntity owner, TSVector bornPos)
    {
        foreach (PetCreateParam pet in param.m_petList)
            CreatePet(pet, owner, bornPos);
        owner.RefreshPetSkill();
    }

    /// <summary>Only into the first stage of a run.</summary>
    protected void Appear(PlayerEntity player)
    {
        if (m_startParam.m_progress == 0)
            ActorEntityEventHelper.SendStateEvent(player, ActorStateEvent.Actor_EnterAppear, null);
    }

    protected bool AnyPlayerAlive()
    {
        foreach (ActorEntity player in Context.actorMgr.GetPlayerEntityList())
        {
            if (!player.IsDied)
                return true;
        }
        return false;
    }

    /// <summary>Somewhere near its owner, but on his side of the walls.</summary>
    private void CreatePet(PetCreateParam param, PlayerEntity owner, TSVector bornPos)
    {
        ActorEntityCreateData data = ActorEntityCreateData.CreatePetCreateData(param, ActorEntitySide.SideAtk);
        if (Context.actorMgr.CreateActorEntity(data, false) is not PetEntity pet)
            return;
        TSVector2 offset = Context.random.RandomInsideCircle(s_petDistance);
        TSVector way = new(offset.x, FP.Zero, offset.y);
        FP length = way.magnitude;
        if (length > FP.EN4)
        {
            TSVector direction = way / length;
            if (
                Context.world.CircleCastQuick(
                    bornPos,
                    pet.ConfigData.RuntimeCapusRadius,
                    direction,
                    out FP free,
                    length,
                    ActorEntityLayer.GetAllSceneColliderLayerMask()
                )
            )
                way = direction * free;
        }
        pet.Position = bornPos + way;
        pet.SetOwnerEntity(owner);
    }

    private bool HasDropsInFlight()
    {
        foreach (ActorEntity player in Context.actorMgr.GetPlayerEntityList())
        {
            if (player.GetBootyMgr() is { } booty && !booty.NoRecoveryItem())
                return true;
        }
        return false;
    }

    private void OnActorDie(ActorEntity actor)
    {
        if (actor.ActorType != ActorEntityType.eGamePlayer)
        {
            OnOtherDie(actor);
            return;
        }
        BLogger.Info("player is died, Frame[{0}]", Context.battle.m_currFrameId);
        OnPlayerDie(actor);
    }

    private void AutoRelive(ActorEntity player)
    {
        // Who was revived by hand and died again has a later timer, too: one life is enough.
        GetAutoReliveTimerData(player.ActorID)?.DestroyTimer(Context);
        FP share = player.ActorData.ReliveHpPercent;
        if (share <= FP.Zero)
            share = ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.SkillReliveRecoveryHpPercent);
        RelivePlayer(player, share, 0);
        player.ActorData.AutoReliveCnt--;
        player.ActorData.FreeReliveCnt++;
        SendVisualEvent(EntityVisualEvent.LEVEL_MAIN_ENTITY_DECREASE_AUTORELIVE, player, true, false);
    }

    protected PlayerEntity? FindPlayerAfterBattle(ulong roleID)
    {
        if (Context.IsBattleFinish)
            return Context.actorMgr.FindPlayerEntityByRoleId(roleID);
        BLogger.EditorFatal("只能在关卡结束后调用");
        return null;
    }
}
