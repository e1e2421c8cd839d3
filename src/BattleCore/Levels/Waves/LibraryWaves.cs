/*
 * Reads the waves of two modes from their own tables into one common form, LibraryWave, and turns
 * them into monsters. Of picks the subclass for the mode, or null. Before the fight Draw walks
 * through WavesOf and has DrawWave write one LevelMonsterData for each place; during the fight
 * LevelMonsterMgr asks by wave number for boss, elite, score and the strengths from CreateParam.
 * The base class holds all the drawing, while the subclasses only look things up, so a change to
 * the order of monsters touches both modes.
 */
namespace BattleCore;

/// <summary>Where a wave comes from, how a mode strengthens its monsters, when its boss turns furious, and what a kill is worth.</summary>
internal sealed record LibraryWave(
    uint Number,
    bool IsBoss,
    int Time,
    int Places,
    int MonstersPerPlace,
    uint Library,
    FP HpRate,
    FP AtkRate,
    FP DamageReduce,
    FP FiveEleAtkRate,
    FP FuriousStartTime,
    int[] FuriousBuffID,
    int[] FuriousBuffGap,
    FP KillScoreRate
);

/// <summary>Waves with rows of their own: those of the secret realm and of the challenge without end.</summary>
internal abstract class LibraryWaves
{
    /// <summary>Null in all other modes.</summary>
    public static LibraryWaves? Of(BattleLevelLogic logic) =>
        logic.LogicType switch
        {
            LevelLogicType.MiJingLevelType => new MiJingWaves(),
            LevelLogicType.ForeverLevel => new ForeverWaves(logic),
            _ => null,
        };

    /// <summary>A dead boss gets no more furious buffs.</summary>
    public virtual bool FuryEndsWithBoss => false;

    /// <summary>
    /// Null when the tables have no row for this wave.
    /// </summary>
    public abstract LibraryWave? Find(int wave);
    protected abstract IEnumerable<LibraryWave> WavesOf(uint level);
    /// <summary>
    /// Kinds of monsters in the order of the table, each with the number that comes before the next
    /// kind has its turn. Empty when the id is unknown.
    /// </summary>
    protected abstract List<(uint Monster, uint Count)> Library(uint id);
    protected abstract List<TSVector2> Cells(MiJingBornPosType type);

    /// <summary>Between two monsters out of the same place.</summary>
    protected abstract FP SpawnInterval { get; }

    /// <summary>Seconds before the first wave.</summary>
    public abstract int PrepareTime { get; }

    /// <summary>
    /// Asked by wave number while the level runs. Draw goes by the IsBoss of the row instead, so
    /// both have to agree on a wave.
    /// </summary>
    public abstract bool IsBoss(int wave);
    public abstract bool IsElite(int wave);
    /// <summary>
    /// Takes the monster too, so that a notice can be tied to certain kinds within an elite wave.
    /// </summary>
    public abstract bool IsElite(int wave, uint monsterId);
    /// <summary>
    /// 0 when the library does not hold the monster.
    /// </summary>
    public abstract int KillScore(uint library, uint monsterId);
    public abstract void KeepMaxWave(BattleLogicData data, int wave);

    /// <summary>Whether a monster may join those who live.</summary>
    public virtual bool HasRoomFor(MonsterCfg monster, int living) => true;

    /// <summary>The first cell for players.</summary>
    public TSVector2 BornCell() => Cells(MiJingBornPosType.PlayerPosType).FirstOrDefault();

    /// <summary>
    /// All waves of a level, each place drawn anew. Ordinary monsters come in the order of their library, bosses are drawn
    /// from it. Null when none of the waves has monsters and places.
    /// </summary>
    public List<LevelMonsterData>? Draw(BattleContext context, uint level)
    {
        var table = new List<LevelMonsterData>();
        // Tells a level without any waves, which gives an empty list, from one whose waves all
        // came to nothing, which gives null.
        bool hasWaves = false;
        foreach (LibraryWave wave in WavesOf(level))
        {
            hasWaves = true;
            List<TSVector2> cells = Cells(wave.IsBoss ? MiJingBornPosType.BossPosType : MiJingBornPosType.MonsterPosType);
            List<(uint Monster, uint Count)> library = Library(wave.Library);
            if (cells.Count > 0 && library.Count > 0)
                DrawWave(context, wave, cells, library, table);
            else
                BLogger.Warning(
                    "level {0}: wave {1} has {2} places and {3} kinds of monsters",
                    level,
                    wave.Number,
                    cells.Count,
                    library.Count
                );
        }
        return table.Count == 0 && hasWaves ? null : table;
    }

