namespace BattleCore;

// What the game modes add. Their tables are read here once, before the battle; a mode's own manager reads them only when
// that mode is fought.
public static partial class BattleCacheHelper
{
    public static void CollectSpecialModeMonsterMeta(BattleCacheMetaData metaData, StartLevelParam startParam)
    {
        List<uint> monsters = MonstersOf(metaData, startParam).Distinct().ToList();
        if (monsters.Count > 0)
            BLogger.EditorWarning("{0}: {1} monsters", startParam.LevelType, monsters.Count);
        foreach (uint monster in monsters)
            CollectMonster(metaData, monster);
    }

    public static void CollectSpecialModeLearnSkillMeta(BattleCacheMetaData metaData, StartLevelParam startParam)
    {
        foreach (uint library in LearnableSkillsOf(startParam).Distinct().ToList())
            CollectSkillByLibraryId(metaData, library);
        if (startParam.LevelType == LevelLogicType.YiJieShouChao)
            CollectSkillCache(metaData, HordeParam(BeastTideParam.BEAST_TIDE_POISONAREA_SKILL_ID));
    }

    public static void CollectSpecialModeWeaponMeta(BattleCacheMetaData metaData, StartLevelParam startParam)
    {
        switch (startParam.LevelType)
        {
            case LevelLogicType.YiJieShouChao:
                foreach (PlayerCreateParam player in startParam.m_playerCreateParam)
                {
                    if (
                        ItemConfigMgr.Instance.GetEquipCfg(player.weaponID) is { } equip
                        && SkillParamOf((WeaponType)equip.WeaponType) is { } param
                    )
                        CollectSkillCache(metaData, HordeParam(param));
                }
                break;
            case LevelLogicType.TanSheType:
                foreach (TanSheConfig row in Rows<TanSheConfig>())
                    CollectSkillCache(metaData, row.bulletSkillId);
                CollectPlayerWeaponMeta(metaData, SlingshotParam(TanSheParamIdDef.TAN_SHE_INIT_WEAPONID));
                break;
            case LevelLogicType.IslandAdventure:
                CollectSkillCache(metaData, IslandParam(IslandAdventureParamIdDef.ISLAND_ADVENTURE_INIT_SKILLID));
                CollectPlayerWeaponMeta(metaData, IslandParam(IslandAdventureParamIdDef.ISLANDAD_VENTURE_INIT_EQUIP_MODEL));
                foreach (IslandAdvWeaponLibraryConfig row in Rows<IslandAdvWeaponLibraryConfig>())
                    CollectWeaponByWeaponModelId(metaData, row.WeaponModelId);
                break;
        }
    }

    public static void CollectSpecialModeCollectMeta(BattleCacheMetaData metaData, StartLevelParam startParam)
    {
        if (startParam.LevelType != LevelLogicType.YiJieShouChao)
            return;
        foreach (BeastTideCollectItemConfig row in Rows<BeastTideCollectItemConfig>())
            metaData.AddPrefabPath(row.ResPath);
    }

    public static void CollectPlayerMeta(BattleCacheMetaData metaData, PlayerCreateParam param)
    {
        foreach (PlayerSummonElemData summon in param.summonData.m_elemDatas)
        {
            uint awakened = SummonConfigMgr.Instance.GetAwakeModelID(summon.SummonID, summon.AwakeType, summon.AwakeLevel);
            metaData.AddModelId(awakened != 0 ? awakened : SummonConfigMgr.Instance.GetBaseModelID(summon.SummonID));
        }
        foreach (ShadowSkillEntry skill in param.ShadowData.SkillList)
        {
            if (
                skill.SkillID != 0
                && SpiritConfigMgr.Instance.GetSpiritSkillLvUpConfig(skill.SkillID, skill.SkillLevel) is { } level
                && SpiritConfigMgr.Instance.GetSpiritSkillEffectConfig((int)level.EffectID) is { } effect
            )
                CollectSkillByLibraryId(metaData, (uint)effect.SkillLibraryID);
        }
        foreach (uint library in param.SelectSkillList)
            CollectSkillByLibraryId(metaData, library);
    }

