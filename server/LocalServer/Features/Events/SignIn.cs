using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>An award for each day, more for a number of days, and the same once again for those who have bought it.</summary>
static class SignIn
{
    const int Luxury = (int)GoodsKind.LuxurySignIn;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_SIGN, FuncType.FUNC_TYPE_WELFARE);
        game.Open(ActivityType.ACTIVITY_TYPE_SIGN_ACT, ActivityType.ACTIVITY_TYPE_LUXURY_DAILY_SIGN);
        game.Sales[Luxury] = new(
            (_, role, _) => role.LuxurySignIn.IsBought ? Refusal.NoneLeft : Refusal.None,
            (player, _) =>
            {
                player.Role!.LuxurySignIn.IsBought = true;
                TellLuxury(player);
                return [];
            }
        );
        game.On<CSGetDailySignActDataReq, CSGetDailySignActDataRes>((player, _) => player.Role == null ? new() : Days(player));
        game.On<CSGetDailyLuxurySignActDataReq>((player, _, _) => TellLuxury(player));
        game.Entered += player =>
        {
            Tell(player);
            TellLuxury(player);
        };
        game.Rule<CSDailySignActSignReq, CSDailySignActSignRes>(
            (player, role, q, reply) =>
            {
                reply.SignDay = q.SignDay;
                if (Sign(player, role.SignIn, Days(player), q.SignDay) is not { } awards)
                    return Refusal.NotAllowed;
                reply.BootyAwardList = awards;
                role.Did(Deed.SignIn);
                return Refusal.None;
            },
            Tell
        );
        game.Rule<CSSignTotalLoginAwardReq, CSSignTotalLoginAwardRes>(
            (player, role, q, reply) =>
            {
                reply.Day = q.Day;
                if (Total(player, role.SignIn, Days(player), q.Day) is not { } awards)
                    return Refusal.NotAllowed;
                reply.BootyAwardList = awards;
                return Refusal.None;
            },
            Tell
        );
        game.Rule<CSDailyLuxurySignActSignReq, CSDailyLuxurySignActSignRes>(
            (player, role, q, reply) =>
            {
                reply.SignDay = q.SignDay;
                if (!role.LuxurySignIn.IsBought || Sign(player, role.LuxurySignIn, LuxuryDays(player), q.SignDay) is not { } awards)
                    return Refusal.NotAllowed;
                reply.BootyAwardList = awards;
                return Refusal.None;
            },
            TellLuxury
        );
        game.Rule<CSLuxurySignTotalLoginAwardReq, CSLuxurySignTotalLoginAwardRes>(
            (player, role, q, reply) =>
            {
                reply.Day = q.Day;
                if (!role.LuxurySignIn.IsBought || Total(player, role.LuxurySignIn, LuxuryDays(player), q.Day) is not { } awards)
                    return Refusal.NotAllowed;
                reply.BootyAwardList = awards;
                return Refusal.None;
            },
            TellLuxury
        );
    }

    static CSGetDailySignActDataRes Days(Player player) => Data(player, player.Role!.SignIn, "SignIn");

    static CSGetDailySignActDataRes LuxuryDays(Player player) => Data(player, player.Role!.LuxurySignIn, "LuxurySignIn");

    static void Tell(Player player) => player.Push(Days(player));

    static void TellLuxury(Player player)
    {
        if (player.Role is { } role)
            player.Push(
                new CSGetDailyLuxurySignActDataRes { SignData = LuxuryDays(player), IsBought = (byte)(role.LuxurySignIn.IsBought ? 1 : 0) }
            );
    }

    static CSGetDailySignActDataRes Data(Player player, SignCard card, string list)
    {
        var (days, totals) = (
            player.Server.Authored.List<CSSignActAwardDataEntry>(list),
            player.Server.Authored.List<CSSignActAwardDataEntry>(list + "Totals")
        );
        bool today = card.LastDay == Clock.Day;
        if (card.Signed >= days.Count && !today)
        {
            // what was left lying in the old round is not lost
            CSBootyAwardItem[] left =
            [
                .. totals
                    .Where(row => row.Day <= card.Signed && !card.Totals.Contains(row.Day))
                    .SelectMany(row => row.BootyAwardList.AwardItem),
            ];
            (card.Signed, card.IsBought) = (0, false);
            card.Totals.Clear();
            if (left.Length > 0)
            {
                Rewards.Grant(player, left);
                player.PushChanges();
            }
        }
        CSSignActAwardDataEntry Entry(CSSignActAwardDataEntry row, bool done, bool can) =>
            new()
            {
                Day = row.Day,
                BootyAwardList = row.BootyAwardList,
                State = (byte)(
                    done ? SignInStateType.SIGNIN_STATE_DONE
                    : can ? SignInStateType.SIGNIN_STATE_CAN
                    : SignInStateType.SIGNIN_STATE_CANNOT
                ),
            };
        return new()
        {
            SignDay = card.Signed,
            RefreshTime = (int)Clock.BeginOf(Clock.Day + 1 + days.Count - card.Signed),
            SignAwardBootyList = [.. days.Select(row => Entry(row, row.Day <= card.Signed, row.Day == card.Signed + 1 && !today))],
            TotalSignAwardBootyList = [.. totals.Select(row => Entry(row, card.Totals.Contains(row.Day), row.Day <= card.Signed))],
        };
    }

    static CSBootyAwardList? Sign(Player player, SignCard card, CSGetDailySignActDataRes data, int day)
    {
        if (Claimable(data.SignAwardBootyList, day) is not { } entry)
            return null;
        (card.Signed, card.LastDay) = (day, Clock.Day);
        return Rewards.Grant(player, entry.BootyAwardList.AwardItem);
    }

    static CSBootyAwardList? Total(Player player, SignCard card, CSGetDailySignActDataRes data, int day)
    {
        if (Claimable(data.TotalSignAwardBootyList, day) is not { } entry)
            return null;
        card.Totals.Add(day);
        return Rewards.Grant(player, entry.BootyAwardList.AwardItem);
    }

    static CSSignActAwardDataEntry? Claimable(IEnumerable<CSSignActAwardDataEntry> entries, int day) =>
        entries.FirstOrDefault(entry => entry.Day == day && entry.State == (byte)SignInStateType.SIGNIN_STATE_CAN);
}
