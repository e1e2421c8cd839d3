using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Small games beside the fights, another one each day of the role. They are played on the client, and nothing shows how: here
/// is kept which stages are open, that a victory belongs to a start, and that each pays once.
/// </summary>
static class MiniGames
{
    const FuncType Func = FuncType.FUNC_TYPE_COMM_MINI_GAME_BTN;
    const string Seen = "mini-game seen";

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_COMM_MINI_GAME_BTN);
        game.Open(ActivityType.ACTIVITY_TYPE_CREATE_ROLE_MINI_GAME);
        game.Entered += player =>
        {
            player.Push(new CSNotifyChannelMiniGameCfg { CfgList = [Offer(player)] });
            player.PushShared(
                () =>
                {
                    var (chapters, awards) = (Chapters(player), Awards(player));
                    CSMiniGameStageCfg[] stages = [.. Stages(player, Today(player))];
                    return new CSNotifyMiniGameCfg
                    {
                        ProgressAwardList = [.. awards],
                        ChapterCfgList = [.. chapters],
                        StageCfgList = stages,
                    };
                },
                Today(player)
            );
            Tell(player);
        };
        Rule<CSMiniGameClickReq, CSMiniGameClickRes>(game, (_, role, _, _) =>
        {
            if (role.Counts.Today(Seen) == 0)
                role.Counts.Add(Seen);
            return Refusal.None;
        });
        Rule<CSStartMiniGameStageReq, CSStartMiniGameStageRes>(game, (player, role, q, _) =>
        {
            if (q.GameType != Today(player) || Find(player, q.GameType, q.ChapterID, q.Stage) is not { } stage)
                return Refusal.NotAllowed;
            if (!IsOpen(player, role, stage))
                return Refusal.Locked;
            player.MiniGame = stage;
            return Refusal.None;
        });
        Rule<CSFinMiniGameStageReq, CSFinMiniGameStageRes>(game, (player, role, q, reply) =>
        {
            // one that was begun before midnight may still be won
            if (
                player.MiniGame is not CSMiniGameStageCfg begun
                || (begun.MiniGameType, begun.ChapterID, begun.Stage) != (q.GameType, q.ChapterID, q.Stage)
            )
                return Refusal.WrongState;
            player.MiniGame = null;
            if (q.Status == 0)
                return Refusal.None;
            if (role.Counts.Ever(Key(begun)) == 0)
                reply.BootyAwardList = Rewards.Grant(player, begun.BootyAwardList.AwardItem);
            role.Counts.Add(Key(begun));
            return Refusal.None;
        });
        Rule<CSRecvMiniGameAwardReq, CSRecvMiniGameAwardRes>(game, (player, role, q, reply) =>
            Claim.Take(
                player,
                role.Counts,
                Awards(player)
                    .Where(award => award.ChapterID == q.ChapterID && award.StageProgress == q.StageProgress)
                    .Select(award => new Claim(
                        Key(player, award),
                        Passed(player, role, award.ChapterID).Count() >= award.StageProgress,
                        award.BootyAwardList.AwardItem
                    )),
                reply
            )
        );
    }

    static void Rule<Q, R>(Game game, Func<Player, Role, Q, R, Refusal> rule)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, new() =>
        game.Rule<Q, R>(
            (player, role, q, reply) => FuncOpen.IsOpen(role, player.Server, Func) ? rule(player, role, q, reply) : Refusal.Locked,
            Tell
        );

    // ---- what is offered
    static CSChannelMiniGameCfgEntry Offer(Player player)
    {
        var games = player.Server.Authored.List<CSChannelMiniGameCfgEntry>("MiniGames");
        return games[Math.Max(0, player.Role!.Age - 1) % games.Count];
    }

    static uint Today(Player player) => Offer(player).MiniGameType;

    static CSMiniGameChapterCfg[] Chapters(Player player) =>
        [.. player.Server.Authored.List<CSMiniGameChapterCfg>("MiniGameChapters").Where(chapter => chapter.MiniGameType == Today(player))];

    static IReadOnlyList<CSMiniGameProgressAwardCfg> Awards(Player player) =>
        player.Server.Authored.List<CSMiniGameProgressAwardCfg>("MiniGameAwards");

    static IEnumerable<CSMiniGameStageCfg> Stages(Player player, uint game) =>
        player.Server.Authored.List<CSMiniGameStageCfg>("MiniGameStages").Where(stage => stage.MiniGameType == game);

    static CSMiniGameStageCfg? Find(Player player, uint game, uint chapter, uint stage) =>
        Stages(player, game).FirstOrDefault(row => row.ChapterID == chapter && row.Stage == stage);

    // ---- how far a role is
    static string Key(CSMiniGameStageCfg stage) => $"mini-game {stage.MiniGameType} {stage.ChapterID} {stage.Stage}";

    static string Key(Player player, CSMiniGameProgressAwardCfg award) =>
        $"mini-game prize {Today(player)} {award.ChapterID} {award.StageProgress}";

    static IEnumerable<uint> Passed(Player player, Role role, uint chapter) =>
        Stages(player, Today(player))
            .Where(stage => stage.ChapterID == chapter && role.Counts.Ever(Key(stage)) > 0)
            .Select(stage => stage.Stage);

    static bool IsOpen(Player player, Role role, CSMiniGameStageCfg stage)
    {
        if (role.Counts.Ever(Key(stage)) > 0)
            return true;
        // the next map follows when the one before it is done
        if (
            Chapters(player).FirstOrDefault(chapter => chapter.ChapterID == stage.ChapterID) is not { } map
            || map.UnlockCondition == 0
                && Chapters(player).FirstOrDefault(chapter => chapter.ChapterID == map.ChapterID - 1) is var before
                && (before == null || Passed(player, role, before.ChapterID).Count() < before.MaxStageCnt)
        )
            return false;
        return stage.UnlockCondition != 0
            ? role.OpenChapter >= stage.UnlockCondition
            : role.Level >= stage.Entrance.limitLv
                && Find(player, stage.MiniGameType, stage.ChapterID, stage.Stage - 1) is { } last
                && role.Counts.Ever(Key(last)) > 0;
    }

    static void Tell(Player player)
    {
        var role = player.Role!;
        CSMiniGameChapterData[] chapters =
        [
            .. Chapters(player)
                .Select(chapter =>
                {
                    uint[] passed = [.. Passed(player, role, chapter.ChapterID)],
                        taken =

                        [
                            .. Awards(player)
                                .Where(award => award.ChapterID == chapter.ChapterID && role.Counts.Ever(Key(player, award)) > 0)
                                .Select(award => award.StageProgress),
                        ];
                    return new CSMiniGameChapterData
                    {
                        ChapterID = chapter.ChapterID,
                        PassStageList = passed,
                        ProgressAwardList = taken,
                    };
                }),
        ];
        player.Push(new CSNotifyMiniGameData { IsClick = (byte)(role.Counts.Today(Seen) > 0 ? 1 : 0), ChapterList = chapters });
    }
}
