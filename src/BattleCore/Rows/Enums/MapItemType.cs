namespace BattleCore;

/// <summary>Objects on a map.</summary>
public enum MapItemType
{
    MapItemNormal = 1, // LevelItemEntity
    MapItemWater = 2, // blocks the grid
    MapItemObstacle = 3, // blocks the grid
    MapItemTrap = 4, // spike trap
    SpringBord = 5, // LevelItemEntity
    Wheel = 6, // WheelTrapEntity; rolling trap
    Grass = 7, // GrassEntity; hides players, buffs monsters
    Ice = 8, // IceEntity; buffs actors on it
    TrapRealTime = 9,
    TeleporterPos = 10,
}
