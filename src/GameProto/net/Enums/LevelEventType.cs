namespace net;

/// <summary>Events within a level.</summary>
public enum LevelEventType
{
    LevelEventOpenBox = 1,
    LevelEventEvil = 2,
    LevelEventShop = 3,
    LevelEventGetReward = 4,
    LevelEventLevelUpSkill = 5,
    LevelEventXyQuickLearnSkill = 6,
    LevelEventRecover = 7,
    LevelEventWorldBossInitSkill = 8,
    LevelEventGuide = 9,
    LevelEventCustomBossInitSkill = 10,
    LevelEventHellLevelRandomSkill = 11,
    LevelEventHellLevelInitSkill = 12,
    LevelEventWXDungeonInitSkill = 13,
    LevelEventXianYuanInitSkill = 14,
    LevelEventElementTeamQuickSkill = 15,
    LevelEventMHZBRandomSkill = 16,
    LevelEventLeagueBossRandomSkill = 17,
}
