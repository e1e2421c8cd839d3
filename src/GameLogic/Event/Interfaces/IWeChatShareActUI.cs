namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IWeChatShareActUI
{
    void ShowWeChatShareActUI();
    void RefreshWeChatShareActUI();
}
