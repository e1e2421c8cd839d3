using System.Buffers.Binary;
using ProtoBase;
using ResDef;
using Xunit;

public class TableTests
{
    sealed class Shelf(byte[]? file) : TableSource
    {
        public int Asked;
        public readonly List<string> Faults = [];

        public override byte[]? Load(string fileName)
        {
            Asked++;
            return file;
        }

        public override void Fatal(string message, params object?[] args) => Faults.Add(string.Format(message, args));

        public override void EditorFatal(string message, params object?[] args) => Faults.Add(string.Format(message, args));

        public override void Warning(string message, params object?[] args) => Faults.Add(string.Format(message, args));

        protected override bool AcceptsSpareBytes(Type row) => false;
    }

    sealed class ByLevel(TableSource source) : TableDictionary<int, PvpLevelUpConfig>(source, row => row.Lv, "");

    static byte[] File(int announced, params int[] levels)
    {
        var to = new PbWriteBuf(4096);
        foreach (uint word in new[] { ResFileHead.FileTag, 1u, 2u, (uint)announced, 3u })
            to.writeUInt32(word);
        foreach (int level in levels)
            new PvpLevelUpConfig { Lv = level, Exp = level * 100 }.pack(to, 0, new PbStack());
        return to.beginPtr![..to.position];
    }

    [Fact]
    public void A_table_is_read_once_when_first_asked()
    {
        var shelf = new Shelf(File(3, 1, 2, 3));
        var table = new ByLevel(shelf);
        Assert.Equal(0, shelf.Asked);
        Assert.Equal(200, table[2]!.Exp);
        Assert.Null(table[9]);
        Assert.Equal([1, 2, 3], table.RawList.Select(r => r.Lv));
        Assert.Equal(1, shelf.Asked);
        table.Clear();
        Assert.Equal(3, table.Data.Count);
        Assert.Equal(2, shelf.Asked);
    }

    [Fact]
    public void A_repeated_key_leaves_the_rows_before_it()
    {
        var shelf = new Shelf(File(4, 1, 2, 2, 3));
        var table = new ByLevel(shelf);
        Assert.NotNull(table[2]);
        Assert.Null(table[3]);
        Assert.Empty(table.RawList);
        Assert.Equal("配置表: PvpLevelUpConfig 第3行 有重复键值: 2 ", Assert.Single(shelf.Faults));
        Assert.Equal(1, shelf.Asked);
    }

    [Fact]
    public void Only_whole_files_with_the_right_tag_are_tables()
    {
        var empty = File(0);
        Assert.Empty(new Shelf(empty).Read<PvpLevelUpConfig>()!);
        Assert.Null(new Shelf(null).Read<PvpLevelUpConfig>());
        Assert.Null(new Shelf(empty[..19]).Read<PvpLevelUpConfig>());
        Assert.Null(new Shelf([.. File(1, 1), 0]).Read<PvpLevelUpConfig>());
        var other = File(0);
        BinaryPrimitives.WriteUInt32BigEndian(other, 0x2DEE);
        Assert.Null(new Shelf(other).Read<PvpLevelUpConfig>());
    }

    [Fact]
    public void A_false_number_of_rows_takes_no_memory()
    {
        var shelf = new Shelf(File(-1, 1, 2));
        long before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Null(shelf.Read<PvpLevelUpConfig>());
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100_000);
        Assert.Contains("PvpLevelUpConfig", Assert.Single(shelf.Faults));
    }
}
