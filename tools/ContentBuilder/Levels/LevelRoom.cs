using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;
using BattleCore;
using ContentBuilder.Core;
using ContentBuilder.Tables;
using ZylFixLib;

namespace ContentBuilder.Levels;

/// <summary>What stands on the maps: monsters by wave, obstacles, and the walls.</summary>
sealed partial class LevelRoom : IRoom
{
    const string Stages = "content/levels/stages.csv",
        Greens = "content/levels/greens.csv";
    const string Walls = "content/levels/walls.csv";
    const string Habits = "content/levels/places.csv";
    const string Tables = "content/tables";

    /// <summary>Walls stop everybody, boxes and water only who is not above them.</summary>
    const int BoundaryLayer = 2,
        BoxLayer = 3,
        WaterLayer = 4;

    /// <summary>Types of chapters that draw their monsters as they go, and duels, where there are none.</summary>
    const string Duel = "4",
        GuardBlitz = "8",
        TotemGame = "9",
        Island = "12",
        Tide = "16";

    public string Name => "Levels";

    public IEnumerable<Job> Jobs(Sources sources)
    {
        yield return new Job(
            "Levels",
            [
                Stages,
                Greens,
                Walls,
                Habits,
                Tables,
                "src/BattleCore/Levels/LevelData.cs",
                "src/BattleCore/Levels/LevelColliderData.cs",
                "src/BattleCore/Driver/BattleJson.cs",
            ],
            output => Make(sources, output)
        );
    }

    static void Make(Sources sources, Output output)
    {
        var faults = new List<ContentException>();
        var maps = Keyed(sources, "MapConfig", "MapID");
        var levels = Keyed(sources, "LevelBaseConfig", "LevelID");
        var monsters = Keyed(sources, "MonsterCfg", "MonsterID");
        var items = Keyed(sources, "MapItemCfg", "ItemID");
        var walls = ReadWalls(sources);
        var chapters = Keyed(sources, "ChapterConfig", "ChapterID");
        HashSet<string> drawn =
        [
            .. Keyed(sources, "MiJingMonsterConfig", "MapID").Keys,
            .. Keyed(sources, "ForeverMonsterConfig", "LevelID").Keys,
        ];
        var habits = Rows(sources, Habits).ToDictionary(row => row["AITaskID"]);
        foreach (var row in Rows(sources, Stages))
        {
            try
            {
                string map = row["MapID"];
                if (!maps.TryGetValue(map, out var size))
                    throw row.Fault($"there is no map {map}");
                if (!levels.TryGetValue(row["LevelID"], out var rules))
                    throw row.Fault($"there is no level {row["LevelID"]}");
                if (rules["TimeLimit"] is "" or "0")
                    throw rules.Fault("without a time limit the level is lost as it starts");
                var grid = new MapGrid(int.Parse(size["Width"]), int.Parse(size["Height"]));
                var level = ReadLevel(row, monsters, habits, grid);
                // a stage without monsters would be won as it starts
                if (
                    level.m_Monsters.Count == 0
                    && !drawn.Contains(row["LevelID"])
                    && chapters.GetValueOrDefault(rules["ChapterID"])?["ChapterType"]
                        is not (Duel or GuardBlitz or TotemGame or Island or Tide)
                )
                    throw row.Fault("nobody waits here");
                var obstacles = ReadObstacles(row, items, grid, level);
                if (
                    level.m_Monsters.Exists(monster => monsters[$"{monster.m_Id}"]["BossType"] is not ("" or "0"))
                    && size["BossHp"] is "" or "0"
                )
                    throw size.Fault("a boss fights here, and his bar needs BossHp");
                output.Write($"Resources/{size["LevelCfgPath"]}.json", Json(level));
                output.Write(
                    $"Resources/Config/LevelCollider/Level_{map}.json",
                    Json(new LevelColliderData { m_levelId = level.m_LevelId, m_collider = [.. walls, .. obstacles] })
                );
            }
            catch (ContentException fault)
            {
                faults.Add(fault);
            }
        }
        if (faults.Count > 0)
            throw new ContentFaults(faults);
        // where a ball is played nobody fights
        foreach (var row in Rows(sources, Greens))
        {
            if (!maps.TryGetValue(row["MapID"], out var size))
                throw row.Fault($"there is no map {row["MapID"]}");
            var obstacles = Places(row, row["Obstacles"], "item", new(int.Parse(size["Width"]), int.Parse(size["Height"])));
            output.Write(
                $"Resources/{size["LevelCfgPath"]}.json",
                Json(
                    new LevelData
                    {
                        m_Obstacles =
                        [
                            .. obstacles.Select(item => new ObstacleData
                            {
                                m_Id = uint.Parse(item.Id),
                                m_Position = new TSVector2(item.X, item.Y),
                            }),
                        ],
                    }
                )
            );
        }
    }

    static LevelData ReadLevel(Row row, Dictionary<string, Row> monsters, Dictionary<string, Row> habits, MapGrid grid)
    {
        var level = new LevelData { m_LevelId = uint.Parse(row["LevelID"]) };
        bool ended = false;
        for (int wave = 1; row.Has($"Wave{wave}"); wave++)
        {
            string text = row[$"Wave{wave}"];
            if (ended && text.Length > 0)
                throw row.Fault($"wave {wave} follows an empty one");
            ended = text.Length == 0;
            foreach (var (id, x, y) in Places(row, Spread(row, text, wave, monsters, habits), "monster", grid))
            {
                if (!monsters.ContainsKey(id))
                    throw row.Fault($"there is no monster {id}");
                level.m_Monsters.Add(
                    new MonsterData
                    {
                        m_Id = uint.Parse(id),
                        m_Position = new TSVector2(x, y),
                        m_Wave = wave,
                    }
                );
            }
        }
        return level;
    }

