using LocalServer.Network;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Achievements: progress follows from what the role has done, each pays once.</summary>
static class Achievements
{
    public static void Register(Router router)
    {
        router.Entered += player => Tell(player, all: true);
        router.Changed += player => Tell(player, all: false);
        router.Rule<CSDrawnAchieveAwardReq, CSDrawnAchieveAwardRes>((player, role, q, reply) =>
        {
            if (player.Server.Tables.Rows<AchieveBaseConfig>().FirstOrDefault(row => row.ID == q.AchieveID) is not { } row || !IsDone(role, row)) return Refusal.NotAllowed;
            if (IsTaken(role, row)) return Refusal.TakenAlready;
            reply.BootyList = Pay(player, [row]);
            return Refusal.None;
        });
        router.Rule<CSAchieveAllAwardReq, CSAchieveAllAwardRes>((player, role, _, reply) =>
        {
            List<AchieveBaseConfig> rows = [.. player.Server.Tables.Rows<AchieveBaseConfig>().Where(row => IsDone(role, row) && !IsTaken(role, row))];
            if (rows.Count == 0) return Refusal.NotAllowed;
            reply.BootyList = Pay(player, rows);
            return Refusal.None;
        });
    }

    static string Key(AchieveBaseConfig row) => $"achievement {row.ID}";
    static bool IsTaken(Role role, AchieveBaseConfig row) => role.Counts.Ever(Key(row)) > 0;
    static long Progress(Role role, AchieveBaseConfig row) => role.Done((Deed)row.Behavior.Type, row.Behavior.Param[0]);
    static bool IsDone(Role role, AchieveBaseConfig row) => Progress(role, row) >= row.MaxProgress;

    static CSBootyAwardList Pay(Player player, List<AchieveBaseConfig> rows)
    {
        foreach (var row in rows) player.Role!.Counts.Add(Key(row));
        return Rewards.Grant(player, rows.SelectMany(row => Rewards.Of((int)row.BootyID)));
    }

    static void Tell(Player player, bool all)
    {
        var role = player.Role!;
        List<CSAchieveEntry> entries = [];
        foreach (var row in player.Server.Tables.Rows<AchieveBaseConfig>())
        {
            var now = (Math.Min(Progress(role, row), row.MaxProgress), IsTaken(role, row));
            if (!role.HasNews(Key(row), now) && !all) continue;
            entries.Add(new() { AchieveID = row.ID, Progress = (int)now.Item1, ProgressMax = (int)row.MaxProgress, HaveDrawn = (byte)(now.Item2 ? 1 : 0) });
        }
        if (all || entries.Count > 0) player.Push(new CSAchieveNotifyRes { FullList = (byte)(all ? 1 : 0), AchieveCnt = entries.Count, ArrAchieve = entries });
    }
}
