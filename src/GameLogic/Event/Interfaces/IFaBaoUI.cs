/*
 * UI events for the FaBao windows: data updates carry nothing, while selection, skill windows and
 * compound results bring their subject along.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowFaBaoFuHunChooseUI")]
public interface IFaBaoUI
{
    void UpdateFaBaoData();
    void UpdateFaBaoHunLingData();
    void SetCurSelectFaBao(uint faBaoType);
    void ShowFaBaoUI();
    void ShowFaBaoSkillDetailUI(FaBaoSkillParam param);
    void ShowFaBaoSkillActiveUI(FaBaoSkillParam param);
    void CloseFaBaoFuHunChooseUI();
    /// <summary>
    /// success must be read before hunLingInfo is presented as a gain.
    /// </summary>
    void HunLingCompoundResult(bool success, FaBaoHunLingInfo hunLingInfo);
    void ShowBreakEffect();
    void ShowWakeSkillResultEffect(bool isSucceed);
}
