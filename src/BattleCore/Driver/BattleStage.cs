namespace BattleCore;

/// <summary>Start parameters for a stage of a chapter with a plain hero, for simulated battles.</summary>
public static class BattleStage
{
    /// <summary>Null when there is no such stage; all numbers count from 1.</summary>
    public static StartLevelParam? Find(int chapter, int stage, PlayerCreateParam hero, int difficulty = 1)
    {
        LevelBaseConfig? level = LevelCfgMgr
            .Instance.GetAllLevelBaseCfg()
            .Where(row => row.ChapterID == chapter && row.Difficult == difficulty)
            .ElementAtOrDefault(stage - 1);
        MapConfig? map = level == null ? null : LevelCfgMgr.Instance.GetAllMapCfg().Find(row => IsMapOf(row, level.LevelID));
        if (map == null)
            return null;
        var param = new StartLevelParam
        {
            LevelType = LevelLogicType.NormalLevelType,
            m_levelID = level!.LevelID,
            m_mapID = map.MapID,
            m_needRecordInputSet = true,
            m_progress = stage - 1,
        };
        param.AddPlayerCreateParam(hero);
        return param;
    }

    public static PlayerCreateParam MakeHero(uint weaponID, int hp, int damage)
    {
        var hero = new PlayerCreateParam
        {
            roleId = 1000001,
            roleName = "hero",
            playerLv = 1,
            bodyType = 1,
            weaponID = weaponID,
            HP = hp,
        };
        ActorAttrData attr = hero.m_baseAttrData;
        attr.MaxHP = hp;
        attr.Damage = damage;
        attr.MoveSpeed = 4;
        attr.AttackSpeed = attr.ShieldUpLimit = 1;
        attr.MagicPoisonRatio = attr.MagicThunderRatio = attr.MagicFireRatio = attr.MagicIceRatio = 1;
        return hero;
    }

    /// <summary>Which map a level has is the client's affair; its level data names the level.</summary>
    private static bool IsMapOf(MapConfig map, uint levelID) =>
        BattleLevelConfigMgr.Instance.LoadLevelData(map.LevelCfgPath)?.m_LevelId == levelID;
}
