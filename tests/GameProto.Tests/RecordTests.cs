using net;
using WireFiles;

public class RecordTests
{
    [Fact]
    public void The_files_declare_what_client_and_server_agreed_on()
    {
        const int messages = 1718;
        int declared = Layouts.All.Count(c => c.IsMessage);
        Assert.True(declared >= messages, $"{messages - declared} messages are gone that other servers know");
        Assert.True(declared == messages, $"with new messages, write {declared} here, and the highest id below");
        Assert.Equal(messages, CSPkgBody.Ids.Length);
        string[] own = ["BossShowConfig", "CalendarConfig", "GuideStepConfig", "LetterConfig", "LetterGift", "SpenderConfig"];
        Assert.Equal(391, Layouts.All.Count(c => c.Namespace == "ResDef" && !own.Contains(c.Name)));
        Assert.Equal(96, Layouts.All.Count(c => c is { Namespace: "BattleCore", Kind: WireKind.Table } && c.Name != "BattleLvUpConfig"));
        Assert.Equal(2001, CSPkgBody.Ids[0]);
        Assert.Equal(18204, CSPkgBody.Ids[^1]);
    }

    [Fact]
    public void Every_record_reads_and_writes_the_bytes_its_file_describes()
    {
        var random = new Random(7);
        var stack = new PbStack();
        var to = new PbWriteBuf(1 << 20);
        var wrong = new List<string>();
        foreach (var layout in Layouts.All.Where(c => c.Kind != WireKind.Union))
        {
            var bytes = Layouts.RandomBytes(layout, random);
            var record = (ProtoBaseStruct)Activator.CreateInstance(Layouts.TypeOf(layout))!;
            var from = new PbReadBuf(bytes, bytes.Length);
            to.clearUsedData();
            bool same =
                record.unpack(from, 0, stack) == 0
                && from.getLeftSize() == 0
                && record.pack(to, 0, stack) == 0
                && bytes.AsSpan().SequenceEqual(to.beginPtr.AsSpan(0, to.position));
            if (same && record is IMessage message)
            {
                to.clearUsedData();
                same = message.Keep().pack(to, 0, stack) == 0 && bytes.AsSpan().SequenceEqual(to.beginPtr.AsSpan(0, to.position));
            }
            if (!same)
                wrong.Add(layout.Name);
        }
        Assert.Empty(wrong);
    }
}
