namespace GameLogic;

/// <summary>The newest word of the chat, on one line of the hub. A private one blinks.</summary>
public sealed partial class HomeChatInfoBlock
{
    const float BlinkTime = 0.5f,
        Faint = 0.2f;

    GameTimerTick? m_priateChatTick;

    protected override void RegisterEvent() => RefreshOn(IChatUI_Event.AddChatDetailMsg, IChatUI_Event.UpdateGlobalChatData);

    protected override void OnCreate() =>
        Root.Click(() =>
            Ui.Open<ChatUI>(w =>
            {
                if (Newest(ChatSys.Instance.GetHomePageChatData()) is { } said)
                    w.Show(
                        said.chatType,
                        (said.IsPrivate, said.isSelfSend) switch
                        {
                            (false, _) => default,
                            (true, true) => said.receiverData,
                            (true, false) => said.senderData,
                        }
                    );
            })
        );

    protected override void OnUpdate() => m_priateChatTick?.OnUpdate();

    public override void Refresh()
    {
        var message = Newest(ChatSys.Instance.GetHomePageChatData());
        m_goEmpty.Show(message == null);
        m_chat.Show(message != null);
        m_priateChatTick = message is { IsPrivate: true, isSelfSend: false } ? new(BlinkTime, Blink) : null;
        m_dimgType.Color = Color.White;
        if (message == null)
            return;
        var partner = message.isSelfSend ? message.receiverData : message.senderData;
        m_head.SetValue(partner, false);
        m_dimgSex.Show(!message.IsPrivate);
        m_dimgSex.Set(UICommonCfg.GetSexIcon(message.senderData.bodyType));
        m_dimgType.Set(
            !message.IsPrivate ? "ch_icon_world"
            : partner.bodyType == RoleBodyType.ROLE_BODY_MALE ? "ch_icon_nan"
            : "ch_icon_nv"
        );
        m_textChannlType.Set(ChatConfigMgr.Instance.GetChannelName(message.chatType));
        m_richTextContent.Set(Line(message));
    }

    /// <summary>Team cards are shown only if they came after the player asked for them.</summary>
    static ChatData? Newest(IReadOnlyList<ChatData> messages)
    {
        uint from = ChatSys.Instance.HiddenTeamCardMsgTime;
        for (int i = messages.Count - 1; i >= 0; i--)
            if (!messages[i].IsTeamCard || from != 0 && messages[i].time > from)
                return messages[i];
        return null;
    }

    static string Says => ClientTables.Instance.English ? ": " : "：";

    static string Line(ChatData message)
    {
        string name = Ui.SafeName(message.senderData.roleName);
        return message.IsTeamCard && ChatTeamCard.Goal(message) is { Length: > 0 } goal
            ? Ui.GetText(ID_LABLE_CHAT_TEAM_CARD_JOIN_TEAM, $"{name}{Says}【{goal}】")
            : name + Says + ChatWords.Safe(message.chatText);
    }

    void Blink() => m_dimgType.Color = m_dimgType.Color with { A = m_dimgType.Color.A <= Faint ? 1 : Faint };
}
