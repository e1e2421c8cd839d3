namespace BattleCore;

/// <summary>
/// Brings the monsters of a level wave by wave: the next one when its time has come, or as soon as all are dead. The first
/// of several waits until a player has walked a third of the way.
/// </summary>
public sealed class LevelMonsterMgr(BattleLevelLogic ownLogic)
{
    /// <summary>On every monster of a level with several waves.</summary>
    private const int FirstWaveBuff = 90001;
    private const int SecondWaveBuff = 90002;

    private readonly List<ActorEntity> m_monsters = [];
    private readonly Dictionary<int, List<LevelMonsterData>> m_dicMonsters = [];
    private readonly List<FTimer> m_spawnSamePosTimerList = [];
    private FTimer? m_freshTimer;
    private FTimer? m_CheckPosTimer;
    private int m_waveIndex;
    private int m_waveCount;
    private bool m_haveSpawned = true;
    private bool m_hasSendStartBattleEvent;

    private BattleContext Context => ownLogic.Context;

    public int GetRealWaveIndex() => m_waveIndex;

    public void Init(List<LevelMonsterData> monsters)
    {
        m_waveIndex = 0;
        m_haveSpawned = true;
        DestroyAll();
        m_dicMonsters.Clear();
        foreach (LevelMonsterData monster in monsters)
        {
            if (!m_dicMonsters.TryGetValue(monster.m_monsterData.m_Wave, out List<LevelMonsterData>? wave))
                m_dicMonsters.Add(monster.m_monsterData.m_Wave, wave = []);
            wave.Add(monster);
        }
        m_waveCount = m_dicMonsters.Count;
        SendWave(0, FP.Zero);
        ownLogic.SendVisualEvent(EntityVisualEvent.LEVEL_MIJING_SCORE_CHANGE, 0, false, false);
    }

    /// <summary>Asked every frame; it also calls the next wave when nobody is left.</summary>
    public bool CheckAllkill()
    {
        if (!m_haveSpawned)
            return false;
        foreach (ActorEntity monster in m_monsters)
        {
            if (monster.BuffMgr != null && monster.BuffMgr.CanBeSelect())
                return false;
        }
        if (m_waveIndex >= m_waveCount)
            return true;
        SpawnMonsterByWave();
        return false;
    }

    public void OnActorCreate(ActorEntity actor)
    {
        if (actor.ActorType == ActorEntityType.eMonster)
            m_monsters.Add(actor);
    }

    public void OnActorDie(ActorEntity actor) => m_monsters.Remove(actor);

    public void DestroyAll()
    {
        m_monsters.Clear();
        Stop(ref m_freshTimer);
        Stop(ref m_CheckPosTimer);
        foreach (FTimer timer in m_spawnSamePosTimerList)
            Context.timerMgr.DestroyTimer(timer);
        m_spawnSamePosTimerList.Clear();
    }

    private void Stop(ref FTimer? timer)
    {
        Context.timerMgr.DestroyTimer(timer);
        timer = null;
    }

    private void SpawnMonsterByWave()
    {
        m_waveIndex++;
        if (m_waveIndex > m_waveCount)
            return;
        m_haveSpawned = false;
        if (m_waveIndex > 1 || m_waveCount < 2)
            SpawnMonsters();
        else
            m_CheckPosTimer = Context.timerMgr.CreateLoopFrameTimer("Check Spawn Monster", CheckPlayerPos);
    }

    private void CheckPlayerPos()
    {
        LevelLogicInfo info = ownLogic.GetLogicInfo()!;
        FP third = info.GetMapSize().y / 3;
        foreach (ActorEntity player in Context.actorMgr.GetPlayerEntityList())
        {
            if (info.ConvMapPosToGridPos(player.Position).y <= third)
                continue;
            SpawnMonsters();
            Stop(ref m_CheckPosTimer);
            return;
        }
    }

