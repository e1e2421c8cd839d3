namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IMiJingUI
{
    void ShowMiJingScoreChange(int score); // score of the run
    void ShowRemainMonsterCnt(int remainCnt); // monsters left
    void ShowTipsChange(MiJingTipsType tipsType); // tip in the realm
    void OnMiJingDataChange(); // realm data stored
    void OnMiJingModelShow(bool isShowModel); // realm model on or off
    void EnterNextStage(); // next stage entered
    void NeedPauseBattle(bool need); // battle to pause or go on
    void StopPauseBattle(bool stop); // pause over
    void OnLvUpRandomSkillUIClose(); // skill choice closed
}
