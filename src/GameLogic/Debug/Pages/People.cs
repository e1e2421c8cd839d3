using static GameLogic.PageDemos;

namespace GameLogic;

/// <summary>Another player: how he looks, what he wears and has, and what one can do with him.</summary>
public sealed partial class ProfileDemoUI() : SceneWindow(Mood.Bamboo)
{
    static readonly string[] s_worn =
    [
        "reed-blade",
        "firefly-gauze",
        "ferry-trousers",
        "lantern-boots",
        "ferry-bell",
        "oil-ring",
        "bronze-loop",
        "gem-fire",
    ];

    public override void Refresh()
    {
        var who = People[0];
        SetTitle(who.Name);
        m_title.m_imgTitle.Set("crown");
        m_title.m_textTitle.Set(Say("霜华绝代", "Unrivalled Frost"));
        m_mainActorModel.ChangeScale(124);
        m_mainActorModel.UpdateMonsterModel(who.Model);
        m_mainActorModel.TurnBy(m_tfActor);
        m_textPower.Set(who.Power);
        m_left.Fill(4, (cell, i) => Draw(cell, s_worn[i], 6 - i % 3, $"+{15 - i}"));
        m_right.Fill(4, (cell, i) => Draw(cell, s_worn[i + 4], 4 + i % 3, $"+{12 - i}"));
        m_textSign.Set(Say("山高水长，剑在人在。", "The sword is here, and so am I."));
        m_facts.Fill(
            [
                ("sect", Say("门派", "Sect"), who.Sect),
                ("guild", Say("帮会", "Guild"), Say("听雨剑盟", "Order of the Rainlit Sword")),
                ("map", Say("进度", "Story"), Say("第三章 12/15", "Chapter 3, 12/15")),
                ("role", Say("编号", "No."), "10086231"),
            ],
            (tile, fact) => tile.Set(fact.Item1, fact.Item2, fact.Item3)
        );
        (string Name, string Count, string[] Icons)[] shelves =
        [
            (Say("时装", "Fashion"), "18/60", ["robe-new", "wing", "straw-hat", "parasol", "fog-cape", "mount"]),
            (Say("灵宠", "Pets"), "7/24", ["pet", "egg-flame", "lucky-cat", "egg"]),
            (Say("武学", "Martial Arts"), "31/88", ["tide", "twin-reeds", "piercing-wind", "skipping-stone", "calm-breath", "dew"]),
        ];
        m_shelves.Fill(shelves, (shelf, all) =>
        {
            shelf.m_textName.Set(all.Name);
            shelf.m_textCount.Set(all.Count);
            shelf.m_items.Fill(all.Icons, (cell, icon, i) => Draw(cell, icon, 7 - i, ""));
        });
        m_acts.Fill(
            [
                new("friends", Say("加好友", "Befriend"), Nothing),
                new("sprout", Say("拜访", "Visit"), Nothing),
                new Way("shield", Say("拉黑", "Block"), Nothing),
            ],
            (act, way) => act.Set(way)
        );
    }

    static void Draw(WornCell cell, string icon, int quality, string level)
    {
        cell.m_item.m_imgQuality.Set(UICommonCfg.GetItemQualityImgName((ColorQuality)quality));
        cell.m_item.m_imgIcon.Set(icon);
        cell.m_item.m_textNum.Set(level);
    }

    void OnClickChatBtn() => Ui.Open<ChatDemoUI>();
}

