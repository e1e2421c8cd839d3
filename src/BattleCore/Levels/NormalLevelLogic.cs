using System.Diagnostics.CodeAnalysis;

namespace BattleCore;

/// <summary>A stage of a chapter: waves of monsters, won when all are dead and every drop has been picked up.</summary>
public class NormalLevelLogic : BattleLevelLogic
{
    private static readonly FP s_autoReliveDelay = 2;
    private static readonly FP s_petDistance = 2;

    protected LevelMonsterMgr m_monsterMgr = null!;
    protected LevelItemMgr m_itemMgr = null!;
    protected LevelLogicInfo m_info = null!;
    private SacredBeastCtrl m_beastCtrl = null!;

    public NormalLevelLogic(BattleContext context) : base(context) => m_levelLogicType = LevelLogicType.NormalLevelType;

    public override LevelLogicInfo? GetLogicInfo() => m_info;
    public override bool CheckPosIsValid(FP x, FP y) => m_info.CheckPosIsValid(x, y, false);
    public override void FindPath(TSVector startPos, TSVector endPos, List<TSVector> movePath) => m_info.FindPath(startPos, endPos, movePath);
    public override void DestroyItem(LevelItemEntity entity) => m_itemMgr.DestroyItem(entity);
    public override LevelItemEntity? GetItemEntityByCfgId(uint cfgId) => m_itemMgr.GetItemEntityByCfgId(cfgId);
    public override void OpenGate() => Context.battleLevel.OpenGate();
    public override void OnAfterBattleWin() => SendVisualEvent(EntityVisualEvent.LEVEL_ALL_KILLED, null, true, false);

    public override bool OnInit()
    {
        m_monsterMgr = new LevelMonsterMgr(this);
        m_itemMgr = new LevelItemMgr(this);
        m_info = new LevelLogicInfo();
        m_beastCtrl = new SacredBeastCtrl(this);
        Context.actorMgr.OnActorCreate += m_monsterMgr.OnActorCreate;
        Context.actorMgr.OnActorDieAction += OnActorDie;
        return true;
    }

    public override bool OnStart()
    {
        if (!LoadMap(out MapConfig? map, out LevelData? level))
            return false;
        if (!m_monsterMgr.Init(GetLevelMonsterDatas(level.m_Monsters, map.RefreshTime), null))
        {
            // Nobody to fight would be a victory.
            BLogger.EditorFatal("none of the monsters of level {0} exists", m_levelID);
            return false;
        }
        m_itemMgr.Init(level.m_Obstacles);
        int players = m_startParam.GetPlayerCnt();
        for (int i = 0; i < players; i++)
            CreatePlayer(m_startParam.GetPlayerParam(i), GetBornPos(i, players));
        return true;
    }

    public override void OnUpdate()
    {
        if (Context.IsBattleFinish || !AnyPlayerAlive())
            return;
        if (m_startParam.m_isAutoFinish || m_monsterMgr.CheckAllkill())
            FinishWhenSettled();
    }

    public override void OnDestroy()
    {
        m_monsterMgr.DestroyAll();
        m_itemMgr.DestroyAll();
        StopRelives();
    }

    protected void StopRelives()
    {
        foreach (AutoReliveTimerData data in m_autoRelivePlayerTimerList)
            data.DestroyTimer(Context);
        m_autoRelivePlayerTimerList.Clear();
    }

    /// <summary>The grid of the level's map and what stands on it.</summary>
    protected bool LoadMap([NotNullWhen(true)] out MapConfig? map, [NotNullWhen(true)] out LevelData? level)
    {
        level = null;
        map = LevelCfgMgr.Instance.GetMapCfg((uint)m_mapID);
        if (map == null)
        {
            BLogger.EditorFatal("找不到关卡地图配置表:{0}", m_mapID);
            return false;
        }
        FProfiler.BeginTraceTime("GetLevelData");
        level = BattleLevelConfigMgr.Instance.LoadLevelData(map.LevelCfgPath);
        FProfiler.EndTraceTime();
        if (level == null)
        {
            BLogger.EditorFatal("读取地图{0}分布数据{1}失败", m_mapID, map.LevelCfgPath);
            return false;
        }
        m_info.Init(map, level);
        return true;
    }

    /// <summary>Drops that heal arrive first.</summary>
    /// <returns>False while they are on their way.</returns>
    protected bool FinishWhenSettled()
    {
        List<ActorEntity> players = Context.actorMgr.GetPlayerEntityList();
        foreach (ActorEntity player in players)
        {
            if (player.GetBootyMgr() is { } booty && !booty.NoRecoveryItem())
                return false;
        }
        foreach (ActorEntity player in players)
        {
            if (!player.IsDied)
                player.BuffMgr.OnBattleFinish();
        }
        BLogger.Info("player is alive, end the battle, CurrFrame:{0}", Context.battle.m_currFrameId);
        Context.IsBattleFinish = true;
        return true;
    }

