using static GameLogic.UiCaptions;
using static ResDef.TakeCardType;

namespace GameLogic;

public sealed class QunYingLuUIController : UiController
{
    bool m_skips;

    public override void RegUIMessage()
    {
        On(IQunYingLuUI_Event.ShowQunYingLuUI, type =>
        {
            if (Game.IsOpen(FuncType.FUNC_TYPE_JIUSI, tip: true))
                Ui.Open<QunYingLuUI>(w => w.ShowPage((int)type));
        });
        On(IQunYingLuUI_Event.ShowQunYingLevelInfoUI, id => Ui.Open<QunYingLevelInfoUI>(w => w.Init(id)));
        On(IQunYingLuUI_Event.ShowQunYingWineAwardUI, res =>
        {
            if (!m_skips)
                Ui.Open<QunYingAwardUI>(w => w.Init(res));
        });
        On(IQunYingLuUI_Event.ShowCardInfoTipUI, (id, mayTear) => Ui.Open<CardInfoTipUI>(w => w.Init(id, mayTear)));
        On(IQunYingLuUI_Event.ShowCardResolveUI, id => Ui.Open<CardResolveUI>(w => w.Init(id)));
        On(IQunYingLuUI_Event.JumpTackCardAnim, skips => m_skips = skips);
    }
}

/// <summary>The wine house.</summary>
public sealed partial class QunYingLuUI() : SceneWindow(Mood.Tavern, GoldAndDiamonds)
{
    static QunYingDataMgr Data => QunYingDataMgr.Instance;

    protected override void OnCreate() =>
        SetTabs(
            m_goPages,
            (int)QunYingLuType.eQunYingPage,
            new Tab<QunYingChapterUI>(
                (int)QunYingLuType.eQunYingPage,
                ID_LABEL_QYL_QY,
                Red: Data.IsCanActiveYFUnlockChapter,
                Icon: "friends"
            ),
            new Tab<QunYingWineUI>(
                (int)QunYingLuType.eQunYingWine,
                ID_LABEL_QYL_JS,
                Red: () => Data.IsCanFreeTakeCard() || Data.IsCanUseItemTakeCard(),
                Icon: "wine-jar"
            ),
            new Tab<QunYingBagUI>((int)QunYingLuType.eQunYingBag, ID_LABEL_QYL_BAG, Icon: "name-card"),
            new Tab<QunYingChangeUI>((int)QunYingLuType.eQunYingChange, ID_LABEL_QYL_CHANGE, Icon: "card-chip")
        );

    protected override void RegisterEvent() =>
        RefreshOn(
            IQunYingLuUI_Event.UpdateQunYingChapeterData,
            IQunYingLuUI_Event.UpdateQunYingBagUI,
            IQunYingLuUI_Event.UpdateTakeCardDataByType,
            IActorLogicEvent_Event.OnMainPlayerEquipChange
        );
}

/// <summary>Somebody's face and name.</summary>
public sealed partial class CardItem : UIWindowWidget
{
    /// <param name="count">null: without a number.</param>
    public void Set(uint id, string? count = null, bool missing = false)
    {
        if (CardConfigMgr.Instance.GetCardCfgById(id) is not { } card)
            return;
        m_imgBiankuang.SetQuality("card", (ColorQuality)card.Quality);
        m_imgIcon.Set(card.CardIcon);
        m_textName.Set(card.CardName);
        m_textNum.SetOrHide(count);
        m_imgBiankuang.Gray(missing);
        m_imgIcon.Gray(missing);
    }

    /// <summary>A rare guest comes in a light of his colour.</summary>
    public void Shine(uint id)
    {
        var quality = (ColorQuality)(CardConfigMgr.Instance.GetCardCfgById(id)?.Quality ?? 0);
        m_imgShine.Show(quality >= ColorQuality.COLOR_ZI);
        m_imgShine.Color = UICommonCfg.GetHasOutlineQualityColor(quality, true);
        SetEffect(
            m_tfShine,
            quality switch
            {
                ColorQuality.COLOR_ZI => CommonEffectID.EffectCardPurpleQuality,
                ColorQuality.COLOR_CHEN => CommonEffectID.EffectCardYellowQuality,
                >= ColorQuality.COLOR_HONG => CommonEffectID.EffectCardRedQuality,
                _ => 0,
            }
        );
    }

