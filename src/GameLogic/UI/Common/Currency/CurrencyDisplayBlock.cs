using static GameLogic.TopDisplayItemType;

namespace GameLogic;

/// <summary>Counters at the top of a window, always up to date. A touch buys more or tells what it is.</summary>
public sealed partial class CurrencyDisplayBlock
{
    const int Usual = 1 << (int)TOP_DIS_ITEM_TYPE_STMA | 1 << (int)TOP_DIS_ITEM_TYPE_GOLD | 1 << (int)TOP_DIS_ITEM_TYPE_DIAMOND;

    /// <param name="Icon">The picture; without one that of the currency.</param>
    sealed record Counter(TopDisplayItemType Type, CurrencyType Money, string Icon = "", Action? Touch = null, bool Buys = true)
    {
        public string Picture => Icon != "" ? Icon : UICommonCfg.GetCurrencyIconName(Money);
    }

    static readonly Counter[] s_counters =
    [
        new(TOP_DIS_ITEM_TYPE_STMA, CurrencyType.CURRENCY_STMA, "", () => GameEvent.Get<IShopUI>().ShowBuySTMAUI()),
        new(TOP_DIS_ITEM_TYPE_GOLD, CurrencyType.CURRENCY_GOLD, "Gold", () => GameEvent.Get<IShopUI>().ShowQuickBuyUIGold()),
        new(TOP_DIS_ITEM_TYPE_DIAMOND, CurrencyType.CURRENCY_DIAMOND, "Diamond", () => GameEvent.Get<IShopUI>().ShowQuickBuyUI(true)),
        Told(TOP_DIS_ITEM_TYPE_QIHUN, CurrencyType.CURRENCY_EQUIP_QIHUN, "icon_twyt"),
        Told(TOP_DIS_ITEM_TYPE_LINGSHI, CurrencyType.CURRENCY_SUIJIAOYIN, "icon_suiyin"),
        Told(TOP_DIS_ITEM_TYPE_QUNYINGBI, CurrencyType.CURRENCY_CARDCHIP),
        new(TOP_DIS_ITEM_TYPE_QIYUAN_ZHENQI, CurrencyType.CURRENCY_QIYUANZHENQI, "icon_nddq"),
        new(TOP_DIS_ITEM_TYPE_QIHUN_ZHENQI, CurrencyType.CURRENCY_QIHUNZHENQI, "icon_dhdq"),
        new(TOP_DIS_ITEM_TYPE_LONG_SHI, CurrencyType.CURRENCY_LONGSHI, "icon_yuanshen_ys"),
        new(TOP_DIS_ITEM_TYPE_FABAO_HUNLING_JIEJING, CurrencyType.CURRENCY_SPIRIT_CRYSTAL, "icon_hl_lhjj"),
        Told(TOP_DIS_ITEM_TYPE_SACRED_FORGE, CurrencyType.CURRENCY_OTHERWORLDLY_ORE, "icon_syzb_huobi"),
        Told(TOP_DIS_ITEM_TYPE_LEAGUE_SCORE, CurrencyType.CURRENCY_LEAGUE_SCORE, "icon_bllm_hb"),
        Told(TOP_DIS_ITEM_TYPE_FROST_ADVENTURE_REEL, CurrencyType.CURRENCY_GREAT_ADVENTURE_REEL, "icon_hsb"),
    ];

    /// <summary>What cannot be bought here tells what it is.</summary>
    static Counter Told(TopDisplayItemType type, CurrencyType money, string icon = "") => new(type, money, icon, () =>
    {
        if (Ui.Me is { } me) EquipItem.SimpleClickFunc(ItemConfigMgr.Instance.GetItemIdByCurrencyType(money), 0, true, me.GetMoney(money));
    }, Buys: false);

    static long s_heard;

    int m_mask = Usual;
    bool m_blocked;
    uint? m_gold, m_diamond;

