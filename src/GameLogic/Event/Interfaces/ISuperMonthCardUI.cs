/*
 * UI events for the month card, including a reward choice.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "OnSelectProp")]
public interface ISuperMonthCardUI
{
    void UpdateSuperMonthCardCfg();
    void UpdateSuperMonthCardData();
    void UpdateSuperMonthCardRedPoint();
    void ShowSuperMonthCardUI();
    /// <summary>
    /// the preselected id, the options and the confirm parameter are handed over together.
    /// </summary>
    void ShowPropSelectUI(uint selectBootyId, PropSelectData[] awardLst, PropSelectParam onSureParam);
    void UpdatePropSelectUI(uint bootyId);
}
