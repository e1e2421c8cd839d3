namespace GameLogic;

/// <summary>Words for play scripts: windows that only something in the game would open, filled as it would.</summary>
public static class WindowDemos
{
    static readonly BootyItemType[] s_kinds =
    [
        BootyItemType.BOOTY_ITEM_TYPE_DIAMOND,
        BootyItemType.BOOTY_ITEM_TYPE_GOLD,
        BootyItemType.BOOTY_ITEM_TYPE_GOODS,
    ];

    public static void Register()
    {
        Dev.Word("news", text => GameEvent.Get<ICommUI>().ShowGameWorldTip(new() { Msg = text }));
        Dev.Word("award", count => Give(int.Parse(count)));
        Dev.Word("prize", _ => GameEvent.Get<ICommUI>().ShowGetBigPrizeUI(Awards(3).AwardItem[2]));
        Dev.Word("item", id => Ui.ShowItem(uint.Parse(id)));
        Dev.Word("qualities", _ =>
            GameEvent
                .Get<ICommUI>()
                .ShowCommonChooseUI(
                    new() { m_textName = Ui.GetText(ID_LABEL_CHOOSE_BOX_CHOOSE_USE_BOX), m_ChooseType = CommonChooseType.ChoosePet }
                )
        );
        Dev.Word("options", count =>
            GameEvent
                .Get<ICommUI>()
                .ShowCommonOptionalUI(
                    new(),
                    new() { BootyAwardListArr = [.. Enumerable.Range(0, int.Parse(count)).Select(i => Awards(i + 1, i))] },
                    new(),
                    1
                )
        );
        Dev.Word("drawn", count => Ui.Open<CommonAwardUI>(window =>
            {
                window.SetValue(Awards(int.Parse(count)));
                window.SetCostBtn(new(0, CurrencyType.CURRENCY_DIAMOND, 30, 270, 10), 10, () => Give(1));
            }));
        Dev.Word("entrances", each =>
            (UISys.Mgr.GetWindow<GameMainUI>()?.GetChildPage(GameMainButton.BtnChallenge) as MainLevelPage)?.ShowAllEntrances(
                int.Parse(each)
            )
        );
        Dev.Word("opened", func => GameEvent.Get<IFuncOpenUI>().ShowFuncOpenUI((FuncType)uint.Parse(func)));
        Dev.Word("level-up", levels => GameEvent.Get<ILevelUpUI>().ShowLevelUpUI(1, 1 + uint.Parse(levels)));
        Dev.Word("found", id => GameEvent.Get<ICommUI>().ShowGetRewardUIInBattle(int.Parse(id)));
        bool isAsked = false,
            hears = false;
        Dev.Word(
            "gm",
            line =>
            {
                if (line.StartsWith('$'))
                {
                    ClientGm.ExcuteGM(line);
                    return;
                }
                // only now: updates come before there is a client
                if (!hears)
                    Net.On<CSGMRes>(_ => isAsked = false);
                hears = isAsked = true;
                Net.Send(new CSGMReq { input = line });
            },
            () => isAsked
        );
        NewsReader.Register();
        Dev.Word("team", Team);
        FormSheetUI.Register();
        Dev.Pictured += TellSpilling;
        Dev.Word("arena", place => Ui.Open<MHZBBattleResultUI>(window =>
                window.InitUI(
                    new()
                    {
                        Chapter = new() { ChapterID = 1, Difficult = 1 },
                        IsFinChapter = 1,
                        LastRank = 15,
                        Rank = int.Parse(place),
                        BootyAwardList = Awards(3),
                    }
                )
            ));
        Dev.Word("power", gain => GameEvent.Get<IBattleUI>().OnShowFigthChange(12345, 12345 + ulong.Parse(gain)));
    }

    /// <summary>Whatever is written now and does not fit its place, and the last cells of a line that a list cuts off.</summary>
    static void TellSpilling()
    {
        foreach (var window in UISys.Mgr.GetAllWindowList())
        {
            foreach (var text in window.Root.AllBelow<Text>(hidden: false))
                if (text.Spills)
                    Log.Error($"caption: '{text.Content}' does not fit {window.name}/{text.Node.Name}");
            foreach (var line in window.Root.AllBelow<ListRow>(hidden: false))
                if (
                    line.Node.Children.LastOrDefault() is { } cell
                    && cell.LocalPosition.X + (cell.Rect.X + cell.Rect.W) * cell.LocalScale.X > line.Node.Rect.X + line.Node.Rect.W + 2
                )
                    Log.Error($"caption: the last {cell.Name} of a line is cut off in {window.name}");
            foreach (var (below, above) in Dev.Crowded(window.Root))
                Log.Error($"caption: '{above.Content}' is written over '{below.Content}' in {window.name}");
        }
    }

    /// <summary>"captain" or "member" beside a partner, "asked" by two others, "alone" again.</summary>
    static void Team(string part)
    {
        if (part == "asked")
        {
            for (ulong id = 2; id < 4; id++)
                TeamSys.Instance.AddInviteData(
                    new()
                    {
                        InviteRoleBaseData = new() { RoleID = id, RoleName = "阿芦" },
                        Chapter = new() { ChapterID = 1, Difficult = 2 },
                    }
                );
            return;
        }
        var choice = SelectChapterDataMgr.Instance;
        CSBattleTeamPlayerEntry[] players =
        [
            new()
            {
                IsCaptain = (byte)(part == "captain" ? 1 : 0),
                RoleBaseData = new() { RoleID = Game.Me!.roleid },
            },
            new()
            {
                IsCaptain = (byte)(part == "captain" ? 0 : 1),
                RoleBaseData = new()
                {
                    RoleID = 2,
                    RoleName = "阿芦",
                    BodyType = 2,
                    FightVal = 5000,
                },
            },
        ];
        int count = part == "alone" ? 1 : 2;
        TeamSys.Instance.OnNotifyTeamPlayerData(
            new()
            {
                Chapter = new() { ChapterID = choice.CurSelectChapterId, Difficult = (int)choice.CurSelectDiffcult },
                PlayerCount = (byte)count,
                TeamPlayerData = players[..count],
            }
        );
    }

    public static void Give(int count) => Ui.ShowAwards(Awards(count));

    /// <summary>Money and goods in every quality.</summary>
    public static CSBootyAwardList Awards(int count, int from = 0) =>
        new()
        {
            AwardItemCnt = count - from,
            AwardItem =
            [
                .. Enumerable
                    .Range(from, count - from)
                    .Select(i => new CSBootyAwardItem
                    {
                        AwardItemType = (int)s_kinds[Math.Min(i, s_kinds.Length - 1)],
                        AwardItemID = i < 2 ? 0 : 200101,
                        AwardItemCnt = i switch
                        {
                            0 => 100,
                            1 => 123456,
                            _ => i - 1,
                        },
                        AwardItemRunParam = [i % 9, 0],
                    }),
            ],
        };
}
