using System.Buffers.Binary;
using ContentBuilder.Core;
using ContentBuilder.Tables;
using GameLogic;

namespace ContentBuilder.Tests;

public sealed class TableTests : FolderTest
{
    const string ClientRows = """
        namespace ResDef
        table ShopConfig one by ShopID
          ShopID u32
          ItemID u32 -> GoodsConfig
          Price  f32
          Name   string(12)
        table GoodsConfig one by ItemID
          ItemID u32
        table EquipConfig one by ItemID
          ItemID u32
        table BuffConfig one by BuffID
          BuffID i32
        table BuffAttrConfig one by BuffID, StackNum
          BuffID   i32
          StackNum i32
          Attr     Impact[2]
        struct Impact
          Type  u8
          Value f32
        table RedDotConfig one by RedDotID
          RedDotID   u16
          RedDotPath u16[5]
          IsLeafNode u8
          RedDotType i32
          TypeParam  i32
        table WuXueBaseConfig one by WuXueID
          WuXueID   i32
          WuXueType u8
        table WuXueLevelUpConfig one by ID, Level
          ID      i32
          Level   i32
          SkillID i32
          Gain    Gain
          Desc    string(32)
        struct Gain
          DataType u8 ActorAttrDataType
          Value    f32
        table SkillBaseConfg one by SkillID
          SkillID i32
        table RandomSkillLibraryConfig one by ID
          ID i32
        table BootyConfig group by BootyID
          BootyID  u32
          ItemType i32
          ItemID   i32
          ItemCnt  i32
        table LongHunTaskConfig one by TaskID
          TaskID      i32
          TaskDesc    string(32)
          MaxProgress i32
          BootyID     u32
        table NobodyWroteMe list
          ID u32
        """;

    const string CoreRows = """
        namespace BattleCore
        table ShopConfig one by ShopID
          Price  fp
          ShopID u32
        """;

    public TableTests()
    {
        Write("src/GameProto/ResDef/Rows.wire", ClientRows);
        Write("src/BattleCore/Rows/Rows.wire", CoreRows);
    }

    [Theory]
    [InlineData("ShopConfig", "ShopID\n1\n2\n1", "ShopConfig.csv(4)", "taken by line 2")]
    [InlineData("ShopConfig", "ShopID,ItemID\n1,77", "ShopConfig.csv(2)", "no GoodsConfig 77")]
    [InlineData("ShopConfig", "ShopID,Name.zh,Name.en\n\n1,太长的名字,Long", "ShopConfig.csv(3)", "room for 11 bytes")]
    [InlineData("ShopConfig", "ShopID,Name.zh,Name.en\n1,好,", "ShopConfig.csv(2)", "no English text")]
    [InlineData("ShopConfig", "ShopID,Name\n1,好", "ShopConfig.csv(2)", "Name.en")]
    [InlineData("ShopConfig", "ShopID,Prize\n1,2", "ShopConfig.csv(1)", "no column 'Prize'")]
    [InlineData("ShopConfig", "ShopID,Price\n1,cheap", "ShopConfig.csv(2)", "'cheap' is no f32")]
    [InlineData("ShopConfig", "ShopID\n-1", "ShopConfig.csv(2)", "'-1' is no u32")]
    [InlineData("ShopConfig", "ShopID\n1,2", "ShopConfig.csv(2)", "2 cells under 1 columns")]
    [InlineData("BootyConfig", "BootyID,ItemType,ItemID\n1,3,\n1,17,4", "BootyConfig.csv(3)", "no PetBaseConfig 4")]
    [InlineData("BuffConfig", "BuffID\n5", "BuffConfig.csv(2)", "no BuffAttrConfig row for stack 1")]
    [InlineData(
        "WuXueLevelUpConfig",
        "ID,Level,Gain,Desc.zh,Desc.en\n1,1,2 0.2,+20%,+25%",
        "WuXueLevelUpConfig.csv(2)",
        "Desc.en: the row gives no +25%"
    )]
    [InlineData("RedDotConfig", "RedDotID,IsLeafNode\n5,1", "RedDotConfig.csv(2)", "does not end with it")]
    [InlineData(
        "RedDotConfig",
        "RedDotID,RedDotPath.0,RedDotPath.1,IsLeafNode,TypeParam\n5,5,,1,1\n6,5,6,1,2",
        "RedDotConfig.csv(3)",
        "red dot 5 is a leaf"
    )]
    [InlineData(
        "RedDotConfig",
        "RedDotID,RedDotPath.0,IsLeafNode,RedDotType\n5,5,1,22\n6,6,1,22",
        "RedDotConfig.csv(3)",
        "line 2 has the same"
    )]
    [InlineData(
        "WuXueLevelUpConfig",
        "ID,Level,Gain\n1,1,2 9\n1,3,2 8\n1,2,2 10",
        "WuXueLevelUpConfig.csv(3)",
        "Level 3 gives less than 2"
    )]
    [InlineData("WuXueLevelUpConfig", "ID,Level,Gain\n1,1,180 9", "WuXueLevelUpConfig.csv(2)", "no ActorAttrDataType 180")]
    [InlineData("ShopsConfig", "ShopID\n1", "ShopsConfig.csv(1)", "no table")]
    public void ABrokenTableStopsTheBuildAndNamesItsPlace(string table, string text, string place, string message)
    {
        Write($"content/tables/{table}.csv", text);
        string log = Build(out bool built, "Tables rows");
        Assert.False(built);
        Assert.Contains(log.Split('\n'), line => line.StartsWith($"content/tables/{place}: error: ") && line.Contains(message));
    }

