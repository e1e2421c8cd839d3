using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Six drums, one on the other. Some of each drum's prizes lead up to
/// the next; whoever has drawn from the highest begins a new round.
/// </summary>
static class YongPan
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_PEAK_ACT;
    const uint Top = 6;
    const int Remembered = 10;
    const string Drum = "drum",
        Rounds = "rounds";

    static readonly Fee s_fee = new(240691, One: 30, Many: 270, Times: 10, Few: 5);

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_PEAK_ACT);
        game.Open(Type);
        game.Entered += Begin;
        var rules = new Activity(game, Type, Tell);
        rules.On<CSPeakActDrawReq, CSPeakActDrawRes>(
            (player, counts, q, reply) =>
            {
                if (!s_fee.Allows(q.DrawCnt))
                    return Refusal.NotAllowed;
                if (!s_fee.Pay(player.Role!, counts, q.DrawCnt))
                    return Refusal.NotEnough;
                List<Prize> hits = [.. Enumerable.Range(0, (int)q.DrawCnt).Select(_ => Next(Prizes(player), counts))];
                foreach (var hit in hits)
                    Note(counts, hit.Id);
                reply.AwardNO = (int)hits[0].Id;
                reply.BootyAwardList = Draws.Grant(player, hits);
                return Refusal.None;
            }
        );
        rules.Claim<CSPeakActRoundsReq, CSPeakActRoundsRes, CSPeakSuperAwardCfgEntry>(
            Boxes,
            (q, box) => box.Rounds == q.Rounds,
            (_, counts, box) => new(Key(box), counts.Ever(Rounds) >= box.Rounds, box.BootyAwardList.AwardItem)
        );
    }

    static IReadOnlyList<Prize> Prizes(Player player) => player.Server.Authored.List<Prize>("YongPanPrizes");

    static IReadOnlyList<CSPeakSuperAwardCfgEntry> Boxes(Player player) =>
        player.Server.Authored.List<CSPeakSuperAwardCfgEntry>("YongPanBoxes");

    static string Key(CSPeakSuperAwardCfgEntry box) => $"box {box.Rounds}";

    static uint DrumOf(Tally counts) => (uint)counts.Ever(Drum) + 1;

    /// <summary>Draws from the drum that was reached, and climbs. Nobody stays on one for more than ten draws.</summary>
    internal static Prize Next(IReadOnlyList<Prize> all, Tally counts, Random? random = null)
    {
        uint drum = DrumOf(counts);
        var prize = Draws.Next([.. all.Where(one => one.Pool == drum)], counts, $"drum {drum}", random: random);
        if (drum == Top)
        {
            counts.Forget(Drum);
            counts.Add(Rounds);
        }
        else if (prize.Grade > 0)
            counts.Add(Drum);
        return prize;
    }

    /// <summary>The last ones lie in the counts, the newest at 0.</summary>
    static void Note(Tally counts, uint prize)
    {
        for (int i = Remembered - 1; i > 0; i--)
            counts.Of[$"drawn {i}"] = counts.Ever($"drawn {i - 1}");
        counts.Of["drawn 0"] = prize;
    }

    static void Begin(Player player)
    {
        if (player.ShownRunOf(Type) == null)
            return;
        var (prizes, boxes) = (Prizes(player), Boxes(player));
        player.Push(
            new CSNotifyPeakActCfg
            {
                CostType = (uint)s_fee.Money,
                OneCostCnt = s_fee.One,
                TenCostCnt = s_fee.Many,
                CfgList =
                [
                    .. prizes.Select(prize => new CSPeakRewardCfgEntry
                    {
                        DangWei = prize.Pool,
                        AwardNO = prize.Id,
                        BootyAwardList = prize.Awards,
                        IsEnterNext = prize.Grade > 0 && prize.Pool < Top ? 1u : 0,
                        ShowRate = Draws.Chance(prize, prizes),
                    }),
                ],
            }
        );
        player.Push(new CSNotifyPeakActRoundsCfg { CfgList = [.. boxes] });
        Tell(player);
    }

    static void Tell(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
            return;
        var counts = player.Role!.CountsIn(run);
        int[] taken = [.. Boxes(player).Where(box => counts.Ever(Key(box)) > 0).Select(box => box.Rounds)];
        uint[] drawn = [.. Enumerable.Range(0, Remembered).Select(i => (uint)counts.Ever($"drawn {i}")).Where(prize => prize != 0)];
        uint last = s_fee.LastFree(counts);
        player.Push(
            new CSNotifyPeakActData
            {
                FreeResetTime = last == 0 ? 0 : (uint)Math.Max(0, (long)last + s_fee.FreeInterval - Clock.Now),
                FloorCnt = DrumOf(counts),
                RecordList = drawn,
                Rounds = (int)counts.Ever(Rounds),
                RoundAwardList = taken,
            }
        );
    }
}
