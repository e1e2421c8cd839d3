using System.Globalization;
using System.Text.RegularExpressions;
using ContentBuilder.Core;
using ResDef;
using WireFiles;
using static ResDef.BootyItemType;

namespace ContentBuilder.Tables;

/// <summary>What the game would only notice by something missing: keys given twice, references to nothing, buffs without effect.</summary>
sealed partial class TableChecks(IReadOnlyDictionary<string, SourceTable> tables)
{
    /// <summary>Items are goods or equipment under one run of ids.</summary>
    static readonly Dictionary<string, string[]> s_shared = new()
    {
        ["GoodsConfig"] = ["GoodsConfig", "EquipConfig"],
        ["SacredEquipBootyConfig"] = ["SacredEquipBootyConfig", "SacredEquipConfig"],
    };

    /// <summary>Where each kind of reward is looked up; the others are currencies.</summary>
    static readonly Dictionary<BootyItemType, string> s_rewards = new()
    {
        [BOOTY_ITEM_TYPE_GOODS] = "GoodsConfig",
        [BOOTY_ITEM_TYPE_CARD] = "CardConfig",
        [BOOTY_ITEM_TYPE_EQUIP] = "EquipConfig",
        [BOOTY_ITEM_TYPE_FIX_ATTR_EQUIP] = "EquipBootyConfig",
        [BOOTY_ITEM_TYPE_PET] = "PetBaseConfig",
        [BOOTY_ITEM_TYPE_QIYUAN] = "QiYuanConfig",
        [BOOTY_ITEM_TYPE_QIHUN] = "QiHunConfig",
        [BOOTY_ITEM_TYPE_MAP_COLLECT] = "CollectItemConfig",
        [BOOTY_ITEM_TYPE_LONGHUN_EQUIP] = "LongHunEquipBootyConfig",
        [BOOTY_ITEM_TYPE_SPIRIT_SKILL] = "SpiritSkillLvUpConfig",
        [BOOTY_ITEM_TYPE_FABAO_SPIRIT] = "FaBaoSpiritConfig",
        [BOOTY_ITEM_TYPE_SACRED_EQUIP] = "SacredEquipBootyConfig",
        [BOOTY_ITEM_TYPE_SACRED_EQUIP_FIX] = "SacredEquipBootyConfig",
    };

    /// <summary>How columns end by which something grows.</summary>
    static readonly string[] s_steps = ["Level", "Lv", "Star", "Stage", "Quality", "PinJie"];

    /// <summary>Those whose values stand in tables.</summary>
    static readonly Dictionary<string, Type> s_enums = new[] { typeof(ActorAttrDataType), typeof(BattleCore.Battle) }
        .SelectMany(type => type.Assembly.GetTypes())
        .Where(type => type.IsEnum && !type.IsDefined(typeof(FlagsAttribute), false))
        .DistinctBy(type => type.Name)
        .ToDictionary(type => type.Name);

    readonly Dictionary<string, HashSet<string>> m_ids = [];

    public List<ContentException> Faults { get; } = [];

    public void Check(WireClass table, Leaf[] leaves)
    {
        if (!tables.TryGetValue(table.Name, out var source))
            return;
        foreach (var key in table.Keys.Where(k => k.Rows == WireRows.One))
            CheckKey(source, key.Columns);
        foreach (var leaf in leaves.Where(l => l.Field.Ref != null))
        foreach (var row in source.Rows)
            if (row[leaf.Path] is not ("" or "0") and var id && !Knows(leaf.Field.Ref!, id))
                Fault(row, $"{leaf.Path}: there is no {leaf.Field.Ref} {id}");
        foreach (var leaf in leaves)
            if (leaf.Field.Enum is { } name && s_enums.TryGetValue(name, out var kind))
                foreach (var row in source.Rows)
                    if (long.TryParse(row[leaf.Path], out long value) && value != 0 && !Enum.IsDefined(kind, Enum.ToObject(kind, value)))
                        Fault(row, $"{leaf.Path}: there is no {name} {value}");
        if (table.Keys.FirstOrDefault() is { } first)
            CheckGrowth(source, first.Columns, leaves);
        CheckGains(source, leaves);
    }

