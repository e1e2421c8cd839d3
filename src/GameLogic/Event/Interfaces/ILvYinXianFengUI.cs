/*
 * UI events for the ball game; only the opener is typed, the remaining names stand in the
 * attribute without argument types.
 */
namespace GameLogic;

[DEventInterface(
    DEventGroup.GroupUI,
    "RefreshLYXFCfg",
    "RefreshLYXFData",
    "ShowLYXFAwardUI",
    "ShowLYXFRuleUI",
    "ShowLYXFBuyUI",
    "RefreshBattleLYXFScore",
    "RefreshLYXFModel",
    "OnCloseLYXFUI",
    "ShowLYXFBattleUI"
)]
public interface ILvYinXianFengUI
{
    void ShowLvYinXianFengUI(); // opens the ball game
}
