/*
 * Loads the horde tables once, on construction, and answers lookups by key. A wave leads to its
 * monsters in steps: level and wave give a wave row, its RefreshLibID a refresh row, and that
 * row's MonsterLibID the monsters. Skills are grouped by SkillNo with one row per level, and the
 * list of their numbers drives the searches across all skills. General parameters sit in a
 * separate dictionary and are read as FP or int.
 */
namespace BattleCore;

/// <summary>Tables of the levels in which hordes come.</summary>
public sealed class BeastTideConfigMgr : FSingleton<BeastTideConfigMgr>
{
    /// <summary>
    /// Filled by assignment, so if a FuncID occurs twice the later row wins.
    /// </summary>
    private readonly Dictionary<uint, FP> m_dictVal = [];
    /// <summary>
    /// The same wave table is indexed twice: here as all waves of a level, and below as the single
    /// row for a level and wave.
    /// </summary>
    private readonly ResDictionaryList<uint, BeastTideLevelWaveConfig> m_dicListBtLvlWaveCfgs = new();
    private readonly ResDictionary2<uint, uint, BeastTideLevelWaveConfig> m_dicBtLvlWaveCfgs = new();
    private readonly ResDictionary<uint, BeastTideWaveRefreshConfig> m_dicBtRefreshCfgs = new();
    private readonly ResDictionary<uint, BeastTideMonsterLibConfig> m_dicBtMonsterCfgs = new();
    private readonly ResDictionaryList<uint, BeastTideSpawnPosConfig> m_dicListBtSpawnPosCfgs = new();
    private readonly ResDictionary<int, BeastTideLvUpConfig> m_dicLvUpCfgs = new();
    private readonly ResDictionaryList<uint, BeastTideSkillConfig> m_dicListSkillCfgs = new();
    private readonly List<uint> m_listSkillNoList;

    public BeastTideConfigMgr()
    {
        // A table that cannot be read as a list gives null and is treated as empty.
        foreach (BeastTideParamConfig row in ResBinUtil.ReadResBin<BeastTideParamConfig>() ?? [])
            m_dictVal[row.FuncID] = row.FuncValue;
        m_dicListBtLvlWaveCfgs.Init(row => row.LevelID);
        m_dicBtLvlWaveCfgs.Init(row => row.LevelID, row => row.WaveID);
        m_dicBtRefreshCfgs.Init(row => row.RefreshLibID);
        m_dicBtMonsterCfgs.Init(row => row.MonsterLibID);
        m_dicListBtSpawnPosCfgs.Init(row => row.SpawnPosLibID);
        m_dicLvUpCfgs.Init(row => row.Lv);
        m_dicListSkillCfgs.Init(row => row.SkillNo);
        // Has to come after the Init of m_dicListSkillCfgs, whose keys it copies. Since each
        // number comes from that index, looking one up again finds its rows, and
        // GetRandomSkillList relies on this when it rules out null.
        m_listSkillNoList = [.. m_dicListSkillCfgs.Data.Keys];
    }

    /// <summary>
    /// A parameter with no row reads as zero, which callers cannot tell from a configured zero.
    /// GetReplaceOriginSkillId passes that on: a weapon it knows still gives 0 if its parameter is
    /// missing.
    /// </summary>
    public FP GetBeastTideFloatParam(BeastTideParam paramID) => m_dictVal.GetValueOrDefault((uint)paramID);

    public int GetBeastTideIntParam(BeastTideParam paramID) => GetBeastTideFloatParam(paramID).AsInt();

    /// <summary>The attack that a weapon has against hordes; 0 for weapons that have none.</summary>
    public uint GetReplaceOriginSkillId(WeaponType weaponType) =>
        weaponType switch
        {
            WeaponType.WeaponJian => Skill(BeastTideParam.BEAST_TIDE_MAO_SKILL_ID),
            WeaponType.WeaponNu => Skill(BeastTideParam.BEAST_TIDE_GONG_SKILL_ID),
            WeaponType.WeaponShan => Skill(BeastTideParam.BEAST_TIDE_BIAO_SKILL_ID),
            WeaponType.WeaponFeiDao => Skill(BeastTideParam.BEAST_TIDE_ZHANG_SKILL_ID),
            WeaponType.WeaponJianNew => Skill(BeastTideParam.BEAST_TIDE_MAO_SKILL_ID_NEW),
            WeaponType.WeaponNuNew => Skill(BeastTideParam.BEAST_TIDE_GONG_SKILL_ID_NEW),
            WeaponType.WeaponShanNew => Skill(BeastTideParam.BEAST_TIDE_BIAO_SKILL_ID_NEW),
            WeaponType.WeaponFeiDaoNew => Skill(BeastTideParam.BEAST_TIDE_ZHANG_SKILL_ID_NEW),
            _ => 0,
        };

