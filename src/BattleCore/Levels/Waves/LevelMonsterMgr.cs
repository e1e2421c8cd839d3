/*
 * Runs the waves of a level from a ready list of monsters. Init sorts the list into m_dicMonsters;
 * then CheckAllkill, StartSpawn or the timer of the wave before calls SpawnMonsterByWave, which
 * raises m_waveIndex and leads through SpawnMonsters and CheckSpawnMonster to SpawnMonster.
 * SpawnMonsters ends in CheckNextWave, which sets the timer for the wave to follow. Where
 * m_library is not null, it adds strengths, scores, elite and boss notices and the boss's fury.
 * Init has to come first, since it also clears what an earlier run has left.
 */
namespace BattleCore;

/// <summary>
/// Brings the monsters of a level wave by wave: the next one when its time has come, or as soon as all are dead. The first
/// of several waits until a player has walked a third of the way.
/// </summary>
public sealed class LevelMonsterMgr : LevelMonsters
{
    private readonly LibraryWaves? m_library;
    private readonly BossFury m_fury;
    /// <summary>
    /// The keys run from 1 to m_waveCount and no list is empty, which lets CheckNextWave read the
    /// first entry of a wave without a check.
    /// </summary>
    private readonly Dictionary<int, List<LevelMonsterData>> m_dicMonsters = [];
    private readonly List<FTimer> m_spawnSamePosTimerList = [];
    private FTimer? m_freshTimer;
    private FTimer? m_CheckPosTimer;
    /// <summary>
    /// Waves called so far from this list. It goes past m_waveCount when the last wave's timer
    /// fires, so the end is tested with &gt;= and not with ==.
    /// </summary>
    private int m_waveIndex;
    private int m_waveCount;
    private int m_startWaveIndex;
    /// <summary>
    /// False while a wave has been called but waits for CheckPlayerPos. Without it CheckAllkill
    /// would take the still empty field for a beaten wave and call the next.
    /// </summary>
    private bool m_haveSpawned = true;

    public LevelMonsterMgr(BattleLevelLogic logic)
        : base(logic)
    {
        m_library = LibraryWaves.Of(logic);
        m_fury = new BossFury(logic);
    }

    /// <summary>In the secret realm, counted through all its maps.</summary>
    public int GetRealWaveIndex() => m_startWaveIndex + m_waveIndex;

    /// <summary>False when monsters were to come and none of them exists.</summary>
    /// <param name="miJingData">Where a run through the secret realm goes on.</param>
    public bool Init(List<LevelMonsterData> monsters, PlayerMiJIngData? miJingData)
    {
        m_waveIndex = 0;
        m_haveSpawned = true;
        // FillWaves and SendWave both count from this, so it is set before them. With 10 waves
        // behind the player, the table's wave 11 becomes wave 1 here.
        m_startWaveIndex = miJingData?.MiJingCurWave ?? 0;
        // Timers of an earlier run would otherwise put their monsters into the new one.
        DestroyAll();
        FillWaves(monsters);
        SendWave(0, FP.Zero);
        Logic.SendVisualEvent(EntityVisualEvent.LEVEL_MIJING_SCORE_CHANGE, miJingData?.MiJingScore ?? 0, false, false);
        return m_waveCount > 0 || monsters.Count == 0;
    }

    /// <summary>For modes that count down first.</summary>
    public void StartSpawn()
    {
        if (FTimer.IsNull(m_CheckPosTimer))
        {
            SpawnMonsterByWave();
            return;
        }
        // The first wave has been called already and only waits for a player. The wait is cut
        // short and the index stays, so no wave is skipped.
        Context.timerMgr.DestroyTimer(ref m_CheckPosTimer);
        SpawnMonsters();
    }

    /// <summary>Asked every frame; it also calls the next wave when nobody is left.</summary>
    public bool CheckAllkill()
    {
        if (!m_haveSpawned)
            return false;
        if (AnybodyLeft())
            return false;
        if (m_waveIndex >= m_waveCount)
            return true;
        if (m_library == null)
        {
            SpawnMonsterByWave();
            return false;
        }
        // Ordinary waves of these modes wait for their time.
        if (m_library.IsBoss(GetRealWaveIndex()))
        {
            // Where FuryEndsWithBoss is false, the repeats do not look at whether the boss is
            // dead, so they are ended here before the next wave.
            m_fury.Stop();
            SpawnMonsterByWave();
        }
        if (m_library.IsElite(GetRealWaveIndex()))
            SpawnMonsterByWave();
        return false;
    }

    public override void OnActorCreate(ActorEntity actor)
    {
        base.OnActorCreate(actor);
        if (actor.ActorType == ActorEntityType.eMonster)
            SendMonsterCount();
    }

    public override void OnActorDie(ActorEntity actor)
    {
        base.OnActorDie(actor);
        SendMonsterCount();
    }