    /// <summary>A text that promises "+20%" stands in a row that gives it.</summary>
    void CheckGains(SourceTable source, Leaf[] leaves)
    {
        string[] texts = [.. leaves.Where(leaf => leaf.Field.IsText).SelectMany(leaf => (string[])[leaf.Path + ".zh", leaf.Path + ".en"])];
        string[] values = [.. leaves.Where(leaf => leaf.Path.EndsWith(".Value", StringComparison.Ordinal)).Select(leaf => leaf.Path)];
        foreach (var row in source.Rows)
        {
            var gains = values.Select(path => Number(row[path])).Where(value => value != 0).ToHashSet();
            foreach (string path in gains.Count == 0 ? [] : texts)
            foreach (Match gain in Gain().Matches(row[path]))
                if (!gains.Contains(Number(gain.Groups[1].Value.Replace(",", "")) / (gain.Groups[2].Length > 0 ? 100 : 1)))
                    Fault(row, $"{path}: the row gives no {gain.Value}");
        }
    }

    [GeneratedRegex(@"\+(\d+(?:,\d{3})*(?:\.\d+)?)(%?)")]
    private static partial Regex Gain();

    /// <summary>Nobody pays for a next level, star or stage to be weaker with it.</summary>
    void CheckGrowth(SourceTable source, string[] key, Leaf[] leaves)
    {
        const string kind = ".DataType";
        string[] gifts = [.. leaves.Where(l => l.Path.EndsWith(kind, StringComparison.Ordinal)).Select(l => l.Path[..^kind.Length])];
        foreach (string step in key.Append("Level").Append("Stage").Where(column => s_steps.Any(column.EndsWith)).Distinct())
        foreach (
            var series in source.Rows.GroupBy(row => string.Join(' ', key.Where(column => column != step).Select(column => row[column])))
        )
        {
            var rows = series.OrderBy(row => Number(row[step])).ToArray();
            if (gifts.Length == 0 || rows.DistinctBy(row => row[step]).Count() < rows.Length)
                continue;
            foreach (var (before, after) in rows.Zip(rows.Skip(1)))
            foreach (string gift in gifts)
                if (
                    before[gift + kind] == after[gift + kind]
                    && before[gift + ".AddType"] == after[gift + ".AddType"]
                    && Number(after[gift + ".Value"]) < Number(before[gift + ".Value"])
                )
                    Fault(after, $"{step} {after[step]} gives less than {before[step]}: {gift}.Value");
        }
    }

    public void CheckBuffs()
    {
        if (!tables.TryGetValue("BuffConfig", out var buffs))
            return;
        var effects = tables.TryGetValue("BuffAttrConfig", out var table)
            ? table.Rows.ToLookup(r => r["BuffID"], r => r["StackNum"])
            : null;
        foreach (var row in buffs.Rows)
        {
            var stacks = effects?[row["BuffID"]].ToHashSet() ?? [];
            if (Enumerable.Range(1, Math.Max(1, stacks.Count)).FirstOrDefault(n => !stacks.Contains($"{n}")) is > 0 and var missing)
                Fault(row, $"buff {row["BuffID"]} has no BuffAttrConfig row for stack {missing}");
        }
    }

    /// <summary>What an art's level brings is a skill of the hero or, from a unique art, one to be found in fights.</summary>
    public void CheckArts()
    {
        if (!tables.TryGetValue("WuXueLevelUpConfig", out var levels) || !tables.TryGetValue("WuXueBaseConfig", out var arts))
            return;
        var moves = arts.Rows.Where(row => row["WuXueType"] is "2" or "4").Select(row => row["WuXueID"]).ToHashSet();
        foreach (var row in levels.Rows)
        {
            string table = moves.Contains(row["ID"]) ? "SkillBaseConfg" : "RandomSkillLibraryConfig";
            if (row["SkillID"] is not ("" or "0") and var skill && !Knows(table, skill))
                Fault(row, $"SkillID: there is no {table} {skill}");
        }
    }

    public void CheckRewards()
    {
        const int mostGifts = 6;
        CheckRewards("BootyConfig", "ItemType", "ItemID");
        for (int i = 0; i < mostGifts; i++)
            CheckRewards("LetterConfig", $"Gifts.{i}.Type", $"Gifts.{i}.ID");
    }

