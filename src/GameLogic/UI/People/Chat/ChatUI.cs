using static net.CS_CHAT_TYPE;

namespace GameLogic;

/// <summary>One talk at a time: a channel, or somebody alone. The others lie in the list at the side.</summary>
public sealed partial class ChatUI() : SceneWindow(Mood.Lanterns)
{
    const int MostLetters = 255, // wide ones count three: what is too long is told when it is sent
        MostOnBadge = 99;
    static IEnumerable<CS_CHAT_TYPE> Channels
    {
        get
        {
            yield return CS_CHAT_WORLD;
            if (!FuncMaskConfigMgr.Instance.GetFuncMaskState(FuncMaskIdDef.ChatGlobal))
                yield return CS_CHAT_GLOBAL;
            if (LeagueDataMgr.Instance.IsInLeague)
                yield return CS_CHAT_LEAGUE;
        }
    }

    CS_CHAT_TYPE m_channel = CS_CHAT_WORLD;
    ChatBaseData m_partner;
    bool m_toEnd = true;

    static ChatSys Chat => ChatSys.Instance;
    bool IsPrivate => m_partner.roleId != 0;
    ulong Key => ChatSys.KeyOf(m_channel, m_partner.roleId);

    protected override void RegisterEvent()
    {
        RefreshOn(IChatUI_Event.AddChatDetailMsg, IChatUI_Event.FreshUnRrad, IChatUI_Event.UpdateGlobalChatData);
        On(IChatUI_Event.SendChatInfo, () => m_toEnd = true);
        On(ILeagueUI_Event.OnLeaveLeague, () =>
        {
            if (m_channel == CS_CHAT_LEAGUE)
                Show(CS_CHAT_WORLD, default);
        });
        On(ITeamLogic_Event.WXInviteTeamSucc, Close); // who has joined somebody from here sees where he stands now
        On(ILeagueUI_Event.OnLeagueMazeRoomDataChg, () =>
        {
            if (!LeagueDataMgr.Instance.HadRoom())
                return;
            Ui.Open<LeagueMazeTeamUI>();
            Close();
        });
        On(IChatUI_Event.DelePrivateChannal, who =>
        {
            if (who == m_partner.roleId)
                Show(CS_CHAT_WORLD, default);
        });
    }

    protected override void OnCreate()
    {
        m_inputChat.Limit = MostLetters;
        m_inputChat.Value = Draft;
        m_inputChat.Changed.Add(ShowDraft);
        m_inputChat.Ended.Add(end =>
        {
            if (end.ByEnter)
                OnClickSendBtn();
        });
        m_faces.Fill(ChatConfigMgr.Instance.Faces, (cell, face) =>
        {
            cell.m_imgFace.Set(face.IconName);
            cell.Click(() => m_inputChat.Value += face.FormatStr);
        });
        m_talks.m_btnBeside.Click(OnClickListBtn);
    }

    protected override void OnDestroy() => Draft = m_inputChat.Value;

    /// <summary>Who scrolls to the last words by hand has read them.</summary>
    protected override void OnUpdate()
    {
        if (m_btnUnread.Node.Active && m_rows.IsAtEnd)
            RefreshLater();
    }

    string Draft
    {
        get => Chat.Drafts.GetValueOrDefault(Key, "");
        set => Chat.Drafts[Key] = value;
    }

    /// <param name="partner">Empty in a channel.</param>
    public void Show(CS_CHAT_TYPE channel, ChatBaseData partner)
    {
        Draft = m_inputChat.Value;
        (m_channel, m_partner, m_toEnd) = (channel == 0 ? CS_CHAT_WORLD : channel, partner, true);
        m_inputChat.Value = Draft;
        m_talks.Show(false);
        RefreshLater();
    }

