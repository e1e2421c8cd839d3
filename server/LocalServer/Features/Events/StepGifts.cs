using LocalServer.Players;
using static ResDef.ActivityType;

namespace LocalServer.Features;

/// <summary>Events that pay for so many diamonds, spent or topped up while they run.</summary>
static class StepGifts
{
    const string Before = "before";

    /// <param name="Id">Its number, where it is not known by the sum.</param>
    /// <param name="Words">What a feast says to it.</param>
    sealed record Step(ActivityType Activity, int At, CSBootyAwardList Awards, int Id = 0, string Words = "")
    {
        public int Name => Id == 0 ? At : Id;
        public string Key => $"step {Name}";
    }

    sealed record State(IReadOnlyList<Step> All, Step[] Taken, int Sum, int End);

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_ACTIVITY, FuncType.FUNC_TYPE_TOTAL_CHARGE); // the first is the frame that all gift pages stand in
        const byte diamonds = (byte)CurrencyType.CURRENCY_DIAMOND;
        static long Spent(Role role) => role.Done(Deed.SpendDiamonds, 0);
        static long Charged(Role role) => role.Counts.Ever(Charges.ChargedDiamonds);

        Add<CSGetCumuConsumeAwardReq, CSGetCumuConsumeAwardRes>(
            game,
            ACTIVITY_TYPE_CONSUME_GIFT,
            Spent,
            q => q.CumuMoneyLevel,
            (player, s) =>
            {
                player.Push(
                    new CSGetCumuConsumeConfRes
                    {
                        EndTime = s.End,
                        CumuConsumeActEntries =
                        [
                            .. s.All.Select(step => new CSCumuConsumeActEntry
                            {
                                CumuMoneyLevel = step.Id,
                                CumuMoneyType = diamonds,
                                CumuMoneyNum = step.At,
                                BootyAwardList = step.Awards,
                            }),
                        ],
                    }
                );
                player.Push(
                    new CSGetCumuConsumeDataRes
                    {
                        CumuConsumeActAwardRecord =
                        [
                            .. s.Taken.Select(step => new CSCumuConsumeActAwardRecord
                            {
                                CumuMoneyLevel = step.Id,
                                CumuMoneyType = diamonds,
                                CumuMoney = step.At,
                            }),
                        ],
                        CumuConsumeMoneyRecord = [new() { CumuMoneyType = diamonds, CumuMoney = s.Sum }],
                    }
                );
            }
        );
        Add<CSGetFestCumuConsumeAwardReq, CSGetFestCumuConsumeAwardRes>(
            game,
            ACTIVITY_TYPE_FEST_CUMU_CONSUME,
            Spent,
            q => q.CumuMoneyLevel,
            (player, s) =>
            {
                player.Push(
                    new CSGetFestCumuConsumeConfRes
                    {
                        EndTime = s.End,
                        FestCumuConsumeActEntries =
                        [
                            .. s.All.Select(step => new CSFestCumuConsumeActEntry
                            {
                                CumuMoneyLevel = step.Id,
                                CumuMoneyType = diamonds,
                                CumuMoneyNum = step.At,
                                BootyAwardList = step.Awards,
                                ShowText = step.Words,
                            }),
                        ],
                    }
                );
                player.Push(
                    new CSGetFestCumuConsumeDataRes
                    {
                        FestCumuConsumeActAwardRecord =
                        [
                            .. s.Taken.Select(step => new CSFestCumuConsumeActAwardRecord
                            {
                                CumuMoneyLevel = step.Id,
                                CumuMoneyType = diamonds,
                                CumuMoney = step.At,
                            }),
                        ],
                        FestCumuConsumeMoneyRecord = [new() { CumuMoneyType = diamonds, CumuMoney = s.Sum }],
                    }
                );
            }
        );

        static CSGetCumuChargeConfRes Steps(State s) =>
            new()
            {
                CumuChargeActEntries =
                [
                    .. s.All.Select(step => new CSCumuChargeActEntry { CumuMoneyNum = step.At, BootyAwardList = step.Awards }),
                ],
            };
        static CSGetCumuChargeDataRes Data(State s) =>
            new()
            {
                CumuMoneyNum = s.Sum,
                CumuChargeActAwardRecord = [.. s.Taken.Select(step => new CSCumuChargeActAwardRecord { CumuMoney = step.At })],
            };
        var charged = Add<CSGetCumuChargeAwardReq, CSGetCumuChargeAwardRes>(
            game,
            ACTIVITY_TYPE_CHARGE_GIFT,
            Charged,
            q => q.CumuMoney,
            (player, s) =>
            {
                player.Push(Steps(s));
                player.Push(Data(s));
            }
        );
        game.On<CSGetCumuChargeConfReq, CSGetCumuChargeConfRes>((player, _) => charged(player) is { } state ? Steps(state) : new());
        game.On<CSGetCumuChargeDataReq, CSGetCumuChargeDataRes>((player, _) => charged(player) is { } state ? Data(state) : new());

        static CSGetFestCumuChargeConfRes FeastSteps(State s) =>
            new()
            {
                FestCumuChargeActEntries =
                [
                    .. s.All.Select(step => new CSFestCumuChargeActEntry
                    {
                        CumuMoneyNum = step.At,
                        BootyAwardList = step.Awards,
                        ShowText = step.Words,
                    }),
                ],
            };
        static CSGetFestCumuChargeDataRes FeastData(State s) =>
            new()
            {
                CumuMoneyNum = s.Sum,
                FestCumuChargeActAwardRecord = [.. s.Taken.Select(step => new CSFestCumuChargeActAwardRecord { CumuMoney = step.At })],
            };
        var feast = Add<CSGetFestCumuChargeAwardReq, CSGetFestCumuChargeAwardRes>(
            game,
            ACTIVITY_TYPE_FEST_CUMU_CHARGE,
            Charged,
            q => q.CumuMoney,
            (player, s) =>
            {
                player.Push(FeastSteps(s));
                player.Push(FeastData(s));
            }
        );
        game.On<CSGetFestCumuChargeConfReq, CSGetFestCumuChargeConfRes>(
            (player, _) => feast(player) is { } state ? FeastSteps(state) : new()
        );
        game.On<CSGetFestCumuChargeDataReq, CSGetFestCumuChargeDataRes>(
            (player, _) => feast(player) is { } state ? FeastData(state) : new()
        );
    }

    /// <param name="ever">All that ever counted: what was before the event does not.</param>
    /// <returns>How far a player is; null while it does not run.</returns>
    static Func<Player, State?> Add<Q, R>(
        Game game,
        ActivityType type,
        Func<Role, long> ever,
        Func<Q, int> asked,
        Action<Player, State> push
    )
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, IAwards, new()
    {
        State? Read(Player player)
        {
            if (player.Role is not { } role || player.ShownRunOf(type) is not { } run)
                return null;
            var (all, counts) = (All(player, type), role.CountsIn(run));
            return new(
                all,
                [.. all.Where(step => counts.Ever(step.Key) > 0)],
                (int)Math.Min(int.MaxValue, counts.Grown(Before, ever(role))),
                (int)run.EndTime
            );
        }
        void Tell(Player player)
        {
            if (Read(player) is { } state && player.Role!.HasNews($"steps {type}", state.Sum, state.Taken.Length))
                push(player, state);
        }
        game.Open(type);
        game.Entered += Tell;
        game.Progressed += Tell;
        new Activity(game, type, Tell).Claim<Q, R, Step>(
            player => All(player, type),
            (q, step) => step.Name == asked(q),
            (player, counts, step) => new(step.Key, counts.Grown(Before, ever(player.Role!)) >= step.At, step.Awards.AwardItem)
        );
        return Read;
    }

    static IReadOnlyList<Step> All(Player player, ActivityType type) =>
        [.. player.Server.Authored.List<Step>("StepGifts").Where(step => step.Activity == type)];
}
