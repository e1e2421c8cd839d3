using WireFiles;

public class WireFileTests
{
    [Fact]
    public void A_table_says_its_keys_and_what_its_columns_point_to()
    {
        var row = Assert.Single(
            WireFile.Parse(
                """
                namespace ResDef

                table ShopConfig one by ShopID, Slot; group by ShopID // What a shop sells.
                  ShopID u32
                  Slot   u8 ShopSlot
                  ItemID u32 -> GoodsConfig // on sale
                  Names  string(64)[2]
                """,
                (line, fault) => Assert.Fail($"{line}: {fault}")
            )
        );
        Assert.Equal(("ResDef", "ShopConfig", "What a shop sells."), (row.Namespace, row.Name, row.Doc));
        Assert.Equal(["ShopID", "Slot"], row.Keys[0].Columns);
        Assert.Equal(WireRows.Group, row.Keys[1].Rows);
        Assert.Equal(("ShopSlot", "GoodsConfig", "on sale"), (row.Fields[1].Enum, row.Fields[2].Ref, row.Fields[2].Doc));
        Assert.Equal((64, 2, null), (row.Fields[3].Max, row.Fields[3].Capacity, row.Fields[3].Count));
    }

    [Theory]
    [InlineData("  A u8", "a field before the first record")]
    [InlineData("packet X", "unknown word 'packet'")]
    [InlineData("struct X\n  List u8[Cnt<=4]", "no field 'Cnt' stands before this one")]
    [InlineData("struct X\n  Name string", "a text says its most bytes: string(64)")]
    [InlineData("struct X\n  Name", "the line breaks off")]
    [InlineData("request CSX", "'CSX' is no number")]
    [InlineData("table X", "a table says one, group, list, first or none")]
    [InlineData("table X one", "'one' and its key columns do not fit")]
    public void A_fault_names_its_line(string text, string expected)
    {
        var faults = new List<(int, string)>();
        WireFile.Parse(text, (line, fault) => faults.Add((line, fault)));
        Assert.Equal((text.Split('\n').Length, expected), Assert.Single(faults));
    }
}