    private static IEnumerable<uint> MonstersOf(BattleCacheMetaData metaData, StartLevelParam startParam)
    {
        switch (startParam.LevelType)
        {
            case LevelLogicType.MiJingLevelType:
                return FromLibraries(
                    Rows<MiJingMonsterConfig>().Select(wave => wave.MonsterLibraryID),
                    Rows<MiJingMonsterLibraryConfig>().ToLookup(row => row.MonsterLibraryID, row => row.MonsterID)
                );
            case LevelLogicType.GuardBlitzLevelType:
                int difficult = startParam.m_guardBlitzParam?.Difficult ?? 1;
                return FromLibraries(
                    Rows<GuardBlitzMonsterConfig>().Where(wave => wave.Difficult == difficult).Select(wave => wave.MonsterLibraryID),
                    Rows<GuardBlitzMonsterLibraryConfig>().ToLookup(row => row.MonsterLibraryID, row => row.MonsterID)
                );
            case LevelLogicType.PengPengTuTengType:
                LevelBaseConfig? level = LevelCfgMgr.Instance.GetLevelBaseCfg(startParam.m_levelID);
                return FromLibraries(
                    Rows<PPTTMonsterWaveConfig>().Where(wave => wave.ChapterID == level?.ChapterID).Select(wave => wave.MonsterLibraryID),
                    Rows<PPTTMonsterLibraryConfig>().ToLookup(row => row.MonsterLibraryID, row => row.MonsterID)
                );
            case LevelLogicType.IslandAdventure:
                uint horse = IslandParam(IslandAdventureParamIdDef.ISLAND_ADVENTURE_HORSE_ID);
                if (Rows<HorseFashionExConfig>().Find(row => row.FashionID == horse) is { } mount)
                    metaData.AddModelId(mount.ModelID);
                return Rows<IslandAdvItemConfig>().Select(row => row.LinkMonsterID);
            case LevelLogicType.ForeverLevel:
                return FromLibraries(
                    Rows<ForeverMonsterConfig>().Where(wave => wave.LevelID == startParam.m_levelID).Select(wave => wave.MonsterLibraryID),
                    Rows<ForeverMonsterLibraryConfig>().ToLookup(row => row.MonsterLibraryID, row => row.MonsterID)
                );
            case LevelLogicType.YiJieShouChao:
                ILookup<uint, uint> libraries = Rows<BeastTideWaveRefreshConfig>()
                    .ToLookup(row => row.RefreshLibID, row => row.MonsterLibID);
                return FromLibraries(
                    FromLibraries(
                        Rows<BeastTideLevelWaveConfig>()
                            .Where(wave => wave.LevelID == startParam.m_levelID)
                            .Select(wave => wave.RefreshLibID),
                        libraries
                    ),
                    Rows<BeastTideMonsterLibConfig>().ToLookup(row => row.MonsterLibID, row => row.MonsterID)
                );
            case LevelLogicType.MHZBType:
                return startParam.m_mhzbStartParam is { } arena ? [arena.MonsterID] : [];
            default:
                return [];
        }
    }

    private static IEnumerable<uint> LearnableSkillsOf(StartLevelParam startParam)
    {
        switch (startParam.LevelType)
        {
            case LevelLogicType.PVPLevelType:
            case LevelLogicType.MiJingLevelType:
            case LevelLogicType.GuardBlitzLevelType:
            case LevelLogicType.PengPengTuTengType:
            case LevelLogicType.ForeverLevel:
                LevelBaseConfig? level = LevelCfgMgr.Instance.GetLevelBaseCfg(startParam.m_levelID);
                List<RandomSkillConfig>? offers =
                    level == null ? null : SkillConfigMgr.Instance.GetRandomSkillCfgList((uint)level.ChapterID, (uint)level.Difficult);
                return offers?.Select(row => (uint)row.RandomSkillLibraryId) ?? [];
            case LevelLogicType.IslandAdventure:
                return Rows<IslandAdvSkillLibraryConfig>().Select(row => row.SkillID);
            case LevelLogicType.TanSheType:
                return [SlingshotParam(TanSheParamIdDef.TAN_SHE_SUB_SKILLID)];
            case LevelLogicType.YiJieShouChao:
                return Rows<BeastTideSkillConfig>().Select(row => row.RandomSkillLibID);
            case LevelLogicType.MHZBType:
                MHZBStartParam? arena = startParam.m_mhzbStartParam;
                return arena == null
                    ? []
                    : arena
                        .GenieIDs.Take((int)arena.GenieIDCnt)
                        .Select(genie => MHZBConfigMgr.Instance.GetMHZBGenieConfig(genie)?.SkillID ?? 0);
            default:
                return [];
        }
    }

    private static BeastTideParam? SkillParamOf(WeaponType weapon) =>
        weapon switch
        {
            WeaponType.WeaponJian => BeastTideParam.BEAST_TIDE_MAO_SKILL_ID,
            WeaponType.WeaponNu => BeastTideParam.BEAST_TIDE_GONG_SKILL_ID,
            WeaponType.WeaponShan => BeastTideParam.BEAST_TIDE_BIAO_SKILL_ID,
            WeaponType.WeaponFeiDao => BeastTideParam.BEAST_TIDE_ZHANG_SKILL_ID,
            WeaponType.WeaponJianNew => BeastTideParam.BEAST_TIDE_MAO_SKILL_ID_NEW,
            WeaponType.WeaponNuNew => BeastTideParam.BEAST_TIDE_GONG_SKILL_ID_NEW,
            WeaponType.WeaponShanNew => BeastTideParam.BEAST_TIDE_BIAO_SKILL_ID_NEW,
            WeaponType.WeaponFeiDaoNew => BeastTideParam.BEAST_TIDE_ZHANG_SKILL_ID_NEW,
            _ => null,
        };

    private static IEnumerable<uint> FromLibraries(IEnumerable<uint> libraries, ILookup<uint, uint> content) =>
        libraries.Distinct().SelectMany(library => content[library]);

    private static List<T> Rows<T>()
        where T : class, BProtoBaseStruct, new() => ResBinUtil.ReadResBin<T>() ?? [];

    private static uint HordeParam(BeastTideParam id) =>
        (uint)(Rows<BeastTideParamConfig>().Find(row => row.FuncID == (uint)id)?.FuncValue ?? FP.Zero);

    private static uint IslandParam(IslandAdventureParamIdDef id) =>
        (uint)(Rows<IslandAdventureParamConfig>().Find(row => row.FuncID == (int)id)?.FuncVal ?? FP.Zero);

    private static uint SlingshotParam(TanSheParamIdDef id) =>
        (uint)(Rows<TanSheParamConfig>().Find(row => row.FuncID == (int)id)?.FuncVal ?? FP.Zero);
}
