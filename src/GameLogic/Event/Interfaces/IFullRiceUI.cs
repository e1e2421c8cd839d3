namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IFullRiceUI
{
    void UpdateActCfg();
    void UpdateActData();
    void OnClickCellItem(CSBootyAwardList bootyList, Vector3 position); // reward not yet due clicked
    void OnRedStateChange();
}
