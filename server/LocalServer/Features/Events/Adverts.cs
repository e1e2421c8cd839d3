using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Awards for adverts. No advert network reports to this world, so a
/// film counts only for developers; a ticket counts for everybody.
/// </summary>
static class Adverts
{
    public static void Register(Game game)
    {
        game.Open(ActivityType.ACTIVITY_TYPE_WATCH_AD);
        game.Entered += player =>
        {
            var kinds = player.Server.Authored.List<CSAdConfigEntry>("Adverts");
            player.PushShared(() => new CSNotifyAdConfig { AdTypeConfigList = [.. kinds] });
            var (videos, steps) = (
                player.Server.Authored.List<CSAdVideoWatchAwardCfgEntry>("AdvertVideos"),
                player.Server.Authored.List<CSAdVideoProgressAwardCfgEntry>("AdvertVideoSteps")
            );
            player.PushShared(() => new CSNotifyAdVideoWatchAwardCfg { CfgList = [.. videos] });
            player.PushShared(() => new CSNotifyAdVideoProgressAwardCfg { CfgList = [.. steps] });
            Tell(player);
        };
        game.Rule<CSWatchAdRewardReq, CSWatchAdRewardRes>(Claim, Tell);
        game.Rule<CSAdVideoProgressAwardReq, CSAdVideoProgressAwardRes>(
            (player, role, q, reply) =>
            {
                if (
                    player
                        .Server.Authored.List<CSAdVideoProgressAwardCfgEntry>("AdvertVideoSteps")
                        .FirstOrDefault(step => step.Progress == q.Progress)
                    is not { } step
                )
                    return Refusal.NotAllowed;
                if (role.Counts.Ever(Video) < step.Progress)
                    return Refusal.NotAllowed;
                if (role.Counts.Ever(Step(step)) > 0)
                    return Refusal.TakenAlready;
                role.Counts.Add(Step(step));
                reply.BootyList = Rewards.Grant(player, step.BootyAwardList.AwardItem);
                return Refusal.None;
            },
            Tell
        );
    }

    const string Video = "videos";

    static string Key(int kind) => $"advert {kind}";

    static string Key(CSAdVideoWatchAwardCfgEntry video) => $"video {video.AdSubType}";

    static string Step(CSAdVideoProgressAwardCfgEntry step) => $"video step {step.Progress}";

    static Refusal Claim(Player player, Role role, CSWatchAdRewardReq q, CSWatchAdRewardRes reply)
    {
        reply.AdType = q.AdType;
        var server = player.Server;
        if (server.Authored.List<CSAdConfigEntry>("Adverts").FirstOrDefault(row => row.AdType == q.AdType) is not { IsClose: 0 } kind)
            return Refusal.NotAllowed;
        if (role.Counts.Today(Key(q.AdType)) >= kind.DailyMaxWatchNum)
            return Refusal.NoneLeft;

        CSAdVideoWatchAwardCfgEntry? video = null;
        if (q.AdType == (int)AdType.AD_TYPE_VIDEO)
        {
            video = server.Authored.List<CSAdVideoWatchAwardCfgEntry>("AdvertVideos").FirstOrDefault(row => row.AdSubType == q.Param[0]);
            if (video == null)
                return Refusal.NotAllowed;
            if (role.Counts.Today(Key(video)) >= video.DailyWatchNum)
                return Refusal.NoneLeft;
        }
        if (q.IsUseTicket != 0 ? !role.Pay((uint)kind.FreeAdItemId, 1) : !server.Options.Developer)
            return Refusal.NotAllowed;

        role.Counts.Add(Key(q.AdType));
        if (video != null)
        {
            role.Counts.Add(Key(video));
            role.Counts.Add(Video);
            role.Watched[video.AdSubType] = Clock.Now;
        }
        reply.BootyList = Rewards.Grant(player, (video?.BootyAwardList ?? kind.BootyList).AwardItem);
        return Refusal.None;
    }

    static void Tell(Player player)
    {
        var (role, authored) = (player.Role!, player.Server.Authored);
        List<CSAdTypeDataEntry> kinds =
        [
            .. authored
                .List<CSAdConfigEntry>("Adverts")
                .Select(row => new CSAdTypeDataEntry { AdType = row.AdType, DailyWatchNum = (int)role.Counts.Today(Key(row.AdType)) }),
        ];
        player.Push(new CSNotifyAdData { AdTypeDataList = kinds });
        List<CSAdVideoWatchDataEntry> videos =
        [
            .. authored
                .List<CSAdVideoWatchAwardCfgEntry>("AdvertVideos")
                .Select(row => new CSAdVideoWatchDataEntry
                {
                    AdType = row.AdType,
                    AdSubType = row.AdSubType,
                    DailyWatchCnt = (int)role.Counts.Today(Key(row)),
                    LastWatchTime = role.Watched.GetValueOrDefault(row.AdSubType),
                }),
        ];
        List<CSAdVideoProgressAwardDataEntry> steps =
        [
            .. authored
                .List<CSAdVideoProgressAwardCfgEntry>("AdvertVideoSteps")
                .Where(row => role.Counts.Ever(Step(row)) > 0)
                .Select(row => new CSAdVideoProgressAwardDataEntry { Progress = row.Progress, AwardTime = Clock.Now }),
        ];
        player.Push(
            new CSNotifyAdVideoData
            {
                Progress = (uint)role.Counts.Ever(Video),
                WatchDataList = videos,
                ProgressAwardDataList = steps,
            }
        );
    }
}
