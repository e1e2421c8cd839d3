using LocalServer.Features;

namespace LocalServer.Tests;

public class XianYuanTests
{
    [Fact]
    public async Task Whoever_wins_a_seat_throws_its_holder_out()
    {
        using var world = new World();
        using var client = await world.Enter("climber");
        using var other = await world.Enter("sitter");
        var (role, rival) = (world.RoleOf(client), world.RoleOf(other));
        role.Level = 45;
        role.HasEverything = true;
        role.Diamond = 1000;
        role.ShownGroup = "mode";
        rival.Seat = 11;
        Assert.Equal(NotAllowed, Fight(13));
        Assert.Equal((0, 11u), (Fight(11), role.SeatWanted));
        var player = world.Server.Sessions.Present(role.Uin)!;

        XianYuan.End(player, 12, won: true);
        XianYuan.End(player, 11, won: true);
        Assert.Equal((11u, 12u), (role.Seat, rival.Seat)); // they have changed places
        XianYuan.End(player, 12, won: true);
        // a lower seat is not worth leaving his own
        Assert.Equal((11u, 12u, XianYuanRecordType.Kept), (role.Seat, rival.Seat, rival.SeatFights[0].Status));

        Assert.Equal(TakenAlready, Collect());
        role.SeatSince -= 90000;
        Assert.Equal((0, 12u), (Collect(), role.Held(CurrencyType.CURRENCY_XIANJING)));
        Assert.Equal((0, TakenAlready, 0), (Gift(1), Gift(1), Gift(2)));

        role.SeatWeek--; // the next Friday
        Assert.Equal((0u, true), (role.Seat, role.HasLostSeat));
        Assert.Equal(0, client.Try(new CSBuyXianYuanBattleCountReq()));
        world.Restart();
        using var again = await world.Enter("climber");
        var own = again.Until<CSNotifyXianYuanData>();
        Assert.Equal((0u, 1), (own.XianYuanRank, own.WeekResetRedNode));
        again.Send(new CSXianYuanClearRedNodeReq { RedNodeType = (byte)XianYuanRedNodeType.XIANYUAN_RED_NODE_TYPE_WEEK_RESET });
        Assert.Equal(0, again.Until<CSNotifyXianYuanData>().WeekResetRedNode);

        int Fight(uint rank) => client.Try(new CSXianYuanBattleReq { XianYuanID = 1, XianYuanRank = rank });
        int Collect() => client.Try(new CSXianYuanAwardBoxReq());
        int Gift(uint id) => client.Try(new CSXianYuanBuyGiftReq { GiftID = id });
    }

    /// <summary>A better seat, a worse one, or a new round: what was earned before is paid with the next day.</summary>
    [Fact]
    public void A_seat_is_no_easier_than_the_same_stage_of_the_story()
    {
        const int seats = 901;
        using var world = new World();
        var stages = world.Server.Tables.Rows<LevelBaseConfig>();
        float[] ways = [.. stages.Where(stage => stage.ChapterID == seats).Select(stage => stage.HpAddRate)];
        Assert.Equal(ways.Distinct().Order(), ways); // the first seat is not for whoever has just come
        Assert.All(stages.Where(stage => stage.ChapterID == seats), stage =>
        {
            var story = stages.Single(row => row.LevelID == stage.LevelGroupID);
            Assert.InRange(stage.HpAddRate, story.HpAddRate, float.MaxValue);
            Assert.InRange(stage.AttackAddRate, story.AttackAddRate, float.MaxValue);
        });
    }

    [Fact]
    public async Task Time_on_one_seat_counts_on_the_next()
    {
        const uint hour = 3600;
        using var world = new World();
        using var client = await world.Enter("climber");
        var role = world.RoleOf(client);
        (role.Level, role.HasEverything, role.ShownGroup) = (45, true, "mode");
        var player = world.Server.Sessions.Present(role.Uin)!;
        XianYuan.End(player, 12, won: true); // 10 a day
        role.SeatSince -= 23 * hour;
        XianYuan.End(player, 1, won: true); // 60 a day
        role.SeatSince -= 2 * hour;
        Assert.Equal(0, client.Try(new CSXianYuanAwardBoxReq()));
        Assert.Equal((uint)(23 * 10 + 2 * 60) / 24, role.Held(CurrencyType.CURRENCY_XIANJING));
        Assert.Equal(TakenAlready, client.Try(new CSXianYuanAwardBoxReq()));

        role.SeatSince -= 72 * hour; // three days at once
        Assert.Equal(0, client.Try(new CSXianYuanAwardBoxReq()));
        Assert.Equal((uint)(23 * 10 + 2 * 60 + 72 * 60) / 24, role.Held(CurrencyType.CURRENCY_XIANJING));
    }

