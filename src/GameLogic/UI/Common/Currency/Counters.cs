using static GameLogic.TopDisplayItemType;

namespace GameLogic;

/// <summary>One counter of the currency bar: what it shows and what a touch does.</summary>
/// <param name="Icon">The picture; without one that of the currency.</param>
/// <param name="Buys">A touch buys more; else it tells what it is.</param>
sealed record Counter(
    TopDisplayItemType Type,
    CurrencyType Money = 0,
    string Icon = "",
    Action? Touch = null,
    bool Buys = false,
    Func<long>? Value = null
)
{
    static uint Ticket => (uint)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.ChallengeTicketItemID);

    public static readonly Counter[] All =
    [
        new(TOP_DIS_ITEM_TYPE_EXP, Icon: "exp"),
        new(TOP_DIS_ITEM_TYPE_STMA, CurrencyType.CURRENCY_STMA, Touch: () => GameEvent.Get<IShopUI>().ShowBuySTMAUI(), Buys: true),
        new(TOP_DIS_ITEM_TYPE_GOLD, CurrencyType.CURRENCY_GOLD, "Gold", () => GameEvent.Get<IShopUI>().ShowQuickBuyUIGold(), true),
        new(TOP_DIS_ITEM_TYPE_DIAMOND, CurrencyType.CURRENCY_DIAMOND, "Diamond", () => GameEvent.Get<IShopUI>().ShowQuickBuyUI(true), true),
        Told(TOP_DIS_ITEM_TYPE_QIHUN, CurrencyType.CURRENCY_EQUIP_QIHUN, "icon_twyt"),
        Told(TOP_DIS_ITEM_TYPE_LINGSHI, CurrencyType.CURRENCY_SUIJIAOYIN, "icon_suiyin"),
        Told(TOP_DIS_ITEM_TYPE_QUNYINGBI, CurrencyType.CURRENCY_CARDCHIP),
        new(TOP_DIS_ITEM_TYPE_QIYUAN_ZHENQI, CurrencyType.CURRENCY_QIYUANZHENQI, "icon_nddq"),
        new(TOP_DIS_ITEM_TYPE_QIHUN_ZHENQI, CurrencyType.CURRENCY_QIHUNZHENQI, "icon_dhdq"),
        new(TOP_DIS_ITEM_TYPE_LONG_SHI, CurrencyType.CURRENCY_LONGSHI, "icon_yuanshen_ys"),
        new(TOP_DIS_ITEM_TYPE_FABAO_HUNLING_JIEJING, CurrencyType.CURRENCY_SPIRIT_CRYSTAL, "icon_hl_lhjj"),
        Told(TOP_DIS_ITEM_TYPE_SACRED_FORGE, CurrencyType.CURRENCY_OTHERWORLDLY_ORE, "icon_syzb_huobi"),
        new(
            TOP_DIS_ITEM_TYPE_CHALLENGE_TICKET,
            Icon: "icon_symp",
            Touch: () => ShopDataMgr.Instance.OfferItem(Ticket, 1),
            Buys: true,
            Value: () => Game.Have(Ticket)
        ),
        Told(TOP_DIS_ITEM_TYPE_LEAGUE_SCORE, CurrencyType.CURRENCY_LEAGUE_SCORE, "icon_bllm_hb"),
        Told(TOP_DIS_ITEM_TYPE_FROST_ADVENTURE_REEL, CurrencyType.CURRENCY_GREAT_ADVENTURE_REEL, "icon_hsb"),
        new(
            TOP_DIS_ITEM_TYPE_LEAGUE_MAZE_STEP,
            Icon: "icon_bs",
            Touch: () => GameEvent.Get<ILeagueUI>().ShowLeagueMazeBuyStepUI(),
            Buys: true,
            Value: () => LeagueDataMgr.Instance.GetPlayerMazeData(0)?.Step ?? 0
        ),
    ];

    static Counter Told(TopDisplayItemType type, CurrencyType money, string icon = "") => new(type, money, icon, () =>
        {
            if (Game.Me is { } me)
                EquipItem.SimpleClickFunc(ItemConfigMgr.Instance.GetItemIdByCurrencyType(money), 0, true, me.GetMoney(money));
        });

    public string Picture => Icon != "" ? Icon : UICommonCfg.GetCurrencyIconName(Money);
    public long Have => Value?.Invoke() ?? Game.Me?.GetMoney(Money) ?? 0;

    public bool Red =>
        Type switch
        {
            TOP_DIS_ITEM_TYPE_STMA => AdDataMgr.Instance.CheckRedPoint(AdType.AD_TYPE_STMA),
            TOP_DIS_ITEM_TYPE_GOLD => AdDataMgr.Instance.CheckRedPoint(AdType.AD_TYPE_GOLD) && GuaJiDataMgr.Instance.GetGuaJiBtnIsOpen(),
            _ => false,
        };
}
