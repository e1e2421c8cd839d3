namespace BattleCore;

/// <summary>
/// Brings hordes wave by wave, each in batches. A wave ends with its time, and until then its dead may come again; or it
/// ends when all of its monsters are dead.
/// </summary>
public sealed class LevelYJSCMonsterMgr(BattleLevelLogic logic)
{
    private const int EndsByTime = 1;
    private const int EndsWhenClear = 2;
    private const int BossKind = 2;
    private const int EliteKind = 3;

    private static readonly object[] s_waveTypes = [0, 1, 2, 3, 4];

    private readonly Dictionary<ActorEntity, Living> m_monsters = [];
    private readonly List<List<LevelYJSCMonsterData>> m_waves = [];
    private readonly Stack<LevelYJSCMonsterData> m_remainMonsterDatas = [];
    private readonly Func<TSVector2, uint> m_evenWeight = _ => 100;
    private readonly Func<TSVector2, bool> m_noPutBack = _ => false;
    private FTimer? m_freshTimer;
    private FTimer? m_wavePerTimesTimer;
    private bool m_isEndToStop;

    /// <summary>A wave should have come while the only player lay there.</summary>
    private bool m_isWaveDue;
    private int m_endType;
    private int m_curWaveType;
    private int m_killedMonster;
    private int m_waveIndex;
    private int m_ofCurrentWave;

    // The wave that comes in batches.
    private uint m_batch;
    private uint m_lastBatch;
    private FP m_elapse;

    /// <summary>A live monster, and the wave that was running when it came.</summary>
    private readonly record struct Living(LevelYJSCMonsterData Data, int Wave);

    private BattleContext Context => logic.Context;
    private static BeastTideConfigMgr Tables => BeastTideConfigMgr.Instance;

    private BeastTideLevelWaveConfig? WaveRow(int wave) => Tables.GetBtLvlWaveCfgByLevelWaveID(logic.LevelID, (uint)wave);

    private bool IsBossOrElite => (BeastTideWaveType)m_curWaveType is BeastTideWaveType.BtBossWave or BeastTideWaveType.BtEliteWave;
    private List<LevelYJSCMonsterData> Wave => m_waves[m_waveIndex - 1];
    private bool Reloads => Wave[0].m_isCanReloadMon;

    /// <summary>In the tables, where waves without monsters leave gaps.</summary>
    private int WaveId(int index) => index >= 1 && index <= m_waves.Count ? m_waves[index - 1][0].m_monsterData.m_Wave : 0;

    public void Init(List<LevelYJSCMonsterData> monsters)
    {
        DestroyAll();
        m_waveIndex = 0;
        m_isEndToStop = false;
        m_isWaveDue = false;
        foreach (LevelYJSCMonsterData monster in monsters)
        {
            if (m_waves.Count == 0 || m_waves[^1][0].m_monsterData.m_Wave != monster.m_monsterData.m_Wave)
                m_waves.Add([]);
            m_waves[^1].Add(monster);
        }
        SendWaveInfoVisualEvent();
    }

    public void StartSpawn() => SpawnMonsterByWave();

    /// <summary>While the only player lies there. What should have come meanwhile comes when he stands again.</summary>
    public void SetForceToStopSpawn(bool isStop)
    {
        m_isEndToStop = isStop;
        if (m_isWaveDue && !isStop)
            SpawnMonsterByWave();
    }

    /// <summary>
    /// Asked every frame; it also calls the next wave when this one
    /// ends with its monsters. Those still to come count as alive.
    /// </summary>
    public bool CheckAllKilled()
    {
        if (!FTimer.IsNull(m_wavePerTimesTimer))
            return false;
        foreach (ActorEntity monster in m_monsters.Keys)
        {
            if (!monster.IsDestroyed && monster.BuffMgr.CanBeSelect())
                return false;
        }
        if (m_waveIndex >= m_waves.Count)
            return true;
        if (m_endType == EndsWhenClear)
            SpawnMonsterByWave();
        return false;
    }

