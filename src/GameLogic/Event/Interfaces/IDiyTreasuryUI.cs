/*
 * UI events for the treasury draw: open its windows, signal stored data, then pass the drawn
 * results on to be played.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IDiyTreasuryUI
{
    void ShowDiyTreasuryUI();
    void ShowDiyTreasurySelectUI();
    void ShowDiyTreasuryRuleUI();
    void ShowDiyTreasuryGetAwardUI(IReadOnlyList<CSBootyAwardItem> awardList);
    void RefreshTimeLuckDataInfo();
    void RefreshTimeLuckGlobalDataInfo(); // winners stored
    /// <summary>
    /// arrayCnt travels beside the array, so sender and listener must agree on how many entries
    /// count.
    /// </summary>
    void ShowDiyTreasuryAwardResult(uint arrayCnt, uint[] resultArray); // draw to be played
}
