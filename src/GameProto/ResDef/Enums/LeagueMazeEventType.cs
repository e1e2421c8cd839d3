namespace ResDef;

/// <summary>Events of the league maze.</summary>
public enum LeagueMazeEventType
{
    LEAGUE_MAZE_EVENT_FIGHT_RATE = 1,
    LEAGUE_MAZE_EVENT_FIGHT_FIX = 2,
    LEAGUE_MAZE_EVENT_GET = 3,
    LEAGUE_MAZE_EVENT_RAND = 4,
    LEAGUE_MAZE_EVENT_RAND_THREE = 5,
    LEAGUE_MAZE_EVENT_MONSTER = 6,
    LEAGUE_MAZE_EVENT_BOSS = 7,
    LEAGUE_MAZE_DISCOUNT_SHOP = 8,
    LEAGUE_MAZE_STEP = 9,
}