    /// <summary>"5*107" names no places: five wait where such monsters like to, each wave a step further on.</summary>
    static string Spread(Row row, string wave, int number, Dictionary<string, Row> monsters, Dictionary<string, Row> habits)
    {
        var taken = new Dictionary<string, int>();
        return Crowd()
            .Replace(wave, crowd =>
            {
                string id = crowd.Groups[2].Value;
                if (!monsters.TryGetValue(id, out var monster))
                    throw row.Fault($"there is no monster {id}");
                if (!habits.TryGetValue(monster["AITaskID"], out var habit))
                    throw row.Fault($"monster {id} needs places: {Habits} knows none for AITaskID {monster["AITaskID"]}");
                string[] places = habit["Places"].Split(' ');
                int first = taken.GetValueOrDefault(monster["AITaskID"]),
                    count = int.Parse(crowd.Groups[1].Value);
                if (first + count > places.Length)
                    throw row.Fault($"wave {number} has no room for '{crowd.Value}'");
                taken[monster["AITaskID"]] = first + count;
                return string.Join(' ', Enumerable.Range(first + 2 * (number - 1), count).Select(i => $"{id}@{places[i % places.Length]}"));
            });
    }

    static IEnumerable<(string Id, int X, int Y)> Places(Row row, string text, string what, MapGrid grid)
    {
        foreach (string place in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = Place().Match(place);
            if (!parts.Success)
                throw row.Fault($"'{place}' is not {what}@column,row");
            int x = int.Parse(parts.Groups[2].Value),
                y = int.Parse(parts.Groups[3].Value);
            if (!grid.Has(x, y))
                throw row.Fault($"'{place}' lies outside a map of {grid.Width} by {grid.Height}");
            yield return (parts.Groups[1].Value, x, y);
        }
    }

    /// <summary>The battle's grid knows an obstacle by its cells, walkers and bullets by its collider.</summary>
    static List<LevelCollider> ReadObstacles(Row row, Dictionary<string, Row> items, MapGrid grid, LevelData level)
    {
        var colliders = new List<LevelCollider>();
        foreach (var (id, x, y) in Places(row, row["Obstacles"], "item", grid))
        {
            if (!items.TryGetValue(id, out var item))
                throw row.Fault($"there is no map item {id}");
            level.m_Obstacles.Add(new ObstacleData { m_Id = uint.Parse(id), m_Position = new TSVector2(x, y) });
            int width = int.Parse(item["Width"]),
                depth = int.Parse(item["Height"]);
            int layer = (MapItemType)int.Parse(item["Type"]) switch
            {
                MapItemType.MapItemObstacle => BoxLayer,
                MapItemType.MapItemWater => WaterLayer,
                _ => 0,
            };
            if (layer == 0)
                continue;
            grid.Block(x, y, width, depth);
            colliders.Add(Box($"Item{colliders.Count + 1}", grid.Middle(x, y, width, depth), width, MoveUtil.ActorPosScale * depth, layer));
        }
        foreach (var monster in level.m_Monsters)
            if (!grid.IsReached((int)monster.m_Position.x, (int)monster.m_Position.y))
                throw row.Fault(
                    $"obstacles keep {monster.m_Id}@{monster.m_Position.x.AsInt()},{monster.m_Position.y.AsInt()} from the hero"
                );
        return grid.IsWayUpFree ? colliders : throw row.Fault("an obstacle stands on the way up to the gate");
    }

    static List<LevelCollider> ReadWalls(Sources sources) =>
        [
            .. Rows(sources, Walls)
                .Select(row =>
                    Box(row["Name"], new(row.Number("X"), row.Number("Z")), row.Number("Width"), row.Number("Depth"), BoundaryLayer)
                ),
        ];

    static LevelCollider Box(string name, TSVector2 center, FP width, FP depth, int layer)
    {
        FP x = width / 2,
            z = depth / 2;
        return new LevelCollider
        {
            name = name,
            center = center,
            m_listVertex = [new(-x, -z), new(x, -z), new(x, z), new(-x, z)],
            m_loop = true,
            layer = layer,
        };
    }

    static byte[] Json<T>(T value) => JsonSerializer.SerializeToUtf8Bytes(value, BattleJson.Options);

    static Dictionary<string, Row> Keyed(Sources sources, string table, string key) =>
        (
            from file in sources.Find(Tables, "*.csv")
            from found in Csv.Tables(file, sources.Text(file))
            where found.Table == table
            from line in found.Lines.Skip(1).SelectMany(line => Series.Expand(file, line))
            select new Row(file, found.Lines[0].Cells, line)
        )
            .DistinctBy(row => row[key])
            .ToDictionary(row => row[key]);

    static IEnumerable<Row> Rows(Sources sources, string file)
    {
        var lines = Csv.Read(file, sources.Text(file));
        return lines.Skip(1).Select(line => new Row(file, lines[0].Cells, line));
    }

    [GeneratedRegex(@"^(\d+)@(\d+),(\d+)$")]
    private static partial Regex Place();

    [GeneratedRegex(@"(?<!\S)(\d+)\*(\d+)(?!\S)")]
    private static partial Regex Crowd();

    sealed class Row(string file, string[] columns, Csv.Line line)
    {
        public string this[string column] =>
            Array.IndexOf(columns, column) is >= 0 and var at && at < line.Cells.Length ? line.Cells[at] : "";

        public bool Has(string column) => columns.Contains(column);

        public ContentException Fault(string message) => new(file, line.Number, message);

        public FP Number(string column) =>
            decimal.TryParse(this[column], NumberStyles.Number, CultureInfo.InvariantCulture, out decimal value)
                ? FP.FromDecimal(value)
                : throw Fault($"{column} is no number");
    }
}
