using static net.CS_CHAT_TYPE;

namespace GameLogic;

/// <summary>What is said in the world: the last words of each channel, private talks, and what the player has not read yet.</summary>
public sealed class ChatSys : BaseLogicSys<ChatSys>
{
    const int MostMessages = 60;
    const ulong WorldKey = 0,
        GlobalKey = 1,
        LeagueKey = 2;

    sealed class State
    {
        public readonly List<ChatData> Home = [];
        public readonly Dictionary<CS_CHAT_TYPE, List<ChatData>> Channels = [];

        /// <summary>By partner. An empty one was begun by the player.</summary>
        public readonly Dictionary<ulong, (ChatBaseData Partner, List<ChatData> Said)> Talks = [];
        public readonly Dictionary<ulong, int> Unread = [];
        public CSNotifyGlobalChatCfg Far = new();
        public CSNotifyGlobalChatData Own = new();
        public readonly Dictionary<ulong, string> Drafts = [];
        public readonly Dictionary<string, string> Links = [];
    }

    static State Current => PerRole<State>.Now;
    static IChatUI Windows => GameEvent.Get<IChatUI>();

    /// <summary>Free messages to other worlds that are used up.</summary>
    public int TotalFreeChatCnt => Current.Own.TotalFreeChatCnt;

    /// <summary>0: the player wants no team cards; else those sent earlier stay hidden.</summary>
    public uint HiddenTeamCardMsgTime => Current.Own.HiddenTeamCardMsgTime;

    public override bool OnInit()
    {
        _ = ChatConfigMgr.Instance; // its faces must be known before any label shows one
        RichTextCfgHelper.LinkParamCreator = () => new ChatLinkParam();
        Net.On<CSChatNotifySpeak>(HandleChatNotifySpeak);
        Net.On<CSNotifyGlobalChatCfg>(m => Current.Far = m);
        Net.On<CSNotifyDelChatData>(m => Forget(m.RoleID));
        Net.On<CSNotifyGlobalChatData>(m =>
        {
            if (Game.Me == null)
                return;
            Current.Own = m;
            Windows.UpdateGlobalChatData();
        });
        GameEvent.AddListener(IFriendUI_Event.UpdateFriendData, Silence);
        GameEvent.AddListener(ILeagueUI_Event.OnLeaveLeague, () =>
        {
            // what was said there is no longer for him
            Current.Channels.Remove(CS_CHAT_LEAGUE);
            Current.Unread.Remove(LeagueKey);
            Current.Home.RemoveAll(data => data.chatType == CS_CHAT_LEAGUE);
            Windows.AddChatDetailMsg();
        });
        return true;
    }

    /// <summary>
    /// Who is blocked is not heard, nor is what he has said before.
    /// After a login the list of them comes later than the words.
    /// </summary>
    void Silence()
    {
        static bool IsBlocked(ChatData data) => FriendMgr.Instance.IsInBlackList(data.roleID);
        int gone = Current.Home.RemoveAll(IsBlocked);
        foreach (var (channel, said) in Current.Channels)
        {
            int words = said.RemoveAll(IsBlocked);
            if (words == 0)
                continue;
            ulong key = KeyOf(channel, 0);
            if (UnReadCount(key) > words)
                Current.Unread[key] -= words;
            else
                Current.Unread.Remove(key);
            gone += words;
        }
        if (gone > 0)
            Windows.AddChatDetailMsg();
    }

    /// <summary>The server tells from the beginning what was said, also after a lost connection.</summary>
    public void OnLoginData()
    {
        Current.Home.Clear();
        Current.Channels.Clear();
        Current.Unread.Clear();
        foreach (var talk in Current.Talks.Values)
            talk.Said.Clear();
        Windows.AddChatDetailMsg();
    }