/// <summary>The player's friends, who wait for a gift of stamina.</summary>
public sealed partial class FriendsDemoUI : PanelWindow
{
    public override void Refresh()
    {
        m_tabs.SetTabs(
            [Say("好友", "Friends"), Say("体力", "Stamina"), Say("申请", "Requests"), Say("黑名单", "Blocked")],
            _ => RefreshLater(),
            i => i is 1 or 2
        );
        m_rows.Fill(People, (row, who, i) =>
        {
            bool online = i < 5,
                sent = i is 1 or 4;
            row.Set(
                who.Name,
                $"{(online ? Say("<color=#8ff0c0>在线</color>", "<color=#8ff0c0>Online</color>") : Say($"{i} 小时前", $"{i} h ago"))}   "
                    + $"{Say("战力 ", "Power ")}{who.Power}"
            );
            row.SetAway(!online);
            who.Show(row.m_head);
            row.m_imgSex.Show(true);
            row.m_imgSex.Set(who.Woman ? "female" : "male");
            row.m_btnMySend.Gray(sent);
        });
        m_textFriendCnt.Set(Say("好友 10/50", "Friends 10/50"));
        m_textSendCnt.Set(Say("今日还可赠送 8 次", "8 gifts left today"));
    }

    void OnClickAddBtn() { }

    void OnClickSendBtn() { }
}

/// <summary>One friend and what can be done for him.</summary>
public sealed partial class FriendRow : PersonRow
{
    void OnClickMySendBtn() { }
}

/// <summary>What is said in a channel, and a line to answer on.</summary>
public sealed partial class ChatDemoUI() : SceneWindow(Mood.Lanterns)
{
    const int Game = -1,
        Player = -2;

    sealed record Said(int Who, string Text, string Bubble = "bubble", string Color = "4a2b14", bool Card = false, string Title = "");

    /// <param name="Who">-1: a channel, with this icon and name.</param>
    sealed record Talk(int Who, string Icon, string Name, string Last, string Time, int New);

    static Said[] All =>
        [
            new(2, Say("年轻人，灯要往高处放。", "Let the lanterns rise high, young ones.")),
            new(5, Say("今晚的花灯真好看[icon_face-love]", "Look at all those lanterns [icon_face-love]")),
            new(
                0,
                Say(
                    "谁有多余的<color=#b3402b>【旧铜铃】</color>？拿<color=#6a3aa8>【霜纹玉】</color>换。",
                    "Anyone with a spare <color=#b3402b>[Old Bell]</color>? I give a <color=#6a3aa8>[Frostline Jade]</color> for it."
                ),
                Title: Say("霜华绝代", "Unrivalled Frost")
            ),
            new(
                Game,
                Say(
                    "恭喜 <color=#ffd67a>赤枫</color> 登顶镇妖塔第九十层！",
                    "<color=#ffd67a>Red Maple</color> has reached floor 90 of the Demon Tower!"
                )
            ),
            new(Player, Say("我有三个，渡口见。", "I have three. Meet me at the ferry.")),
            new(1, Say("第三章还差一个人，会躲落石的来！", "One more for chapter 3. Dodging rocks is a plus!"), Card: true),
            new(3, Say("撑船的人不收钱，只收故事。", "The ferryman takes no coins, only stories."), "bubble-moon", "e8f0ff"),
            new(
                1,
                Say(
                    "故事没有，酒有一坛[icon_face-laugh][icon_face-laugh]",
                    "No stories. A jar of wine, though [icon_face-laugh][icon_face-laugh]"
                ),
                "bubble-festive",
                "ffe9c0"
            ),
            new(Player, Say("算我一个[icon_face-sly]", "Count me in [icon_face-sly]")),
            new(6, Say("听说河底有一口会自己响的钟，谁去看看？", "They say a bell on the river bed rings by itself. Who goes to look?")),
            new(9, Say("我水性好，先去。[icon_face-laugh]", "I swim well. I go first [icon_face-laugh]")),
        ];

