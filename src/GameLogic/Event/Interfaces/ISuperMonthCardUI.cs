namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "OnSelectProp")]
public interface ISuperMonthCardUI
{
    void UpdateSuperMonthCardCfg(); // settings stored
    void UpdateSuperMonthCardData(); // card stored
    void UpdateSuperMonthCardRedPoint(); // red mark of the card
    void ShowSuperMonthCardUI(); // opens the month card
    void ShowPropSelectUI(uint selectBootyId, PropSelectData[] awardLst, PropSelectParam onSureParam); // opens the choice of a reward
    void UpdatePropSelectUI(uint bootyId); // reward picked
}
