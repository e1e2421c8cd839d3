/*
 * UI events for the totem game: configuration and data refresh separately, while score and player
 * model arrive with their events.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowPPTuTengBuyUI")]
public interface IPPTuTengUI
{
    void RefreshPPTTCfg();
    void RefreshPPTTData();
    void ShowPPTuTengUI();
    void ShowPPTuTengAwardUI();
    void ShowPPTuTengRuleUI();
    void RefreshBattlePPTTScore(int score);
    void RefreshPPTTModel(OtherPlayerData playerData);
}
