using System.Buffers;
using System.Diagnostics;
using MemoryPack;
using net;
using ProtoBase;

/// <summary>Packs and unpacks a small, a middle and a huge message, beside a well-known fast serializer with the same values.</summary>
static class MessagesBench
{
    public static void Run(Action<string> print)
    {
        print($"{"message", -24} {"pack", 10} {"unpack", 10} {"MemoryPack", 12} {"", 10} {"bytes", 8} {"allocated", 10}");
        Measure(
            "small: role",
            Role(),
            new RoleCreateTwin
            {
                Sex = 1,
                BodyType = 2,
                RoleName = "青云子",
            },
            print
        );
        Measure("middle: 50 mails", Mails(), new MailListTwin { MailListData = [.. Enumerable.Range(0, 50).Select(Mail)] }, print);
        Measure(
            "huge: 4000 awards",
            GuardBlitz(),
            new GuardBlitzTwin { ScoreAwardList = [.. Enumerable.Range(0, 200).Select(Score)] },
            print
        );
    }

    static CSRoleCreateReq Role() =>
        new()
        {
            Sex = 1,
            BodyType = 2,
            RoleName = "青云子",
        };

    static CSMailQueryListRes Mails()
    {
        var mails = new CSMailQueryListRes { MailCount = 50 };
        for (int i = 0; i < 50; i++)
        {
            mails.MailListData[i] = new CSMailListData
            {
                MailID = (ulong)i,
                SenderName = "Heavenly Court",
                SendTime = 1,
                Title = "Daily gift",
                HaveAttach = 1,
            };
            Fill(mails.MailListData[i].AnnexData, i);
        }
        return mails;
    }

    static MailTwin Mail(int i) =>
        new()
        {
            MailID = (ulong)i,
            SenderName = "Heavenly Court",
            SendTime = 1,
            Title = "Daily gift",
            HaveAttach = 1,
            AnnexData = Award(i),
        };

    static CSNotifyGuardBlitzCfg GuardBlitz()
    {
        var config = new CSNotifyGuardBlitzCfg { ScoreAwardCnt = 200 };
        for (int i = 0; i < 200; i++)
        {
            var row = config.ScoreAwardList[i] = new CSGuardBlitzScoreAwardEntry { ID = (uint)i, NeedDailyMaxScore = (uint)i * 100 };
            row.BootyList.AwardItemCnt = 20;
            for (int k = 0; k < 20; k++)
                Fill(row.BootyList.AwardItem[k], k);
        }
        return config;
    }

    static ScoreAwardTwin Score(int i) =>
        new()
        {
            ID = (uint)i,
            NeedDailyMaxScore = (uint)i * 100,
            BootyList = [.. Enumerable.Range(0, 20).Select(Award)],
        };

    static void Fill(CSBootyAwardItem award, int i)
    {
        award.AwardItemType = 1;
        award.AwardItemID = 1000 + i;
        award.AwardItemCnt = i;
        award.AwardItemParam[0] = 3;
    }

    static AwardTwin Award(int i) =>
        new()
        {
            AwardItemType = 1,
            AwardItemID = 1000 + i,
            AwardItemCnt = i,
            AwardItemParam = [3, 0, 0],
        };

    static void Measure<M, T>(string name, M message, T twin, Action<string> print)
        where M : class, IMessage<M>, new()
        where T : class
    {
        var stack = new PbStack();
        var to = new PbWriteBuf(1 << 20);
        void Pack()
        {
            to.clearUsedData();
            if (message.pack(to, 0, stack) != 0)
                throw new InvalidOperationException(name);
        }
        Pack();
        var from = new PbReadBuf(to.beginPtr, to.position);
        var into = new M();
        void Unpack()
        {
            from.set(to.beginPtr, to.position);
            into.unpack(from, 0, stack);
        }

        var other = new ArrayBufferWriter<byte>(1 << 20);
        void PackTwin()
        {
            other.ResetWrittenCount();
            MemoryPackSerializer.Serialize(other, twin);
        }
        PackTwin();
        var bytes = other.WrittenSpan.ToArray();
        T? twinInto = null;
        void UnpackTwin() => MemoryPackSerializer.Deserialize(bytes, ref twinInto);

        // turn by turn, so that a busy machine slows all alike
        var best = new double[4];
        Array.Fill(best, double.MaxValue);
        Action[] works = [Pack, Unpack, PackTwin, UnpackTwin];
        int repeats = Math.Max(10, 1_000_000 / (to.position + 100));
        foreach (var work in works)
            for (var warm = Stopwatch.StartNew(); warm.ElapsedMilliseconds < 250; )
                work();
        for (int round = 0; round < 60; round++)
        for (int i = 0; i < works.Length; i++)
            best[i] = Math.Min(best[i], Time(works[i], repeats));
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
            Pack();
        long allocated = GC.GetAllocatedBytesForCurrentThread() - before;
        Figures.Note($"packing {name}", best[0], "us");
        Figures.Note($"unpacking {name}", best[1], "us");
        print(
            $"{name, -24} {best[0], 8:0.00}us {best[1], 8:0.00}us {best[2], 8:0.00}us "
                + $"/ {best[3], 8:0.00}us {to.position, 8} {allocated, 10}"
        );
    }

    static double Time(Action work, int repeats)
    {
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < repeats; i++)
            work();
        return Stopwatch.GetElapsedTime(start).TotalMicroseconds / repeats;
    }
}
