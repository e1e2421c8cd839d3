using System.Text;
using System.Text.RegularExpressions;
using ContentBuilder.Core;

namespace ContentBuilder.Tables;

/// <summary>
/// docs/feature-list.md: where to find what players know by another
/// name. Whoever answers a folder's requests belongs to it.
/// </summary>
static partial class FeatureList
{
    public const string Path = "docs/feature-list.md";
    const string Shared = "For all";
    const string Server = "server/LocalServer/Features",
        Data = "src/GameLogic/Data",
        Windows = "src/GameLogic/UI",
        Enums = "src/GameProto/ResDef/Enums";

    public static string Of(Sources sources)
    {
        var rows = Rows(sources, "FuncOpenConfig").ToDictionary(row => int.Parse(row["FuncID"]));
        var names = rows.ToDictionary(row => row.Key, row => $"{row.Value["FuncName.zh"]} {row.Value["FuncName.en"]}");
        var functions = rows.ToDictionary(row => row.Key, row => $"{names[row.Key]}, {Opening(row.Value)}");
        var reasons = rows.Where(row => row.Value.GetValueOrDefault("#Never", "") != "")
            .ToDictionary(row => row.Key, row => row.Value["#Never"]);
        var activities = Rows(sources, "CalendarConfig")
            .GroupBy(row => int.Parse(row["ActivityType"]))
            .ToDictionary(rows => rows.Key, rows => $"{rows.First()["#Name"]}, {Runs(rows.First())}");
        var numbers = Number()
            .Matches(sources.Text(Enums + "/FuncType.cs") + sources.Text(Enums + "/ActivityType.cs"))
            .ToDictionary(m => m.Groups[1].Value, m => int.Parse(m.Groups[2].Value));
        var data = Folders(sources, Data);
        var windows = Folders(sources, Windows);
        var asked = data.ToDictionary(
            folder => folder.Key,
            folder => Sent().Matches(folder.Value).Select(m => m.Groups[1].Value).ToHashSet()
        );

        var text = new StringBuilder(
            """
            # All features

            Written by `tools/feature list` from the code and the tables: change those, never this file. `docs/features.md` tells how a feature is made.

            ## What can be played
            Rules stand in `server/LocalServer/Features`, data in `src/GameLogic/Data`, windows in `src/GameLogic/UI`.

            """
        );
        var open = new HashSet<string>();
        var strangers = new List<string>();
        string? group = null;
        foreach (string path in sources.Find(Server, "*.cs").OrderBy(System.IO.Path.GetDirectoryName, StringComparer.Ordinal))
        {
            string code = sources.Text(path),
                name = System.IO.Path.GetFileNameWithoutExtension(path);
            if (!code.Contains("static void Register(Game "))
                continue;
            if (group != (group = path[(Server.Length + 1)..].Split('/') is [var folder, _] ? folder : Shared))
                text.Append(
                    $"\n### {group}\n| Rules | What it is | For players, and when it opens | Data | Windows |\n|---|---|---|---|---|\n"
                );
            string[] opened = [.. Opened().Matches(code).SelectMany(call => TypesIn(call.Groups[1].Value, code)).Distinct()];
            open.UnionWith(opened);
            var answered = Answered().Matches(code).Select(m => m.Groups[1].Value).ToHashSet();
            string[] own = [.. data.Keys.Where(folder => asked[folder].Overlaps(answered))];
            if (group != Shared && own.Length > 0 && !own.Any(folder => SharesWord(name, folder, data[folder])) && !IsShown(name))
                strangers.Add($"{path}: the client says {string.Join(", ", own)}");
            string what = Summary().Match(code) is { Success: true } summary
                ? Slashes().Replace(summary.Groups[1].Value, " ").Trim()
                : throw new ContentException(path, 1, "say in a summary what this feature is");
            Row(
                name,
                what,
                string.Join("<br>", opened.Select(NameOf).Distinct()),
                string.Join(' ', own),
                string.Join(' ', windows.Keys.Where(window => own.Any(folder => IsOf(window, folder))))
            );
        }

        if (strangers.Count > 0)
            throw new ContentException(Server, 1, "one feature, one word: " + string.Join("; ", strangers));

        // some entrances ask for an activity only, whatever their function says
        open.UnionWith(
            windows
                .Values.SelectMany(code => Entrance().Matches(code))
                .Where(entrance =>
                    entrance.Value.Contains("WithoutFunc = true")
                    && Type().Matches(entrance.Value).Any(m => m.Value.StartsWith("ACTIVITY_") && open.Contains(m.Value))
                )
                .Select(entrance => entrance.Groups[1].Value)
        );
        // others are pages of a window that many activities share
        open.UnionWith(
            from row in Rows(sources, "CalendarConfig")
            where
                row.GetValueOrDefault("#Page", "") != ""
                && open.Any(type => type.StartsWith("ACTIVITY_") && numbers[type] == int.Parse(row["ActivityType"]))
            from type in numbers.Keys
            where type.StartsWith("FUNC_") && numbers[type] == int.Parse(row["#Page"])
            select type
        );
        var closed = numbers
            .Keys.Where(type => type.StartsWith("FUNC_") && functions.ContainsKey(numbers[type]) && !open.Contains(type))
            .ToLookup(type => reasons.ContainsKey(numbers[type]));
        if (open.FirstOrDefault(type => type.StartsWith("FUNC_") && reasons.ContainsKey(numbers[type])) is { } entered)
            throw new ContentException("content/tables/closed.csv", 1, $"players can enter {entered}");
        if (closed[false].Any())
            text.Append(
                """

                ## What is still closed
                No player can enter these functions yet; most have neither rules nor windows.

                | Function | For players, and when it is to open | Data |
                |---|---|---|

                """
            );
        foreach (string type in closed[false].Order(StringComparer.Ordinal))
            Row(type, NameOf(type), string.Join(' ', data.Keys.Where(folder => IsNamedAs(folder, type))));
        text.Append(
            """

            ## What stays closed
            No player will enter these functions. Most need something that a game on a desktop does not have.

            | Function | For players | Why |
            |---|---|---|

            """
        );
        foreach (string type in closed[true].Order(StringComparer.Ordinal))
            Row(type, names[numbers[type]], reasons[numbers[type]]);
        return text.ToString();

        void Row(params string[] cells) => text.Append($"| {string.Join(" | ", cells)} |\n");
        string NameOf(string type) => (type.StartsWith("FUNC_") ? functions : activities).GetValueOrDefault(numbers[type], type);
        bool IsShown(string name) => windows.Any(window => SharesWord(name, window.Key, window.Value));
        bool IsOf(string window, string folder) => window == folder || !data.ContainsKey(window) && window.StartsWith(folder);
    }

    /// <summary>
    /// Those named in a call or kept in the constants and fields it names.
    /// What only a parameter knows may be any activity of the file.
    /// </summary>
    static IEnumerable<string> TypesIn(string call, string code)
    {
        string kept = string.Join(
            ' ',
            Name().Matches(call).Select(name => Regex.Match(code, $@"(?:const|static readonly)[^;]*?\b{name} = [^;]*;").Value)
        );
        var found = Type().Matches($"{call} {kept}");
        return found.Count > 0
            ? found.Select(m => m.Value)
            : Type().Matches(code).Select(m => m.Value).Where(type => type.StartsWith("ACTIVITY_"));
    }

    static IEnumerable<Dictionary<string, string>> Rows(Sources sources, string table) =>
        from path in sources.Find("content/tables", "*.csv")
        from part in Csv.Tables(path, sources.Text(path))
        where part.Table == table
        from line in part.Lines.Skip(1)
        select part.Lines[0]
            .Cells.Select((column, i) => (column, Cell: line.Cells.ElementAtOrDefault(i) ?? ""))
            .ToDictionary(pair => pair.column, pair => pair.Cell);

    /// <summary>All code of each folder.</summary>
    static SortedDictionary<string, string> Folders(Sources sources, string root) =>
        new(
            sources
                .Find(root, "*.cs")
                .Where(path => path[(root.Length + 1)..].Contains('/'))
                .GroupBy(path => Feature(path[(root.Length + 1)..].Split('/')))
                .ToDictionary(files => files.Key, files => string.Concat(files.Select(sources.Text))),
            StringComparer.Ordinal
        );

    /// <summary>Features lie in folders by what they are about, as their rules do; what all share lies beside those.</summary>
    static string Feature(string[] path) => path[0] is "Events" or "Fights" or "Hero" or "People" or "Trade" ? path[1] : path[0];

    /// <summary>One of the two names begins with the other: Fireworks, FUNC_TYPE_FIREWORKS_CELEBRATION.</summary>
    static bool IsNamedAs(string folder, string type)
    {
        string plain = type["FUNC_TYPE_".Length..].Replace("_", "");
        return plain.StartsWith(folder, StringComparison.OrdinalIgnoreCase) || folder.StartsWith(plain, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>
    /// One search finds a feature on both sides: its rules bear the
    /// name of the folder, of a type in it, or of its messages.
    /// </summary>
    static bool SharesWord(string rules, string folder, string code)
    {
        string[] one = [rules, Regex.Replace(rules, "(?<=[a-z])s$", ""), Regex.Replace(rules, "es$", "")];
        return rules.Contains(folder, StringComparison.OrdinalIgnoreCase)
            || one.Any(word => folder.Contains(word, StringComparison.OrdinalIgnoreCase))
            || Said().Matches(code).Any(type => one.Any(word => type.Value.Contains(word, StringComparison.OrdinalIgnoreCase)));
    }

    static string Opening(Dictionary<string, string> row)
    {
        string Number(string column) => row.GetValueOrDefault(column, "") is "" or "0" ? "" : row[column];
        string story = Number("OpenDifficult") switch
        {
            "2" => "elite chapter",
            "3" => "hell chapter",
            _ => "chapter",
        };
        string[] all =
        [
            Number("OpenLevel") is not "" and not "1" and var level ? $"level {level}" : "",
            Number("OpenChapter") is not "" and var chapter ? $"{story} {chapter}" : "",
            Number("CreateRoleDays") is not "" and var day ? $"day {day}" : "",
        ];
        return string.Join(", ", all.Where(part => part != "").DefaultIfEmpty("from the beginning"));
    }

    static string Runs(Dictionary<string, string> row) =>
        (row["FirstAge"], row["LastAge"]) switch
        {
            ("", "") => row["Weeks"] + row["Days"] + row["Feast"] == "" ? "always" : "by the calendar",
            (var first, "") => $"from day {first} on",
            (var first, var last) => $"days {(first == "" ? "1" : first)} to {last}",
        };

    [GeneratedRegex(@"((?:FUNC|ACTIVITY)_TYPE_\w+) = (\d+)")]
    private static partial Regex Number();

    [GeneratedRegex(@"\bnew (CS\w+Req)\b")]
    private static partial Regex Sent();

    [GeneratedRegex(@"(?<=\b(?:class|record|enum) )\w+|\bCS\w+Req\b")]
    private static partial Regex Said();

    [GeneratedRegex(@"<\s*(CS\w+Req)\b")]
    private static partial Regex Answered();

    [GeneratedRegex(@"game\.Open\(([^)]*)\)")]
    private static partial Regex Opened();

    [GeneratedRegex(@"LevelPageButton \w+ =>\s*new\(\s*""\w+"",\s*FuncType\.(FUNC_TYPE_\w+),.*?;", RegexOptions.Singleline)]
    private static partial Regex Entrance();

    [GeneratedRegex(@"(?<![\w.])[A-Za-z]\w*")]
    private static partial Regex Name();

    [GeneratedRegex(@"\b((?:FUNC|ACTIVITY)_TYPE_\w+)")]
    private static partial Regex Type();

    [GeneratedRegex(@"/// <summary>(.*?)</summary>\s*(?:///[^\n]*\s*)*static (?:partial )?class", RegexOptions.Singleline)]
    private static partial Regex Summary();

    [GeneratedRegex(@"\s*\n\s*///\s*")]
    private static partial Regex Slashes();
}
