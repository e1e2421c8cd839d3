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

    public void Dispose()
    {
        BLogger.SetLevel(0);
        TestTables.ForgetAll();
        new BattleFileDriver(content.Folder).Register();
    }

    [Fact]
    public void ABattleGoesOnWithoutAnyOneRowAndNamesIt()
    {
        var (files, levels, complete) = Begin();
        var faults = new List<string>();
        int missed = 0;
        foreach (string path in Directory.GetFiles(Path.Combine(content.Folder, "StreamingAssets/ResBin_fp"), "*.bytes"))
        {
            string table = Path.GetFileNameWithoutExtension(path);
            // nothing names these rows: who has none keeps its form
            if (table.Contains("MonsterTransform"))
                continue;
            var bytes = File.ReadAllBytes(path);
            foreach (var (from, to, key) in Rows(table, bytes))
            {
                files.Table = table;
                files.Bytes = [.. bytes[..from], .. bytes[to..]];
                BinaryPrimitives.WriteInt32BigEndian(
                    files.Bytes.AsSpan(RowCountAt),
                    BinaryPrimitives.ReadInt32BigEndian(bytes.AsSpan(RowCountAt)) - 1
                );
                if (Differs(levels, complete, $"{table} {key}", key, faults))
                    missed++;
            }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.True(missed > 50);
    }

    [Fact]
    public void ABattleGoesOnWithoutAnyOneFileAndNamesIt()
    {
        var (files, levels, complete) = Begin();
        var faults = new List<string>();
        int missed = 0;
        foreach (string path in Directory.GetFiles(Path.Combine(content.Folder, "Resources"), "*.json", SearchOption.AllDirectories))
        {
            string name = Path.GetFileNameWithoutExtension(path);
            files.MissingFile = name;
            foreach (bool broken in new[] { false, true })
            {
                files.IsBroken = broken;
                if (Differs(levels, complete, $"{Path.GetRelativePath(content.Folder, path)} broken:{broken}", name.Split('_')[^1], faults))
                    missed++;
            }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.True(missed > 20);
    }

    (Files, List<(uint, uint, int)>, List<ulong>) Begin()
    {
        var files = new Files(content.Folder);
        BattleCoreMgr.RegDriver(files);
        BLogger.SetLogHandler(m_log);
        BLogger.SetLevel(WarningsAndFatalErrors);
        var levels = s_stages
            .Select(at => BattleStage.Find(at.Chapter, at.Stage, new())!)
            .Select(param => (param.m_levelID, param.m_mapID, param.m_progress))
            .ToList();
        m_log.Lines.Clear();
        var complete = Fight(levels);
        Assert.True(m_log.Lines.Count == 0, string.Join('\n', m_log.Lines));
        return (files, levels, complete);
    }

    bool Differs(List<(uint, uint, int)> levels, List<ulong> complete, string what, string key, List<string> faults)
    {
        m_log.Lines.Clear();
        try
        {
            if (Fight(levels).SequenceEqual(complete))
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

    static List<ulong> Fight(List<(uint Level, uint Map, int Progress)> levels)
    {
        TestTables.ForgetAll();
        var ends = new List<ulong>();
        foreach (var (level, map, progress) in levels)
        {
            var param = new StartLevelParam
            {
                LevelType = LevelLogicType.NormalLevelType,
                m_levelID = level,
                m_mapID = map,
                m_progress = progress,
            };
            var hero = BattleStage.MakeHero(Chapter.ReedBlade, 1000, 100);
            foreach (uint skill in new uint[] { 5001, 5002, 5003, 5004, 5005, 5006 })
                hero.AddSkill(skill);
            param.AddPlayerCreateParam(hero);
            using var battle = BattleRunner.Start(param, 1);
            if (battle == null)
                continue;
            var walk = BattleScript.Parse("1-60 move 90");
            for (int i = 0; i < 300; i++)
            {
                walk.Feed(battle.Input!, battle.Frame + 1);
                battle.RunFrame();
            }
            ends.Add(battle.Hash);
        }
        return ends;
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

        byte[]? IBattleCoreDriver.LoadBinAsset(string fileName) => fileName == Table ? Bytes : LoadBinAsset(fileName);

        protected override byte[]? ReadFile(string path)
        {
            if (Path.GetFileNameWithoutExtension(path) != MissingFile)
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