    public override void Refresh()
    {
        var said = IsPrivate ? Chat.GetPrivateChatData(m_partner.roleId) : Chat.GetChatData(m_channel);
        m_textChannelName.Set(IsPrivate ? Ui.SafeName(m_partner.roleName) : NameOf(m_channel));
        m_imgChannel.Show(!IsPrivate);
        m_imgChannel.Set(IconOf(m_channel));
        m_textEmpty.Show(said.Count == 0);
        m_btnInvite.Show(m_channel is CS_CHAT_GLOBAL or CS_CHAT_LEAGUE);
        m_btnGear.Show(m_channel != CS_CHAT_GLOBAL); // other worlds cannot look at it
        if (m_channel == CS_CHAT_GLOBAL)
            m_goGear.Show(false);
        m_imgInvite.Gray(Chat.HiddenTeamCardMsgTime == 0);
        m_imgHorn.Show(Cost > 0);
        m_textSend.Set(ID_LABLE_CHAT_CHANNAL_SEND);
        m_textFree.Show(m_channel == CS_CHAT_GLOBAL && Cost == 0);
        m_textFree.Set(ID_LABLE_CHAT_CHANNAL_GLOBAL_CHAT_FREE_COUNT, Chat.FarLeft);
        bool toEnd = m_toEnd || m_rows.IsAtEnd; // whoever reads further up is not torn away
        m_toEnd = false;
        m_rows.Fill(said, (row, data) => row.Draw(data));
        int news = Chat.UnReadCount(Key);
        if (toEnd)
            ToEnd(said.Count);
        m_btnUnread.Show(!toEnd && news > 0);
        m_btnRead.Show(!toEnd && news > 0);
        m_textUnread.Set(ID_LABEL_CHAT_UNREAD_COUNT, news);
        int others = Chat.UnAllReadCount(Key);
        m_goNew.Show(others > 0);
        m_textNew.Set(Badge(others));
        if (m_talks.Visible)
            FillTalks();
    }

    void ToEnd(int count)
    {
        m_rows.ScrollTo(count - 1);
        Chat.MarkRead(Key);
    }

    static string NameOf(CS_CHAT_TYPE channel) =>
        Ui.GetText(
            channel switch
            {
                CS_CHAT_GLOBAL => ID_LABLE_CHAT_CHANNAL_GLOBAL_WEB,
                CS_CHAT_LEAGUE => ID_LABLE_CHAT_CHANNAL_LEAGUE,
                _ => ID_LABLE_CHAT_CHANNAL_NAME_DETAIL,
            }
        );

    static string IconOf(CS_CHAT_TYPE channel) =>
        channel switch
        {
            CS_CHAT_GLOBAL => "megaphone",
            CS_CHAT_LEAGUE => "guild",
            _ => "globe",
        };

    static string Badge(int news) => news > MostOnBadge ? $"{MostOnBadge}+" : $"{news}";

    // ---- all talks, whoever spoke last on top
    void FillTalks()
    {
        var channels = Channels.Select(channel =>
            (Channel: channel, Partner: default(ChatBaseData), Last: Chat.GetChatData(channel).LastOrDefault())
        );
        var people = Chat.Talks.Select(talk => (Channel: CS_CHAT_PRIATE, talk.Partner, talk.Last));
        m_talks.m_rows.Fill(channels.Concat(people).OrderByDescending(talk => talk.Last?.time ?? 0), (row, talk) =>
        {
            bool channel = talk.Partner.roleId == 0;
            ulong key = ChatSys.KeyOf(talk.Channel, talk.Partner.roleId);
            row.Selected = key == Key;
            row.m_imgChannel.Show(channel);
            row.m_imgChannel.Set(IconOf(talk.Channel));
            row.m_head.Show(!channel);
            if (!channel)
                row.m_head.SetValue(talk.Partner, false);
            row.m_head.SetIconBtnCanClick(false);
            row.m_textName.Set(channel ? NameOf(talk.Channel) : Ui.SafeName(talk.Partner.roleName));
            row.m_richTextLast.Set(talk.Last == null ? "" : Shorten(ChatWords.Safe(talk.Last.chatText)));
            row.m_textTime.Set(talk.Last == null ? "" : TimeUtil.GetSpanTimeFormat(talk.Last.time));
            int news = Chat.UnReadCount(key);
            row.m_goNew.Show(news > 0 && !row.Selected);
            row.m_textNew.Set(Badge(news));
            row.m_btnDelete.Show(!channel);
            row.m_btnDelete.Click(() =>
            {
                var question = new ButtonTipTitleConfirmUIParam
                {
                    m_title = Ui.GetText(ID_LABEL_CHAT_DELETE_PRICHAT_TITLE),
                    m_content = Ui.GetText(ID_LABEL_CHAT_DELETE_PRICHAT_CONTEXT),
                };
                question.SetClickAction(1, () => Chat.RemovePrivateChatChannal(talk.Partner.roleId));
                GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(question);
            });
            row.Click(() => Show(talk.Channel, talk.Partner));
        });
    }

