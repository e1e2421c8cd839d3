using System.Buffers.Binary;
using System.Diagnostics;
using net;
using WireFiles;

/// <summary>What arrives may be cut, damaged or made to do harm: it may cost a message, never the program.</summary>
public class BrokenDataTests
{
    const int Rounds = 50_000;
    const long MostBytes = 2 << 20;

    static void Damage(Random random, byte[] bytes, int from)
    {
        for (int i = random.Next(1, 4); i > 0; i--)
            bytes[random.Next(from, bytes.Length)] = (byte)(
                random.Next(3) switch
                {
                    0 => 255,
                    1 => random.Next(256),
                    _ => 0,
                }
            );
    }

    [Fact]
    public void Damaged_packets_cost_little_and_raise_nothing()
    {
        var random = new Random(11);
        var stack = new PbStack();
        var messages = Layouts.All.Where(c => c.IsMessage).ToList();
        var watch = Stopwatch.StartNew();
        for (int round = 0; round < Rounds; round += 25)
        {
            var layout = messages[random.Next(messages.Count)];
            var body = Layouts.RandomBytes(layout, random);
            var packet = new byte[16 + body.Length];
            body.CopyTo(packet, 16);
            for (int i = 0; i < 25; i++)
            {
                var bytes = packet.ToArray();
                if (body.Length > 0)
                    Damage(random, bytes, 16);
                int length = random.Next(4) == 0 ? random.Next(16, bytes.Length + 1) : bytes.Length;
                BinaryPrimitives.WriteUInt64BigEndian(bytes, 0x3243ul << 48 | (ulong)layout.Id << 32 | (ulong)(ushort)length << 16 | 1);
                long before = GC.GetAllocatedBytesForCurrentThread();
                var received = new CSPkg();
                if (received.unpack(new PbReadBuf(bytes, length), 0, stack) == 0)
                    received.Body.Message!.Keep();
                long cost = GC.GetAllocatedBytesForCurrentThread() - before;
                Assert.True(cost <= MostBytes, $"{layout.Name} took {cost} bytes");
            }
        }
        Assert.True(watch.Elapsed < TimeSpan.FromSeconds(30), $"took {watch.Elapsed}");
    }

    sealed class Shelf : TableSource
    {
        public byte[] File = [];

        public override byte[] Load(string fileName) => File;

        public override void Fatal(string message, params object?[] args) { }

        public override void EditorFatal(string message, params object?[] args) { }

        public override void Warning(string message, params object?[] args) { }
    }

    [Fact]
    public void Damaged_tables_cost_little_and_raise_nothing()
    {
        var random = new Random(12);
        var shelf = new Shelf();
        var file = new MemoryStream();
        foreach (uint word in new[] { ResFileHead.FileTag, 0u, 0u, 20u, 0u })
        {
            var four = new byte[4];
            BinaryPrimitives.WriteUInt32BigEndian(four, word);
            file.Write(four);
        }
        var layout = Layouts.All.Single(c => c is { Namespace: "ResDef", Name: "CardConfig" });
        for (int i = 0; i < 20; i++)
            file.Write(Layouts.RandomBytes(layout, random));
        for (int round = 0; round < Rounds; round++)
        {
            shelf.File = file.ToArray();
            Damage(random, shelf.File, 4);
            long before = GC.GetAllocatedBytesForCurrentThread();
            shelf.Read<ResDef.CardConfig>();
            Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, MostBytes);
        }
    }

    sealed class SlowTable() : TableBase<ResDef.CardConfig>(new Shelf(), "")
    {
        public readonly ManualResetEventSlim Begun = new();

        protected override List<ResDef.CardConfig> LoadFromFile()
        {
            Begun.Set();
            Thread.Sleep(50);
            return [new()];
        }
    }

    [Fact]
    public async Task Who_asks_while_a_table_is_read_gets_all_of_it()
    {
        var table = new SlowTable();
        var first = Task.Run(() => table.RawList.Count);
        table.Begun.Wait();
        Assert.Single(table.RawList);
        Assert.Equal(1, await first);
    }

    [Fact]
    public void A_message_with_room_for_thousands_costs_what_it_holds()
    {
        var all = Layouts.All.Where(c => c.IsMessage).Select(c => (c.Name, Cost: CostOf(c.Id))).ToList();
        Assert.All(all, m => Assert.True(m.Cost < 64 * 1024, $"an empty {m.Name} takes {m.Cost} bytes"));

        static long CostOf(int id)
        {
            CSPkgBody.Make(id); // the first one also loads its class
            long before = GC.GetAllocatedBytesForCurrentThread();
            CSPkgBody.Make(id);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }
}
