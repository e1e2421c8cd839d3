/*
 * UI events for rankings: changes are signalled either in general or for one rank type.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IPlayerRankUI
{
    /// <summary>
    /// canChangeType is passed in by the caller along with the first type.
    /// </summary>
    void ShowPlayerRankUI(CSRankIDCommonList type, bool canChangeType);
    void OnPlayerRankChanged();
    void OnPlayerRankChangedByType(CSRankIDCommonList type);
    void ShowConsumptionRankUI(ConsumptionRankUIRankType type);
}
