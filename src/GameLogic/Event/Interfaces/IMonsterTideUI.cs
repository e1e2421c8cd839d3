namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowRuleUI")]
public interface IMonsterTideUI
{
    void ShowDiffWorldBeastTideUI(); // opens the beast tide
    void OnShowDiffWorldBeastTideUI(); // beast tide opened
    void OnCloseDiffWorldBeastTideUI(); // beast tide closed
    void OnNotifyBeastTideData(); // chapters stored
    void OnBeastTideRedoubleRes(); // multiple of the reward stored
    void ShowBeastTideExpChange(BattleCore.ExpParam expParam); // experience in the battle
    void OnBeastTideLearnSkill(); // skill learned
    void ShowBeastTideWarningTipsUI(BattleCore.LevelWarningParam warningParam); // opens a wave warning
}
