namespace BattleCore;

/// <summary>
/// Finds what a battle will show by following the tables from its start parameters: monsters to skills, skills to their
/// effects and to the monsters they summon. Each skill and each monster is walked once a collection.
/// </summary>
public static partial class BattleCacheHelper
{
    private const string CollectItemPath = "Level/Collect/CollectItem";

    private static readonly HashSet<uint> m_mergeSkill = [];
    private static readonly HashSet<uint> m_mergeMonsterId = [];

    public static void BeginCollect()
    {
        m_mergeSkill.Clear();
        m_mergeMonsterId.Clear();
    }

    public static void EndCollect() { }

    public static void CollectSceneItem(BattleCacheMetaData metaData, uint mapId)
    {
        LevelData? level = LoadLevelData(mapId);
        if (level == null)
            return;
        foreach (ObstacleData obstacle in level.m_Obstacles)
        {
            if (MonsterCfgMgr.Instance.GetSceneItemCfg(obstacle.m_Id) != null)
                metaData.AddObstacle(obstacle.m_Id);
        }
        metaData.AddPrefabPath(CollectItemPath);
    }

    public static List<uint>? GetMapMonsterList(uint mapId) =>
        LoadLevelData(mapId)?.m_Monsters.Select(monster => monster.m_Id).Distinct().ToList();

    public static void CollectMonsterMeta(BattleCacheMetaData metaData, uint mapId)
    {
        foreach (uint monster in GetMapMonsterList(mapId) ?? [])
            CollectMonster(metaData, monster);
    }

    public static void CollectMonster(BattleCacheMetaData metaData, uint npcId)
    {
        if (npcId == 0 || !m_mergeMonsterId.Add(npcId))
            return;
        MonsterCfg? monster = MonsterCfgMgr.Instance.GetMonsterCfg(npcId);
        if (monster == null)
            return;
        metaData.AddModelId(monster.ModelID);
        foreach (uint skill in monster.Skills)
            CollectSkillCache(metaData, skill);
        CollectSkillCache(metaData, monster.AttachSkill);
        foreach (MonsterTransformConfig form in MonsterCfgMgr.Instance.GetMonsterTransformConfigs(npcId) ?? [])
        {
            foreach (uint skill in form.Skills)
                CollectSkillCache(metaData, skill);
            CollectSkillCache(metaData, form.ActiveSkill);
        }
    }

    public static void CollectSkillMeta(BattleCacheMetaData metaData, uint skillId) => CollectSkillCache(metaData, skillId);

    public static void CollectSubSkillMeta(BattleCacheMetaData metaData, uint skillId) => CollectSubSkillCache(metaData, skillId);

    public static void CollectSkillCache(BattleCacheMetaData metaData, uint skillId)
    {
        if (skillId == 0 || !m_mergeSkill.Add(skillId))
            return;
        foreach (int buff in SkillConfigMgr.Instance.GetSkillBaseConfig(skillId)?.BuffID ?? [])
            metaData.AddBuff(buff);
        CollectDisp(metaData, skillId, SkillConfigMgr.Instance.GetSkillDispIdBySkillId(skillId));
    }

    public static void CollectSubSkillCache(BattleCacheMetaData metaData, uint skillId)
    {
        if (skillId != 0 && m_mergeSkill.Add(skillId))
            CollectDisp(metaData, skillId, SkillConfigMgr.Instance.GetSubSkillConfig(skillId)?.SkillDispID ?? 0);
    }

    public static void CollectSkillByLibraryId(BattleCacheMetaData metaData, uint libId)
    {
        RandomSkillLibraryConfig? library = SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(libId);
        switch ((RandomSkillType)(library?.Type ?? 0))
        {
            case RandomSkillType.AttachSkillIDType:
                CollectSkillMeta(metaData, (uint)library!.SkillID);
                break;
            case RandomSkillType.SubSkillIDType:
                CollectSubSkillMeta(metaData, (uint)library!.SkillID);
                break;
            case RandomSkillType.BuffIDType:
                metaData.AddBuff(library!.BuffID);
                break;
        }
    }