    /// <summary>Kills are worth points where waves come from libraries.</summary>
    public override void OnActorkill(ActorEntity killer, ActorEntity victim)
    {
        if (m_library == null || !IsPaid(killer, victim))
            return;
        // The wave the victim came with counts, even if a later one is running. The current wave
        // stands in when the victim has no create parameters.
        int wave = victim.CreateData.m_monsterParam?.m_wave ?? GetRealWaveIndex();
        int key = wave - m_startWaveIndex;
        if (key > m_waveCount || !m_dicMonsters.TryGetValue(key, out List<LevelMonsterData>? entries))
            return;
        uint monsterId = victim.CreateData.m_monsterID;
        LibraryWave? row = m_library.Find(wave);
        // Only kinds that stand in the wave's own list score; other victims are paid 0 points. A
        // score of 10 at a rate of 1.5 pays 15, and without a row the rate is 1.
        int points = entries.Exists(entry => entry.m_monsterData.m_Id == monsterId) ? m_library.KillScore(row?.Library ?? 0, monsterId) : 0;
        Pay(killer, (points * (row?.KillScoreRate ?? FP.One)).AsInt());
    }

    public void DestroyAll()
    {
        m_monsters.Clear();
        Context.timerMgr.DestroyTimer(ref m_freshTimer);
        Context.timerMgr.DestroyTimer(ref m_CheckPosTimer);
        foreach (FTimer timer in m_spawnSamePosTimerList)
            Context.timerMgr.DestroyTimer(timer);
        m_spawnSamePosTimerList.Clear();
        m_fury.Stop();
    }

    /// <summary>Waves count from 1 without gaps. Monsters that the tables lack leave none behind.</summary>
    private void FillWaves(List<LevelMonsterData> monsters)
    {
        m_dicMonsters.Clear();
        // Sorted, so that the new numbers keep the order of the table: waves 1, 3 and 4 become 1,
        // 2 and 3, and each one that moved is logged.
        var waves = new SortedDictionary<int, List<LevelMonsterData>>();
        foreach (LevelMonsterData monster in monsters)
        {
            MonsterData data = monster.m_monsterData;
            if (MonsterCfgMgr.Instance.GetMonsterCfg(data.m_Id) == null)
            {
                BLogger.Warning("level {0}: there is no monster {1}, wave {2} comes without it", Logic.LevelID, data.m_Id, data.m_Wave);
                continue;
            }
            if (!waves.TryGetValue(data.m_Wave - m_startWaveIndex, out List<LevelMonsterData>? wave))
                waves.Add(data.m_Wave - m_startWaveIndex, wave = []);
            wave.Add(monster);
        }
        foreach ((int number, List<LevelMonsterData> wave) in waves)
        {
            m_dicMonsters.Add(m_dicMonsters.Count + 1, wave);
            if (number != m_dicMonsters.Count)
                BLogger.Warning("level {0}: wave {1} comes as number {2}", Logic.LevelID, number, m_dicMonsters.Count);
        }
        m_waveCount = m_dicMonsters.Count;
    }

    private void SpawnMonsterByWave()
    {
        m_waveIndex++;
        if (m_waveIndex > m_waveCount)
            return;
        m_haveSpawned = false;
        // The wait for a player holds only for the first of at least two waves, and only in modes
        // without a library.
        if (m_library != null || m_waveIndex > 1 || m_waveCount < 2)
            SpawnMonsters();
        else
            m_CheckPosTimer = Context.timerMgr.CreateLoopFrameTimer("Check Spawn Monster", CheckPlayerPos);
    }

    /// <summary>
    /// Runs every frame until one player is far enough; the others need not follow. On a map 12
    /// cells high he has to be beyond 4, and exactly 4 is not enough.
    /// </summary>
    private void CheckPlayerPos()
    {
        LevelLogicInfo info = Logic.GetLogicInfo()!;
        FP third = info.GetMapSize().y / 3;
        foreach (ActorEntity player in Context.actorMgr.GetPlayerEntityList())
        {
            if (info.ConvMapPosToGridPos(player.Position).y <= third)
                continue;
            SpawnMonsters();
            Context.timerMgr.DestroyTimer(ref m_CheckPosTimer);
            return;
        }
    }

    private void SpawnMonsters()
    {
        m_haveSpawned = true;
        if (m_dicMonsters.TryGetValue(m_waveIndex, out List<LevelMonsterData>? wave))
        {
            foreach (LevelMonsterData entry in wave)
                CheckSpawnMonster(entry);
            Logic.TriggerStartBattle();
        }
        CheckNextWave(wave);
    }

