/*
 * Plans all monsters of a totem game beforehand and lets them in by the clock, without timers.
 * Init draws kind, cell and score of each monster into the Drops of its wave. Update, called each
 * frame, moves the waves in m_curRunningWaves on through Spawn and calls StartNextWave when the
 * field is empty or m_nextWaveTime has come. A wave stays in that list until its last drop is out,
 * so slow waves overlap with later ones.
 */
namespace BattleCore;

/// <summary>The waves of the totem game. Several come at once: each begins at its time, or as soon as the field is empty.</summary>
public sealed class LevelPPTTMonsterMgr(BattleLevelLogic logic) : LevelMonsters(logic)
{
    private sealed record Drop(MonsterCfg Monster, TSVector2 Cell, int Score);

    private sealed class Wave(PPTTMonsterWaveConfig row)
    {
        public readonly PPTTMonsterWaveConfig Row = row;
        public readonly List<Drop> Drops = [];
        public int Next;
        public FP NextTime;
    }

    private readonly List<Wave> m_waveDatas = [];
    private readonly List<Wave> m_curRunningWaves = [];
    private int m_waveIndex;
    /// <summary>
    /// Due time of the wave at m_waveIndex. After the last wave it keeps its old value, and
    /// StartNextWave returns at once.
    /// </summary>
    private FP m_nextWaveTime;

    private static PengPengTuTengCfgMgr Tables => PengPengTuTengCfgMgr.Instance;

    /// <summary>Draws all waves. False when nobody comes.</summary>
    public bool Init(uint chapter)
    {
        // A planned clock that runs on through all waves and also advances for draws that are
        // skipped. The columns are measured by it, so a cooling time can reach from one wave into
        // the next.
        FP time = FP.Zero;
        var usedColumns = new Dictionary<FP, FP>();
        foreach (PPTTMonsterWaveConfig row in Tables.GetAllPPTTMonsterWaveCfgs(chapter) ?? [])
        {
            List<PPTTBornPosConfig> cells = Tables.GetPPTTBornPosCfgList(PPTTBornPosType.PPTTMonsterPosType, row.RefreshPosLib) ?? [];
            List<PPTTMonsterLibraryConfig> library = Tables.GetMonsterLibCfgs(row.MonsterLibraryID) ?? [];
            if (cells.Count == 0 || library.Count == 0)
                continue;
            var wave = new Wave(row);
            for (int i = 0; i < row.RefreshMoneterNum; i++)
            {
                time += row.RefreshGap;
                PPTTBornPosConfig cell = cells[Context.random.Next(0, cells.Count)];
                // With a gap of 2, a cooling of 5 and a column used at 4, draws for that column at
                // 6 and 8 are dropped without a second try; at 10 it is free again.
                if (usedColumns.TryGetValue(cell.Column, out FP used) && time - used < cell.PosCooling)
                    continue;
                usedColumns[cell.Column] = time;
                if (
                    LevelBootyHelper.RandomItem(Context, library, 1, entry => entry.RefreshWeight, _ => true) is [var drawn]
                    && MonsterCfgMgr.Instance.GetMonsterCfg(drawn.MonsterID) is { } monster
                )
                    wave.Drops.Add(new Drop(monster, new TSVector2(cell.Column, cell.Row), (row.KillScoreRate * drawn.KillScore).AsInt()));
            }
            if (wave.Drops.Count > 0)
                m_waveDatas.Add(wave);
        }
        Logic.SendVisualEvent(EntityVisualEvent.LEVEL_PPTT_SCORE_CHANGE, 0, false, false);
        return m_waveDatas.Count > 0;
    }

    /// <summary>Each frame. False: all have come, and nobody is left.</summary>
    public bool Update()
    {
        // Goes backwards, because finished waves are removed on the way.
        for (int i = m_curRunningWaves.Count - 1; i >= 0; i--)
        {
            if (!Spawn(m_curRunningWaves[i]))
                m_curRunningWaves.RemoveAt(i);
        }
        bool isClear = !AnybodyLeft();
        if (isClear)
            StartNextWave();
        if (Context.time >= m_nextWaveTime)
            StartNextWave();
        // Asked once more because the field may have filled since: a wave of a single monster is
        // finished within StartNextWave and does not enter m_curRunningWaves.
        return !isClear || m_curRunningWaves.Count > 0 || AnybodyLeft();
    }

    public bool CheckGoIntoEndPos(TSVector endPos)
    {
        foreach (ActorEntity monster in m_monsters)
        {
            // Measured at the front edge: at z = 3 with a radius of 0.5, a monster has arrived at
            // an end of 2.5.
            if (monster.Position.z - monster.ConfigData.RuntimeCapusRadius <= endPos.z)
                return true;
        }
        return false;
    }

    public override void OnActorkill(ActorEntity killer, ActorEntity victim)
    {
        // The score was worked out in Init and travels with the monster, so no table is needed
        // here. A pet's points go to its owner if it has one.
        if (IsPaid(killer, victim))
            Pay(
                killer.ActorType == ActorEntityType.ePet ? killer.GetOwnerEntity() ?? killer : killer,
                victim.CreateData.m_monsterParam?.m_score ?? 0
            );
    }

    public void DestroyAll() => m_monsters.Clear();

    private void StartNextWave()
    {
        if (m_waveIndex >= m_waveDatas.Count)
            return;
        Wave wave = m_waveDatas[m_waveIndex++];
        wave.NextTime = Context.time;
        if (Spawn(wave))
            m_curRunningWaves.Add(wave);
        Logic.TriggerStartBattle();
        // The time belongs to the coming wave and counts from the start of this one.
        if (m_waveIndex < m_waveDatas.Count)
            m_nextWaveTime = Context.time + m_waveDatas[m_waveIndex].Row.WaveTime;
    }

    /// <summary>One a frame at most. False: that was the last one.</summary>
    private bool Spawn(Wave wave)
    {
        if (Context.time < wave.NextTime)
            return true;
        // Added to the due time and not to the current one, so a late frame does not delay the
        // rest; what is overdue comes one a frame.
        wave.NextTime += wave.Row.RefreshGap;
        // Needs a drop that is still to come. Init keeps no wave without drops, and both callers
        // let go of a wave once this method has returned false.
        Drop drop = wave.Drops[wave.Next++];
        var param = new MonsterCreateParam
        {
            m_monsterID = drop.Monster.MonsterID,
            m_wave = (int)wave.Row.WaveID,
            m_score = drop.Score,
        };
        Create(ActorEntityCreateData.CreateMonsterCreateData(param, ActorEntitySide.SideDef), drop.Monster, drop.Cell);
        return wave.Next < wave.Drops.Count;
    }
}
