namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "SetCloseBtnShow")]
public interface IChannelMiniGameUI
{
    void RefreshMiniGameUIData(); // mini-game data stored
    void ShowChannelMiniGameMainUI(); // opens the mini-games
    void RefreshAllInfo(); // all details refresh
    void OnCloseMiniGameUI(); // mini-game window closed

    // outcome of a mini-game
    void ShowMiniGameResult(bool isSucceed, Action? closeAction, Action? JumpChallengeAction, Action? repeatChallengeAction);
}
