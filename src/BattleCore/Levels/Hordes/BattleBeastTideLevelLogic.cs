namespace BattleCore;

/// <summary>
/// Players hold out against hordes until the time is over or the last wave is dead. What falls leaves orbs behind, which
/// raise their level, and each level lets them choose a skill.
/// </summary>
public sealed class BattleBeastTideLevelLogic : ModeLogic
{
    private readonly List<TSVector2> m_tempList = [];
    private readonly LevelExpCalc m_levelExpCalc;
    private readonly LevelYJSCMonsterMgr m_waves;
    private readonly BeastTideCollectItemMgr m_collectItemMgr;
    private readonly BeastTideLevelRandomSkillCtrl m_randomSkillCtrl;
    private FTimer? m_freshTimer;
    private uint m_maxSkillLv;

    public BattleBeastTideLevelLogic(BattleContext context)
        : base(context)
    {
        m_levelLogicType = LevelLogicType.YiJieShouChao;
        m_levelExpCalc = new LevelExpCalc(this);
        m_waves = new LevelYJSCMonsterMgr(this);
        m_collectItemMgr = new BeastTideCollectItemMgr(this);
        m_randomSkillCtrl = new BeastTideLevelRandomSkillCtrl(this);
    }

    public BattleBeastTidePlayerData SelfBattleData => GetBattleLogicData().m_battleBeastTideLevelData;
    private static BeastTideConfigMgr Tables => BeastTideConfigMgr.Instance;

    public override LevelExpCalc GetExpCalc() => m_levelExpCalc;

    public override BeastTideCollectItemMgr GetBeastTideCollectMgr() => m_collectItemMgr;

    public override BeastTideLevelRandomSkillCtrl GetBeastTideRandomSkillCtrl() => m_randomSkillCtrl;

    public override LevelEventParam? OfferTo(ulong roleId) => m_randomSkillCtrl.OfferTo(roleId);

    public override void CollectItem(ActorEntity actor, int num, uint[] types) => m_collectItemMgr.CollectItem(actor, num, types);

    public override bool CheckActorCanCollectBeastTide(ActorEntity actorEntity, BeastTideCollectItemEntity collectItemEntity) =>
        collectItemEntity != null && actorEntity is PlayerEntity { IsDestroyed: false };

    public override bool GetFreePosForCollectItem(out TSVector2 freePos)
    {
        List<TSVector2> cells = m_tempList;
        m_info.GetEmptyPosList(ref cells!);
        freePos = cells.Count == 0 ? TSVector2.zero : cells[Context.random.Next(0, cells.Count - 1)];
        return cells.Count > 0;
    }

    public override bool OnInit()
    {
        m_levelExpCalc.Init(OnExpChange);
        m_maxSkillLv = (uint)Tables.GetBeastTideIntParam(BeastTideParam.BEAST_TIDE_MAX_SKILL_LV);
        Context.actorMgr.OnActorReliveAction += OnActorRelive;
        Context.actorMgr.OnActorKillAction += (killer, victim, _) => m_waves.OnActorKill(killer, victim);
        GetBattleLogicData().HaveYiJieShouChao = true;
        return base.OnInit();
    }

    public override bool OnStart()
    {
        StartTimeLimit();
        if (LoadMap() == null)
            return false;
        if (GetLevelMonsterDatas() is not { } monsters)
        {
            // Nobody to fight would be a victory.
            BLogger.EditorFatal("none of the waves of level {0} has monsters", m_levelID);
            return false;
        }
        m_waves.Init(monsters);
        m_collectItemMgr.Init();
        m_randomSkillCtrl.Init(SendVisualEvent);
        for (int i = 0; i < m_startParam.GetPlayerCnt(); i++)
            AddPlayer(m_startParam.GetPlayerParam(i), i);

        int prepare = Tables.GetBeastTideIntParam(BeastTideParam.PREPARE_TIME);
        SendVisualEvent(EntityVisualEvent.LEVEL_SHOW_BEGIN_COUNT_DOWN, prepare, true, false);
        m_freshTimer = Context.timerMgr.CreateOnceTimer("BeastTideStartBattleTimer", prepare, () =>
        {
            m_freshTimer = null;
            m_waves.StartSpawn();
        });
        return true;
    }