    public void OnActorDie(ActorEntity actor)
    {
        if (!m_monsters.TryGetValue(actor, out Living dead))
            return;
        bool ofThisWave = dead.Wave == m_waveIndex;
        if (ofThisWave)
            m_ofCurrentWave--;
        if (ofThisWave && Reloads && !FTimer.IsNull(m_freshTimer))
            Spawn(dead.Data, true);
        if (
            !(ofThisWave && Reloads && FTimer.IsNull(m_freshTimer))
            && m_remainMonsterDatas.TryPop(out LevelYJSCMonsterData? held)
            && held.m_monsterData.m_Wave > dead.Data.m_monsterData.m_Wave
        )
            Spawn(held, false);
        if (m_endType == EndsWhenClear && ofThisWave && m_ofCurrentWave == 0 && FTimer.IsNull(m_wavePerTimesTimer))
            SpawnMonsterByWave();
        m_monsters.Remove(actor);
    }

    /// <summary>Only what players kill themselves is counted.</summary>
    public void OnActorKill(ActorEntity killer, ActorEntity victim)
    {
        if (killer.ActorType != ActorEntityType.eGamePlayer || victim.ActorType == ActorEntityType.eGamePlayer)
            return;
        m_killedMonster++;
        SendWaveInfoVisualEvent();
        victim.GetCmpt<AICmpt>()?.PauseAI();
    }

    public void DestroyAll()
    {
        m_monsters.Clear();
        m_waves.Clear();
        m_remainMonsterDatas.Clear();
        Context.timerMgr.DestroyTimer(ref m_freshTimer);
        Context.timerMgr.DestroyTimer(ref m_wavePerTimesTimer);
    }

    // ---- waves
    private void SpawnMonsterByWave()
    {
        m_isWaveDue = m_isEndToStop;
        if (m_isEndToStop || m_waveIndex >= m_waves.Count)
            return;
        m_waveIndex++;
        m_curWaveType = Tables.GetCurWaveType(logic.LevelID, (uint)WaveId(m_waveIndex));
        Warn();
        SpawnMonsters();
        SendWaveInfoVisualEvent();
    }

    private void SpawnMonsters()
    {
        m_ofCurrentWave = 0;
        m_remainMonsterDatas.Clear();
        (m_batch, m_lastBatch, m_elapse) = (1, Wave[^1].m_timesInCurWave, FP.Zero);
        Context.timerMgr.DestroyTimer(ref m_wavePerTimesTimer);
        m_wavePerTimesTimer = Context.timerMgr.CreateLoopTimer("BtWavePerTimesTimer", FP.EN1, BringBatch);
        logic.TriggerStartBattle();

        m_endType = WaveRow(WaveId(m_waveIndex))?.EndType ?? EndsByTime;
        Context.timerMgr.DestroyTimer(ref m_freshTimer);
        if (m_endType != EndsByTime)
            return;
        int wave = m_waveIndex;
        m_freshTimer = Context.timerMgr.CreateOnceTimer("RefreshMonster", Wave[0].m_refreshTime, () =>
        {
            m_freshTimer = null;
            if (m_waveIndex == wave)
                SpawnMonsterByWave();
        });
    }

    /// <summary>The field never holds more than a wave has monsters; bosses and elites come in any case.</summary>
    private void BringBatch()
    {
        m_elapse += FP.EN1;
        if (m_elapse < Wave[0].m_timesIntervalTime * (int)m_batch)
            return;
        foreach (LevelYJSCMonsterData entry in Wave)
        {
            if (entry.m_timesInCurWave != m_batch)
                continue;
            if (IsBossOrElite || m_monsters.Count < Wave.Count)
                Spawn(entry, false);
            else
                m_remainMonsterDatas.Push(entry);
        }
        if (++m_batch > m_lastBatch)
            Context.timerMgr.DestroyTimer(ref m_wavePerTimesTimer);
    }

