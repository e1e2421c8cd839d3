namespace GameLogic;

/// <summary>Words for play scripts: windows that only something in the game would open, filled as it would.</summary>
public static class WindowDemos
{
    static readonly BootyItemType[] s_kinds =
    [
        BootyItemType.BOOTY_ITEM_TYPE_DIAMOND, BootyItemType.BOOTY_ITEM_TYPE_GOLD, BootyItemType.BOOTY_ITEM_TYPE_GOODS,
    ];

    public static void Register()
    {
        Dev.Word("news", text => GameEvent.Get<ICommUI>().ShowGameWorldTip(new() { Msg = text }));
        Dev.Word("award", count => Give(int.Parse(count)));
        Dev.Word("prize", _ => GameEvent.Get<ICommUI>().ShowGetBigPrizeUI(Awards(3).AwardItem[2]));
        Dev.Word("item", id => Ui.ShowItem(uint.Parse(id)));
        Dev.Word("qualities", _ => GameEvent.Get<ICommUI>().ShowCommonChooseUI(new() { m_textName = Ui.GetText(ID_LABEL_CHOOSE_BOX_CHOOSE_USE_BOX), m_ChooseType = CommonChooseType.ChoosePet }));
        Dev.Word("options", count => GameEvent.Get<ICommUI>().ShowCommonOptionalUI(new(), new() { BootyAwardListArr = [.. Enumerable.Range(0, int.Parse(count)).Select(i => Awards(i + 1, i))] }, new(), 1));
        Dev.Word("drawn", count => Ui.Open<CommonAwardUI>(window =>
        {
            window.SetValue(Awards(int.Parse(count)));
            window.SetCostBtn(() => Give(1), 10);
        }));
        Dev.Word("entrances", each => (UISys.Mgr.GetWindow<GameMainUI>()?.GetChildPage(GameMainButton.BtnChallenge) as MainLevelPage)?.ShowAllEntrances(int.Parse(each)));
        Dev.Word("opened", func => GameEvent.Get<IFuncOpenUI>().ShowFuncOpenUI((FuncType)uint.Parse(func)));
        Dev.Word("found", id => GameEvent.Get<ICommUI>().ShowGetRewardUIInBattle(int.Parse(id)));
        Dev.Word("power", gain => GameEvent.Get<IBattleUI>().OnShowFigthChange(12345, 12345 + ulong.Parse(gain)));
    }

    public static void Give(int count) => Ui.ShowAwards(Awards(count));

    /// <summary>Money and goods in every quality.</summary>
    public static CSBootyAwardList Awards(int count, int from = 0) => new()
    {
        AwardItemCnt = count - from,
        AwardItem = [.. Enumerable.Range(from, count - from).Select(i => new CSBootyAwardItem
        {
            AwardItemType = (int)s_kinds[Math.Min(i, s_kinds.Length - 1)],
            AwardItemID = i < 2 ? 0 : 200101,
            AwardItemCnt = i switch { 0 => 100, 1 => 123456, _ => i - 1 },
            AwardItemRunParam = [i % 9, 0],
        })],
    };
}
