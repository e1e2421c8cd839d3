namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic, "OnInsideExpChange", "OnInsideLvChange", "OnBootyObjArrive")]
public interface IBattleLogic
{
    void BreakTouchMove(); // choice window interrupts walking
    void OnStartLevel(int progress); // part of a level set up
    void OnLevelClear(); // fight of a level over
    void ShowBossHpBar(bool isShowBossHp, bool isShowBossAnim); // boss bar on or off
    void ShowMonsterWaveInfo(BattleCore.LevelMonsterWaveParam param); // new monster wave
    void OnLeaveBattle(); // battle left and cleaned up
    void StartTouchMove(); // joystick pressed
    void OnOpenGate(bool bOpen); // gate opens or closes
    void StartMove(); // walking by hand begins
    void StopMove(); // walking by hand ends
    void OnKillAny(); // level end reported by the core
    void OnSendRandomSkillCmd(uint gid, int skillId); // random skill chosen
    void OnSendReRandomSkillCmd(uint gid); // random skills rolled again
}
