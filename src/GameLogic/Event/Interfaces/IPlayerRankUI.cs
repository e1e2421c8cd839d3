namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IPlayerRankUI
{
    void ShowPlayerRankUI(CSRankIDCommonList type, bool canChangeType); // opens a ranking
    void OnPlayerRankChanged(); // ranking stored
    void OnPlayerRankChangedByType(CSRankIDCommonList type); // ranking of one kind stored
    void ShowConsumptionRankUI(ConsumptionRankUIRankType type); // opens the consumption ranking
}