    static Talk[] Talks =>
        [
            new(Game, "globe", Say("世界", "World"), Say("赤枫：故事没有，酒有一坛", "Red Maple: No stories. A jar ..."), "20:41", 0),
            new(Game, "megaphone", Say("跨服", "All Worlds"), Say("老松：棋逢对手，难得。", "Old Pine: A worthy game, that."), "20:38", 27),
            new(Game, "guild", Say("帮会", "Guild"), Say("杏花微雨：八点别迟到！", "Apricot Rain: Eight sharp!"), "20:33", 5),
            new(0, "", "", Say("霜纹玉给你留着了。", "I kept the jade for you."), "20:20", 2),
            new(5, "", "", Say("[icon_face-laugh] 明天还去吗？", "[icon_face-laugh] Again tomorrow?"), "19:55", 0),
            new(3, "", "", Say("渡口见。", "At the ferry, then."), "18:02", 0),
            new(7, "", "", Say("楼里新到了一批茶。", "New tea has come to the tower."), "17:47", 1),
            new(2, "", "", Say("练剑不在早晚，在不停。", "Not early or late: only never stop."), "16:10", 0),
            new(8, "", "", Say("矿石我明早送来。", "You get the ore in the morning."), "12:29", 0),
            new(6, "", "", "[icon_face-sleep]", "03:15", 0),
        ];

    public override void Refresh()
    {
        m_textChannelName.Set(Say("世界", "World"));
        m_textList.Set(Say("频道", "Channels"));
        m_textUnread.Set(Say("12 条新消息", "12 new messages"));
        m_dot.Show(true);
        m_rows.Fill(All, Draw);
        m_rows.ScrollTo(1);
        m_talks.m_btnBeside.Click(OnClickListBtn);
        m_talks.m_rows.OnChoose(_ => OnClickListBtn());
        m_talks.m_rows.Fill(Talks, Draw);
        m_talks.m_rows.Chosen = 0;
    }

    static void Draw(ChatTalk row, Talk talk)
    {
        bool channel = talk.Who < 0;
        row.m_imgChannel.Show(channel);
        row.m_imgChannel.Set(talk.Icon);
        row.m_head.Root.Show(!channel);
        if (!channel)
            People[talk.Who].Show(row.m_head);
        row.m_textName.Set(channel ? talk.Name : People[talk.Who].Name);
        row.m_richTextLast.Set(talk.Last);
        row.m_textTime.Set(talk.Time);
        row.m_goNew.Show(talk.New > 0);
        row.m_textNew.Set(talk.New);
    }

    static void Draw(ChatLine row, Said said)
    {
        row.m_game.Show(said.Who == Game);
        row.m_self.Show(said.Who == Player);
        row.m_other.Show(said.Who >= 0);
        row.m_game.m_textChannel.Set(Say("系统", "News"));
        row.m_game.m_richTextSaid.Set(said.Text);
        row.m_self.m_textName.Set(Self.Name);
        row.m_self.m_richTextSaid.Set(said.Text);
        Self.Show(row.m_self.m_head);
        if (said.Who >= 0)
            Draw(row.m_other, said, People[said.Who]);
    }

    static void Draw(ChatOther row, Said said, Person who)
    {
        who.Show(row.m_head);
        row.m_textName.Set(who.Name);
        row.m_title.Show(said.Title != "");
        row.m_title.m_imgTitle.Set("crown");
        row.m_title.m_textTitle.Set(said.Title);
        row.m_imgBubble.Show(!said.Card);
        row.m_imgBubble.Set(said.Bubble);
        row.m_richTextSaid.Color = UICommonCfg.ParseColor(said.Color);
        row.m_richTextSaid.Set(said.Text);
        row.m_btnReport.Show(false);
        row.m_card.Show(said.Card);
        row.m_card.m_textTitle.Set(Say("第三章 · 云阙试剑", "3. Trial at Cloudgate"));
        row.m_card.m_textDesc.Set(said.Text);
        row.m_card.m_textPower.Set(who.Power);
        row.m_card.m_btnTeamCard.Click(Nothing);
    }

    void OnClickListBtn() => m_talks.Show(!m_talks.Visible);

    void OnClickInviteBtn() { }

    void OnClickUnreadBtn() => m_btnUnread.Show(false);

    void OnClickFacesBtn() { }

    void OnClickSendBtn() { }
}