    /// <summary>As many as he has; those that he has not met are grey.</summary>
    public void SetOwn(uint id)
    {
        int have = QunYingDataMgr.Instance.CountOf(id);
        Set(id, have > 0 ? $"x{have}" : null, have == 0);
    }
}

// ---- bonds

public sealed partial class QunYingChapterUI : ChildPageBase
{
    static QunYingDataMgr Data => QunYingDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(IQunYingLuUI_Event.UpdateQunYingChapeterData, IQunYingLuUI_Event.UpdateQunYingBagUI);

    public override void Refresh()
    {
        m_textFight.Set(Data.FightVal);
        m_textScore.Set($"{Ui.GetText(ID_LABEL_QYL_YUANFENSCORE)} {Data.YuanFenJiFen}");
        m_chapters.Fill(CardConfigMgr.Instance.m_cardChapterCfgDic.RawList, (row, chapter) => row.SetValue(chapter));
        m_btnActive.Show(Data.IsCanActiveYFUnlockChapter());
    }

    void OnClickActiveBtn() => QunYingNetMgr.Instance.CardActivateAllReq(Data.Ready);

    void OnClickDetailBtn() => Ui.Open<KaPaiPropertyDetailUI>();

    void OnClickHelpBtn() => Ui.ShowRule(ID_LABEL_HELP_FENGSHENBANG_CONTENT);
}

public sealed partial class QunYingChapterItem : UIWindowWidget
{
    public void SetValue(CardChapterConfig chapter)
    {
        var data = QunYingDataMgr.Instance;
        var bonds = QunYingDataMgr.BondsIn(chapter.ChapterId);
        int active = bonds.Count(bond => data.GetQunyingId(bond.YuanfenID));
        bool open = QunYingDataMgr.IsUnlocked(chapter.ChapterId);
        m_textItemName.Set(chapter.ChapterName);
        m_imgLevel.Set(chapter.ChapterIcon);
        m_imgProgress.Fill = Ui.Ratio(active, bonds.Count);
        m_textProgress.Set($"{active}/{bonds.Count}");
        m_imgPass.Show(active == bonds.Count);
        m_imgLock.Show(!open);
        m_dot.Show(bonds.Any(data.CanActivate));
        Click(() =>
        {
            if (
                !Ui.Refuse(
                    !open,
                    ID_LABEL_QYL_LOCK_CHAPTER,
                    LevelCfgMgr.Instance.GetChapterCfg((int)chapter.ChapterId - 1, LevelDifficultType.DifficultNormal)?.Name
                        ?? chapter.ChapterName
                )
            )
                GameEvent.Get<IQunYingLuUI>().ShowQunYingLevelInfoUI(chapter.ChapterId);
        });
    }
}

/// <summary>Who belongs together in one house.</summary>
public sealed partial class QunYingLevelInfoUI() : SceneWindow(Mood.Fame, GoldAndDiamonds)
{
    static QunYingDataMgr Data => QunYingDataMgr.Instance;

    uint m_chapter;

    protected override void RegisterEvent() =>
        RefreshOn(IQunYingLuUI_Event.UpdateQunYingChapeterData, IQunYingLuUI_Event.UpdateQunYingBagUI);

    public void Init(uint id)
    {
        m_chapter = id;
        RefreshLater();
    }

    public override void Refresh()
    {
        if (CardConfigMgr.Instance.m_cardChapterCfgDic[m_chapter] is not { } chapter)
            return;
        SetTitle(chapter.ChapterName);
        m_textInfoTitle.Set($"{Translate("全部结缘|All of them")}: {CardText.Gains(chapter.ChapterAttrList)}");
        m_bonds.Fill(
            QunYingDataMgr
                .BondsIn(m_chapter)
                .OrderBy(bond => Data.GetQunyingId(bond.YuanfenID))
                .ThenByDescending(Data.IsDone)
                .ThenBy(bond => bond.SortIndex),
            (row, bond) => row.SetValue(bond)
        );
    }
}