    /// <summary>By what is seen: a face counts as one letter, a colour as none.</summary>
    static string Shorten(string text)
    {
        const int most = 18;
        int seen = 0,
            at = 0;
        while (at < text.Length && seen < most)
        {
            char end = text[at] switch
            {
                '<' => '>',
                '[' when at + 1 < text.Length && text[at + 1] != '\u200b' => ']',
                _ => default,
            };
            int close = end == default ? -1 : text.IndexOf(end, at);
            seen += end == '>' && close > 0 ? 0 : 1;
            at = Math.Max(at, close) + 1;
        }
        return at >= text.Length ? text : text[..at] + "…";
    }

    void OnClickListBtn()
    {
        m_talks.Show(!m_talks.Visible);
        RefreshLater();
    }

    // ---- saying something
    int Cost => m_channel == CS_CHAT_GLOBAL ? Chat.FarCost : 0;

    /// <summary>
    /// The field shows signs; faces and things are seen above it, as
    /// others will see them. Pictures of the system would be gaps there.
    /// </summary>
    void ShowDraft(string typed)
    {
        string kept = typed;
        if (DStringUtil.RemoveSurrogate(ref kept))
        {
            m_inputChat.Value = kept;
            return;
        }
        string text = ChatWords.WithLinks(typed, Chat.Links);
        bool plain = text == typed && !ChatConfigMgr.Instance.Faces.Any(face => typed.Contains(face.FormatStr));
        m_goDraft.Show(!plain);
        if (!plain)
            m_richTextDraft.Set(ChatWords.Safe(text, links: true));
    }

    void OnClickSendBtn()
    {
        string typed = m_inputChat.Value.Trim(),
            text = ChatWords.WithLinks(typed, Chat.Links);
        if (text == "" || Ui.Refuse(System.Text.Encoding.UTF8.GetByteCount(text) > 255, ID_CHAT_MSG_TOO_LONG))
            return;
        Ui.Spend(Chat.FarItem, Cost, default, 0, () => Chat.SendChatMsgReq(m_channel, m_partner, text, () =>
            {
                if (m_inputChat.Value.Trim() != typed)
                    return;
                m_inputChat.Value = "";
                Chat.Links.Clear();
            }));
    }

    void OnClickFacesBtn() => Offer(m_goFaces);

    void OnClickGearBtn()
    {
        Offer(m_goGear);
        if (!m_goGear.Active || Game.Me is not { } me)
            return;
        var all = me.EquipData.GetAllEquipDatas();
        me.EquipData.UltimateSort(all);
        m_gear.Fill(all, (cell, piece) =>
        {
            cell.m_item.RefreshData(piece);
            cell.m_item.Click(() => Insert(piece, me.roleid));
        });
    }

    /// <summary>Only one of them fits above the keys.</summary>
    void Offer(Node what)
    {
        bool show = !what.Active;
        m_toEnd |= m_rows.IsAtEnd; // the last words stay in view above it
        m_goFaces.Show(false);
        m_goGear.Show(false);
        what.Show(show);
        Engine.Layout.Now(Root);
        RefreshLater();
    }

    /// <summary>Only its name is seen while the player types.</summary>
    void Insert(GoodsInfo piece, ulong owner)
    {
        string name = piece.ConfigData?.ItemName ?? "";
        if (name == "" || m_inputChat.Value.Length + name.Length > MostLetters)
            return;
        bool stands = m_inputChat.Value.Contains(name);
        Chat.Links[name] = ChatLinkParam.ToGoods(piece, owner);
        if (!stands)
            m_inputChat.Value += name;
    }

    void OnClickInviteBtn() => Chat.ShowTeamCards(Chat.HiddenTeamCardMsgTime == 0);

    /// <summary>What is new counts as read, and the list stays where it is.</summary>
    void OnClickReadBtn()
    {
        Chat.MarkRead(Key);
        RefreshLater();
    }

    void OnClickUnreadBtn()
    {
        m_toEnd = true;
        RefreshLater();
    }
}

/// <summary>One thing said: by somebody else, or by the player himself.</summary>
public sealed partial class ChatLine : UIWindowWidget
{
    static readonly Color s_own = UICommonCfg.ParseColor("b8f4dc"),
        s_others = UICommonCfg.ParseColor("ffe3b0");