    private void SpawnMonsters()
    {
        m_haveSpawned = true;
        if (m_dicMonsters.TryGetValue(m_waveIndex, out List<LevelMonsterData>? wave))
        {
            foreach (LevelMonsterData entry in wave)
                StartEntry(entry);
            TriggerStartBattle();
        }
        CheckNextWave(wave);
    }

    private void StartEntry(LevelMonsterData entry)
    {
        if (entry.m_spawnSamePosMonNum <= 1)
        {
            SpawnMonster(entry);
            return;
        }
        int spawned = 0;
        FTimer timer = null!;
        timer = Context.timerMgr.CreateLoopTimer("spawnSamePosMonster timer", entry.m_spawnMonNumSamePosTime, () =>
        {
            if (++spawned <= entry.m_spawnSamePosMonNum)
                SpawnMonster(entry);
            else
                Context.timerMgr.DestroyTimer(timer);
        });
        m_spawnSamePosTimerList.Add(timer);
    }

    private void TriggerStartBattle()
    {
        if (m_hasSendStartBattleEvent)
            return;
        m_hasSendStartBattleEvent = true;
        int count = 0;
        foreach (ActorEntity player in Context.actorMgr.GetPlayerEntityList())
            player.SkillCaster?.RepeatTriggerMgr.TriggerStartBattle(ref count);
    }

    private void SpawnMonster(LevelMonsterData entry)
    {
        if (MonsterCfgMgr.Instance.GetMonsterCfg(entry.m_monsterData.m_Id) == null)
            return;
        uint id = Context.m_xianYuanStartParam?.MonsterID
            ?? Context.m_mhzbStartParam?.MonsterID
            ?? Context.m_leagueBossStartParam?.MonsterID
            ?? entry.m_monsterData.m_Id;
        MonsterCfg? row = MonsterCfgMgr.Instance.GetMonsterCfg(id);
        if (row == null)
            return;
        ActorEntity? monster = Context.actorMgr.CreateActorEntity(
            ActorEntityCreateData.CreateMonsterCreateData(id, ActorEntitySide.SideDef), false);
        if (monster == null)
            return;

        monster.SetScale(row.ModelScale);
        monster.transform.SetInitPos(ownLogic.GetLogicInfo()!.ConvGridPosToMapPos(entry.m_monsterData.m_Position, true), TSVector.back);
        monster.Target = Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideAtk).Find(ActorEntityHelper.CanBeSelectAsTarget);
        if (m_waveCount > 1)
        {
            monster.BuffMgr.AddBuff(FirstWaveBuff, null, false, 0);
            monster.BuffMgr.AddBuff(SecondWaveBuff, null, false, 0);
        }
        if (Context.m_customBossParam is { } boss)
            ownLogic.AddBuffs(monster, boss.BuffList, boss.BuffCnt);
    }

    private void CheckNextWave(List<LevelMonsterData>? wave)
    {
        Stop(ref m_freshTimer);
        int index = m_waveIndex;
        FP time = wave?[0].m_refreshTime ?? FP.Zero;
        m_freshTimer = Context.timerMgr.CreateOnceTimer("Refresh Monster", time, () =>
        {
            m_freshTimer = null;
            if (m_waveIndex == index)
                SpawnMonsterByWave();
        });
        SendWave(m_waveCount, index == m_waveCount ? FP.Zero : time);
    }

    private void SendWave(int waveCount, FP refreshTime)
    {
        var param = EntityVisualEventParam.CreateEventParam<LevelMonsterWaveParam>(EntityVisualEvent.LEVEL_SHOW_MONSTER_WAVE);
        param.waveCount = waveCount;
        param.curWave = m_waveIndex;
        param.refreshTime = refreshTime;
        param.isBoss = false;
        param.isElite = false;
        ownLogic.SendVisualEvent(EntityVisualEvent.LEVEL_SHOW_MONSTER_WAVE, param, true, false);
    }
}
