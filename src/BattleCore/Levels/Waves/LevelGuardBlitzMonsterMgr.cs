/*
 * Draws all waves of a guard blitz beforehand and lets them in one by one. Init fills m_waves,
 * where each wave groups its monsters into gates by cell. CheckAllkill, or the timer in
 * m_freshTimer, then calls StartNextWave, which opens the gates: the first monster of each comes
 * at once, the others follow on a timer of their own. Each monster carries its wave's ID, by which
 * OnActorkill finds the score rate. Init has to run before CheckAllkill, which takes an empty list
 * of waves for a finished fight.
 */
namespace BattleCore;

/// <summary>The waves of a guard blitz. The next one comes when its time has come, or as soon as nobody is left.</summary>
public sealed class LevelGuardBlitzMonsterMgr(BattleLevelLogic logic) : LevelMonsters(logic)
{
    /// <summary>One cell of a wave: its monsters come out one after another.</summary>
    private sealed record Gate(TSVector2 Cell, List<MonsterCfg> Monsters);

    private sealed record Wave(GuardBlitzMonsterConfig Row, List<Gate> Gates);

    private readonly List<Wave> m_waves = [];
    /// <summary>
    /// Keyed by the gate's position in its wave, not by its cell. An entry means that monsters are
    /// still to come, so CheckAllkill does not call the field clear while one is left.
    /// </summary>
    private readonly Dictionary<int, FTimer> m_spawnSamePosTimerDic = [];
    private FTimer? m_freshTimer;

    /// <summary>Counted from 1; 0 before the first.</summary>
    private int m_waveIndex;

    private static GuardBlitzConfigMgr Tables => GuardBlitzConfigMgr.Instance;

    /// <summary>Draws all waves. False when nobody comes.</summary>
    public bool Init()
    {
        List<GuardBlitzBornPosConfig> cells = Tables.GetBornPosConfigList(GuardBlitzBornPosType.GuardBlitzMonsterPosType) ?? [];
        foreach (GuardBlitzMonsterConfig row in Tables.GetGuardBlitzMonsterCfgList(Context.start.m_guardBlitzParam?.Difficult ?? 1) ?? [])
        {
            List<GuardBlitzMonsterLibraryConfig> library = Tables.GetGuardBlitzMonsterLibraryCfg(row.MonsterLibraryID) ?? [];
            // A row without cells or library makes no wave at all, so it does not count in the
            // total that TellWave sends.
            if (cells.Count == 0 || library.Count == 0)
                continue;
            var wave = new Wave(row, []);
            for (int i = 0; i < row.RefreshMoneterNum; i++)
                Draw(wave, cells, library);
            if (wave.Gates.Count > 0)
                m_waves.Add(wave);
        }
        Logic.SendVisualEvent(EntityVisualEvent.LEVEL_GUARD_BLITZ_SCORE_CHANGE, 0, false, false);
        return m_waves.Count > 0;
    }

    /// <summary>Asked every frame; it also calls the next wave.</summary>
    public bool CheckAllkill()
    {
        if (AnybodyLeft() || m_spawnSamePosTimerDic.Count > 0)
            return false;
        if (m_waveIndex >= m_waves.Count)
            return true;
        StartNextWave();
        return false;
    }