    internal void Draw(ChatData data)
    {
        m_game.Show(data.chatType == CS_CHAT_SYSTEM);
        m_self.Show(data.isSelfSend);
        m_other.Show(!data.isSelfSend && data.chatType != CS_CHAT_SYSTEM);
        string text = ChatWords.Safe(data.chatText, links: true);
        if (m_game.Visible)
        {
            m_game.m_textChannel.Set(ChatConfigMgr.Instance.GetChannelName(data.chatType));
            m_game.m_richTextSaid.Set(text);
        }
        else if (data.isSelfSend)
        {
            var me = Game.Me is { } role ? ChatData.Own(role) : data.senderData; // as he looks now, also beside old words
            m_self.m_head.SetValue(me, false);
            m_self.m_head.BinkAction(() => Ui.Tip(ID_LABLE_CHAT_CLICK_SELF_TIPS));
            m_self.m_textName.Set(NameOf(data, me));
            m_self.m_imgSex.Set(UICommonCfg.GetSexIcon(me.bodyType));
            m_self.m_title.InitSelfTitle(false);
            m_self.m_textName.Gild(IsGolden(me), s_own);
            m_self.m_imgBubble.Show(!data.IsTeamCard);
            m_self.m_richTextSaid.Set(text);
            m_self.m_card.Show(data.IsTeamCard);
            if (data.IsTeamCard)
                m_self.m_card.Draw(data, text);
            Dress(m_self.m_imgBubble, m_self.m_richTextSaid, me.ChatFrameId, "bubble-own", "0d3b34");
        }
        else
            DrawOther(data, text);
    }

    /// <summary>With his office in the league's channel, with his world in that of all.</summary>
    static string NameOf(ChatData data, in ChatBaseData who) =>
        TextConfigMgr.Instance.SetChatPlayerNameFormat(Ui.SafeName(who.roleName), who.roleId, who.worldID, data.chatType);

    static bool IsGolden(in ChatBaseData who) => who.HaveXiaKeLing || who.HaveWarToken;

    void DrawOther(ChatData data, string text)
    {
        var who = data.senderData;
        m_other.m_head.SetValue(who, false);
        m_other.m_head.BinkAction(() => GameEvent.Get<IChatUI>().ShowPlayerDetail(who.roleId, who.roleName, who.worldID));
        m_other.m_textName.Set(NameOf(data, who));
        m_other.m_imgSex.Set(UICommonCfg.GetSexIcon(who.bodyType));
        m_other.m_textName.Gild(IsGolden(who), s_others);
        m_other.m_title.InitTitle(who.TitleID, false);
        m_other.m_btnReport.Click(() => Ui.Open<ChatReportUI>(w => w.Init(data)));
        m_other.m_imgBubble.Show(!data.IsTeamCard);
        m_other.m_richTextSaid.Set(text);
        Dress(m_other.m_imgBubble, m_other.m_richTextSaid, who.ChatFrameId, "bubble", "4a2b14");
        m_other.m_card.Show(data.IsTeamCard);
        if (data.IsTeamCard)
            m_other.m_card.Draw(data, text);
    }

    /// <summary>The bubble that somebody has chosen; plain ones are drawn by the window.</summary>
    static void Dress(Image bubble, Text said, int frame, string plain, string color)
    {
        var own = HeadConfigMgr.Instance.GetChatFrameCfg(frame) is { ActiveType: not 0 } chosen ? chosen : null;
        bubble.Set(own?.Icon ?? plain);
        said.Color = UICommonCfg.ParseColor(own?.TextColor is { Length: > 0 } ink ? ink : color);
    }
}

/// <summary>A call into a team, good for some minutes.</summary>
public sealed partial class ChatTeamCard : UIWindowWidget
{
    ChatData? m_call;

    static ChapterConfig? Chapter(ChatData call) =>
        LevelCfgMgr.Instance.GetChapterCfg(call.Item.ChatTeamCardData.ChapterID, (LevelDifficultType)call.Item.ChatTeamCardData.Difficult);

    /// <summary>He waits before the league's maze, which is no chapter.</summary>
    static bool IsMaze(ChatData call) => call.Item.ChatTeamCardData.ChapterID == 0;

    static bool IsOver(ChatData call) =>
        !IsMaze(call) && Chapter(call) == null
        || TimeUtil.GetServerSeconds() >= call.time + ParamConfigMgr.Instance.GetIntParam(FuncIdDef.TeamCardCD);

    /// <summary>Where he wants to go; empty if there is no such place.</summary>
    internal static string Goal(ChatData call)
    {
        var card = call.Item.ChatTeamCardData;
        if (IsMaze(call))
            return Ui.GetText(ID_LABEL_LEAGUE_MAZE_CARD, LeagueConfigMgr.Instance.GetMazeLevelDiffName(card.Difficult));
        return Chapter(call) is not { } chapter
            ? ""
            : (ChapterType)chapter.ChapterType switch
            {
                ChapterType.CHAPTER_TYPE_BEAST_TIDE => Ui.GetText(ID_LABLE_CHAT_TEAM_CARD_TITLE_1, chapter.Name, card.Section)
                    + (card.RedoubleCnt > 1 ? " " + Ui.GetText(ID_LABLE_CHAT_TEAM_CARD_REDOUBLE, card.RedoubleCnt) : ""),
                ChapterType.CHAPTER_TYPE_NORMAL =>
                    $"{Ui.ChapterName(chapter)} ({MainLevelPage.NameOf((LevelDifficultType)chapter.Difficult)})",
                _ => chapter.Name,
            };
    }

