using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Who has topped up a lot is told whom to turn to.</summary>
static class SuperVip
{
    const int Honour = 5000;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_SUPER_VIP);
        game.Open(ActivityType.ACTIVITY_TYPE_VIP_SERVICE);
        game.Entered += Tell;
        game.Progressed += Tell;
    }

    static void Tell(Player player)
    {
        if (player.Role is not { } role || role.Counts.Ever(Charges.ChargedDiamonds) < Honour || !role.HasNews("vip"))
            return;
        var notices = player.Server.Authored.List<CSVipServiceNoticeEntry>("SuperVipNotices");
        player.Push(new CSNotifyVipServiceCfg { NoticeList = [.. notices] });
    }
}