    /// <summary>
    /// Appends wave.Places entries to the table. Each cell is drawn by itself, so two places of a
    /// wave can fall on the same cell.
    /// </summary>
    private void DrawWave(
        BattleContext context,
        LibraryWave wave,
        List<TSVector2> cells,
        List<(uint Monster, uint Count)> library,
        List<LevelMonsterData> table
    )
    {
        // For A three times and B twice, the total is 5. With one monster per place the places get
        // A, A, A, B, B; sum then reaches 5 and the next place starts with A again. Since sum goes
        // on growing, every place after that gets A as well.
        long total = library.Sum(entry => entry.Count);
        int sum = 0,
            used = 0,
            index = 0;
        for (int place = 0; place < wave.Places; place++)
        {
            // A boss is any kind of the library with equal chances, whatever its count; only
            // ordinary waves follow the index.
            TSVector2 cell = Any(context, cells);
            (uint monster, uint count) = wave.IsBoss ? Any(context, library) : library[index];
            table.Add(
                new LevelMonsterData
                {
                    m_monsterData = new MonsterData
                    {
                        m_Id = monster,
                        m_Wave = (int)wave.Number,
                        m_Position = cell,
                    },
                    m_spawnSamePosMonNum = wave.MonstersPerPlace,
                    m_spawnMonNumSamePosTime = SpawnInterval,
                    m_refreshTime = wave.Time,
                }
            );
            sum += wave.MonstersPerPlace;
            used += wave.MonstersPerPlace;
            if (sum >= total)
                used = index = 0;
            // The turn passes on only after a whole place, and what was too much is not carried
            // over: a kind with count 3 and 2 monsters per place takes two places, so 4 monsters.
            if (used >= count)
                (used, index) = (0, (index + 1) % library.Count);
        }
    }

    /// <summary>
    /// Gives every entry the same weight. The first result is taken without a check, so the list
    /// must not be empty; Draw sees to that before it calls DrawWave.
    /// </summary>
    private static T Any<T>(BattleContext context, List<T> list) => LevelBootyHelper.RandomItem(context, list, 1, _ => 100, _ => true)[0];

    /// <summary>
    /// Without a row the monster gets only its id and wave, and none of the strengths of the mode.
    /// </summary>
    public MonsterCreateParam CreateParam(uint monsterId, int wave)
    {
        var param = new MonsterCreateParam { m_monsterID = monsterId, m_wave = wave };
        if (Find(wave) is not { } row)
            return param;
        param.m_atkAddRate = row.AtkRate;
        param.m_damageReduceRate = row.DamageReduce;
        param.m_fiveDamageRate = row.FiveEleAtkRate;
        param.m_hpAddRate = row.HpRate;
        // Set only in the mode whose fury ends with the boss, so a boss of the other mode does not
        // carry the mark.
        param.m_isBoss = FuryEndsWithBoss && IsBoss(wave);
        return param;
    }

    /// <summary>
    /// Wave numbers run on through all maps here, so a number alone finds its row; the map is
    /// needed only to list the waves.
    /// </summary>
    private sealed class MiJingWaves : LibraryWaves
    {
        private static MiJingConfigMgr Tables => MiJingConfigMgr.Instance;

        public override bool FuryEndsWithBoss => true;

        public override bool IsBoss(int wave) => Tables.CheckIsBoss((uint)wave);

        public override bool IsElite(int wave) => Tables.CheckIsElite((uint)wave);

        public override bool IsElite(int wave, uint monsterId) => Tables.CheckIsElite((uint)wave, monsterId);

        public override int KillScore(uint library, uint monsterId) =>
            Tables.GetMiJingMonsterLibraryCfg(library, monsterId)?.KillScore ?? 0;

        public override int PrepareTime => Tables.GetIntParam(MiJingFuncID.MiJingPrepareTime);
        protected override FP SpawnInterval => Tables.GetFloatParam(MiJingFuncID.MiJingMonsterRefreshTime);

        public override LibraryWave? Find(int wave) => Tables.GetMiJingMonsterCfg((uint)wave) is { } row ? Read(row) : null;

        protected override IEnumerable<LibraryWave> WavesOf(uint level) => Tables.GetMiJingMonsterCfgListByMapId(level).Select(Read);

        protected override List<(uint Monster, uint Count)> Library(uint id) =>
            Tables.GetMiJingMonsterLibraryCfg(id)?.ConvertAll(row => (row.MonsterID, row.RefreshNum)) ?? [];

        protected override List<TSVector2> Cells(MiJingBornPosType type) =>
            Tables.GetBornPosConfigList(type)?.ConvertAll(row => new TSVector2(row.Column, row.Row)) ?? [];

