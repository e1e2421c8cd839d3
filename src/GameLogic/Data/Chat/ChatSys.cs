namespace GameLogic;

/// <summary>What is said in the world. So far it keeps what the hub shows.</summary>
public sealed class ChatSys : BaseLogicSys<ChatSys>
{
    const int MostMessages = 60;

    readonly List<ChatData> m_realtimeChatList = [];

    /// <summary>Free messages to other worlds that are used up.</summary>
    public int TotalFreeChatCnt { get; private set; }
    /// <summary>0: the player wants no team cards; else those sent earlier stay hidden.</summary>
    public uint HiddenTeamCardMsgTime { get; private set; }

    public override bool OnInit()
    {
        Net.On<CSChatNotifySpeak>(HandleChatNotifySpeak);
        Net.On<CSNotifyGlobalChatData>(m =>
        {
            if (Ui.Me == null) return;
            (TotalFreeChatCnt, HiddenTeamCardMsgTime) = (m.TotalFreeChatCnt, m.HiddenTeamCardMsgTime);
            GameEvent.Get<IChatUI>().UpdateGlobalChatData();
        });
        return true;
    }

    void HandleChatNotifySpeak(CSChatNotifySpeak push)
    {
        if (Ui.Me is not { } me) return;
        if (push.Result.Ret != 0)
        {
            UISys.Mgr.ShowTipMsg(push.Result);
            return;
        }
        bool any = false;
        foreach (var item in push.ChatItemData)
        {
            if (FriendMgr.Instance.IsInBlackList(item.RoleBaseData.RoleID)) continue;
            Add(new(item, me));
            any = true;
        }
        if (any) GameEvent.Get<IChatUI>().AddChatDetailMsg();
    }

    void Add(ChatData data)
    {
        if (m_realtimeChatList.Count > MostMessages) m_realtimeChatList.RemoveAt(0);
        if (!CheckChatDataShieldState(data)) m_realtimeChatList.Add(data);
    }

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<ChatData> GetHomePageChatData() => m_realtimeChatList;

    /// <summary>A team card that the player does not want to see.</summary>
    public bool CheckChatDataShieldState(ChatData data) => data.IsTeamCard && (HiddenTeamCardMsgTime == 0 || data.time < HiddenTeamCardMsgTime);

    public override void OnRoleLogout() => m_realtimeChatList.Clear();
}
