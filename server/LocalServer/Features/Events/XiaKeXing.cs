using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>The heroes' road of stars: each chapter won lights a little more of it. Every second Monday the sky is dark again.</summary>
static class XiaKeXing
{
    /// <summary>Its runs are none of the calendar's: no activity has this number.</summary>
    const int RunId = 31300,
        RoundDays = 14,
        FirstMonday = 4,
        Token = 301,
        TokenKind = (int)GoodsKind.HeroPass;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_XIA_KE_XING);
        var pass = new Pass("XiaKeXingLevels", Token, (_, _) => Round(), player => player.Role!.Done(Deed.Victory, 0))
        {
            Gilds = true,
            PaysFirst = true,
            Settings = Tell,
            State = Tell,
        };
        pass.Register(game, TokenKind, RunId);
        pass.On<CSXiaKeXingAwardReq, CSXiaKeXingAwardRes>(game, (player, counts, q, reply) =>
            q.GetAllAward != 0
                ? pass.TakeAll(player, counts, reply)
                : pass.Take(player, counts, q.XiaKeLevel, q.AwardType == (byte)XiaKeXingAwardType.XIAKEXING_AWARD_LINGPAI, reply)
        );
        game.Privileges.Add(
            (role, server) =>
                pass.IsHeld(role, server)
                    ? server
                        .Tables.Rows<XiaKeXingPrivilegeConfig>()
                        .Where(row => row.Param > 0)
                        .Select(row => KeyValuePair.Create((PrivilegeType)row.Type, (uint)(row.Param * PassGrants.Whole)))
                    : []
        );
    }

    static int Number => (Clock.Day - FirstMonday) / RoundDays;

    static CSActivityOpenEntry Round() =>
        new()
        {
            ActivityID = RunId,
            OpenTime = Clock.BeginOf(FirstMonday + Number * RoundDays),
            EndTime = Clock.BeginOf(FirstMonday + (Number + 1) * RoundDays) - 1,
        };

    static void Tell(Pass pass, Player player)
    {
        player.PushShared(() =>
            new CSNotifyXiaKeXingCfg
            {
                XiaKeCfgList =
                [
                    .. pass.Road(player.Server)
                        .Levels.Select(row => new CSXiaKeXingConfigEntry
                        {
                            XiaKeLevel = row.Level,
                            UpNeedStma = row.Exp,
                            NormalBootyList = row.Free,
                            LingPaiBootyList = row.More,
                        }),
                ],
            }
        );
    }

    static void Tell(Pass pass, Player player, Tally counts)
    {
        var (level, points) = pass.Stand(player, counts);
        CSXiaKeAwardEntry[] taken =
        [
            .. from row in pass.Road(player.Server).Levels
            from more in (bool[])[false, true]
            where Pass.Mark(counts, row, more) != 0
            select new CSXiaKeAwardEntry
            {
                XiaKeLevel = row.Level,
                XiaKeAwardType = (byte)(more ? XiaKeXingAwardType.XIAKEXING_AWARD_LINGPAI : XiaKeXingAwardType.XIAKEXING_AWARD_NORMAL),
                AwardTime = Clock.Now,
            },
        ];
        player.Push(
            new CSNotifyXiaKeXingData
            {
                IsSysOpen = 1,
                CurrRound = (uint)Number,
                CurrRoundEndTime = Round().EndTime,
                IsCurrRoundBought = (byte)(Pass.Since(counts) > 0 ? 1 : 0),
                XiaKeLevel = level,
                XiaKeStma = points,
                XiaKeAwardList = taken,
            }
        );
    }
}
