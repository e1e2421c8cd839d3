namespace GameLogic;

/// <summary>Requests of battle teams. Who is alone is his own team.</summary>
public sealed class TeamNetMsgMgr : NetModule<TeamNetMsgMgr>
{
    const int MostInvited = 100;

    static net.ChapterInfo Chapter(int chapterId, LevelDifficultType difficulty, int section) =>
        new()
        {
            ChapterID = chapterId,
            Difficult = (int)difficulty,
            Section = section,
        };

    public void CreateBattleRoomReq(net.ChapterInfo goal) =>
        Request(new CSCreateBattleRoomReq { Chapter = goal }, _ => GameEvent.Get<ITeamLogic>().CreateBattleRoomSucc());

    public void InviteFriendBattleReq(ulong roleId, uint worldId, net.ChapterInfo goal) =>
        OneInviteAllFriendBattleReq([new() { RoleID = roleId, WorldID = (int)worldId }], goal);

    public void OneInviteAllFriendBattleReq(IEnumerable<CSInviteFriendEntry> friends, net.ChapterInfo goal)
    {
        CSInviteFriendEntry[] invited = [.. friends.Take(MostInvited)];
        Request(
            new CSInviteFriendBattleReq
            {
                RoleCnt = invited.Length,
                RoleList = invited,
                Chapter = goal,
            },
            _ =>
            {
                foreach (var friend in invited)
                    TeamSys.Instance.HanldInviteFriendBattleRes(friend.RoleID);
            }
        );
    }

    public void AccpetInviteBattleReq(TeamInviteData invite) =>
        Request(
            new CSAccpetInviteBattleReq
            {
                RoleID = invite.RoleId,
                WorldID = (int)invite.WorldID,
                Chapter = Chapter(invite.ChapterId, invite.Difficult, invite.Section),
                RedoubleCnt = invite.RedoubleCnt,
                TeamSvrInstID = invite.TeamSvrInstID,
            },
            _ => GameEvent.Get<ITeamLogic>().WXInviteTeamSucc()
        );

    public void RefuseInviteBattleReq(ulong roleId, uint worldId, int teamSvrInstId) =>
        Send(
            new CSRefuseInviteBattleReq
            {
                InviteRoleID = roleId,
                WorldID = (int)worldId,
                TeamSvrInstID = teamSvrInstId,
            }
        );

    public void KickBattleTeamPlayerReq(ulong roleId, Action? callback = null) =>
        Request(new CSKickBattleTeamPlayerReq { RoleID = roleId }, _ => callback?.Invoke());

    public void LeaveBattleTeamReq(Action? callback = null) => Request(new CSLeaveBattleTeamReq(), _ => callback?.Invoke());

    public void TeamChangeSelectChapterReq(int chapterId, LevelDifficultType difficulty, int section) =>
        Request(new CSTeamChangeSelectChapterReq { Chapter = Chapter(chapterId, difficulty, section) }, _ =>
        {
            // the page of the story stays where it is while a team goes elsewhere
            if (LevelCfgMgr.Instance.CheckChapterType(chapterId, ChapterType.CHAPTER_TYPE_NORMAL))
                SelectChapterDataMgr.Instance.Choose(chapterId, difficulty, section);
        });

    /// <summary>Tells a restored choice. Nobody has asked for it just now, so a refusal, as when another leads him by then, stays silent.</summary>
    public void ReportSelectChapter(int chapterId, LevelDifficultType difficulty) =>
        Send(new CSTeamChangeSelectChapterReq { Chapter = Chapter(chapterId, difficulty, 0) });

    public void UrgeBattleStartReq() => Send(new CSUrgeBattleStartReq());
}