    /// <summary>Somebody stands at the lower edge.</summary>
    public bool CheckGoIntoEndPos()
    {
        // The ray starts at the monster's position, so the walk radius is added to make the
        // distance count from the edge of its body.
        FP reach = ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.GuardBlitzEndPosDist);
        foreach (ActorEntity monster in m_monsters)
        {
            if (
                Context.world.Raycast(
                    monster.Position,
                    TSVector.back,
                    monster.ConfigData.m_walkRadius + reach,
                    ActorEntityLayer.GetMonsterEndPosColliderLayerMask(),
                    out _
                )
            )
                return true;
        }
        return false;
    }

    public override void OnActorkill(ActorEntity killer, ActorEntity victim)
    {
        if (!IsPaid(killer, victim))
            return;
        // The victim tells which wave it came with. The current wave would be wrong here, because
        // monsters of an earlier one may still live when the next has begun.
        int number = victim.CreateData.m_monsterParam?.m_wave ?? 0;
        if (m_waves.Find(wave => wave.Row.WaveID == number)?.Row is not { } row)
            return;
        int points = Tables.GetGuardBlitzMonsterLibraryCfg(row.MonsterLibraryID, victim.CreateData.m_monsterID)?.KillScore ?? 0;
        // A pet's kill is credited to its owner, or to the pet itself when it has none.
        Pay(killer.ActorType == ActorEntityType.ePet ? killer.GetOwnerEntity() ?? killer : killer, (points * row.KillScoreRate).AsInt());
    }

    public void DestroyAll()
    {
        m_monsters.Clear();
        Context.timerMgr.DestroyTimer(ref m_freshTimer);
        // A queue that kept its timer would go on creating monsters after the level has been
        // cleared.
        foreach (FTimer timer in m_spawnSamePosTimerDic.Values)
            Context.timerMgr.DestroyTimer(timer);
        m_spawnSamePosTimerDic.Clear();
    }

    /// <summary>
    /// Adds one monster at most. Cells have equal chances, monsters go by RefreshWeight; a draw
    /// that finds no monster is lost and not repeated. Draws that hit the same cell share a gate:
    /// cells A, B, A give A a queue of two and B a single monster.
    /// </summary>
    private void Draw(Wave wave, List<GuardBlitzBornPosConfig> cells, List<GuardBlitzMonsterLibraryConfig> library)
    {
        GuardBlitzBornPosConfig place = LevelBootyHelper.RandomItem(Context, cells, 1, _ => 100, _ => true)[0];
        var cell = new TSVector2(place.Column, place.Row);
        if (
            LevelBootyHelper.RandomItem(Context, library, 1, row => row.RefreshWeight, _ => true) is not [var drawn]
            || MonsterCfgMgr.Instance.GetMonsterCfg(drawn.MonsterID) is not { } monster
        )
            return;
        Gate? gate = wave.Gates.Find(known => known.Cell == cell);
        if (gate == null)
            wave.Gates.Add(gate = new Gate(cell, []));
        gate.Monsters.Add(monster);
    }

    private void StartNextWave()
    {
        // When CheckAllkill calls the wave early, the timer of the wave before is still running
        // and would bring the one after this too soon.
        Context.timerMgr.DestroyTimer(ref m_freshTimer);
        // The last wave sets a timer as well; when that fires, it ends here.
        if (m_waveIndex >= m_waves.Count)
            return;
        Wave wave = m_waves[m_waveIndex++];
        for (int i = 0; i < wave.Gates.Count; i++)
            Open(wave, i);
        Logic.TriggerStartBattle();
        m_freshTimer = Context.timerMgr.CreateOnceTimer("Refresh Monster", wave.Row.WaveTime, StartNextWave);
        TellWave(wave.Row.WaveTime);
    }

    /// <summary>A gate with a queue cuts off what is left of an earlier one's.</summary>
    private void Open(Wave wave, int index)
    {
        Gate gate = wave.Gates[index];
        Spawn(wave, gate, 0);
        if (gate.Monsters.Count < 2)
            return;
        if (m_spawnSamePosTimerDic.Remove(index, out FTimer? earlier))
            Context.timerMgr.DestroyTimer(earlier);
        // Number 0 has come already. With three monsters, two ticks bring numbers 1 and 2; then
        // next is 3, the entry leaves the dictionary and the timer is destroyed.
        int next = 1;
        m_spawnSamePosTimerDic[index] = Context.timerMgr.CreateLoopTimer(
            "spawnSamePosMonster timer",
            Tables.GetFloatParam(GuardBlitzParam.GUARD_BLITZ_PARAM_MONSTER_REFRESH_TIME),
            () =>
            {
                Spawn(wave, gate, next++);
                if (next == gate.Monsters.Count && m_spawnSamePosTimerDic.Remove(index, out FTimer? done))
                    Context.timerMgr.DestroyTimer(done);
            }
        );
    }

    private void Spawn(Wave wave, Gate gate, int number)
    {
        MonsterCfg row = gate.Monsters[number];
        var param = new MonsterCreateParam { m_monsterID = row.MonsterID, m_wave = (int)wave.Row.WaveID };
        if (
            Create(ActorEntityCreateData.CreateMonsterCreateData(param, ActorEntitySide.SideDef), row, gate.Cell) is { } monster
            && m_waves.Count > 1
        )
            AddWaveBuffs(monster);
    }

    private void TellWave(int seconds)
    {
        var param = EntityVisualEventParam.CreateEventParam<LevelMonsterWaveParam>(EntityVisualEvent.LEVEL_SHOW_MONSTER_WAVE);
        param.waveCount = m_waves.Count;
        param.curWave = m_waveIndex;
        // Nothing follows the last wave, so it is sent without a countdown.
        param.refreshTime = m_waveIndex == m_waves.Count ? 0 : seconds;
        Logic.SendVisualEvent(EntityVisualEvent.LEVEL_SHOW_MONSTER_WAVE, param, true, false);
    }
}
