using System.Text.RegularExpressions;
using ContentBuilder.Core;
using ContentBuilder.Tables;

namespace ContentBuilder.Skills;

/// <summary>What skills do in battle: content/skills/ID.json becomes SkillDisp/ID.</summary>
sealed partial class SkillRoom : IRoom
{
    const string Folder = "content/skills",
        Effects = "content/effects",
        Rows = "content/tables";

    /// <summary>Where the rows are that a skill names by their ids.</summary>
    static readonly Dictionary<string, (string Name, string Id)> s_tables = new()
    {
        ["BuffConfig"] = ("buffId", "BuffID"),
        ["MonsterCfg"] = ("npcResID", "MonsterID"),
        ["SoundBaseConfig"] = ("soundResId", "SoundID"),
    };

    public string Name => "Skills";

    public IEnumerable<Job> Jobs(Sources sources)
    {
        yield return new Job("Skills names", [Folder, Effects, Rows], _ => CheckNames(sources));
        yield return new Job("Skills marks", [Folder, Effects, "src/BattleCore/Skills/Display"], _ =>
            SkillMarks.Check(sources, Effects, Folder)
        );
        foreach (string file in sources.Find(Folder, "*.json"))
        {
            string id = Path.GetFileNameWithoutExtension(file);
            // The records are the schema, so a change there makes all skills anew.
            yield return new Job($"Skills {id}", [file, "src/BattleCore/Skills/Display"], output =>
            {
                var source = new SkillSource(file, sources.Bytes(file));
                if (source.Faults.Count == 0)
                    new SkillChecker(source).Check();
                var faults = source.Faults.ToList();
                if (faults.Count == 0 && source.Id.ToString() != id)
                    faults.Add(new ContentException(file, 1, $"m_skillDispId is {source.Id}, the file says {id}"));
                if (faults.Count > 0)
                    throw new ContentFaults(faults);
                output.Write($"Resources/SkillDisp/{id}.json", SkillWriter.Write(source.Id, source.Data));
            });
        }
    }

    /// <summary>In a fight the skill would go on without what it names.</summary>
    static void CheckNames(Sources sources)
    {
        HashSet<(string Name, string Of)> known =
        [
            .. from file in sources.Find(Effects, "*.txt")
            from line in TextLines.Read(sources.Lines(file))
            where line.Text.StartsWith("effect ", StringComparison.Ordinal)
            select ("prefabPath", line.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries)[1]),
            .. from file in sources.Find(Rows, "*.csv")
            from table in Csv.Tables(file, sources.Text(file))
            where s_tables.ContainsKey(table.Table)
            let named = s_tables[table.Table]
            from row in table.Lines.Skip(1).SelectMany(line => Series.Expand(file, line))
            select (named.Name, row.Cells[Array.IndexOf(table.Lines[0].Cells, named.Id)]),
        ];
        var faults = (
            from file in sources.Find(Folder, "*.json")
            from line in sources.Lines(file).Index()
            from Match name in Named().Matches(line.Item)
            where !known.Contains((name.Groups[1].Value, name.Groups[2].Value))
            select new ContentException(file, line.Index + 1, $"there is no {name.Groups[1]} {name.Groups[2]}")
        ).ToList();
        if (faults.Count > 0)
            throw new ContentFaults(faults);
    }

    [GeneratedRegex("\"m_(prefabPath|buffId|npcResID|soundResId)\": *\"?([^\" ,}]+)")]
    private static partial Regex Named();
}