    /// <summary>While nobody stands, nothing moves either.</summary>
    public override void OnUpdate()
    {
        base.OnUpdate();
        if (!AnyPlayerAlive())
            return;
        m_collectItemMgr.OnUpdate();
        if (!Context.IsBattleFinish)
            m_randomSkillCtrl.OnUpdate();
    }

    /// <summary>Nobody has held out who lies there when the time is over.</summary>
    public override void OnAfterBattleWin()
    {
        m_collectItemMgr.OnLevelEndCollectItem();
        SendVisualEvent(EntityVisualEvent.LEVEL_ALL_KILLED, AnyPlayerAlive(), true, false);
    }

    public override void OnDestroy()
    {
        GetBattleLogicData().Reset();
        m_waves.DestroyAll();
        m_collectItemMgr.DestroyAll();
        Context.timerMgr.DestroyTimer(ref m_freshTimer);
        base.OnDestroy();
    }

    // ---- what players choose
    public override void TriggerRandomSkillEvent(ulong roleID) =>
        m_randomSkillCtrl.RequestRandomSkill(roleID, new RandomSkillParam { Type = RandomSkillEventType.RandomSkillNormal });

    public override void SelectClientRandomSkill(ActorEntity actor, uint gid, int skillId)
    {
        if (actor is not PlayerEntity player || !m_randomSkillCtrl.CheckSkillEvent(player.m_roleId, gid, skillId, true))
            return;
        ClientLearnSkill(player.m_roleId, skillId);
        m_randomSkillCtrl.CheckWaitingList(player.m_roleId);
    }

    public override void ClientReRandomSkill(ActorEntity actor, uint gid)
    {
        if (actor is not PlayerEntity player)
            return;
        if (m_randomSkillCtrl.CheckReRandomSkillEvent(player.m_roleId, gid))
            TriggerRandomSkillEvent(player.m_roleId);
        else
            BLogger.Warning("ClientReRandomSkill error! name:{0}, get gid:{1}", player.GetActorName(), gid);
    }

    public override void ClientLearnSkill(ulong roleId, int skillId)
    {
        LearnSkill(roleId, (uint)skillId);
        SendVisualEvent(EntityVisualEvent.LEVEL_PLAYER_LEARN_SKILL, new LearnSkillParam(roleId, skillId, false), false, false);
    }

    public override void SyncPlayerSkill(ulong roleID, uint skillID)
    {
        if (FindPlayerAfterBattle(roleID) != null)
            LearnSkill(roleID, skillID);
    }

    /// <summary>A skill that acts by itself takes the place of its lower level; those that change the attack add up.</summary>
    private void LearnSkill(ulong roleId, uint skillId)
    {
        if (Context.actorMgr.FindPlayerEntityByRoleId(roleId) is not { } player)
            return;
        player.LearnSkill(skillId);
        player.SkillCaster?.m_subSkillMgr?.ApplyAllSubSkill();

        BeastTideSkillConfig row = Tables.GetSkillCfgByLibID(skillId);
        if (
            row.SkillLv < 2
            || Tables.GetSkillCfgByNoAndLv(row.SkillNo, Math.Min(row.SkillLv, m_maxSkillLv) - 1) is not { } lower
            || SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(lower.RandomSkillLibID)
                is not { Type: (byte)RandomSkillType.AttachSkillIDType }
        )
            return;
        player.ForgetLibrarySkill(lower.RandomSkillLibID);
        SendVisualEvent(
            EntityVisualEvent.LEVEL_BEAST_TIDE_REMOVE_SKILL,
            new LearnSkillParam(roleId, (int)lower.RandomSkillLibID, false),
            false,
            false
        );
    }

    // ---- the start
    private void AddPlayer(PlayerCreateParam param, int index)
    {
        if (CreatePlayer(param, GetBornPos(index)) is { } player)
        {
            player.ChangeMainSkill(Tables.GetReplaceOriginSkillId(player.m_weaponType), null, null);
            Appear(player);
        }
        SelfBattleData.BattleBeastTidePlayerInfo[param.roleId] = new BattleBeastTideInfo(1);
    }

    private TSVector GetBornPos(int index)
    {
        int library = Tables.GetBeastTideIntParam(
            index == 0 ? BeastTideParam.PLAYERA_SPAWNPOS_LIB_ID : BeastTideParam.PLAYERB_SPAWNPOS_LIB_ID
        );
        TSVector2 cell = Tables.GetBtSpawnPosCfgByLibID((uint)library) is [var first, ..]
            ? new TSVector2(first.Column, first.Row)
            : TSVector2.zero;
        return m_info.ConvGridPosToMapPos(cell, true);
    }

