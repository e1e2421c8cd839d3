namespace BattleCore;

/// <summary>How a mode strengthens the monsters of a wave, when its boss turns furious, and what a kill is worth.</summary>
internal sealed record LibraryWave(
    uint Library, FP HpRate, FP AtkRate, FP DamageReduce, FP FiveEleAtkRate, FP FuriousStartTime, int[] FuriousBuffID, int[] FuriousBuffGap, FP KillScoreRate);

/// <summary>Waves with rows of their own: those of the secret realm and of the challenge without end.</summary>
internal abstract class LibraryWaves
{
    /// <summary>Null in all other modes.</summary>
    public static LibraryWaves? Of(BattleLevelLogic logic) => logic.LogicType switch
    {
        LevelLogicType.MiJingLevelType => new MiJingWaves(),
        LevelLogicType.ForeverLevel => new ForeverWaves(logic),
        _ => null,
    };

    /// <summary>A dead boss gets no more furious buffs.</summary>
    public virtual bool FuryEndsWithBoss => false;

    public abstract LibraryWave? Find(int wave);
    public abstract bool IsBoss(int wave);
    public abstract bool IsElite(int wave);
    public abstract bool IsElite(int wave, uint monsterId);
    public abstract int KillScore(uint library, uint monsterId);
    public abstract void KeepMaxWave(BattleLogicData data, int wave);

    /// <summary>Whether a monster may join those who live.</summary>
    public virtual bool HasRoomFor(MonsterCfg monster, int living) => true;

    public MonsterCreateParam CreateParam(uint monsterId, int wave)
    {
        var param = new MonsterCreateParam { m_monsterID = monsterId, m_wave = wave };
        if (Find(wave) is not { } row)
            return param;
        param.m_atkAddRate = row.AtkRate;
        param.m_damageReduceRate = row.DamageReduce;
        param.m_fiveDamageRate = row.FiveEleAtkRate;
        param.m_hpAddRate = row.HpRate;
        param.m_isBoss = FuryEndsWithBoss && IsBoss(wave);
        return param;
    }

    private sealed class MiJingWaves : LibraryWaves
    {
        private static MiJingConfigMgr Tables => MiJingConfigMgr.Instance;

        public override bool FuryEndsWithBoss => true;
        public override bool IsBoss(int wave) => Tables.CheckIsBoss((uint)wave);
        public override bool IsElite(int wave) => Tables.CheckIsElite((uint)wave);
        public override bool IsElite(int wave, uint monsterId) => Tables.CheckIsElite((uint)wave, monsterId);
        public override int KillScore(uint library, uint monsterId) => Tables.GetMiJingMonsterLibraryCfg(library, monsterId)?.KillScore ?? 0;

        public override LibraryWave? Find(int wave) => Tables.GetMiJingMonsterCfg((uint)wave) is { } row
            ? new(row.MonsterLibraryID, row.HpRate, row.AtkRate, row.DamageReduce, row.FiveEleAtkRate, row.FuriousStartTime, row.FuriousBuffID, row.FuriousBuffGap, row.KillScoreRate)
            : null;

        public override void KeepMaxWave(BattleLogicData data, int wave)
        {
            if (data is { HaveMiJingLevelData: true, m_battleMiJingLevelData.BattleMiJingPlayerInfo: { } info })
                info.MaxWave = wave;
        }
    }

    private sealed class ForeverWaves(BattleLevelLogic logic) : LibraryWaves
    {
        private static ForeverConfigMgr Tables => ForeverConfigMgr.Instance;

        public override bool IsBoss(int wave) => Tables.CheckIsBoss(logic.LevelID, (uint)wave);
        public override bool IsElite(int wave) => Tables.CheckIsElite(logic.LevelID, (uint)wave);
        public override bool IsElite(int wave, uint monsterId) => Tables.CheckIsElite(logic.LevelID, (uint)wave, monsterId);
        public override int KillScore(uint library, uint monsterId) => Tables.GetForeverMonsterLibraryCfg(library, monsterId)?.KillScore ?? 0;
        public override bool HasRoomFor(MonsterCfg monster, int living) => (monster.BossType & 1) == 0 || living <= logic.GetMonsterSpawnMaxLimit();

        public override LibraryWave? Find(int wave) => Tables.GetForeverMonsterCfg(logic.LevelID, (uint)wave) is { } row
            ? new(row.MonsterLibraryID, row.HpRate, row.AtkRate, row.DamageReduce, row.FiveEleAtkRate, row.FuriousStartTime, row.FuriousBuffID, row.FuriousBuffGap, row.KillScoreRate)
            : null;

        public override void KeepMaxWave(BattleLogicData data, int wave)
        {
            if (data is { HavForeverLevelData: true, m_battleForeverLevelData.BattleMiJingPlayerInfo: { } info })
                info.MaxWave = wave;
        }
    }
}
