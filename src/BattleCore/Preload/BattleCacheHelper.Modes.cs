namespace BattleCore;

// What the game modes add. Their tables are read here once, before the battle; a mode's own manager reads them only when
// that mode is fought.
public static partial class BattleCacheHelper
{
    public static void CollectSpecialModeMonsterMeta(BattleCacheMetaData metaData, StartLevelParam startParam)
    {
        List<uint> monsters = LevelKinds.Of(startParam.LevelType).Monsters(startParam).Distinct().ToList();
        if (monsters.Count > 0)
            BLogger.EditorWarning("{0}: {1} monsters", startParam.LevelType, monsters.Count);
        foreach (uint monster in monsters)
            CollectMonster(metaData, monster);
    }

    public static void CollectSpecialModeLearnSkillMeta(BattleCacheMetaData metaData, StartLevelParam startParam)
    {
        foreach (uint library in LevelKinds.Of(startParam.LevelType).Offers(startParam).Distinct().ToList())
            CollectSkillByLibraryId(metaData, library);
    }

    public static void CollectSpecialModeWeaponMeta(BattleCacheMetaData metaData, StartLevelParam startParam) =>
        LevelKinds.Of(startParam.LevelType).Gear(metaData, startParam);

    public static void CollectSpecialModeCollectMeta(BattleCacheMetaData metaData, StartLevelParam startParam)
    {
        foreach (string path in LevelKinds.Of(startParam.LevelType).Things())
            metaData.AddPrefabPath(path);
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
}
