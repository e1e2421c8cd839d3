namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "SetCloseBtnShow")]
public interface IChannelMiniGameUI
{
    void RefreshMiniGameUIData();
    void ShowChannelMiniGameMainUI();
    void RefreshAllInfo();
    void OnCloseMiniGameUI();

    // outcome of a mini-game
    void ShowMiniGameResult(bool isSucceed, Action? closeAction, Action? JumpChallengeAction, Action? repeatChallengeAction);
}
