namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IChatUI
{
    void ShowChatVoiceUI();
    void CloseChatVoiceUI();
    void CancelVoice(); // recording dragged away
    void TransformVoice();
    void AddInput(string link, string showContent);
    void AddChatDetailMsg(); // messages added or removed
    void RepositionChatDetail();
    void CreatePrivateChatChannal(ChatBaseData chatBaseData);
    void DelePrivateChannal(ulong roleID);
    void ShowPlayerDetail(ulong roleID, string roleName, uint worldID);
    void OnShowPlayerDetail();
    void OnClosePlayerDetail();
    void SendChatInfo(); // own message arrived
    void FreshUnRrad();
    void ClearContentInput(); // message accepted
    void UpdateGlobalChatData();
}
