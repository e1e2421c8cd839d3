namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowFaBaoFuHunChooseUI")]
public interface IFaBaoUI
{
    void UpdateFaBaoData(); // treasures changed
    void UpdateFaBaoHunLingData(); // treasure spirits changed
    void SetCurSelectFaBao(uint faBaoType); // treasure selected
    void ShowFaBaoUI(); // opens the treasures
    void ShowFaBaoSkillDetailUI(FaBaoSkillParam param); // opens the details of a skill
    void ShowFaBaoSkillActiveUI(FaBaoSkillParam param); // opens the activation of a skill
    void CloseFaBaoFuHunChooseUI(); // closes the choice of a spirit
    void HunLingCompoundResult(bool success, FaBaoHunLingInfo hunLingInfo); // outcome of merging spirits
    void ShowBreakEffect(); // break-through done
    void ShowWakeSkillResultEffect(bool isSucceed); // outcome of awakening a skill
}
