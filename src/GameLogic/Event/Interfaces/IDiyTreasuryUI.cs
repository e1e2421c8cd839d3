namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IDiyTreasuryUI
{
    void ShowDiyTreasuryUI(); // opens the treasury
    void ShowDiyTreasurySelectUI(); // opens its selection
    void ShowDiyTreasuryRuleUI(); // opens its rules
    void ShowDiyTreasuryGetAwardUI(IReadOnlyList<CSBootyAwardItem> awardList); // opens its rewards
    void RefreshTimeLuckDataInfo(); // settings or own data stored
    void RefreshTimeLuckGlobalDataInfo(); // winners stored
    void ShowDiyTreasuryAwardResult(uint arrayCnt, uint[] resultArray); // draw to be played
}