public sealed partial class QunYingLevelInfoItem : UIWindowWidget
{
    uint m_bond;

    public void SetValue(CardYuanfenConfig bond)
    {
        var data = QunYingDataMgr.Instance;
        m_bond = bond.YuanfenID;
        bool done = data.IsDone(bond),
            active = data.GetQunyingId(m_bond);
        Selected = done && !active;
        m_textTitle.Set(bond.Name);
        m_textScore.Set($"{Ui.GetText(ID_LABEL_QYL_YUANFENSCORE)} +{bond.Score}");
        m_textGain.Set(CardText.Gains(bond.YuanfenAttrList));
        m_cards.Fill(QunYingDataMgr.Needs(bond), (card, need) =>
        {
            int have = data.CountOf(need.CardID);
            card.Set(need.CardID, $"{have}/{need.NeedCnt}", have < need.NeedCnt);
            card.Click(() => GameEvent.Get<IQunYingLuUI>().ShowCardInfoTipUI(need.CardID, true));
        });
        m_btnActive.Show(done && !active);
        m_textMissing.Show(!done && !active);
        m_goActived.Show(active);
    }

    void OnClickActiveBtn()
    {
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundCardActive);
        QunYingNetMgr.Instance.SendCardActivateReq(m_bond);
    }
}

static class CardText
{
    public static string Gains(IEnumerable<ResAttrImpactData> attrs) =>
        string.Join(
            "  ",
            attrs
                .Where(attr => attr.DataType != 0)
                .Select(AttrHelper.GetAttrDisplayInfo)
                .OfType<AttrDisplayInfo>()
                .Select(attr => $"{attr.attrName} +{attr.strVal}")
        );
}

public sealed partial class KaPaiPropertyDetailUI() : StallWindow(Mood.Fame, new(7003))
{
    public override void Refresh()
    {
        var gains = QunYingDataMgr.Instance.Gains;
        Say(
            Translate(
                gains.Count == 0
                    ? "还没有人认识你。\n先去喝一碗。|Nobody knows you yet.\nHave a drink first."
                    : "朋友多，伞少。\n挤一挤。|Many friends, few umbrellas.\nMove closer."
            )
        );
        m_stats.FillAttrs(gains);
        m_textYuanFen.Set($"{Ui.GetText(ID_LABEL_QYL_YUANFENSCORE)} {QunYingDataMgr.Instance.YuanFenJiFen}");
    }
}

// ---- wine

/// <summary>Two kinds of wine, and who sits down at the table.</summary>
public sealed partial class QunYingWineUI : ChildPageBase
{
    protected override void RegisterEvent() =>
        RefreshOn(
            IXiaKeXingLogic_Event.OnPrivilegeDataChange,
            IQunYingLuUI_Event.UpdateTakeCardData,
            IQunYingLuUI_Event.UpdateTakeCardDataByType,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IQunYingLuUI_Event.RefreshCardChip
        );

    protected override void OnCreate()
    {
        new Who(5844).Stand(m_keeper, 150, 60, -160);
        m_textSay.Set(
            Translate(
                "散酒管饱，陈酿管人。\n第十碗陈酿，总会来个稀客。|Plain wine fills you, the old one\nbrings company: somebody rare\nby the tenth bowl."
            )
        );
        GameEvent.Get<IQunYingLuUI>().JumpTackCardAnim(false);
        m_toggleJumpAnim.Changed.Add(skips => GameEvent.Get<IQunYingLuUI>().JumpTackCardAnim(skips));
        m_goScraps.Click(() => Ui.ShowItem(ItemConfigMgr.Instance.GetItemIdByCurrencyType(CurrencyType.CURRENCY_CARDCHIP)));
        m_goPlain.Click(() => Ui.ShowItem(CardConfigMgr.Instance.GetTakeCardCfgById(TAKE_CARD_TYPE_LOW)?.CostItemID ?? 0));
        m_goOld.Click(() => Ui.ShowItem(CardConfigMgr.Instance.GetTakeCardCfgById(TAKE_CARD_TYPE_HIGH)?.CostItemID ?? 0));
        QunYingNetMgr.Instance.SendCardDataReq();
    }

