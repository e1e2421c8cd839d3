namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IChatUI
{
    void ShowChatVoiceUI(); // recording begins
    void CloseChatVoiceUI(); // recording window closes
    void CancelVoice(); // recording dragged away
    void TransformVoice(); // recording is turned into text
    void AddInput(string link, string showContent); // link put into the input
    void AddChatDetailMsg(); // messages added or removed
    void RepositionChatDetail(); // messages laid out anew
    void CreatePrivateChatChannal(ChatBaseData chatBaseData); // private channel wanted
    void DelePrivateChannal(ulong roleID); // private channel deleted
    void ShowPlayerDetail(ulong roleID, string roleName, uint worldID); // opens the details of a player
    void OnShowPlayerDetail(); // details of a player opened
    void OnClosePlayerDetail(); // details of a player closed
    void SendChatInfo(); // own message arrived
    void FreshUnRrad(); // message read
    void ClearContentInput(); // message accepted
    void UpdateGlobalChatData(); // global chat counters stored
}
