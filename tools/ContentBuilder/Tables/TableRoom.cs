using System.Security.Cryptography;
using ContentBuilder.Core;
using ZylFixLib;

namespace ContentBuilder.Tables;

/// <summary>
/// Tables, texts and settings. One source makes the table of the client, with decimals as floats, and the battle core's, with
/// the same decimals as fixed-point numbers. A table nobody has written yet is there without rows.
/// </summary>
sealed class TableRoom : IRoom
{
    const string TableFolder = "content/tables",
        TextFolder = "content/texts",
        SettingFolder = "content/settings";
    const string ClientRows = "src/GameProto/ResDef",
        CoreRows = "src/BattleCore/Rows",
        TextIds = "src/GameLogic/Config/Texts/TextDefine.cs";

    const string SineHash = "af7294592ab28fce42a3e9cec1ef76e513a1d482114424a71a8307d16337fa89";

    public string Name => "Tables";

    public IEnumerable<Job> Jobs(Sources sources) =>
        [
            new("Tables rows", [TableFolder, ClientRows, CoreRows, "src/Generators/Wire"], output => MakeTables(sources, output), 1),
            new("Tables texts", [TextFolder, TextIds, Terms.File], output => MakeTexts(sources, output), 0.5),
            new("Tables sine", ["src/ZylFixLib/Fix64LutBuilder.cs"], MakeSine, 1),
            new("Tables settings", [SettingFolder], output =>
            {
                foreach (string file in sources.Find(SettingFolder, "*"))
                    output.Write(file[(SettingFolder.Length + 1)..], sources.Bytes(file));
            }),
        ];

    static void MakeSine(Output output)
    {
        byte[] table = Fix64LutBuilder.Build();
        if (Convert.ToHexStringLower(SHA256.HashData(table)) != SineHash)
            throw new InvalidOperationException("the sine table has changed: recorded battles would no longer replay");
        output.Write("Resources/Config/FixLibData/Fix64LutData.bytes", table);
    }

    static void MakeTables(Sources sources, Output output)
    {
        var (client, core) = (new Schema(sources, ClientRows), new Schema(sources, CoreRows));
        Leaf[] Leaves(string table) => [.. client.Leaves(table).Concat(core.Leaves(table)).DistinctBy(l => l.Path)];

        var faults = new List<ContentException>();
        var tables = new Dictionary<string, SourceTable>(StringComparer.Ordinal);
        foreach (
            string file in sources
                .Find(TableFolder, "*")
                .Where(f => f.EndsWith(".csv", StringComparison.Ordinal) || f.EndsWith(".json", StringComparison.Ordinal))
        )
            Collect(faults, () =>
            {
                foreach (var table in SourceTable.Read(file, sources.Text(file), Leaves))
                    if (!tables.TryAdd(table.Name, table))
                        tables[table.Name].Rows.AddRange(table.Rows);
            });

        var checks = new TableChecks(tables)
        {
            KeyColumn = name => (client.Table(name) ?? core.Table(name))!.Keys[0].Columns.FirstOrDefault(""),
        };
        foreach (var schema in (Schema[])[client, core])
        foreach (var table in schema.Tables)
            checks.Check(table, schema.Leaves(table.Name));
        checks.CheckBuffs();
        checks.CheckArts();
        checks.CheckRewards();
        checks.CheckTasks();
        checks.CheckRedDots();
        faults.AddRange(checks.Faults);

        var files = new List<(string Path, byte[] Bytes)>();
        void Make(string folder, string table, Func<byte[]> write) =>
            Collect(faults, () => files.Add(($"StreamingAssets/{folder}/{table}.bytes", write())));
        foreach (var table in client.Tables.Where(t => t.Name != "TextConfig"))
        {
            var source = tables.GetValueOrDefault(table.Name);
            var leaves = client.Leaves(table.Name);
            Make("ResBin", table.Name, () => TableFile.Write(source, leaves));
            if (source?.HasTexts == true)
                Make("ResBin_en", table.Name, () => TableFile.Write(source, leaves, english: true));
        }
        foreach (var table in core.Tables)
            Make("ResBin_fp", table.Name, () => TableFile.Write(tables.GetValueOrDefault(table.Name), core.Leaves(table.Name)));
        if (faults.Count > 0)
            throw new ContentFaults([.. faults.DistinctBy(f => (f.File, f.Line, f.Message))]);
        // all or none: a running game goes on reading the last good ones
        foreach (var (path, bytes) in files)
            output.Write(path, bytes);
    }

    static void MakeTexts(Sources sources, Output output)
    {
        var faults = new List<ContentException>();
        var texts = new List<GameText>();
        foreach (string file in sources.Find(TextFolder, "*.csv"))
            Collect(faults, () => texts.AddRange(TextSource.Read(file, sources.Text(file))));
        var startup = texts.Where(t => t.File.EndsWith("/" + TextSource.StartupFile, StringComparison.Ordinal)).ToList();
        var game = texts.Except(startup).ToList();
        if (faults.Count == 0)
            faults.AddRange(TextSource.Check(game));
        if (File.Exists(sources.Full(Terms.File)))
            faults.AddRange(Terms.Check(sources.Text(Terms.File), game));
        var files = new List<(string Path, byte[] Bytes)>();
        foreach (bool english in (bool[])[false, true])
        {
            string folder = english ? "ResBin_en" : "ResBin";
            Collect(faults, () => files.Add(($"StreamingAssets/{folder}/TextConfig.bytes", TextSource.Write(game, 4096, english))));
            Collect(faults, () =>
                files.Add(($"Resources/Config/{folder}/StartupTextConfig.bytes", TextSource.Write(startup, 1024, english)))
            );
        }
        if (faults.Count > 0)
            throw new ContentFaults(faults);
        foreach (var (path, bytes) in files)
            output.Write(path, bytes);
    }

    static void Collect(List<ContentException> faults, Action work)
    {
        try
        {
            work();
        }
        catch (ContentException fault)
        {
            faults.Add(fault);
        }
    }
}
