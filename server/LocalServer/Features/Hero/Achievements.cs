using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Achievements: progress follows from what the role has done, each pays once.</summary>
static class Achievements
{
    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_ACHIEVE);
        game.Entered += player => Tell(player, all: true);
        game.Progressed += player => Tell(player, all: false);
        game.Claim<CSDrawnAchieveAwardReq, CSDrawnAchieveAwardRes>(
            (player, q) => Claims(player).Where(claim => claim.Key == Key(q.AchieveID))
        );
        game.Claim<CSAchieveAllAwardReq, CSAchieveAllAwardRes>((player, _) => Claims(player));
    }

    static string Key(uint id) => $"achievement {id}";

    static long Progress(Role role, AchieveBaseConfig row) => role.Done((Deed)row.Behavior.Type, row.Behavior.Param[0]);

    static IEnumerable<Claim> Claims(Player player) =>
        player
            .Server.Tables.Rows<AchieveBaseConfig>()
            .Select(row => new Claim(Key(row.ID), Progress(player.Role!, row) >= row.MaxProgress, Rewards.Of((int)row.BootyID)));

    static void Tell(Player player, bool all)
    {
        var role = player.Role!;
        List<CSAchieveEntry> entries = [];
        foreach (var row in player.Server.Tables.Rows<AchieveBaseConfig>())
        {
            string key = Key(row.ID);
            (long progress, bool isTaken) = (Math.Min(Progress(role, row), row.MaxProgress), role.Counts.Ever(key) > 0);
            if (!role.HasNews(key, progress, isTaken) && !all)
                continue;
            entries.Add(
                new()
                {
                    AchieveID = row.ID,
                    Progress = (int)progress,
                    ProgressMax = (int)row.MaxProgress,
                    HaveDrawn = (byte)(isTaken ? 1 : 0),
                }
            );
        }
        if (all || entries.Count > 0)
            player.Push(new CSAchieveNotifyRes { FullList = (byte)(all ? 1 : 0), ArrAchieve = entries });
    }
}
