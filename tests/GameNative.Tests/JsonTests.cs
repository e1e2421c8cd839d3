/*
 * Checks the JSON reader and the tree it yields: numbers convert between whole and fractional,
 * absent keys give defaults, and a tree built by hand reads the same before and after a round trip
 * through text.
 */
namespace GameNative.Tests;

public class JsonTests
{
    readonly JsonImp m_json = new();

    [Fact]
    public void Every_number_reads_as_whole_or_not()
    {
        // The text opens with a byte order mark, which the reader must skip.
        var read = m_json.Deserialize("\uFEFF{\"half\":0.5,\"two\":2,\"word\":\"x\",\"list\":[1.5,3]}")!;
        Assert.Equal(
            (0.5f, 0, 2f, 2L),
            (read.GetFloatDataByKey("half"), read.GetIntDataByKey("half"), read.GetFloatDataByKey("two"), read.GetInt64DataByKey("two"))
        );
        Assert.Equal(
            (1.5f, 3),
            (read.GetJsonDataByKey("list")!.GetFloatDataByIndex(0), read.GetJsonDataByKey("list")!.GetIntDataByIndex(1))
        );
        Assert.Equal((0, 0f, null), (read.GetIntDataByKey("none"), read.GetFloatDataByKey("none"), read.GetStringDataByKey("none")));
        // A missing key is 0, but a key that holds a word is an error.
        Assert.Throws<InvalidCastException>(() => read.GetIntDataByKey("word"));
        Assert.Null(m_json.Deserialize("42"));
        // Half of a surrogate pair is no valid text, so the document is refused with null instead
        // of an exception.
        Assert.Null(m_json.Deserialize("""{"name":"\ud800"}"""));
    }

    [Fact]
    public void What_is_written_can_be_read_before_and_after()
    {
        var list = new DJsonData();
        list.AddArrayData(5);
        list.AddArrayData(0.25f);
        var whole = new DJsonData();
        whole.AddDictData("n", 5);
        whole.AddDictData("list", list);
        foreach (var read in new[] { whole, m_json.Deserialize(m_json.Serialize(whole)!)! })
        {
            Assert.Equal(5, read.GetInt64DataByKey("n"));
            Assert.Equal(0.25f, read.GetJsonDataByKey("list")!.GetFloatDataByIndex(1));
        }
    }
}