    /// <summary>
    /// All that will come, in batches that share the cells drawn for them. Null when waves are named and none has monsters.
    /// </summary>
    private List<LevelYJSCMonsterData>? GetLevelMonsterDatas()
    {
        var result = new List<LevelYJSCMonsterData>();
        List<BeastTideLevelWaveConfig> waves = Tables.GetBtLvlWaveCfgListByLvlId(m_levelID) ?? [];
        foreach (BeastTideLevelWaveConfig wave in waves)
        {
            if (Tables.GetBtRefreshCfgByLibID(wave.RefreshLibID) is not { } refresh)
                continue;
            if (Tables.GetBtMonsterCfgListByLibID(refresh.MonsterLibID) is not { } monster)
                return null;
            AddWave(result, wave, refresh, monster);
        }
        return result.Count > 0 || waves.Count == 0 ? result : null;
    }

    /// <summary>Each full batch draws the cells of the next, also the last: the draws are part of every record.</summary>
    private void AddWave(
        List<LevelYJSCMonsterData> result,
        BeastTideLevelWaveConfig wave,
        BeastTideWaveRefreshConfig refresh,
        BeastTideMonsterLibConfig monster
    )
    {
        List<BeastTideSpawnPosConfig> places = Tables.GetBtSpawnPosCfgByLibID(refresh.SpawnPosLibID) ?? [];
        List<BeastTideSpawnPosConfig> Draw() =>
            LevelBootyHelper.RandomItem(Context, places, refresh.SingleRefreshNum, row => row.Weight, _ => false);

        List<BeastTideSpawnPosConfig> drawn = Draw();
        var cells = new List<TSVector2>();
        uint batch = 1;
        for (uint n = 0; n < refresh.MonsterTotalNum && drawn.Count > 0; n++)
        {
            // A library with fewer places than a batch has monsters lets some of them come from the same one.
            BeastTideSpawnPosConfig place = drawn[cells.Count % drawn.Count];
            var cell = new TSVector2(place.Column, place.Row);
            cells.Add(cell);
            result.Add(
                new LevelYJSCMonsterData
                {
                    m_monsterData = new MonsterData
                    {
                        m_Id = monster.MonsterID,
                        m_Wave = (int)wave.WaveID,
                        m_Position = cell,
                    },
                    m_randomPosList = cells,
                    m_isCanReloadMon = refresh.IsNeedReload == 1,
                    m_timesInCurWave = batch,
                    m_timesIntervalTime = Tables.GetBeastTideFloatParam(BeastTideParam.MONSTER_REFRESH_TIME),
                    m_refreshTime = wave.WaveTime,
                    m_dropItemGroupID = monster.MonsterDropAssembly,
                    m_dropItemCount = monster.MonsterDropCnt,
                    m_dropItemRatio = (int)monster.MonsterDropRate,
                }
            );
            if ((n + 1) % refresh.SingleRefreshNum != 0)
                continue;
            batch++;
            drawn = Draw();
            cells = [];
        }
    }

    // ---- the fight
    protected override bool IsWon() => m_waves.CheckAllKilled();

    protected override void OnOtherDie(ActorEntity actor)
    {
        m_waves.OnActorDie(actor);
        m_collectItemMgr.OnActorDie(actor);
    }

    protected override void OnPlayerDie(ActorEntity player)
    {
        base.OnPlayerDie(player);
        if (!Context.actorMgr.IsMultiPlayer())
            m_waves.SetForceToStopSpawn(true);
    }

    private void OnActorRelive(ActorEntity actor)
    {
        if (actor is not PlayerEntity player)
            return;
        m_waves.SetForceToStopSpawn(false);
        TriggerRandomSkillEvent(player.m_roleId);
    }

    private void OnExpChange(ActorEntity actor, ExpParam param)
    {
        if (SelfBattleData.BattleBeastTidePlayerInfo.TryGetValue(param.roleId, out BattleBeastTideInfo? info))
        {
            info.Level = param.newLv;
            info.Exp = param.newExp;
        }
        SendVisualEvent(EntityVisualEvent.LEVEL_BEAST_TIDE_EXP_CHANGE, param, false, false);
        for (int level = param.oldLv; level < param.newLv; level++)
            TriggerRandomSkillEvent(param.roleId);
    }
}