    [Fact]
    public async Task Two_who_win_the_seat_of_somebody_busy_do_not_both_sit_there()
    {
        using var world = new World();
        Client[] clients = [await world.Enter("busy"), await world.Enter("second"), await world.Enter("third")];
        Players.Role[] roles = [.. clients.Select(world.RoleOf)];
        Players.Player[] players = [.. roles.Select(role => world.Server.PlayerOf(role.Id)!)];

        (roles[0].Seat, roles[1].Seat, roles[2].Seat) = (11, 12, 13);
        world.WhileBusy(roles[0], () =>
        {
            XianYuan.End(players[1], 11, won: true);
            XianYuan.End(players[2], 11, won: true);
        });
        players[0].EmptyInbox();
        Assert.Equal([12u, 13u, 11u], roles.Select(role => role.Seat));

        // he wins a better one meanwhile: its holder gets what is left, not what is taken
        (roles[0].Seat, roles[1].Seat, roles[2].Seat) = (11, 12, 5);
        world.WhileBusy(roles[0], () => XianYuan.End(players[1], 11, won: true), own: () => XianYuan.End(players[0], 5, won: true));
        players[0].EmptyInbox();
        Assert.Equal([5u, 11u, 12u], roles.Select(role => role.Seat));
    }

    /// <summary>The fight for a seat begins with three skills, which money exchanges for others; then the way in is open.</summary>
    [Fact]
    public async Task Skills_are_chosen_before_a_seat_is_fought_for()
    {
        using var world = new World();
        using var client = await world.Enter("climber");
        var role = world.RoleOf(client);
        role.Level = 45;
        role.HasEverything = true;
        role.Diamond = 10;
        role.ShownGroup = "mode";
        Assert.Equal(0, client.Try(new CSXianYuanBattleReq { XianYuanID = 1, XianYuanRank = 12 }));
        Assert.Equal(0, client.Start(901));
        var stage = client.Until<CSLevelNotifyEnterStage>();
        var offer = client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(stage) }).PlayerList[0].EventList[
            0
        ];
        Assert.Equal(((int)LevelEventType.LevelEventXianYuanInitSkill, 3), (offer.EventType, offer.SkillCount));

        var others = client.Ask<CSXianYuanReRandSkillRes>(new CSXianYuanReRandSkillReq { EventGID = offer.EventGID });
        Assert.Equal((0, 1, 0u), (others.Result.Ret, others.ReRandNum, role.Diamond));
        Assert.Equal(NotEnough, client.Try(new CSXianYuanReRandSkillReq { EventGID = offer.EventGID }));
        Assert.Equal(
            (0, 0),
            (
                client.Try(new CSXianYuanConfirmSkillReq { EventGID = offer.EventGID }),
                client.Try(new CSXianYuanConfirmSkillReq { EventGID = offer.EventGID })
            )
        );
        Assert.Equal(WrongState, client.Try(new CSXianYuanReRandSkillReq { EventGID = offer.EventGID }));
        Assert.Equal(others.EventData.SkillList.Take(3).Select(skill => (uint)skill), role.Run!.Skills.TakeLast(3));

        Assert.Equal(0, client.Ask<CSLevelOpenNextStageRes>(new CSLevelOpenNextStageReq()).Result.Ret);
        stage = client.Until<CSLevelNotifyEnterStage>();
        Assert.Equal((0, 0), (stage.Stage, stage.IsCurrStageAutoFin));
    }

    [Fact]
    public async Task A_full_day_on_seats_is_paid_also_to_who_has_lost_his()
    {
        const uint day = 86400;
        using var world = new World();
        using var client = await world.Enter("climber");
        using var other = await world.Enter("sitter");
        var (role, rival) = (world.RoleOf(client), world.RoleOf(other));
        (role.Level, role.HasEverything, role.ShownGroup) = (45, true, "mode");
        XianYuan.End(world.Server.Sessions.Present(role.Uin)!, 12, won: true); // 10 a day
        role.SeatSince -= day;
        XianYuan.End(world.Server.Sessions.Present(rival.Uin)!, 12, won: true);
        Assert.Equal(0u, role.Seat);
        Assert.Equal((0, 10u), (client.Try(new CSXianYuanAwardBoxReq()), role.Held(CurrencyType.CURRENCY_XIANJING)));
        Assert.Equal(WrongState, client.Try(new CSXianYuanAwardBoxReq()));
    }
}