    public static void CollectSkillDispCache(BattleCacheMetaData metaData, uint skillId, SkillDispData dispData)
    {
        foreach (SkillElemEffect elem in dispData.m_allElemEffect)
        {
            metaData.AddPrefabPath(elem.m_effectInfo.m_prefabPath);
            metaData.AddPrefabPath(elem.m_effectInfo2.m_prefabPath);
            metaData.AddPrefabPath(elem.m_effectInfo3.m_prefabPath);
            metaData.AddPrefabPath(elem.m_effectInfo4.m_prefabPath);
            metaData.AddPrefabPath(elem.m_effectInfo5.m_prefabPath);
        }
        foreach (SkillElemBullet elem in dispData.m_allElemBullet)
        {
            metaData.AddPrefabPath(elem.m_bulletData.m_bulletEffect.m_prefabPath);
            metaData.AddPrefabPath(elem.m_bulletData.m_bulletEffect2.m_prefabPath);
            metaData.AddPrefabPath(elem.m_bulletData.m_bulletEffect3.m_prefabPath);
            metaData.AddPrefabPath(elem.m_bulletData.m_bulletEffect4.m_prefabPath);
        }
        foreach (SkillElemLightChain elem in dispData.m_allElemLightChain)
        {
            metaData.AddPrefabPath(elem.m_chainData.m_startEffect.m_prefabPath);
            metaData.AddPrefabPath(elem.m_chainData.m_lightingEffect.m_prefabPath);
        }
        foreach (SkillElemLineEffect elem in dispData.m_allElemLineEffect)
            metaData.AddPrefabPath(elem.m_effectInfo.m_prefabPath);
        foreach (SkillElemShootPoint elem in dispData.m_allElemShootPoint)
            metaData.AddPrefabPath(elem.m_effectInfo.m_prefabPath);
        foreach (SkillElemSound elem in dispData.m_allElemSound)
            metaData.AddSound(elem.m_audioConfig.m_soundResId);
        foreach (SkillElemBuff elem in dispData.m_allElemBuff)
        {
            if (elem.m_buffIdSourceType == 0)
                metaData.AddBuff(elem.m_buffId);
        }
        foreach (SkillElemSummonNpc elem in dispData.m_allElemSummonNpc)
            CollectMonster(metaData, elem.m_npcResID);
    }

    public static void CollectPlayerWeaponMeta(BattleCacheMetaData metaData, uint weaponID)
    {
        EquipConfig? equip = weaponID == 0 ? null : ItemConfigMgr.Instance.GetEquipCfg(weaponID);
        if (equip == null)
            return;
        CollectSkillCache(metaData, ItemConfigMgr.Instance.GetWeaponConfig((WeaponType)equip.WeaponType)?.AttackSkillID ?? 0);
        CollectWeaponByWeaponModelId(metaData, equip.EquipModelID);
    }

    public static void CollectWeaponByWeaponModelId(BattleCacheMetaData metaData, uint equipModelID) =>
        metaData.AddPrefabPath(ModelConfigMgr.Instance.GetWeaponModelConfig(equipModelID)?.WeaponBullet);

    private static void CollectDisp(BattleCacheMetaData metaData, uint skillId, int dispId)
    {
        if (dispId != 0 && SkillDispConfigMgr.Instance.GetSkillDispData(dispId) is { } dispData)
            CollectSkillDispCache(metaData, skillId, dispData);
    }

    private static LevelData? LoadLevelData(uint mapId)
    {
        MapConfig? map = LevelCfgMgr.Instance.GetMapCfg(mapId);
        return map == null ? null : BattleLevelConfigMgr.Instance.LoadLevelData(map.LevelCfgPath);
    }
}