        /// <summary>
        /// The arguments go by position and many neighbours share a type, so two swapped rates
        /// would compile and quietly change the strengths. RefreshPointNum becomes the number of
        /// places, RefreshMoneterNum the number of monsters at each.
        /// </summary>
        private static LibraryWave Read(MiJingMonsterConfig row) =>
            new(
                row.WaveID,
                row.IsBoss == 1,
                row.WaveTime,
                row.RefreshPointNum,
                row.RefreshMoneterNum,
                row.MonsterLibraryID,
                row.HpRate,
                row.AtkRate,
                row.DamageReduce,
                row.FiveEleAtkRate,
                row.FuriousStartTime,
                row.FuriousBuffID,
                row.FuriousBuffGap,
                row.KillScoreRate
            );

        public override void KeepMaxWave(BattleLogicData data, int wave)
        {
            // Writes only when the battle holds data of this mode. The old value is replaced
            // without a comparison, so the highest wave is kept only as long as the calls come in
            // rising order.
            if (data is { HaveMiJingLevelData: true, m_battleMiJingLevelData.BattleMiJingPlayerInfo: { } info })
                info.MaxWave = wave;
        }
    }

    /// <summary>
    /// Waves are counted for each level by itself, so every lookup by wave number takes the LevelID
    /// of the logic along.
    /// </summary>
    private sealed class ForeverWaves(BattleLevelLogic logic) : LibraryWaves
    {
        private static ForeverConfigMgr Tables => ForeverConfigMgr.Instance;

        public override bool IsBoss(int wave) => Tables.CheckIsBoss(logic.LevelID, (uint)wave);

        public override bool IsElite(int wave) => Tables.CheckIsElite(logic.LevelID, (uint)wave);

        public override bool IsElite(int wave, uint monsterId) => Tables.CheckIsElite(logic.LevelID, (uint)wave, monsterId);

        public override int KillScore(uint library, uint monsterId) =>
            Tables.GetForeverMonsterLibraryCfg(library, monsterId)?.KillScore ?? 0;

        /// <summary>
        /// Monsters without the lowest bit in BossType have room at any time. For the others the
        /// newcomer is not yet counted: with a limit of 50 he is let in while 50 live and refused
        /// at 51.
        /// </summary>
        public override bool HasRoomFor(MonsterCfg monster, int living) =>
            (monster.BossType & 1) == 0 || living <= logic.GetMonsterSpawnMaxLimit();

        public override int PrepareTime => Tables.GetIntParam(ForeverFuncID.ForeverPrepareTime);
        protected override FP SpawnInterval => Tables.GetFloatParam(ForeverFuncID.ForeverMonsterRefreshTime);

        public override LibraryWave? Find(int wave) => Tables.GetForeverMonsterCfg(logic.LevelID, (uint)wave) is { } row ? Read(row) : null;

        /// <summary>
        /// A level without rows gives no waves, which Draw answers with an empty list.
        /// </summary>
        protected override IEnumerable<LibraryWave> WavesOf(uint level) => (Tables.GetForeverMonsterCfgList(level) ?? []).Select(Read);

        protected override List<(uint Monster, uint Count)> Library(uint id) =>
            Tables.GetForeverMonsterLibraryCfg(id)?.ConvertAll(row => (row.MonsterID, row.RefreshNum)) ?? [];

        protected override List<TSVector2> Cells(MiJingBornPosType type) =>
            Tables.GetBornPosConfigList(type)?.ConvertAll(row => new TSVector2(row.Column, row.Row)) ?? [];

        /// <summary>
        /// Has to keep the order of LibraryWave, just as the Read of MiJingWaves does; a field
        /// added to the record must be filled in both.
        /// </summary>
        private static LibraryWave Read(ForeverMonsterConfig row) =>
            new(
                row.WaveID,
                row.IsBoss == 1,
                row.WaveTime,
                row.RefreshPointNum,
                row.RefreshMoneterNum,
                row.MonsterLibraryID,
                row.HpRate,
                row.AtkRate,
                row.DamageReduce,
                row.FiveEleAtkRate,
                row.FuriousStartTime,
                row.FuriousBuffID,
                row.FuriousBuffGap,
                row.KillScoreRate
            );

        public override void KeepMaxWave(BattleLogicData data, int wave)
        {
            // Uses the level data of this mode but the same kind of player info as the secret
            // realm; nothing is written when either is missing.
            if (data is { HavForeverLevelData: true, m_battleForeverLevelData.BattleMiJingPlayerInfo: { } info })
                info.MaxWave = wave;
        }
    }
}
