using System.Buffers.Binary;
using System.Reflection;
using BattleCore;
using BattleCore.Tests.Base;
using BattleRun;
using ProtoBase;

namespace ContentBuilder.Tests;

/// <summary>What the content lacks must be named in the log, and must neither break a battle off nor hang it.</summary>
[Collection(nameof(BattleContent))]
public sealed class MissingContentTests(BattleContent content) : IDisposable
{
    const uint WarningsAndFatalErrors = 20;
    const int HeadSize = 20,
        RowCountAt = 12;

    static readonly (int Chapter, int Stage)[] s_stages = [(1, 2), (2, 1), (2, 2), (3, 1), (3, 3)];

    readonly Log m_log = new();

    /// <summary>Battles with all that they need. What they have not read, nobody can miss.</summary>
    readonly List<(StartLevelParam Level, ulong? End, HashSet<string> Read)> m_complete = [];

    public void Dispose()
    {
        BLogger.SetLevel(0);
        TestTables.ForgetAll();
        new BattleFileDriver(content.Folder).Register();
    }

    [Fact]
    public void ABattleGoesOnWithoutAnyOneRowAndNamesIt()
    {
        var files = Begin();
        var faults = new List<string>();
        int missed = 0;
        foreach (string path in Directory.GetFiles(Path.Combine(content.Folder, "StreamingAssets/ResBin_fp"), "*.bytes"))
        {
            string table = Path.GetFileNameWithoutExtension(path);
            // nothing names the rows of MonsterTransform: who has none keeps its form
            if (!IsRead(table) || table.Contains("MonsterTransform"))
                continue;
            var bytes = File.ReadAllBytes(path);
            files.Table = table;
            Search([.. Rows(table, bytes)]);

            // most rows mean nothing to these battles: what goes unnoticed when it is gone together is not looked at one by one
            void Search(ReadOnlySpan<(int From, int To, string Key)> rows)
            {
                if (rows.IsEmpty)
                    return;
                files.Bytes = Without(bytes, rows);
                if (rows.Length > 1)
                {
                    if (!Differs(table, "", "", []))
                        return;
                    Search(rows[..(rows.Length / 2)]);
                    Search(rows[(rows.Length / 2)..]);
                }
                else if (Differs(table, $"{table} {rows[0].Key}", rows[0].Key, faults))
                    missed++;
            }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.True(missed > 50);
    }

    /// <param name="rows">They lie side by side.</param>
    static byte[] Without(byte[] table, ReadOnlySpan<(int From, int To, string Key)> rows)
    {
        byte[] rest = [.. table[..rows[0].From], .. table[rows[^1].To..]];
        BinaryPrimitives.WriteInt32BigEndian(
            rest.AsSpan(RowCountAt),
            BinaryPrimitives.ReadInt32BigEndian(table.AsSpan(RowCountAt)) - rows.Length
        );
        return rest;
    }

    [Fact]
    public void ABattleGoesOnWithoutAnyOneFileAndNamesIt()
    {
        var files = Begin();
        var faults = new List<string>();
        int missed = 0;
        foreach (string path in Directory.GetFiles(Path.Combine(content.Folder, "Resources"), "*.json", SearchOption.AllDirectories))
        {
            string name = Path.GetFileNameWithoutExtension(path);
            if (!IsRead(name))
                continue;
            files.MissingFile = name;
            foreach (bool broken in new[] { false, true })
            {
                files.IsBroken = broken;
                if (Differs(name, $"{Path.GetRelativePath(content.Folder, path)} broken:{broken}", name.Split('_')[^1], faults))
                    missed++;
            }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.True(missed > 20);
    }

    Files Begin()
    {
        var files = new Files(content.Folder);
        BattleCoreMgr.RegDriver(files);
        BLogger.SetLogHandler(m_log);
        BLogger.SetLevel(WarningsAndFatalErrors);
        foreach (var (chapter, stage) in s_stages)
        {
            var level = BattleStage.Find(chapter, stage, new())!;
            m_log.Lines.Clear();
            files.Read = [];
            ulong? end = Fight(level);
            Assert.True(m_log.Lines.Count == 0, string.Join('\n', m_log.Lines));
            m_complete.Add((level, end, files.Read));
        }
        files.Read = [];
        return files;
    }

    bool IsRead(string file) => m_complete.Exists(battle => battle.Read.Contains(file));

    /// <summary>Whether a battle that reads this file ends in another way now. Then the log must hold the key.</summary>
    bool Differs(string file, string what, string key, List<string> faults)
    {
        m_log.Lines.Clear();
        try
        {
            if (m_complete.TrueForAll(battle => !battle.Read.Contains(file) || Fight(battle.Level) == battle.End))
                return false;
            if (!m_log.Lines.Exists(line => line.Contains(key)))
                faults.Add($"{what}: silent");
        }
        catch (Exception e)
        {
            faults.Add($"{what}: {e}");
        }
        return true;
    }

    /// <summary>How it ends; null when it cannot begin.</summary>
    static ulong? Fight(StartLevelParam level)
    {
        TestTables.ForgetAll();
        var param = new StartLevelParam
        {
            LevelType = LevelLogicType.NormalLevelType,
            m_levelID = level.m_levelID,
            m_mapID = level.m_mapID,
            m_progress = level.m_progress,
        };
        var hero = BattleStage.MakeHero(Chapter.ReedBlade, 1000, 100);
        foreach (uint skill in new uint[] { 5001, 5002, 5003, 5004, 5005, 5006 })
            hero.AddSkill(skill);
        param.AddPlayerCreateParam(hero);
        using var battle = BattleRunner.Start(param, 1);
        if (battle == null)
            return null;
        var walk = BattleScript.Parse("1-60 move 90");
        for (int i = 0; i < 300; i++)
        {
            walk.Feed(battle.Input!, battle.Frame + 1);
            battle.RunFrame();
        }
        return battle.Hash;
    }

    static FieldInfo Key(Type row) => row.GetField(row.Name.StartsWith("Buff") ? "BuffID" : "") ?? row.GetFields()[0];

    /// <summary>Where each row lies, and its first key.</summary>
    static IEnumerable<(int From, int To, string Key)> Rows(string table, byte[] bytes)
    {
        if (typeof(Battle).Assembly.GetType($"BattleCore.{table}") is not { } type)
            yield break;
        var buffer = new PbReadBuf(bytes, bytes.Length);
        for (int i = 0; i < HeadSize / 4; i++)
            buffer.readUInt32(out _);
        var stack = new PbStack();
        while (buffer.getLeftSize() > 0)
        {
            int from = bytes.Length - buffer.getLeftSize();
            var row = (BProtoBaseStruct)Activator.CreateInstance(type)!;
            Assert.Equal(0, (int)row.unpack(buffer, 0, stack));
            yield return (from, bytes.Length - buffer.getLeftSize(), Key(type).GetValue(row)!.ToString()!);
        }
    }

    sealed class Files(string folder) : BattleFileDriver(folder), IBattleCoreDriver
    {
        public string Table = "";
        public byte[] Bytes = [];
        public string MissingFile = "";
        public bool IsBroken;

        /// <summary>All that was asked for.</summary>
        public HashSet<string> Read = [];

        byte[]? IBattleCoreDriver.LoadBinAsset(string fileName) => fileName == Table ? Bytes : LoadBinAsset(fileName);

        protected override byte[]? ReadFile(string path)
        {
            string name = Path.GetFileNameWithoutExtension(path);
            Read.Add(name);
            if (name != MissingFile)
                return base.ReadFile(path);
            if (IsBroken)
                return "{ \"m_Monsters\": 7, \"m_skillDispData\": 7, \"m_collider\": 7 }"u8.ToArray();
            return null;
        }
    }

    sealed class Log : BIDLogHandler
    {
        public readonly List<string> Lines = [];

        void BIDLogHandler.Log(BLogEvent logEvent) => Lines.Add(logEvent.Message);
    }
}