    public override void Refresh()
    {
        m_textCurSuipian.Set(QunYingDataMgr.Instance.CardChipNum);
        m_plain.Draw(TAKE_CARD_TYPE_LOW, m_textXiake);
        m_old.Draw(TAKE_CARD_TYPE_HIGH, m_textYingxiong);
        var token = XiaKeXingCfgMgr.Instance.GetPrivilegeCfgByType((uint)PrivilegeType.PRIVILEGE_TAKE_CARD);
        m_btnToken.Show(token != null && Game.IsOpen(FuncType.FUNC_TYPE_XIA_KE_XING));
        m_textToken.Set(ID_LABEL_QYL_WINE_BUY_XIAKELING, $"{(token?.Param ?? 0) * 100:0}%");
    }

    void OnClickTokenBtn() => GameEvent.Get<IXiaKeXingUI>().ShowBuyXiaKeLingUI();

    void OnClickHelpBtn() => Ui.ShowRule(ID_LABEL_HELP_XUNXIANTAI_CONTENT);
}

public sealed partial class WineCard : UIWindowWidget
{
    static QunYingDataMgr Data => QunYingDataMgr.Instance;

    TakeCardType m_wine;

    public void Draw(TakeCardType wine, Text tickets)
    {
        m_wine = wine;
        if (CardConfigMgr.Instance.GetTakeCardCfgById(wine) is not { } row)
            return;
        long have = Game.Have(row.CostItemID);
        bool free = Data.IsFree(wine);
        long left = row.MaxNumDaily - (Data.StateOf(wine)?.TodayTakeCardCnt ?? 0);
        tickets.Set(have);
        m_textName.Set(row.TakeCardName);
        m_imgWine.Set(wine == TAKE_CARD_TYPE_HIGH ? "urn" : "wine-jar");
        m_textTip.Set(
            ID_LABEL_QYL_WINE_SHILI_TIP,
            PrivilegeDataMgr.Instance.Gain(PrivilegeType.PRIVILEGE_TAKE_CARD, (int)row.AddCardChipNum)
        );
        var state = Data.StateOf(wine);
        if (!free && state is { RemainFreeCount: > 0 })
            m_textFree.CountDown(state.GetTime, wait => $"{TimeLeft.Auto(wait)} {Translate("后请客|until a free one")}", RefreshLater);
        else
        {
            m_textFree.CountDown(null, _ => "");
            m_textFree.Set(free ? Translate("这碗我请|This one is on me") : "");
        }
        ShowCost(wine, 1, m_imgOne, m_textOne);
        ShowCost(wine, row.MultyTakeCnt, m_imgFive, m_textFive, m_textTickets);
        m_dotOne.Show(free || left > 0 && have > 0);
        m_dotFive.Show(Math.Min(left, have) >= row.MultyTakeCnt);
    }

    /// <summary>Tickets first; what they do not cover is paid.</summary>
    /// <param name="tickets">Stands before the price of what they do not cover.</param>
    public static void ShowCost(TakeCardType wine, int count, Image icon, Text text, Text? tickets = null)
    {
        if (CardConfigMgr.Instance.GetTakeCardCfgById(wine) is not { } row)
            return;
        bool free = count == 1 && Data.IsFree(wine);
        long paid = Math.Max(0, count - Game.Have(row.CostItemID));
        tickets?.SetOrHide(paid > 0 && paid < count ? Translate($"{count - paid}张券 +|{count - paid} tickets +") : null);
        icon.Show(!free);
        icon.Set(
            paid == 0
                ? ItemConfigDataMgr.Instance.GetItemConfig(row.CostItemID)?.IconName ?? ""
                : UICommonCfg.GetCurrencyIconName((CurrencyType)row.MoneyType)
        );
        text.Set(free ? Ui.GetText(ID_LABEL_WEEKEND_SHOP_FREE) : $"{(paid == 0 ? count : paid * row.MoneyValOnce)}");
    }

    void OnClickOneBtn() => Drink(m_wine, 1);

    void OnClickFiveBtn() => Drink(m_wine, CardConfigMgr.Instance.GetTakeCardCfgById(m_wine)?.MultyTakeCnt ?? 1);

