namespace net;

/// <summary>State of the world boss.</summary>
public enum WorldBossStatus
{
    WORLD_BOSS_STATUS_INIT = 0,
    WORLD_BOSS_STATUS_PREPARE = 1,
    WORLD_BOSS_STATUS_START = 2,
    WORLD_BOSS_STATUS_END = 3,
    WORLD_BOSS_STATUS_FIN = 4,
}
