namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IWeChatShareActUI
{
    void ShowWeChatShareActUI(); // opens the sharing
    void RefreshWeChatShareActUI(); // sharing data or settings stored
}
