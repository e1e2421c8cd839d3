namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic, "OnInsideExpChange", "OnInsideLvChange", "OnBootyObjArrive")]
public interface IBattleLogic
{
    void BreakTouchMove(); // choice window interrupts walking
    void OnStartLevel(int progress); // part of a level set up
    void OnLevelClear();
    void ShowBossHpBar(bool isShowBossHp, bool isShowBossAnim);
    void ShowMonsterWaveInfo(BattleCore.LevelMonsterWaveParam param);
    void OnLeaveBattle();
    void StartTouchMove(); // joystick pressed
    void OnOpenGate(bool bOpen);
    void StartMove(); // walking by hand begins
    void StopMove(); // walking by hand ends
    void OnKillAny(); // level end reported by the core
    void OnSendRandomSkillCmd(uint gid, int skillId);
    void OnSendReRandomSkillCmd(uint gid);
}
