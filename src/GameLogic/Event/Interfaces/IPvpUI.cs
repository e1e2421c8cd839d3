/*
 * UI events for player battles: tournament windows, match tip, history, division rise and the
 * battle result.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowPvpMatchWaitReadyUI")]
public interface IPvpUI
{
    void ShowWuLinMengZhuRankHelpUI();
    void ShowWulinMengZhuMatchZone();
    void ShowWulinMengZhuAwardUI();
    void ShowWuLinMengZhuRuleUI();
    void ShowWuLinMengZhuDaliyUI();
    /// <summary>
    /// needs the finish reply, since the window gets its result from this argument.
    /// </summary>
    void ShowBattleResultUIPvp(CSPvpBattleFinRes res);
    void SendBattlePvpPlayerInfo(BattleCore.BattlePvpPlayerInfo info); // kills and deaths of the players
    void PvpAwardDataChange();
    /// <summary>
    /// one event shows and hides the tip, depending on show.
    /// </summary>
    void ShowPvpMatchTipUI(bool show);
    void ShowPvpFightHistoryUI();
    void ShowPvpDivisionUpUI(int PvpDivisionID);
    void RefreshPvpStatueLike();
}