    [Fact]
    public void AnArtBringsASkillOfItsOwnKind()
    {
        Write("content/tables/WuXueBaseConfig.csv", "WuXueID,WuXueType\n1,2\n9,3");
        Write("content/tables/SkillBaseConfg.csv", "SkillID\n12101");
        Write("content/tables/RandomSkillLibraryConfig.csv", "ID\n5008");
        Write("content/tables/WuXueLevelUpConfig.csv", "ID,Level,SkillID\n1,1,12101\n9,1,5008\n9,2,\n1,2,5008\n9,3,12101");
        string[] faults = [.. Build(out bool built, "Tables rows").Split('\n').Where(line => line.Contains("error"))];
        Assert.False(built);
        Assert.Equal(2, faults.Length);
        Assert.Contains("WuXueLevelUpConfig.csv(5): error: SkillID: there is no SkillBaseConfg 5008", faults[0]);
        Assert.Contains("WuXueLevelUpConfig.csv(6): error: SkillID: there is no RandomSkillLibraryConfig 12101", faults[1]);
    }

    [Fact]
    public void TheNextTaskOfAChainPaysNoLess()
    {
        Write("content/tables/BootyConfig.csv", "BootyID,ItemType,ItemCnt\n1,30,80\n2,30,120\n3,2,9");
        Write(
            "content/tables/LongHunTaskConfig.csv",
            "TaskID,TaskDesc.zh,TaskDesc.en,MaxProgress,BootyID\n1,到30级,Level 30,30,2\n2,到45级,Level 45,45,1\n3,到5级,Level 5,5,3\n4,穿1件,Wears 1,50,1"
        );
        string[] faults = [.. Build(out bool built, "Tables rows").Split('\n').Where(line => line.Contains("error"))];
        Assert.False(built);
        Assert.Contains("LongHunTaskConfig.csv(3): error: the task of 45 pays less than that of 30", Assert.Single(faults));
    }

    [Theory]
    [InlineData("004.csv", "name,zh,en\nID_LABEL_COMM_CONFIRM,共{0}个,All of them", "004.csv(2)")]
    [InlineData("004.csv", "name,zh,en\nID_LABEL_COMM_CONFIRM,共{1}个,{1} of them", "004.csv(2)")]
    [InlineData("004.csv", "name,zh,en\nID_LABEL_COMM_CONFIRM,确定", "004.csv(2)")]
    [InlineData("004.csv", "name,zh,en\nID_LABEL_OF_NOTHING,无,None", "004.csv(2)")]
    [InlineData("colours.csv", "name,colour\nID_LABEL_COLOR_DESC_BAI,white", "colours.csv(2)")]
    public void ABrokenTextStopsTheBuildAndNamesItsPlace(string file, string text, string place)
    {
        Write($"content/texts/{file}", text);
        string log = Build(out bool built, "Tables texts");
        Assert.False(built);
        Assert.Contains($"content/texts/{place}: error: ", log);
    }

    [Theory]
    [InlineData("酒肆,Pub")]
    [InlineData("在酒肆喝酒,Drinks in the tavern")]
    public void AThingKeepsItsOneWord(string text)
    {
        Write("docs/terms.md", "| Chinese | English | Not |\n|---|---|---|\n| 酒肆 | Wine House | Tavern |\n");
        Write("content/texts/004.csv", $"name,zh,en\nID_LABEL_COMM_CONFIRM,{text}");
        string log = Build(out bool built, "Tables texts");
        Assert.False(built);
        Assert.Matches(@"004\.csv\(2\): error: .*Wine House", log);
    }

