namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowPPTuTengBuyUI")]
public interface IPPTuTengUI
{
    void RefreshPPTTCfg(); // settings stored
    void RefreshPPTTData(); // data stored
    void ShowPPTuTengUI(); // opens the mini-battle
    void ShowPPTuTengAwardUI(); // opens its rewards
    void ShowPPTuTengRuleUI(); // opens its rules
    void RefreshBattlePPTTScore(int score); // score of the battle
    void RefreshPPTTModel(OtherPlayerData playerData); // role data for the model
}