    public override void SyncPlayerEntityData(
        ulong roleID, BigNumber hp, int reliveNum, int noDeathCount, int shield, FP reliveHPPercent, int shieldNew, int noDeathCountNew, int needLearnBuffID)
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

    protected virtual List<LevelMonsterData> GetLevelMonsterDatas(List<MonsterData> monsters, FP refreshTime) =>
        monsters.ConvertAll(monster => new LevelMonsterData { m_monsterData = monster, m_spawnSamePosMonNum = 1, m_refreshTime = refreshTime });

    /// <summary>In the middle of the first stage, at the lower edge of those after it; several players stand apart.</summary>
    protected virtual TSVector GetBornPos(int idx, int playerCnt)
    {
        TSVector2 size = m_info.GetMapSize();
        FP row = m_startParam.m_progress != 0 ? FP.One : TSMath.Ceiling(size.y / 2);
        FP column = TSMath.Ceiling(size.x / 2);
        if (playerCnt > 1)
            column += idx == 0 ? -1 : 1;
        return m_info.ConvGridPosToMapPos(new TSVector2(column, row), true);
    }

    private void CreatePlayer(PlayerCreateParam param, TSVector bornPos)
    {
        ActorEntityCreateData data = ActorEntityCreateData.CreatePlayerCreateData(param, ActorEntitySide.SideAtk);
        data.SetBornPos(bornPos, TSVector.forward);
        if (Context.actorMgr.CreateActorEntity(data, true) is not PlayerEntity player)
            return;
        WuXingBossParam? elements = Context.m_wuxingBossParam;
        if (param.ShadowData.IsWear)
            CreateShadow(param, player, bornPos, elements);
        foreach (PetCreateParam pet in param.m_petList)
            CreatePet(pet, player, bornPos);
        player.RefreshPetSkill();

        bool fightsBoss = Context.m_worldBossParam != null || Context.m_customBossParam != null
            || elements != null || Context.m_leagueBossStartParam != null;
        if (fightsBoss && ParamConfigMgr.Instance.GetIntParam(FuncIdDef.WorldBossAddPlayerBuff) is not 0 and var bossBuff)
            player.BuffMgr.AddBuff(bossBuff, null, false, 0);
        if (elements != null)
            AddBuffs(player, elements.BuffList, elements.BuffCnt);
        if (m_startParam.m_progress == 0)
            ActorEntityEventHelper.SendStateEvent(player, ActorStateEvent.Actor_EnterAppear, null);
        m_beastCtrl.OnSacredBeastCtrlInit(player, m_startParam.m_progress);
    }

    private void CreateShadow(PlayerCreateParam param, PlayerEntity owner, TSVector bornPos, WuXingBossParam? elements)
    {
        ActorEntityCreateData data = ActorEntityCreateData.CreateShadowPlayerCreateData(param, ActorEntitySide.SideAtk);
        data.SetBornPos(bornPos, TSVector.forward);
        if (Context.actorMgr.CreateActorEntity(data, false) is not ShadowPlayerEntity shadow)
            return;
        shadow.SetOwnerEntity(owner);
        if (elements != null)
            AddBuffs(shadow, elements.SpiritBuffList, elements.SpiritBuffCnt);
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
            if (Context.world.CircleCastQuick(
                    bornPos, pet.ConfigData.RuntimeCapusRadius, direction, out FP free, length, ActorEntityLayer.GetAllSceneColliderLayerMask()))
                way = direction * free;
        }
        pet.Position = bornPos + way;
        pet.SetOwnerEntity(owner);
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

    private void OnActorDie(ActorEntity actor)
    {
        if (actor.ActorType != ActorEntityType.eGamePlayer)
        {
            m_monsterMgr.OnActorDie(actor);
            return;
        }
        OnPlayerDie(actor);
    }

    /// <summary>Who has a life left stands up by himself; others are asked.</summary>
    protected void OnPlayerDie(ActorEntity actor)
    {
        BLogger.Info("player is died, Frame[{0}]", Context.battle.m_currFrameId);
        if (actor.ActorData.AutoReliveCnt < 1)
        {
            SendVisualEvent(EntityVisualEvent.LEVEL_SHOW_RELIVE, actor, true, false);
            return;
        }
        AutoReliveTimerData? data = GetAutoReliveTimerData(actor.ActorID);
        if (data == null)
            m_autoRelivePlayerTimerList.Add(data = new AutoReliveTimerData());
        data.SetValue(
            actor.ActorID, Context.timerMgr.CreateOnceTimer($"auto relive timer {actor.ActorID}", s_autoReliveDelay, () => AutoRelive(actor)));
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
