namespace GameLogic;

/// <summary>Another chapter for the player, and for whom he fights beside.</summary>
static class ChapterChange
{
    const LevelDifficultType Normal = LevelDifficultType.DifficultNormal,
        Elite = LevelDifficultType.DifficultElite,
        Hell = LevelDifficultType.DifficultHell;

    /// <summary>Where a change would part the two, the player is asked first.</summary>
    /// <param name="from">The difficulty that he comes from.</param>
    public static void Ask(int chapter, LevelDifficultType from, LevelDifficultType difficult, Action? changed = null)
    {
        var (team, teams) = (TeamSys.Instance, TeamNetMsgMgr.Instance);
        if (team.IsFollower)
            Ui.Confirm(Ui.GetText(ID_TIPS_TEAM_CANT_CHANGE_CHAPTER_LEAVE), () => teams.LeaveBattleTeamReq(Change));
        else if (team.IsInTeam() && (difficult == Normal || difficult == Hell && from == Elite))
            Ui.Confirm(
                Ui.GetText(difficult == Normal ? ID_TIPS_TEAM_DIFFICULT_KICK_TEAMMATE : ID_TIPS_TEAM_HELL_DIFFICULT_KICK_TEAMMATE),
                () => teams.KickBattleTeamPlayerReq(team.GetTeammateRoleId(), Change)
            );
        else
            Change();

        void Change()
        {
            teams.TeamChangeSelectChapterReq(chapter, difficult, 0);
            changed?.Invoke();
        }
    }
}