    public static void Drink(TakeCardType wine, int count)
    {
        if (CardConfigMgr.Instance.GetTakeCardCfgById(wine) is not { } row || Data.StateOf(wine) is not { } state)
            return;
        void Ask() => QunYingNetMgr.Instance.SendCardTakeReq(wine, (uint)count);
        long paid = Math.Max(0, count - Game.Have(row.CostItemID));
        if (count == 1 && Data.IsFree(wine))
            Ask();
        else if (
            Ui.Refuse(
                state.TodayTakeCardCnt + count > row.MaxNumDaily,
                wine == TAKE_CARD_TYPE_HIGH ? ID_LABEL_QYL_HIGH_WINE_LIMIT : ID_LABEL_QYL_NORMAL_WINE_LIMIT,
                row.MaxNumDaily
            )
        )
            return;
        else if (paid == 0)
            Ask();
        else
            Ui.Spend(0, 0, (CurrencyType)row.MoneyType, paid * row.MoneyValOnce, () =>
                ActorHelper.ShowConfirmUICostDiamond((CurrencyType)row.MoneyType, (uint)(paid * row.MoneyValOnce), Ask)
            );
    }
}

/// <summary>Who has left a card, one after the other.</summary>
public sealed partial class QunYingAwardUI : UIWindow
{
    const float From = 680;
    const int Most = 12;
    const uint Rays = 74;

    // a ring of five, the first on top
    static readonly (float X, float Y)[] s_places = [(0, 128), (192, 38), (116, -112), (-116, -112), (-192, 38)];

    uint[] m_drawn = [];
    TakeCardType m_wine;
    uint m_soundId;

    public override Mood Mood => Mood.Tavern;

    protected override void RegisterEvent() =>
        RefreshOn(IQunYingLuUI_Event.UpdateTakeCardDataByType, IActorLogicEvent_Event.OnMainPlayerEquipChange);

    protected override void OnDestroy() => UiSounds.Stop(ref m_soundId);

    public override void Refresh() => WineCard.ShowCost(m_wine, m_drawn.Length, m_imgAgain, m_textAgain, m_textTickets);

    public void Init(CSTakeCardTakeRes res)
    {
        m_wine = (TakeCardType)res.TakeCardType;
        m_drawn =
        [
            .. res
                .AwardList.AwardItem.Where(award => award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_CARD)
                .Select(award => (uint)award.AwardItemID),
        ];
        m_textSPNum.Set(
            $"x{res.AwardList.AwardItem.Where(award => award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_CARDCHIP).Sum(award => award.AwardItemCnt)}"
        );
        UiSounds.Stop(ref m_soundId);
        AudioSys.GameMgr.PlayUISoundEffect(
            m_drawn.Length == 1 ? SysEffectSoundID.SysSoundTakeCardOne : SysEffectSoundID.SysSoundTakeCardFive
        );
        m_soundId = AudioSys.GameMgr.PlayUISoundEffect(
            m_drawn.Length == 1 ? SysEffectSoundID.SysSoundTakeCardOneReward : SysEffectSoundID.SysSoundTakeCardFiveReward
        );
        m_cards.Fill(m_drawn, (card, id, i) =>
        {
            card.Set(id);
            card.Shine(id);
            var (x, y) = m_drawn.Length == s_places.Length ? s_places[i] : default;
            card.Root.MoveTo(x, y);
            card.Click(() => GameEvent.Get<IQunYingLuUI>().ShowCardInfoTipUI(id, false));
        });
        RefreshLater();
        RunSteps(Come());
    }

    IEnumerable<float> Come()
    {
        SetEffect(m_tfRays, 0u);
        foreach (var card in m_cards)
            card.Root.Need<Group>().Alpha = 0;
        yield return 0.01f; // until each has its place
        var glide = new CommonUIAnimationMgr(this, () => SetEffect(m_tfRays, Rays));
        glide.SetAnimationData(From, true, 1, Most);
        foreach (var card in m_cards)
        {
            card.Root.Need<Group>().Alpha = 1;
            glide.SetAnimatioinItem(card.Root, UIANIMATIONTYPE.ANIMAT_TORIGHT, false);
        }
        glide.StartAnimation();
    }

