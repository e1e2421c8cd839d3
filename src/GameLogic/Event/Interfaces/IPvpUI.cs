namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowPvpMatchWaitReadyUI")]
public interface IPvpUI
{
    void ShowWuLinMengZhuRankHelpUI(); // opens the ranking help
    void ShowWulinMengZhuMatchZone(); // opens the match zone
    void ShowWulinMengZhuAwardUI(); // opens the rewards
    void ShowWuLinMengZhuRuleUI(); // opens the rules
    void ShowWuLinMengZhuDaliyUI(); // opens the daily rewards
    void ShowBattleResultUIPvp(CSPvpBattleFinRes res); // opens the result
    void SendBattlePvpPlayerInfo(BattleCore.BattlePvpPlayerInfo info); // kills and deaths of the players
    void PvpAwardDataChange(); // rewards or area stored
    void ShowPvpMatchTipUI(bool show); // matching begins or ends
    void ShowPvpFightHistoryUI(); // opens the history
    void ShowPvpDivisionUpUI(int PvpDivisionID); // opens the new division
    void RefreshPvpStatueLike(); // likes of the statue
}
