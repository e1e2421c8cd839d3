namespace GameLogic;

/// <summary>Adventures for one: who comes with a team is asked to part with it first.</summary>
static class SoloDoor
{
    /// <param name="captain">What then follows for the captain, who stays while the other goes.</param>
    /// <param name="member">What follows for who leaves.</param>
    public static void Ask(Action captain, Action member) => Ui.Confirm(Ui.GetText(ID_TIPS_TEAM_LEAVE_TEAM), () =>
        {
            var team = TeamSys.Instance;
            if (team.IsSelfCaptain())
                TeamNetMsgMgr.Instance.KickBattleTeamPlayerReq(team.GetTeammateRoleId(), captain);
            else
                TeamNetMsgMgr.Instance.LeaveBattleTeamReq(member);
        });
}