    internal void Draw(ChatData call, string text)
    {
        m_call = call;
        bool over = IsOver(call);
        m_textTitle.Set(Goal(call));
        m_imgTeamCard.Set(Chapter(call)?.ChapterType == (int)ChapterType.CHAPTER_TYPE_NORMAL ? "ch_ridge" : "ch_terraces");
        m_textDesc.Set(text);
        m_textPower.Set(TextConfigMgr.Instance.GetThousandFormatStr(call.Item.RoleBaseData.FightVal));
        m_btnTeamCard.SetLabel(UiCaptions.Translate(over ? "已失效|Over" : "加入|Join"));
        m_btnTeamCard.Gray(over);
    }

    void OnClickTeamCardBtn()
    {
        if (m_call is not { } call)
            return;
        if (IsOver(call))
            Draw(call, ChatWords.Safe(call.chatText, links: true)); // it may have run out while he looked on
        if (Ui.Refuse(IsOver(call), ID_LABLE_CHAT_TEAM_CARD_DISABLED) || Ui.Refuse(call.isSelfSend, ID_LABLE_CHAT_CLICK_SELF_TIPS))
            return;
        var card = call.Item.ChatTeamCardData;
        if (IsMaze(call))
            LeagueNetMgr.Instance.JoinMazeRoomReq(call.senderData.roleId);
        // whether other ways of fighting are open to him the server knows
        else if (
            !Ui.Refuse(
                Chapter(call) is { ChapterType: (int)ChapterType.CHAPTER_TYPE_NORMAL }
                    && !ActorHelper.CheckChapterUnlock(card.ChapterID, (LevelDifficultType)card.Difficult),
                ID_LABLE_CHAT_TEAM_CARD_NOT_UNLOCKED
            )
        )
            TeamNetMsgMgr.Instance.AccpetInviteBattleReq(
                new(
                    new()
                    {
                        InviteRoleBaseData = call.Item.RoleBaseData,
                        Chapter = new()
                        {
                            ChapterID = card.ChapterID,
                            Difficult = card.Difficult,
                            Section = card.Section,
                        },
                        RedoubleCnt = card.RedoubleCnt,
                        TeamSvrInstID = 1,
                    }
                )
            );
    }
}

/// <summary>Tells those who run the world about somebody's words.</summary>
public sealed partial class ChatReportUI() : StallWindow(Mood.Lanterns)
{
    readonly HashSet<int> m_chosen = [];
    ChatData? m_about;

    public void Init(ChatData about)
    {
        m_about = about;
        m_reasons.Fill(ChatConfigMgr.Instance.ReportReasons, (row, reason) =>
        {
            row.m_textReason.Set(reason.ReportReason);
            row.Click(() => row.m_toggle.Value = !row.m_toggle.Value);
            row.m_toggle.Changed.Clear();
            row.m_toggle.Changed.Add(on =>
            {
                if (on)
                    m_chosen.Add(1 << (reason.Bit - 1));
                else
                    m_chosen.Remove(1 << (reason.Bit - 1));
            });
        });
    }

    void OnClickReportBtn()
    {
        if (m_chosen.Count == 0)
            UISys.Mgr.ShowTipMsg(UiCaptions.Translate("先选一个理由|Choose a reason first"));
        else if (m_about != null)
            ChatSys.Instance.Report(m_about, m_chosen.Sum(), Close);
    }
}

/// <summary>Opens talks and people from wherever a name stands.</summary>
public sealed class ChatUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IChatUI_Event.CreatePrivateChatChannal, partner =>
        {
            if (Game.Me != null && ChatSys.Instance.CreatePrivateChatChannal(partner))
                Ui.Open<ChatUI>(w => w.Show(CS_CHAT_PRIATE, partner));
        });
        On(IChatUI_Event.ShowPlayerDetail, (who, _, world) => Net.Request(new CSRoleDetailReq { RoleID = who, WorldID = world }, reply =>
            {
                var role = new OtherPlayerData(reply.RoleData);
                Ui.Open<PlayerDetailUI>(w => w.Init(role));
            }));
    }
}