    private void Spawn(LevelYJSCMonsterData entry, bool isReload)
    {
        MonsterData data = entry.m_monsterData;
        if (MonsterCfgMgr.Instance.GetMonsterCfg(data.m_Id) is not { } row)
            return;
        BeastTideWaveRefreshConfig? refresh = WaveRow(data.m_Wave) is { } wave ? Tables.GetBtRefreshCfgByLibID(wave.RefreshLibID) : null;
        int kind = refresh == null ? 0 : Tables.GetBtMonsterCfgListByLibID(refresh.MonsterLibID)?.MonsterType ?? 0;
        ActorEntity? monster = Context.actorMgr.CreateActorEntity(
            ActorEntityCreateData.CreateMonsterCreateData(CreateParam(entry, refresh, kind), ActorEntitySide.SideDef),
            false
        );
        if (monster == null)
            return;

        TSVector2 cell = isReload
            ? LevelBootyHelper.RandomItem(Context, entry.m_randomPosList, 1, m_evenWeight, m_noPutBack)[0]
            : data.m_Position;
        monster.SetScale(row.ModelScale);
        monster.transform.SetInitPos(logic.GetLogicInfo()!.ConvGridPosToMapPos(cell, true), TSVector.back);
        monster.Target = Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideAtk).Find(ActorEntityHelper.CanBeSelectAsTarget);
        if (monster is MonsterEntity beast)
        {
            beast.m_isElite = kind == EliteKind;
            if (refresh != null)
                beast.AddExtraBuffAndStartTimer(refresh.FuriousStartTime, refresh.FuriousBuffID, refresh.FuriousBuffGap);
        }
        if (monster.IsBoss() && Tables.GetBeastTideIntParam(BeastTideParam.BEAST_TIDE_POISONAREA_SKILL_ID) is not 0 and var skill)
            monster.SkillCaster?.PlaySkill((uint)skill);
        if (Context.start.m_customBossParam is { } boss)
            logic.AddBuffs(monster, boss.BuffList, boss.BuffCnt);
        m_monsters[monster] = new Living(entry, m_waveIndex);
        m_ofCurrentWave++;
    }

    private static MonsterCreateParam CreateParam(LevelYJSCMonsterData entry, BeastTideWaveRefreshConfig? refresh, int kind)
    {
        var param = new MonsterCreateParam
        {
            m_monsterID = entry.m_monsterData.m_Id,
            m_wave = entry.m_monsterData.m_Wave,
            m_isBoss = kind == BossKind,
            m_haveBeastTideData = true,
        };
        if (refresh != null)
        {
            (param.m_atkAddRate, param.m_hpAddRate) = (refresh.AtkRate, refresh.HpRate);
            (param.m_damageReduceRate, param.m_moveSpeed) = (refresh.DamageReduce, refresh.MoveSpeed);
        }
        BeastTideExtraData drop = param.m_beastTideExtraData;
        (drop.m_dropItemGroupID, drop.m_dropItemCount, drop.m_dropItemRatio) = (
            entry.m_dropItemGroupID,
            entry.m_dropItemCount,
            entry.m_dropItemRatio
        );
        return param;
    }

    // ---- what players hear of it
    private void SendWaveInfoVisualEvent()
    {
        if (logic.visual == null)
            return;
        var param = EntityVisualEventParam.CreateEventParam<LevelMonsterWaveParam>(EntityVisualEvent.LEVEL_SHOW_MONSTER_WAVE);
        param.waveCount = m_waves.Count;
        param.curWave = m_waveIndex;
        param.refreshTime = FP.Zero;
        param.killedMonsterCnt = m_killedMonster;
        param.isElite = m_curWaveType == (int)BeastTideWaveType.BtEliteWave;
        param.isBoss = m_curWaveType == (int)BeastTideWaveType.BtBossWave;
        logic.SendVisualEvent(EntityVisualEvent.LEVEL_SHOW_MONSTER_WAVE, param, true, false);
        logic.SendVisualEvent(EntityVisualEvent.LEVEL_BEAST_TIDE_CUR_WAVE_TYPE, s_waveTypes[m_curWaveType], true, false);
    }

    private void Warn()
    {
        if (
            m_curWaveType != (int)BeastTideWaveType.BtWarnWave
            || WaveRow(WaveId(m_waveIndex)) is not { } row
            || Tables.GetCurWaveType(logic.LevelID, (uint)WaveId(m_waveIndex + 1)) is not (not 0 and var next)
        )
            return;
        var param = EntityVisualEventParam.CreateEventParam<LevelWarningParam>(EntityVisualEvent.LEVEL_BEAST_TIDE_WAVE_WARNING);
        (param.isWarningBoss, param.displayTime) = (next == (int)BeastTideWaveType.BtBossWave, row.WaveTime);
        logic.SendVisualEvent(EntityVisualEvent.LEVEL_BEAST_TIDE_WAVE_WARNING, param, true, false);
    }
}
