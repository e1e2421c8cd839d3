using System.Numerics;

namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IFullRiceUI
{
    void UpdateActCfg(); // settings stored
    void UpdateActData(); // data stored
    void OnClickCellItem(CSBootyAwardList bootyList, Vector3 position); // reward not yet due clicked
    void OnRedStateChange(); // red mark changed
}
