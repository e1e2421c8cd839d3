using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Who came with a part of the game only gets something for having waited for the rest, once.</summary>
static class SmallPkg
{
    const string Taken = "whole content";

    public static void Register(Game game)
    {
        game.Entered += player =>
        {
            player.Push(new CSNotifyDownloadPackActCfg { BootyAwardList = Awards(player) });
            Tell(player);
        };
        game.Claim<CSDownloadRackRewardReq, CSDownloadRackRewardRes>(
            (player, _) => [new Claim(Taken, true, Awards(player).AwardItem)],
            Tell
        );
    }

    static CSBootyAwardList Awards(Player player) => player.Server.Authored.List<CSBootyAwardList>("SmallPkg")[0];

    static void Tell(Player player) =>
        player.Push(new CSNotifyDownloadPackActData { IsReward = (byte)(player.Role!.Counts.Ever(Taken) > 0 ? 1 : 0) });
}