    void OnClickAgainBtn() => WineCard.Drink(m_wine, m_drawn.Length);

    void OnClickGetBtn() => Close();
}

// ---- all cards

public sealed partial class QunYingBagUI : ChildPageBase
{
    static readonly ColorQuality[] s_kinds =
    [
        ColorQuality.COLOR_NONE,
        ColorQuality.COLOR_HONG,
        ColorQuality.COLOR_CHEN,
        ColorQuality.COLOR_ZI,
        ColorQuality.COLOR_LAN,
        ColorQuality.COLOR_LV,
    ];

    static QunYingDataMgr Data => QunYingDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IQunYingLuUI_Event.UpdateQunYingBagUI);

    protected override void OnCreate()
    {
        m_kinds.SetTabs(
            [
                Ui.GetText(ID_LABEL_XIALV_TAB_ALL),
                Ui.GetText(ID_LABEL_COMM_COLOR_CN_NAME_HONG),
                Ui.GetText(ID_LABEL_COMM_COLOR_CN_NAME_CHENG),
                Ui.GetText(ID_LABEL_COMM_COLOR_CN_NAME_ZI),
                Ui.GetText(ID_LABEL_COMM_COLOR_CN_NAME_LAN),
                Ui.GetText(ID_LABEL_COMM_COLOR_CN_NAME_LV),
            ],
            _ => RefreshLater()
        );
        m_toggleHadCard.Changed.Add(_ => RefreshLater());
    }

    /// <summary>Those that he has come first, then the plain ones.</summary>
    public override void Refresh()
    {
        var kind = s_kinds[Math.Max(0, m_kinds.Chosen)];
        m_cards.Fill(
            CardConfigMgr
                .Instance.m_cardCfgDic.RawList.Where(card =>
                    (kind == ColorQuality.COLOR_NONE || card.Quality == (byte)kind)
                    && (!m_toggleHadCard.Value || Data.CountOf(card.CardId) > 0)
                )
                .OrderBy(card => Data.CountOf(card.CardId) == 0)
                .ThenBy(card => card.Quality)
                .ThenBy(card => Data.CountOf(card.CardId))
                .ThenBy(card => card.CardId),
            (CardItem cell, CardConfig card) =>
            {
                cell.SetOwn(card.CardId);
                cell.Click(() => GameEvent.Get<IQunYingLuUI>().ShowCardInfoTipUI(card.CardId, true));
            }
        );
    }
}

/// <summary>Cards for scraps of others.</summary>
public sealed partial class QunYingChangeUI : ChildPageBase
{
    const byte Shop = 2;

    static QunYingDataMgr Data => QunYingDataMgr.Instance;

    CSQueryExchangeShopRes? m_stock;

    protected override void RegisterEvent()
    {
        RefreshOn(IQunYingLuUI_Event.RefreshCardChip, IQunYingLuUI_Event.UpdateQunYingBagUI);
        On(IShopLogicEvent_Event.OnExchangeShopChange, stock =>
        {
            if (stock.Type != Shop)
                return;
            m_stock = stock;
            RefreshLater();
        });
    }

    protected override void OnCreate()
    {
        new Who(7002).Stand(m_keeper, 92, 84, Who.ToTheRight);
        m_textSay.Set(Translate("名字我多，自己的没有。|I have many names. None is mine."));
        Ask();
    }

    static void Ask() => ShopNetMsgMgr.Instance.QueryExchangeShopReq(Shop);

    ExchangeShopRefreshConfig? Price => ShopConfigMgr.Instance.GetExchangeShopRefrshCfg(Shop, m_stock?.ExchangeShopData.RefreshCount ?? 0);

