extern alias builder;

using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using builder::ContentBuilder;
using builder::ContentBuilder.Core;
using builder::ContentBuilder.Tables;

// managers belong to one thread, as in the game
[assembly: Xunit.CollectionBehavior(DisableTestParallelization = true)]

/// <summary>The game's own tables and texts; those with too little in them to test by have other rows.</summary>
static class BakedTables
{
    static readonly Dictionary<string, string> s_more = new()
    {
        ["HorseStageConfig"] = "Stage,MaxSkillNum\n1,1\n3,2\n5,2\n2,1",
        ["LadderPriceConfig"] = "PriceID,Num,CurrencyNum\n7,1,\n7,2,\n7,5,50\n8,1,5\n3,1,30\n4,1,90",
        ["LeagueLevelConfig"] = "Level,Icon.0,Icon.1\n5,fox,\n1,crane,carp\n2,,",
        ["FaBaoSpiritUpQualityConfig"] = "ColorQuality,NeedScore\n3,10\n4,20\n5,30\n6,40\n7,\n8,",
        ["JingMaiChengHaoConfig"] = "MinScore,MaxScore\n0,99\n100,299\n300,599",
        ["FiveElemResonanceConfig"] = "Level\n3\n5\n1",
        ["PvpContinueKillTipConfig"] = "KillCnt\n10\n3\n5",
        ["MHZBBaseConfig"] = "RankMin,RankMax,HangCurrencyCnt\n1,1,90\n2,10,50\n11,99,5",
        ["SameDanYaoAttrAddConfig"] = "DanYaoItemID,UseCnt\n1,1\n1,5\n1,10\n2,5",
        ["SealStageConfig"] = "SealID,Stage\n1,1\n1,5",
        ["SealLevelConfig"] = "SealID,Level\n1,1\n1,2\n1,4",
        ["WuXueBaseConfig"] =
            "WuXueID,Name.zh,Name.en,WuXueType,ActiveType,CollectWuXue.0,CollectWuXue.1\n1,甲,a,1,1,,\n2,乙,b,2,1,,\n3,丙,c,2,1,,\n4,丁,d,4,3,2,3\n5,戊,e,,,,",
        ["WuXueLevelUpConfig"] =
            "ID,Level,NeedRoleLevel,LevelUpType,CostGoldNum,ImpactData.0.DataType,ImpactData.0.AddType,ImpactData.0.Value\n1,1,1,1,5,1,1,10\n1,2,9,1,5,1,1,20\n2,1,1,1,5,,,\n2,2,1,1,5,,,\n2,3,1,1,5,,,\n3,1,1,1,5,,,\n3,2,1,1,5,,,\n4,1,1,,,,,",
        ["StoveCollectConfig"] = "MinFightVal,MaxFightVal\n0,100\n100,200",
    };

    // managers live as long as the process: they must find their tables whichever test comes first
    [ModuleInitializer]
    internal static void Bake()
    {
        string root = Directory.CreateTempSubdirectory("baked").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(root, recursive: true);
        foreach (string folder in (string[])["src/GameProto/ResDef", "src/BattleCore/Rows", "content/tables", "content/texts"])
            Copy(Path.Combine(Repository(), folder), Path.Combine(root, folder));
        // rows of the tests name nothing in the game's other tables, nor do those name them
        foreach (string file in Directory.GetFiles(root, "*.wire", SearchOption.AllDirectories))
            File.WriteAllText(file, Regex.Replace(File.ReadAllText(file), @" -> \w+", ""));
        string tables = Path.Combine(root, "content/tables");
        foreach (var (table, rows) in s_more)
        {
            foreach (string file in Directory.GetFiles(tables, "*.csv", SearchOption.AllDirectories))
                Remove(file, table);
            File.WriteAllText(Path.Combine(tables, table + ".csv"), rows);
        }
        var log = new StringWriter();
        string content = Path.Combine(root, "out");
        if (!new Build(new Sources(root), content, log).Run([new TableRoom()]))
            throw new InvalidOperationException(log.ToString());
        Engine.Files.Open(content, root, "");
    }

    /// <summary>The game's own rows of a table, wherever they stand.</summary>
    static void Remove(string file, string table)
    {
        string text = File.ReadAllText(file),
            left = Regex.Replace(text, $@"^\[{table}\][^\[]*", "", RegexOptions.Multiline);
        if (Path.GetFileNameWithoutExtension(file) == table || text.Contains('[') && !left.Contains('['))
            File.Delete(file);
        else if (left != text)
            File.WriteAllText(file, left);
    }

    static string Repository([CallerFilePath] string here = "") => Path.GetFullPath(Path.Combine(here, "../../../.."));

    static void Copy(string from, string to)
    {
        foreach (string file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