    private void CheckSpawnMonster(LevelMonsterData entry)
    {
        // Bosses and elites do not queue: each place gives one monster at once, whatever
        // m_spawnSamePosMonNum says.
        bool isSpecial = m_library != null && (m_library.IsBoss(GetRealWaveIndex()) || m_library.IsElite(GetRealWaveIndex()));
        if (entry.m_spawnSamePosMonNum <= 1 || isSpecial)
        {
            SpawnMonster(entry);
            return;
        }
        int spawned = 0;
        // Declared ahead of the call because the callback has to name the very timer it destroys.
        FTimer timer = null!;
        timer = Context.timerMgr.CreateLoopTimer("spawnSamePosMonster timer", entry.m_spawnMonNumSamePosTime, () =>
        {
            // For 3 monsters, ticks 1 to 3 bring one each and tick 4 destroys the timer. The first
            // monster waits for a tick as well.
            if (++spawned <= entry.m_spawnSamePosMonNum)
                SpawnMonster(entry);
            else
                Context.timerMgr.DestroyTimer(timer);
        });
        m_spawnSamePosTimerList.Add(timer);
    }

    private void SpawnMonster(LevelMonsterData entry)
    {
        MonsterData data = entry.m_monsterData;
        uint id = data.m_Id;
        // The first start parameter that is set replaces the monster of the table. FillWaves has
        // checked only the table's own id, so the row is looked up again below.
        if (m_library == null)
            id = Context.start.m_xianYuanStartParam?.MonsterID
                ?? Context.start.m_mhzbStartParam?.MonsterID
                ?? Context.start.m_leagueBossStartParam?.MonsterID
                ?? id;
        MonsterCfg? row = MonsterCfgMgr.Instance.GetMonsterCfg(id);
        if (row == null)
        {
            BLogger.Warning("there is no monster {0}", id);
            return;
        }
        // A monster refused here still uses up its turn in the queue and is not made up for later.
        if (m_library != null && !m_library.HasRoomFor(row, m_monsters.Count))
            return;
        ActorEntityCreateData createData =
            m_library == null
                ? ActorEntityCreateData.CreateMonsterCreateData(id, ActorEntitySide.SideDef)
                : ActorEntityCreateData.CreateMonsterCreateData(m_library.CreateParam(id, data.m_Wave), ActorEntitySide.SideDef);
        if (Create(createData, row, data.m_Position) is not { } monster)
            return;
        if (m_library != null)
            Announce(monster, id);
        if (m_waveCount > 1)
            AddWaveBuffs(monster);
        if (Context.start.m_customBossParam is { } boss)
            Logic.AddBuffs(monster, boss.BuffList, boss.BuffCnt);
    }

    private void Announce(ActorEntity monster, uint monsterId)
    {
        int wave = GetRealWaveIndex();
        if (m_library!.IsBoss(wave) && m_library.Find(wave) is { } row)
        {
            m_fury.Start(monster, row, m_library.FuryEndsWithBoss);
            Logic.SendVisualEvent(EntityVisualEvent.LEVEL_MIJING_TIPS_CHANGE, MiJingTipsType.ShowBossTipsType, false, false);
        }
        if (m_library.IsElite(wave, monsterId))
            Logic.SendVisualEvent(EntityVisualEvent.LEVEL_MIJING_TIPS_CHANGE, MiJingTipsType.ShowEliteTipsType, false, false);
    }

    private void CheckNextWave(List<LevelMonsterData>? wave)
    {
        // A wave that was called early finds the timer of the wave before still running. It has to
        // go before the field is overwritten, or nothing could stop it any more.
        Context.timerMgr.DestroyTimer(ref m_freshTimer);
        int index = m_waveIndex;
        FP time = wave?[0].m_refreshTime ?? FP.Zero;
        m_freshTimer = Context.timerMgr.CreateOnceTimer("Refresh Monster", time, () =>
        {
            m_freshTimer = null;
            // Acts only if no other call has raised the index since this timer was set, so a wave
            // is not called twice.
            if (m_waveIndex == index)
                SpawnMonsterByWave();
        });
        SendWave(m_waveCount, index == m_waveCount ? FP.Zero : time);
        // The wave is noted when it begins, not when it is beaten.
        m_library?.KeepMaxWave(Logic.GetBattleLogicData(), GetRealWaveIndex());
    }

    private void SendWave(int waveCount, FP refreshTime)
    {
        var param = EntityVisualEventParam.CreateEventParam<LevelMonsterWaveParam>(EntityVisualEvent.LEVEL_SHOW_MONSTER_WAVE);
        param.waveCount = waveCount;
        param.curWave = GetRealWaveIndex();
        param.refreshTime = refreshTime;
        param.isBoss = m_library != null && m_library.IsBoss(GetRealWaveIndex());
        // Init sends a count of 0 before the first wave has come; no elite is reported then.
        param.isElite = m_library != null && waveCount > 0 && m_library.IsElite(GetRealWaveIndex());
        Logic.SendVisualEvent(EntityVisualEvent.LEVEL_SHOW_MONSTER_WAVE, param, true, false);
    }

    private void SendMonsterCount()
    {
        if (m_library != null)
            Logic.SendVisualEvent(EntityVisualEvent.LEVEL_MIJING_REMAIN_MONSTER_CNT, m_monsters.Count, false, false);
    }
}