    // ---- what arrives
    void HandleChatNotifySpeak(CSChatNotifySpeak push)
    {
        if (Game.Me is not { } me)
            return;
        if (push.Result.Ret != 0)
        {
            UISys.Mgr.ShowTipMsg(push.Result);
            return;
        }
        bool any = false,
            toHim = false;
        foreach (var item in push.ChatItemData)
        {
            if (FriendMgr.Instance.IsInBlackList(item.RoleBaseData.RoleID))
                continue;
            var data = new ChatData(item, me);
            Add(data);
            any = true;
            toHim |= data is { IsPrivate: true, isSelfSend: false, IsPrivateRead: false };
        }
        if (toHim)
            AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundChat);
        if (any)
            Windows.AddChatDetailMsg();
    }

    void Add(ChatData data)
    {
        if (!CheckChatDataShieldState(data))
            Keep(Current.Home, data);
        if (data.IsPrivate)
        {
            var partner = data.isSelfSend ? data.receiverData : data.senderData;
            List<ChatData> said = Current.Talks.TryGetValue(data.roleID, out var talk) ? talk.Said : [];
            said.Add(data);
            Current.Talks[data.roleID] = (partner, said); // he may have another name or face by now
        }
        else
        {
            if (!Current.Channels.TryGetValue(data.chatType, out var said))
                Current.Channels[data.chatType] = said = [];
            Keep(said, data);
        }
        if (data.isSelfSend)
            Windows.SendChatInfo();
        else if (!data.IsPrivateRead && !IsOld(data) && !CheckChatDataShieldState(data))
            Current.Unread[KeyOf(data)] = UnReadCount(KeyOf(data)) + 1;
    }

    /// <summary>A channel begins with what was said before he left it the last time.</summary>
    static bool IsOld(ChatData data) =>
        !data.IsPrivate && data.time <= ClientSaveData.Instance.GetSaveData<LoginSaveData>().m_lastLoginTime;

    static void Keep(List<ChatData> list, ChatData data)
    {
        if (list.Count > MostMessages)
            list.RemoveAt(0);
        list.Add(data);
    }

    // ---- questions
    /// <summary>Channels have keys of their own, a private talk has its partner's number.</summary>
    public static ulong KeyOf(CS_CHAT_TYPE channel, ulong partner) =>
        channel switch
        {
            CS_CHAT_WORLD => WorldKey,
            CS_CHAT_LEAGUE => LeagueKey,
            CS_CHAT_PRIATE or CS_CHAT_GLOBAL_PRIVATE => partner,
            _ => GlobalKey,
        };

    static ulong KeyOf(ChatData data) => KeyOf(data.chatType, data.roleID);

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<ChatData> GetHomePageChatData() => Current.Home;

    public List<ChatData> GetChatData(CS_CHAT_TYPE channel) =>
        [.. (Current.Channels.GetValueOrDefault(channel) ?? []).Where(data => !CheckChatDataShieldState(data))];

    public IReadOnlyList<ChatData> GetPrivateChatData(ulong partner) => Current.Talks.TryGetValue(partner, out var talk) ? talk.Said : [];

    /// <summary>Whose words came last stands first.</summary>
    public IEnumerable<(ChatBaseData Partner, ChatData? Last)> Talks =>
        Current
            .Talks.Values.Select(talk => (talk.Partner, talk.Said.LastOrDefault()))
            .OrderByDescending(talk => talk.Item2?.time ?? uint.MaxValue);

    public int UnReadCount(ulong key) => Current.Unread.GetValueOrDefault(key);

    /// <summary>Talks with something new, beside the one that is open.</summary>
    public int UnAllReadCount(ulong key) => Current.Unread.Keys.Count(other => other != key);

    public int FarLeft => Math.Max(0, Current.Far.FreeGlobalChatCnt - TotalFreeChatCnt);
    public uint FarItem => (uint)Current.Far.GlobalChatCostItemID;

    /// <summary>Words to other worlds, once the free ones of the day are used up.</summary>
    public int FarCost => FarLeft == 0 ? 1 : 0;

    /// <summary>A team card that the player does not want to see.</summary>
    public bool CheckChatDataShieldState(ChatData data) =>
        data.IsTeamCard && (HiddenTeamCardMsgTime == 0 || data.time < HiddenTeamCardMsgTime);

    /// <summary>What was typed and not sent, by talk: words for one never stand before others.</summary>
    public Dictionary<ulong, string> Drafts => Current.Drafts;

    /// <summary>What stands behind names of things that he has not sent yet.</summary>
    public Dictionary<string, string> Links => Current.Links;

    // ---- what the player does
    /// <param name="partner">Empty in a channel.</param>
    public void SendChatMsgReq(CS_CHAT_TYPE channel, ChatBaseData partner, string text, Action sent) =>
        Net.Request(
            new CSChatSpeakReq
            {
                ChatType = (byte)channel,
                ToRoleID = partner.roleId,
                ToWorldID = partner.worldID,
                Text = text,
            },
            _ =>
            {
                Windows.ClearContentInput();
                sent();
            }
        );

    /// <summary>A call for partners; whoever reads it can join with one touch.</summary>
    public void SendTeamCard(CS_CHAT_TYPE channel, string text, CSChatTeamCardData card, Action sent) =>
        Net.Request(
            new CSChatSpeakReq
            {
                ChatType = (byte)channel,
                Text = text,
                TextType = (byte)ChatTextType.TeamCard,
                ChatTeamCardData = card,
            },
            _ => sent()
        );

    public void MarkRead(ulong key)
    {
        if (!Current.Unread.Remove(key))
            return;
        if (key > LeagueKey)
            Net.Send(new CSChatIsRead { RoleID = key });
        Windows.FreshUnRrad();
    }

    /// <summary>False for somebody whom the player has blocked.</summary>
    public bool CreatePrivateChatChannal(ChatBaseData partner)
    {
        if (Ui.Refuse(FriendMgr.Instance.IsInBlackList(partner.roleId), ID_LABEL_CHAT_ISBLACK_NOW))
            return false;
        Current.Talks.TryAdd(partner.roleId, (partner, []));
        return true;
    }

    public void RemovePrivateChatChannal(ulong partner) => Net.Request(new CSChatDelReq { RoleID = partner }, _ => EndTalk(partner));

    /// <summary>Nothing of him stays, in no channel.</summary>
    void Forget(ulong who)
    {
        foreach (var said in Current.Channels.Values.Append(Current.Home))
            said.RemoveAll(data => data.roleID == who);
        EndTalk(who);
    }

    void EndTalk(ulong who)
    {
        Current.Talks.Remove(who);
        Current.Unread.Remove(who);
        Current.Drafts.Remove(who);
        Current.Home.RemoveAll(data => data.IsPrivate && data.roleID == who);
        Windows.DelePrivateChannal(who);
        Windows.AddChatDetailMsg();
    }

    public void ShowTeamCards(bool show)
    {
        if (show)
            Net.Request(new CSChatCancleHiddenTeamCardReq(), _ => Ui.Tip(ID_LABLE_CHAT_TEAM_CARD_OPEN));
        else
            Net.Request(new CSChatHiddenTeamCardReq(), _ => Ui.Tip(ID_LABLE_CHAT_TEAM_CARD_HIDDEN));
    }

    public void Report(ChatData about, int reasons, Action taken) =>
        Net.Request(new CSChatReportReq { ReportReason = reasons, ChatItemData = about.Item }, _ =>
        {
            Ui.Tip(ID_LABEL_CHAT_REPORT_SUCCESS);
            taken();
        });
}