    protected override void RegisterEvent() => RefreshOn(
        IActorLogicEvent_Event.OnMainPlayerSTMAChange, IActorLogicEvent_Event.OnMainPlayerLastAddStmaTimeChange, IActorLogicEvent_Event.OnMainPlayerLevelChange,
        IActorLogicEvent_Event.OnMainPlayerGoldChange, IActorLogicEvent_Event.OnMainPlayerDiamondChange, IActorLogicEvent_Event.OnMainPlayerQiHunChange,
        IActorLogicEvent_Event.OnMainPlayerSuiJiaoYinChange, IActorLogicEvent_Event.OnMainPlayerQunYingBiChange, IActorLogicEvent_Event.OnMainPlayerCurrencyChange,
        IActorLogicEvent_Event.OnMainPlayerQiYuanZhenQiChange, IActorLogicEvent_Event.OnMainPlayerQiHunZhenQiChange, IActorLogicEvent_Event.OnMainPlayerLongShiChange);

    public void SetShowType(int mask)
    {
        m_mask = mask;
        RefreshLater();
    }

    /// <summary>Touches do nothing.</summary>
    public void NoClickCB() => m_blocked = true;

    public override void Refresh()
    {
        if (Ui.Me is not { } me) return;
        m_items.Fill(s_counters.Where(counter => (m_mask >> (int)counter.Type & 1) != 0), (item, counter) =>
        {
            item.m_imgIcon.Set(counter.Picture);
            if (counter.Type == TOP_DIS_ITEM_TYPE_GOLD) Flash(item, ref m_gold, me.Gold, CommonEffectID.EffectGetGold, SysEffectSoundID.SysSoundGetGold);
            if (counter.Type == TOP_DIS_ITEM_TYPE_DIAMOND) Flash(item, ref m_diamond, me.Diamond, CommonEffectID.EffectGetDiamond, SysEffectSoundID.SysSoundGetDiamond);
            item.m_imgCanBuy.Show(counter is { Touch: not null, Buys: true } && !ShopClosed);
            item.Click(m_blocked || ShopClosed ? null : counter.Touch);
            item.m_dot.Show(false);
            item.m_textTime.SetOrHide(null);
            if (counter.Type == TOP_DIS_ITEM_TYPE_STMA) DrawStamina(item, me);
            else item.m_textVal.Set(TextConfigMgr.Instance.GetThousandFormatStr(me.GetMoney(counter.Money)));
        });
    }

    /// <summary>Money that comes in is seen and heard.</summary>
    static void Flash(CurrencyDisplayBlockItem item, ref uint? known, uint now, CommonEffectID effect, SysEffectSoundID sound)
    {
        if (known < now)
        {
            TopEffectUIMgr.PlayUIEffect((uint)effect, effect.ToString(), item.m_imgIcon.Node.Position);
            if (s_heard != Time.Frame) AudioSys.GameMgr.PlayUISoundEffect(sound);   // once for all bars
            s_heard = Time.Frame;
        }
        known = now;
    }

    static bool ShopClosed => DataCenterSys.Instance.DirMgr.GetWorldInfo(DataCenterSys.Instance.DirMgr.LoginWorldId)?.IsNotCanShowShop == true;

    static void DrawStamina(CurrencyDisplayBlockItem item, PlayerData me)
    {
        var levels = PlayerExpConfigMgr.Instance;
        uint most = (uint)((levels.GetPlayerExpConfig(me.Level) ?? levels.GetPlayerExpConfig(me.Level - 1))?.MaxStma ?? 20);
        item.m_textVal.Set($"{me.Stma}/{most}");
        long due = me.LastAddStmaTime + ParamConfigMgr.Instance.GetIntParam(FuncIdDef.StmaRecoveryInterval);
        if (me.Stma >= most || due <= TimeUtil.GetServerSeconds()) return;
        item.m_textTime.Show(true);
        item.m_textTime.CountDown(due, seconds => $"{seconds / 3600:00}:{seconds / 60 % 60:00}:{seconds % 60:00}", () => item.m_textTime.Set(""));
    }
}
