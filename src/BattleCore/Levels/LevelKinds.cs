using static BattleCore.BattleCacheHelper;
using static BattleCore.LevelLogicType;

namespace BattleCore;

/// <summary>All types of levels that the core can run.</summary>
internal static class LevelKinds
{
    private static readonly LevelKind m_none = new(_ => null);

    private static readonly Dictionary<LevelLogicType, LevelKind> m_all = new()
    {
        [SkillEditorType] = new(context => new BattleSkillEditorLogic(context)),
        [NormalLevelType] = new(context => new NormalLevelLogic(context)),
        [LeagueBossType] = new(context => new NormalLevelLogic(context)),
        [ElementTeamType] = new(context => new ElementTeamLevellLogic(context)),
        [PVPLevelType] = new(context => new BattlePvpLevelLogic(context)) { CountsAllBuffs = true, Offers = OfChapter },
        [MiJingLevelType] = new(context => new BattleMiJingLevelLogic(context))
        {
            CountsAllBuffs = true,
            Monsters = _ =>
                FromLibraries(
                    Rows<MiJingMonsterConfig>().Select(wave => wave.MonsterLibraryID),
                    Rows<MiJingMonsterLibraryConfig>().ToLookup(row => row.MonsterLibraryID, row => row.MonsterID)
                ),
            Offers = OfChapter,
        },
        [ForeverLevel] = new(context => new BattleForeverLevelLogic(context))
        {
            Monsters = start =>
                FromLibraries(
                    Rows<ForeverMonsterConfig>().Where(wave => wave.LevelID == start.m_levelID).Select(wave => wave.MonsterLibraryID),
                    Rows<ForeverMonsterLibraryConfig>().ToLookup(row => row.MonsterLibraryID, row => row.MonsterID)
                ),
            Offers = OfChapter,
        },
        [GuardBlitzLevelType] = new(context => new BattleGuardBlitzLevelLogic(context))
        {
            Monsters = start =>
                FromLibraries(
                    Rows<GuardBlitzMonsterConfig>()
                        .Where(wave => wave.Difficult == (start.m_guardBlitzParam?.Difficult ?? 1))
                        .Select(wave => wave.MonsterLibraryID),
                    Rows<GuardBlitzMonsterLibraryConfig>().ToLookup(row => row.MonsterLibraryID, row => row.MonsterID)
                ),
            Offers = OfChapter,
        },
        [PengPengTuTengType] = new(context => new BattlePengPengTuTengLevelLogic(context))
        {
            CountsAllBuffs = true,
            PlayerAI = FuncIdDef.PlayerPPTTAIID,
            Monsters = start =>
                FromLibraries(
                    Rows<PPTTMonsterWaveConfig>()
                        .Where(wave => wave.ChapterID == LevelCfgMgr.Instance.GetLevelBaseCfg(start.m_levelID)?.ChapterID)
                        .Select(wave => wave.MonsterLibraryID),
                    Rows<PPTTMonsterLibraryConfig>().ToLookup(row => row.MonsterLibraryID, row => row.MonsterID)
                ),
            Offers = OfChapter,
        },
        [TanSheType] = new(context => new BattleTanSheLevelLogic(context))
        {
            Offers = _ => [SlingshotParam(TanSheParamIdDef.TAN_SHE_SUB_SKILLID)],
            Gear = (found, _) =>
            {
                foreach (TanSheConfig row in Rows<TanSheConfig>())
                    CollectSkillCache(found, row.bulletSkillId);
                CollectPlayerWeaponMeta(found, SlingshotParam(TanSheParamIdDef.TAN_SHE_INIT_WEAPONID));
            },
        },
        [IslandAdventure] = new(context => new BattleIslandAdventureLevelLogic(context))
        {
            CountsAllBuffs = true,
            PlayerAI = FuncIdDef.PlayerIslandAdvAIID,
            Monsters = _ => Rows<IslandAdvItemConfig>().Select(row => row.LinkMonsterID),
            Offers = _ => Rows<IslandAdvSkillLibraryConfig>().Select(row => row.SkillID),
            Gear = (found, _) =>
            {
                uint horse = IslandParam(IslandAdventureParamIdDef.ISLAND_ADVENTURE_HORSE_ID);
                if (Rows<HorseFashionExConfig>().Find(row => row.FashionID == horse) is { } mount)
                    found.AddModelId(mount.ModelID);
                CollectSkillCache(found, IslandParam(IslandAdventureParamIdDef.ISLAND_ADVENTURE_INIT_SKILLID));
                CollectPlayerWeaponMeta(found, IslandParam(IslandAdventureParamIdDef.ISLANDAD_VENTURE_INIT_EQUIP_MODEL));
                foreach (IslandAdvWeaponLibraryConfig row in Rows<IslandAdvWeaponLibraryConfig>())
                    CollectWeaponByWeaponModelId(found, row.WeaponModelId);
            },
        },
        [YiJieShouChao] = new(context => new BattleBeastTideLevelLogic(context))
        {
            Monsters = start =>
                FromLibraries(
                    FromLibraries(
                        Rows<BeastTideLevelWaveConfig>().Where(wave => wave.LevelID == start.m_levelID).Select(wave => wave.RefreshLibID),
                        Rows<BeastTideWaveRefreshConfig>().ToLookup(row => row.RefreshLibID, row => row.MonsterLibID)
                    ),
                    Rows<BeastTideMonsterLibConfig>().ToLookup(row => row.MonsterLibID, row => row.MonsterID)
                ),
            Offers = _ => Rows<BeastTideSkillConfig>().Select(row => row.RandomSkillLibID),
            Gear = (found, start) =>
            {
                CollectSkillCache(found, HordeParam(BeastTideParam.BEAST_TIDE_POISONAREA_SKILL_ID));
                foreach (PlayerCreateParam player in start.m_playerCreateParam)
                {
                    if (
                        ItemConfigMgr.Instance.GetEquipCfg(player.weaponID) is { } equip
                        && SkillParamOf((WeaponType)equip.WeaponType) is { } param
                    )
                        CollectSkillCache(found, HordeParam(param));
                }
            },
            Things = () => Rows<BeastTideCollectItemConfig>().Select(row => row.ResPath),
        },
        [MHZBType] = new(context => new BattleMHZBLevelLogic(context))
        {
            Monsters = start => start.m_mhzbStartParam is { } arena ? [arena.MonsterID] : [],
            Offers = start =>
                start.m_mhzbStartParam is { } arena
                    ? arena
                        .GenieIDs.Take((int)arena.GenieIDCnt)
                        .Select(genie => MHZBConfigMgr.Instance.GetMHZBGenieConfig(genie)?.SkillID ?? 0)
                    : [],
        },
    };

    /// <summary>Types without rules do not start.</summary>
    public static LevelKind Of(LevelLogicType type) => m_all.GetValueOrDefault(type, m_none);

    private static IEnumerable<uint> OfChapter(StartLevelParam start)
    {
        LevelBaseConfig? level = LevelCfgMgr.Instance.GetLevelBaseCfg(start.m_levelID);
        List<RandomSkillConfig>? offers =
            level == null ? null : SkillConfigMgr.Instance.GetRandomSkillCfgList((uint)level.ChapterID, (uint)level.Difficult);
        return offers?.Select(row => (uint)row.RandomSkillLibraryId) ?? [];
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
