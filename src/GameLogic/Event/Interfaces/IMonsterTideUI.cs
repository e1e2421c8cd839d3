/*
 * UI events for the beast tide: window requests, activity data and battle notices; experience and
 * warning events carry parameter types from BattleCore.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowRuleUI")]
public interface IMonsterTideUI
{
    /// <summary>
    /// asks for the window, while the On variant below is a separate event.
    /// </summary>
    void ShowDiffWorldBeastTideUI();
    void OnShowDiffWorldBeastTideUI();
    void OnCloseDiffWorldBeastTideUI();
    void OnNotifyBeastTideData();
    void OnBeastTideRedoubleRes(); // multiple of the reward stored
    void ShowBeastTideExpChange(BattleCore.ExpParam expParam);
    void OnBeastTideLearnSkill();
    void ShowBeastTideWarningTipsUI(BattleCore.LevelWarningParam warningParam);
}