    public override void Refresh()
    {
        m_textCurSuipian.Set(Data.CardChipNum);
        if (m_stock == null)
            return;
        m_goods.Fill(m_stock.ExchangeShopData.AllItemData.ExchangeShopItemData, (card, item) =>
        {
            var money = (CurrencyType)item.CurrencyType;
            bool gone = item.BuyCnt >= item.BuyLimitCnt;
            card.Set(
                new(
                    BootyHelper.GetBaseShowData(item.ItemID, (int)item.ItemCnt, BootyItemType.BOOTY_ITEM_TYPE_CARD),
                    UICommonCfg.GetCurrencyIconName(money),
                    item.CurrencyCount,
                    Gone: gone,
                    Have: Game.Me?.GetMoney(money) ?? 0
                )
                {
                    Flag = !gone && Data.IsNeedCardById(item.ItemID) ? Translate("缺|Need") : "",
                },
                () =>
                {
                    if (!gone)
                        Ui.Spend(0, 0, money, item.CurrencyCount, () =>
                            Ui.Confirm(
                                Ui.GetText(ID_LABEL_QYL_CARD_EXCHANGE_TIP, item.CurrencyCount, UICommonCfg.GetCurrencyName(money)),
                                () => ShopNetMsgMgr.Instance.ExchangeShopBuyReq(item.ExchangeShopItemNO, Shop, 1),
                                "CardExchange"
                            )
                        );
                }
            );
        });
        m_textRefreshCost.Set(Price?.CostCount ?? 0);
        m_textNextRefreshTime.CountDown(TimeUtil.NextMidnight, TimeLeft.Auto, Ask);
    }

    void OnClickRefreshBtn()
    {
        if (Price is { } price)
            Ui.Spend(0, 0, (CurrencyType)price.CurrencyType, price.CostCount, () => ShopNetMsgMgr.Instance.ExchangeShopRefreshReq(Shop));
    }
}

// ---- one card

public sealed partial class CardInfoTipUI() : StallWindow(Mood.Tavern)
{
    uint m_id;

    public void Init(uint id, bool mayTear)
    {
        m_id = id;
        if (CardConfigMgr.Instance.GetCardCfgById(id) is not { } card)
        {
            Close();
            return;
        }
        var data = QunYingDataMgr.Instance;
        m_card.SetOwn(id);
        m_textCarddesc.Set(card.Biography);
        m_textYuanfenNum.Set(ID_LABEL_QYL_YUANFEN, $"{data.ActiveYuanfen(card)}/{QunYingDataMgr.BondsOf(card).Count()}");
        m_bonds.Fill(QunYingDataMgr.BondsOf(card), (row, bond) =>
        {
            row.m_textName.Set(CardConfigMgr.Instance.GetYuanFenCfgById(bond)?.Name ?? "");
            row.m_imgDone.Show(data.GetQunyingId(bond));
        });
        m_btnResolve.Show(mayTear && data.CountOf(id) > 0);
    }

    void OnClickResolveBtn()
    {
        GameEvent.Get<IQunYingLuUI>().ShowCardResolveUI(m_id);
        Close();
    }
}

public sealed partial class CardResolveUI() : StallWindow(Mood.Tavern)
{
    uint m_id;

    public void Init(uint id)
    {
        m_id = id;
        var data = QunYingDataMgr.Instance;
        int have = data.CountOf(id),
            each = CardConfigMgr.Instance.GetCardCfgById(id)?.ResolveGot ?? 0;
        void Show(int count) => m_textResolveAward.Set(ID_LABEL_QYL_RESOLVE_GET, each * count);
        m_card.SetOwn(id);
        m_textCurHave.Set(ID_LABEL_QYL_CUR_HAVE, data.CardChipNum);
        int bonds = CardConfigMgr.Instance.GetCardCfgById(id) is { } card
            ? QunYingDataMgr.BondsOf(card).Count(bond => !data.GetQunyingId(bond))
            : 0;
        m_textBonds.SetOrHide(
            bonds == 0 ? null : Translate($"这张名帖连着{bonds}段缘分|{(bonds == 1 ? "One bond needs" : $"{bonds} bonds need")} this card")
        );
        m_count.Set(1, have, Math.Max(1, data.SpareOf(id)), Show);
        Show(m_count.Value);
        m_btnResolve.Gray(have < 1);
    }

    void OnClickResolveBtn()
    {
        if (QunYingDataMgr.Instance.CountOf(m_id) < 1)
            return;
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundCardDecompose);
        QunYingNetMgr.Instance.SendCardResolveReq(m_id, m_count.Value);
        Close();
    }
}