    void CheckRewards(string table, string type, string id)
    {
        if (!tables.TryGetValue(table, out var source))
            return;
        foreach (var row in source.Rows)
            if (
                int.TryParse(row[type], out int kind)
                && s_rewards.TryGetValue((BootyItemType)kind, out string? things)
                && !Knows(things, row[id])
            )
                Fault(row, $"{id}: there is no {things} {row[id]}");
    }

    /// <summary>Tasks whose words differ in figures only are a chain: who goes on with it earns no less of anything.</summary>
    public void CheckTasks()
    {
        if (!tables.TryGetValue("BootyConfig", out var booty))
            return;
        var awards = booty.Rows.ToLookup(row => row["BootyID"]);
        decimal Sum(SourceRow task, SourceRow like) =>
            awards[task["BootyID"]]
                .Where(one => (one["ItemType"], one["ItemID"]) == (like["ItemType"], like["ItemID"]))
                .Sum(one => Number(one["ItemCnt"]));
        foreach (string name in (string[])["AchieveBaseConfig", "DomesticateTaskConfig", "LongHunTaskConfig"])
            if (tables.TryGetValue(name, out var tasks))
                foreach (
                    var chain in tasks.Rows.GroupBy(row =>
                        string.Concat((row["Desc.zh"] + row["TaskDesc.zh"]).Where(c => !char.IsDigit(c)))
                    )
                )
                {
                    var rows = chain.OrderBy(row => Number(row["MaxProgress"])).ToArray();
                    foreach (var (before, after) in rows.Zip(rows.Skip(1)))
                        if (
                            Number(before["MaxProgress"]) < Number(after["MaxProgress"])
                            && awards[after["BootyID"]].Any(one => Sum(after, one) < Sum(before, one))
                        )
                            Fault(after, $"the task of {after["MaxProgress"]} pays less than that of {before["MaxProgress"]}");
                }
    }

    static decimal Number(string cell) => decimal.TryParse(cell, CultureInfo.InvariantCulture, out decimal number) ? number : 0;

    /// <summary>Only leaves are switched, each by one mark of the server; the nodes above them count.</summary>
    public void CheckRedDots()
    {
        if (!tables.TryGetValue("RedDotConfig", out var dots))
            return;
        string[] Path(SourceRow row) =>
            [.. Enumerable.Range(0, 5).Select(i => row[$"RedDotPath.{i}"]).TakeWhile(id => id is not ("" or "0"))];
        var leaves = dots.Rows.Where(row => row["IsLeafNode"] == "1").ToArray();
        foreach (var row in dots.Rows)
        {
            string id = row["RedDotID"];
            if (Path(row) is not [.., var last] || last != id)
                Fault(row, $"the path of red dot {id} does not end with it");
            if (!leaves.Contains(row))
                continue;
            if (leaves.FirstOrDefault(other => other != row && Path(other).Contains(id)) is { } below)
                Fault(below, $"red dot {id} is a leaf");
            if (
                leaves.First(other => (other["RedDotType"], other["TypeParam"]) == (row["RedDotType"], row["TypeParam"])) is var first
                && first != row
            )
                Fault(row, $"line {first.Line} has the same type and parameter");
        }
    }

    void CheckKey(SourceTable source, string[] columns)
    {
        var seen = new Dictionary<string, SourceRow>();
        foreach (var row in source.Rows)
        {
            string key = string.Join(", ", columns.Select(c => row[c] == "" ? "0" : row[c]));
            if (!seen.TryAdd(key, row))
                Fault(
                    row,
                    $"{string.Join(", ", columns)} {key} is taken by {(seen[key].File == row.File ? "" : Path.GetFileName(seen[key].File) + ", ")}line {seen[key].Line}"
                );
        }
    }

    bool Knows(string table, string id) => s_shared.GetValueOrDefault(table, [table]).Any(t => Ids(t).Contains(id));

    HashSet<string> Ids(string table)
    {
        if (m_ids.TryGetValue(table, out var known))
            return known;
        var ids = tables.TryGetValue(table, out var source) ? source.Rows.Select(r => r[KeyColumn(table)]).ToHashSet() : [];
        return m_ids[table] = ids;
    }

    public required Func<string, string> KeyColumn { get; init; }

    void Fault(SourceRow row, string message) => Faults.Add(new ContentException(row.File, row.Line, message));
}
