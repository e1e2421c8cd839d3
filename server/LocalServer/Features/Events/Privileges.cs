using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>What passes grant beside their awards: a little more of something, or the same for less.</summary>
static class Privileges
{
    public static void Register(Game game)
    {
        game.Entered += Tell;
        game.Changed += player =>
        {
            if (player.Role!.HasNews("privileges", Granted(player).Sum(one => one.Value)))
                Tell(player);
        };
    }

    static IEnumerable<KeyValuePair<PrivilegeType, uint>> Granted(Player player) =>
        player.Server.Game.Privileges.SelectMany(grants => grants(player.Role!, player.Server));

    static void Tell(Player player)
    {
        var role = player.Role!;
        role.Privileges = Granted(player).GroupBy(one => one.Key).ToDictionary(same => same.Key, same => (uint)same.Sum(one => one.Value));
        player.Push(
            new CSNotifyPrivilegeData
            {
                PrivilegeList = [.. role.Privileges.Select(one => new CSPrivilegeEntry { PrivilegeType = (byte)one.Key, Val = one.Value })],
            }
        );
    }
}