    [Fact]
    public void ClientAndCoreGetTheSameDecimals()
    {
        Write("content/tables/GoodsConfig.csv", "ItemID\n9\n");
        Write(
            "content/tables/shops/ShopConfig.json",
            """[{ "ShopID": 3, "ItemID": 9, "Price": 0.1, "Name": { "zh": "店", "en": "Shop" } }, { "ShopID": 4, "Price": -2.5 }]"""
        );
        Build(out bool built, "Tables rows");
        Assert.True(built);

        var client = Read("ResBin/ShopConfig.bytes");
        Assert.Equal((11759u, (uint)client.Length, 2u), (U32(client, 0), U32(client, 4), U32(client, 12)));
        Assert.Equal((3u, 9u, 0.1f), (U32(client, 20), U32(client, 24), BinaryPrimitives.ReadSingleBigEndian(client.AsSpan(28))));
        Assert.Equal([0, 0, 0, 4, .. "店\0"u8], client[32..40]);
        Assert.Equal([0, 0, 0, 5, .. "Shop\0"u8], Read("ResBin_en/ShopConfig.bytes")[32..41]);

        var core = Read("ResBin_fp/ShopConfig.bytes");
        Assert.Equal((429496730L, 3u, -5L << 31), (I64(core, 20), U32(core, 28), I64(core, 32)));
    }

    [Fact]
    public void ACellMayHoldAWholeStructureAndATableWithoutSourceIsEmpty()
    {
        Write(
            "content/tables/BuffAttrConfig.csv",
            "# effects\nBuffID,#,StackNum,Attr.0,Attr.1.Type\n5,\"a \"\"calm\"\", long remark\",1,2 0.5,7\n"
        );
        Build(out bool built, "Tables rows");
        Assert.True(built);
        Assert.Equal([0, 0, 0, 5, 0, 0, 0, 1, 2, 0x3f, 0, 0, 0, 7, 0, 0, 0, 0], Read("ResBin/BuffAttrConfig.bytes")[20..]);
        Assert.Equal(20, Read("ResBin/NobodyWroteMe.bytes").Length);
    }

    [Fact]
    public void ALineForManyRowsRoundsWhereAColumnTakesWholeNumbers()
    {
        Write("content/tables/BuffAttrConfig.csv", "BuffID,StackNum,Attr.0\n1..2,{2.2 * n},{1.3*n} {0.25*n}\n");
        Build(out bool built, "Tables rows");
        Assert.True(built);
        byte[] rows = Read("ResBin/BuffAttrConfig.bytes")[20..];
        Assert.Equal([0, 0, 0, 2, 1, 0x3e, 0x80, 0, 0], rows[4..13]);
        Assert.Equal([0, 0, 0, 4, 3, 0x3f, 0, 0, 0], rows[22..31]);
    }

    [Fact]
    public void TheTextsHaveTheirNumbers()
    {
        Assert.Equal(2333, Enum.GetNames<TextDefine>().Length);
        Assert.Equal(20010001, (int)TextDefine.ID_LABEL_COMM_CONFIRM);
        Assert.Equal(TextDefine.ID_LABEL_RANK_SCHEDULE, TextDefine.ID_LABEL_RANK_TITLE_PROGRESS);
    }

    string Build(out bool built, string job)
    {
        var log = new StringWriter();
        built = new Build(new Sources(Folder), Path.Combine(Folder, "out"), log).Run([new OneJob(job)]);
        return log.ToString();
    }

    sealed class OneJob(string job) : IRoom
    {
        public string Name => "Tables";

        public IEnumerable<Job> Jobs(Sources sources) => new TableRoom().Jobs(sources).Where(j => j.Name == job);
    }

    void Write(string path, string text)
    {
        string full = Path.Combine(Folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        File.WriteAllText(full, text);
    }

    byte[] Read(string path) => File.ReadAllBytes(Path.Combine(Folder, "out/StreamingAssets", path));

    static uint U32(byte[] data, int at) => BinaryPrimitives.ReadUInt32BigEndian(data.AsSpan(at));

    static long I64(byte[] data, int at) => BinaryPrimitives.ReadInt64BigEndian(data.AsSpan(at));
}
