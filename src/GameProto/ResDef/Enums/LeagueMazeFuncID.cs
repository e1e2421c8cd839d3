namespace ResDef;

/// <summary>League-maze parameters.</summary>
public enum LeagueMazeFuncID
{
    MAZE_BUY_STEP_MAX = 1,
    MAZE_BUY_STEMP_LADDER_GOODSID = 2,
    MAZE_FLOOR_MAX = 3,
    MAZE_BOSS_NEED_STEP = 4,
    MAZE_BOSS_NEED_STEP2 = 5,
    SALE_STORE_TYPE = 6,
    SALE_STORE_NUM = 7,
    MAZE_INIT_STEP_CNT = 8,
    MAZE_BUY_STEP_CNT = 9,
    MAZE_LEVEL_DIFFICULT_MAX = 10,
    LEAGUE_MAZE_FUNC_DAY_FREE_STEP_CNT_ = 11,
    LEAGUE_MAZE_FUNC_STEP_GOODSID = 12,
}
