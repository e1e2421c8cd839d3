/*
 * UI events for the secret realm: score, remaining monsters and tips arrive as values during
 * battle.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IMiJingUI
{
    void ShowMiJingScoreChange(int score);
    void ShowRemainMonsterCnt(int remainCnt);
    void ShowTipsChange(MiJingTipsType tipsType);
    void OnMiJingDataChange();
    void OnMiJingModelShow(bool isShowModel);
    void EnterNextStage();
    /// <summary>
    /// pausing and stopping the pause are separate events, each with its own bool.
    /// </summary>
    void NeedPauseBattle(bool need);
    void StopPauseBattle(bool stop);
    void OnLvUpRandomSkillUIClose();
}
