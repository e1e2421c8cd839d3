using LocalServer.Players;
using static ResDef.ActivityType;

namespace LocalServer.Features;

/// <summary>A gift for each day of a feast on which a player comes.</summary>
static class FestivalSign
{
    const string Come = "come";

    public static void Register(Game game)
    {
        game.Open(ACTIVITY_TYPE_FESTIVAL_SIGN);
        game.Entered += Tell;
        new Activity(game, ACTIVITY_TYPE_FESTIVAL_SIGN, Tell).Claim<
            CSFestivalSignActSignReq,
            CSFestivalSignActSignRes,
            CSFestivalSignActCfgEntry
        >(
            All,
            (q, day) => day.Days == q.SignDay,
            (_, counts, day) => new(Key(day), counts.Ever(Come) >= day.Days, day.BootyAwardList.AwardItem)
        );
    }

    static IReadOnlyList<CSFestivalSignActCfgEntry> All(Player player) =>
        player.InDaysOf(ACTIVITY_TYPE_FESTIVAL_SIGN, player.Server.Authored.List<CSFestivalSignActCfgEntry>("FestivalSign"), day =>
            day.Days
        );

    static string Key(CSFestivalSignActCfgEntry day) => $"day {day.Days}";

    static void Tell(Player player)
    {
        if (player.Role is not { } role || player.ShownRunOf(ACTIVITY_TYPE_FESTIVAL_SIGN) is not { } run)
            return;
        var (all, counts) = (All(player), role.CountsIn(run));
        if (counts.Today(Come) == 0)
            counts.Add(Come);
        player.Push(new CSNotifyFestivalSignActCfg { ConfigList = [.. all] });
        player.Push(
            new CSNotifyFestivalSignActData
            {
                FestivalSignActGiftList =
                [
                    .. all.Select(day => new CSFestivalSignActGiftEntry
                    {
                        Days = day.Days,
                        State = (byte)(
                            counts.Ever(Key(day)) > 0 ? SignInStateType.SIGNIN_STATE_DONE
                            : counts.Ever(Come) >= day.Days ? SignInStateType.SIGNIN_STATE_CAN
                            : SignInStateType.SIGNIN_STATE_CANNOT
                        ),
                    }),
                ],
            }
        );
    }
}