    public List<BeastTideLevelWaveConfig>? GetBtLvlWaveCfgListByLvlId(uint levelID) => m_dicListBtLvlWaveCfgs.Find(levelID);

    public BeastTideLevelWaveConfig? GetBtLvlWaveCfgByLevelWaveID(uint levelID, uint wave) => m_dicBtLvlWaveCfgs[levelID, wave];

    /// <summary>
    /// 0 also stands for a wave that does not exist.
    /// </summary>
    public int GetCurWaveType(uint levelID, uint curWave) => GetBtLvlWaveCfgByLevelWaveID(levelID, curWave)?.WaveType ?? 0;

    public BeastTideWaveRefreshConfig? GetBtRefreshCfgByLibID(uint refreshLibID) => m_dicBtRefreshCfgs[refreshLibID];

    public BeastTideMonsterLibConfig? GetBtMonsterCfgListByLibID(uint monsterLibID) => m_dicBtMonsterCfgs[monsterLibID];

    /// <summary>
    /// A missing row at any step gives null. For example, a wave row with RefreshLibID 5 leads to
    /// refresh row 5, and if that one has MonsterLibID 9, monster row 9 is returned.
    /// </summary>
    public BeastTideMonsterLibConfig? GetBtMonCfgByLevelIdAndWave(uint levelID, uint wave) =>
        GetBtLvlWaveCfgByLevelWaveID(levelID, wave) is { } row && GetBtRefreshCfgByLibID(row.RefreshLibID) is { } refresh
            ? GetBtMonsterCfgListByLibID(refresh.MonsterLibID)
            : null;

    public List<BeastTideSpawnPosConfig>? GetBtSpawnPosCfgByLibID(uint spawnPosLibID) => m_dicListBtSpawnPosCfgs.Find(spawnPosLibID);

    public BeastTideLvUpConfig? GetLvUpCfgByLv(int lv) => m_dicLvUpCfgs[lv];

    /// <summary>
    /// Null for an unknown number; GetSkillCfgByNoAndLv depends on this to tell an unknown skill
    /// from a missing level.
    /// </summary>
    public List<BeastTideSkillConfig>? GetSkillCfgListByNo(uint skillNo) => m_dicListSkillCfgs.Find(skillNo);

    /// <summary>
    /// Returns the list that this class itself walks, so a caller that changed it would also change
    /// GetRandomSkillList and GetSkillCfgByLibID. Copy it before sorting or removing.
    /// </summary>
    public List<uint> GetSkillNoList() => m_listSkillNoList;

    /// <summary>A row of zeros for a level that the skill does not have, null for a skill that does not exist.</summary>
    public BeastTideSkillConfig? GetSkillCfgByNoAndLv(uint skillNo, uint lv) =>
        GetSkillCfgListByNo(skillNo) is { } rows ? rows.Find(row => row.SkillLv == lv) ?? new BeastTideSkillConfig() : null;

    /// <summary>Each skill as it begins.</summary>
    public List<BeastTideSkillConfig> GetRandomSkillList() => m_listSkillNoList.ConvertAll(no => GetSkillCfgByNoAndLv(no, 1)!);

    /// <summary>A row of zeros for an entry of the library that is none of these skills.</summary>
    public BeastTideSkillConfig GetSkillCfgByLibID(uint skillLibId)
    {
        // RandomSkillLibID has no index, so this walks through the skills and their rows and
        // returns the first match. The cost grows with the size of the table.
        foreach (uint no in m_listSkillNoList)
        {
            if (m_dicListSkillCfgs[no].Find(row => row.RandomSkillLibID == skillLibId) is { } found)
                return found;
        }
        // A new object on each call, so callers must not compare it by reference or test for null
        // to detect a miss.
        return new BeastTideSkillConfig();
    }

    /// <summary>
    /// Skill ids are stored as ordinary FP parameters, hence the detour through int.
    /// </summary>
    private uint Skill(BeastTideParam id) => (uint)GetBeastTideIntParam(id);
}
