namespace net;

/// <summary>State of a dungeon boss.</summary>
public enum WXDungeonBossStateGroup
{
    WX_DUNGEON_BOSS_STATE_HIDEN = 0,
    WX_DUNGEON_BOSS_STATE_OPEN = 1,
    WX_DUNGEON_BOSS_STATE_DEFEAT = 2,
}
