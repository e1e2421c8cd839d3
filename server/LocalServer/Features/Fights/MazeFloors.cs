using LocalServer.Players;
using static ResDef.LeagueMazeEventType;

namespace LocalServer.Features;

/// <summary>Draws the floors of the maze: always another shape, and always a way to the boss.</summary>
static class MazeFloors
{
    const int Rows = 9,
        Columns = 6,
        FirstCells = 34,
        MoreCells = 4;

    // how many of each kind a floor has; the rest is only way
    static readonly (LeagueMazeEventType Type, int Count)[] s_kinds =
    [
        (LEAGUE_MAZE_EVENT_MONSTER, 7),
        (LEAGUE_MAZE_EVENT_GET, 5),
        (LEAGUE_MAZE_EVENT_FIGHT_RATE, 3),
        (LEAGUE_MAZE_EVENT_FIGHT_FIX, 2),
        (LEAGUE_MAZE_STEP, 3),
        (LEAGUE_MAZE_EVENT_RAND, 2),
        (LEAGUE_MAZE_EVENT_RAND_THREE, 2),
        (LEAGUE_MAZE_DISCOUNT_SHOP, 1),
    ];

    static Random s_random = Random.Shared;

    /// <summary>For developers: from now on the same floors come in the same order.</summary>
    public static void Repeat(int seed) => s_random = new(seed);

    public static LeagueMazeDiffcultyConfig? Row(Tables tables, int difficulty, int floor) =>
        tables.Find<LeagueMazeDiffcultyConfig>(difficulty, floor);

    public static void Open(Maze maze, Tables tables, int floor)
    {
        var row = Row(tables, maze.Difficulty, floor)!;
        (maze.Floor, maze.Log) = (floor, []);
        maze.Cells =
        [
            .. Enumerable
                .Range(0, Rows * Columns)
                .Select(i => new Maze.Cell { Row = (short)(i / Columns + 1), Column = (short)(i % Columns + 1) }),
        ];
        (short, short)[] starts = [((short)row.CaptionY, (short)row.CaptionX), ((short)row.MemberY, (short)row.MemberX)];
        foreach (var (i, walker) in maze.Walkers.Index())
        {
            walker.Row = starts[i].Item1;
            walker.Column = starts[i].Item2;
            walker.HasPrize = false;
            walker.Offered = [];
        }
        Maze.Cell[] first = [.. starts.Select(at => maze.At(at.Item1, at.Item2)!)];
        var boss = maze.At(1, s_random.Next(2, Columns))!;
        (boss.IsBoss, boss.Event, boss.Param) = (
            true,
            Draw(tables, LEAGUE_MAZE_EVENT_BOSS),
            s_random.Next(row.BossMinFight, row.BossMaxFight + 1)
        );

        // pieces are broken off as long as all the rest holds together
        foreach (var cell in Shuffled(maze.Cells.Except([boss, .. first])))
        {
            if (maze.Cells.Count <= FirstCells + floor * MoreCells)
                break;
            maze.Cells.Remove(cell);
            if (!HoldsTogether(maze, first[0]))
                maze.Cells.Add(cell);
        }

        var free = new Queue<Maze.Cell>(Shuffled(maze.Cells.Except([boss, .. first])));
        foreach (var (type, count) in s_kinds)
            for (int i = 0; i < count && free.TryDequeue(out var cell); i++)
            {
                cell.Event = Draw(tables, type);
                // the nearer the boss, the stronger
                cell.Param = type switch
                {
                    LEAGUE_MAZE_EVENT_MONSTER => (int)(
                        row.SuggestMinFight * (0.35 + 0.6 * (Rows - cell.Row) / Rows) * (0.9 + s_random.NextDouble() * 0.2)
                    ),
                    LEAGUE_MAZE_EVENT_RAND => Surprise(tables),
                    _ => 0,
                };
            }
        foreach (var cell in first)
            cell.State = MazeSlotStatus.Walked;
        foreach (var cell in first)
            maze.Reveal(cell);
    }

    static Maze.Cell[] Shuffled(IEnumerable<Maze.Cell> cells)
    {
        Maze.Cell[] all = [.. cells];
        s_random.Shuffle(all);
        return all;
    }

    static bool HoldsTogether(Maze maze, Maze.Cell first)
    {
        HashSet<Maze.Cell> seen = [first];
        Queue<Maze.Cell> next = new(seen);
        while (next.TryDequeue(out var cell))
            foreach (var other in maze.Beside(cell).Where(seen.Add))
                if (!other.IsBoss)
                    next.Enqueue(other); // nobody walks through him
        return seen.Count == maze.Cells.Count;
    }

    static int Draw(Tables tables, LeagueMazeEventType type)
    {
        int[] all = [.. tables.Rows<LeagueMazeEventConfig>().Where(row => row.EventType == (int)type).Select(row => row.EventID)];
        return all[s_random.Next(all.Length)];
    }

    /// <summary>Something that happens at once, good or bad.</summary>
    static int Surprise(Tables tables) =>
        Draw(tables, new[] { LEAGUE_MAZE_EVENT_FIGHT_RATE, LEAGUE_MAZE_EVENT_FIGHT_FIX, LEAGUE_MAZE_STEP }[s_random.Next(3)]);

    /// <summary>Three good things to choose from.</summary>
    public static int[] Choices(Tables tables)
    {
        int[] good =
        [
            .. tables
                .Rows<LeagueMazeEventConfig>()
                .Where(row =>
                    (LeagueMazeEventType)row.EventType is LEAGUE_MAZE_EVENT_FIGHT_RATE or LEAGUE_MAZE_EVENT_FIGHT_FIX or LEAGUE_MAZE_STEP
                    && row.Param[0] == 1
                )
                .Select(row => row.EventID),
        ];
        s_random.Shuffle(good);
        return good[..3];
    }
}
