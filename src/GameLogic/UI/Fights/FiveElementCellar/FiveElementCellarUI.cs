using static GameLogic.UiCaptions;
using static net.WXDungeonEventTypeGroup;

namespace GameLogic;

public sealed class FiveElementCellarUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IFiveElementCellarUI_Event.ShowFiveElementCellarUI, () => Ui.Open<FiveElementCellarUI>());
        On(IFiveElementCellarUI_Event.ShowFiveElementBuyGiftUI, () => Ui.Open<FiveElementBuyGiftUI>());
        Fights(
            ChapterType.CHAPTER_TYPE_WUXING,
            () => Ui.Open<FiveElementCellarUI>(),
            res => Ui.Open<FiveElementCellarBossResultUI>(window => window.InitUI(res)),
            Mood.Jade
        );
    }
}

/// <summary>A floor of slabs: all are shown before they are laid face down. Then each costs a chisel.</summary>
public sealed partial class FiveElementCellarUI() : SceneWindow(Mood.Cave, GoldAndDiamonds)
{
    const float Size = 0.34f,
        Gather = 0.28f,
        Rest = 0.16f;

    static FiveElementCellarDataMgr Data => FiveElementCellarDataMgr.Instance;
    static FiveElementCellarNetMgr Requests => FiveElementCellarNetMgr.Instance;
    static FiveElementCellarInfo Info => Data.GetFiveElemInfo();

    protected override void RegisterEvent()
    {
        RefreshOn(
            IFiveElementCellarUI_Event.FiveElementCellarDataChange,
            IFiveElementCellarUI_Event.UpdtaFiveElemBuyGiftData,
            IShopLogicEvent_Event.OnShopDataChange,
            ICommUI_Event.OnActivityOpenChg
        );
        On(IFiveElementCellarUI_Event.FiveElemCellarOpenCard, (place, card) =>
        {
            if (place < m_itemCard.Count)
                m_itemCard[place].Open(card);
        });
        On(IFiveElementCellarUI_Event.FiveElemCellarRefreshBroad, ShowNews);
    }

    protected override void OnCreate()
    {
        m_stage.m_goPower.Show(false);
        ShowNews();
        Requests.FiveElemGetBroadInfoReq();
        ShopNetMsgMgr.Instance.QueryGoodsInfoReq(); // whether the stall has something for nothing
        // the slabs are laid anew at midnight, even while the activity goes on
        m_textTime.CountDownAgain(
            () => Game.ActivityEnd(ActivityType.ACTIVITY_TYPE_WUXING_DUNGEON) ?? TimeUtil.NextMidnight,
            TimeLeft.Hours
        );
    }

    public override void Refresh()
    {
        m_stage.Set(MonsterCfgMgr.Instance.GetMonsterCfg((uint)Info.CurBossID)?.ModelID ?? 0, Info.CurBossName, "", 0, 0, Size);
        m_stage.SetWays(
            new(
                "gift",
                Translate("摊子|Stall"),
                GameEvent.Get<IFiveElementCellarUI>().ShowFiveElementBuyGiftUI,
                FiveElementBuyGiftUI.HasFree
            ),
            new("quest", Translate("规则|Rules"), () => Ui.ShowRule(ID_LABEL_FIVE_ELEM_CELLAR_RULE))
        );
        m_itemAward.FillAwards(Data.FiveElemShowData.BossBootyList);
        m_textFloor.Set(ID_LABEL_FIVE_ELEM_CELLAR_TITLE, Info.CurLayer);
        var (shown, floor) = (Data.FiveElemShowData, Data.FiveElemFloorData);
        m_itemCard.Fill(
            Info.IsStartExplore ? floor.EventList.Take(floor.EventCount) : shown.ShowEventList.Take(shown.ShowEventCount),
            (card, data, place) => card.Draw(place, data)
        );
        m_btnFight.Show(!Info.IsStartExplore);
        m_goRecTips.Show(Info.IsRecFinalReward);
        // behind the last chest the other slabs can still be turned
        bool turns = Info.IsStartExplore && floor.EventList.Take(floor.EventCount).Any(card => card.EventType == 0);
        m_goCntInfo.Show(turns);
        m_textLeftCnt.Set($"{Info.HeZuiChuCount}/{Param(WuXingDungeonFuncID.WX_DUNGEON_INIT_ITEM_COUNT)}");
        m_btnBuyChallengeCnt.Gray(Info.HeZuiChuCount > 0);
        string boons = Boons(floor.BuffList.Take(floor.BuffCount)),
            spirit = Boons(floor.SpiritBuffList.Take(floor.SpiritBuffCount));
        if (spirit != "")
            boons += $"   {FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)FuncType.FUNC_TYPE_SPIRIT)?.FuncName}: {spirit}";
        m_textBuffDetail.Set(turns && boons == "" ? Translate("点石板，翻开它|Tap a slab to turn it") : boons);
    }

    static int Param(WuXingDungeonFuncID id) => FiveElemCellarConfigMgr.Instance.GetIntParam(id);

    /// <summary>What was found several times is one number.</summary>
    static string Boons(IEnumerable<int> buffs) =>
        Ui.AttrWords(
            buffs
                .SelectMany(id => BuffConfigMgr.Instance.GetBuffConfig(id)?.FindAttr(1).AttrData ?? [])
                .Where(attr => attr.DataType != 0)
                .GroupBy(attr => (attr.DataType, attr.AddType))
                .Select(same => new ResAttrImpactData
                {
                    DataType = same.Key.DataType,
                    AddType = same.Key.AddType,
                    Value = same.Sum(attr => attr.Value),
                })
        );

    void ShowNews()
    {
        m_textPeople.Set(Translate($"这一层有{Data.BroadData.CurrFloorPlayerCnt}人|{Data.BroadData.CurrFloorPlayerCnt} on this floor"));
        m_itemBroadLED.Tell(Data.BroadData.RecordList.Take((int)Data.BroadData.RecordCnt));
    }

    public override bool Back() => Info.IsPlayingShuffleAnim || base.Back();

    // ---- to begin
    void OnClickFightBtn() => RunSteps(Shuffle());

    /// <summary>They turn over, come together, and lie somewhere else.</summary>
    IEnumerable<float> Shuffle()
    {
        if (Info.IsPlayingShuffleAnim)
            yield break;
        Info.IsPlayingShuffleAnim = true;
        try
        {
            foreach (var card in m_itemCard)
                card.Close();
            yield return FiveElemCellarCardItem.Half * 2;
            foreach (var card in m_itemCard)
                card.Gather(Gather, m_rectContent);
            yield return Gather + Rest;
            Requests.FiveElemStartExploreReq();
            foreach (var card in m_itemCard)
                card.Spread(Gather);
            yield return Gather;
        }
        finally
        {
            Info.IsPlayingShuffleAnim = false;
        }
    }

    void OnClickBuyChallengeCntBtn()
    {
        if (
            Ui.Refuse(
                Info.HeZuiChuCount > Param(WuXingDungeonFuncID.WX_DUNGEON_LEFT_ITEM_COUNT_TO_BUY),
                ID_LABEL_FIVE_ELEM_EXPLORE_ITEM_ENOUGH
            )
        )
            return;
        var money = (CurrencyType)Param(WuXingDungeonFuncID.WX_DUNGEON_BUY_EXPLORE_ITEM_MONEY_TYPE);
        int price = Param(WuXingDungeonFuncID.WX_DUNGEON_BUY_EXPLORE_ITEM_MONEY_COUNT);
        Ui.Confirm(
            Ui.GetText(
                ID_LABEL_FIVE_ELEM_CELLAR_BUY_ITEM,
                price,
                UICommonCfg.GetCurrencyIconName(money, true),
                Param(WuXingDungeonFuncID.WX_DUNGEON_BUY_EXPLORE_ITEM_COUNT)
            ),
            () =>
            {
                if (!Ui.Lacks(money, price))
                    Requests.FiveElemBuyExploreItemReq(1);
            }
        );
    }
}

/// <summary>A slab, and what lies under it.</summary>
public sealed partial class FiveElemCellarCardItem : UIWindowWidget
{
    internal const float Half = 0.13f;

    static FiveElementCellarInfo Info => FiveElementCellarDataMgr.Instance.GetFiveElemInfo();
    static FiveElementCellarNetMgr Requests => FiveElementCellarNetMgr.Instance;

    /// <summary>Each floor has its own.</summary>
    static readonly string[] s_elements = ["wood", "water", "metal", "earth", "fire"];

    int m_place;
    CSWuXingDungeonEventData m_data = new();
    bool m_turning;

    WXDungeonEventTypeGroup Kind => (WXDungeonEventTypeGroup)m_data.EventType;

    /// <summary>What comes while it turns is seen afterwards.</summary>
    public void Draw(int place, CSWuXingDungeonEventData data)
    {
        (m_place, m_data) = (place, data);
        Click(Touch);
        if (!m_turning)
            ShowFace(true);
    }

    void ShowFace(bool marks)
    {
        bool open = Kind != WX_DUNGEON_EVENT_TYPE_NONE;
        var thing =
            Kind == WX_DUNGEON_EVENT_TYPE_BOOTY && m_data.BootyAwardList.AwardItemCnt > 0
                ? BootyHelper.GetBaseShowData(m_data.BootyAwardList.AwardItem[0])
                : null;
        string[] backs = FiveElemCellarConfigMgr.Instance.GetCardBackImgMap(open);
        m_imgCardBack.Set(backs[Math.Clamp(thing != null ? (int)thing.Quality - 2 : Info.CurLayer - 1, 0, backs.Length - 1)]);
        m_imgContent.Show(open);
        m_imgElement.Show(!open);
        m_imgElement.Set(s_elements[Math.Clamp(Info.CurLayer, 1, s_elements.Length) - 1]);
        string icon = thing?.Icon ?? m_data.Icon;
        m_imgCard.Show(icon != "");
        if (icon != "")
            m_imgCard.Set(icon);
        m_textNum.SetOrHide(thing?.Num > 1 ? TextConfigMgr.Instance.GetThousandFormatStr((ulong)thing.Num) : null);
        string[] boon = m_data.Desc.Split('+', StringSplitOptions.RemoveEmptyEntries);
        bool isBoon = Kind is WX_DUNGEON_EVENT_TYPE_BUFF or WX_DUNGEON_EVENT_TYPE_SPIRIT_BUFF;
        m_textName.Set(
            Kind switch
            {
                WX_DUNGEON_EVENT_TYPE_BOSS => Translate("首领|Boss"),
                WX_DUNGEON_EVENT_TYPE_PORTAL => Ui.GetText(ID_LABEL_FIVE_ELEM_NEXT_FLOOR),
                WX_DUNGEON_EVENT_TYPE_FINALAWARD => Translate("窖底的箱子|The Last Chest"),
                _ => isBoon ? boon.FirstOrDefault("") : thing?.ItemName ?? "",
            }
        );
        m_textDesc.SetOrHide(
            isBoon && boon.Length > 1 ? (Kind == WX_DUNGEON_EVENT_TYPE_SPIRIT_BUFF ? Translate("灵神|Spirit ") : "") + $"+{boon[1]}" : null
        );
        m_goParent.Show(marks && Info.IsStartExplore && open && IsDone);
        m_goWaits.Show(marks && Info.IsStartExplore && open && !IsDone);
    }

    bool IsDone =>
        Kind switch
        {
            WX_DUNGEON_EVENT_TYPE_BOSS => Info.BossState == WXDungeonBossStateGroup.WX_DUNGEON_BOSS_STATE_DEFEAT,
            WX_DUNGEON_EVENT_TYPE_FINALAWARD => Info.IsRecFinalReward,
            WX_DUNGEON_EVENT_TYPE_PORTAL => false,
            _ => true,
        };

    // ---- touched
    void Touch()
    {
        if (Info.IsPlayingShuffleAnim || m_turning)
            return;
        if (!Info.IsStartExplore)
        {
            if (Kind == WX_DUNGEON_EVENT_TYPE_BOOTY)
                Ui.ShowItem(m_data.BootyAwardList.AwardItem[0]);
        }
        else if (Kind == WX_DUNGEON_EVENT_TYPE_NONE)
        {
            if (!Ui.Refuse(Info.HeZuiChuCount < 1, ID_LABEL_FIVE_ELEM_EXPLORE_ITEM_EMPTY))
                Requests.FiveElemExploreReq(m_place);
        }
        else if (Kind == WX_DUNGEON_EVENT_TYPE_BOOTY)
            Ui.ShowItem(m_data.BootyAwardList.AwardItem[0]);
        else if (IsDone)
            return;
        else if (Kind == WX_DUNGEON_EVENT_TYPE_BOSS)
            LevelNetMsgMgr.Instance.StartChapterReq(LevelCfgMgr.Instance.CustomWuXingBossChapterID, LevelCfgMgr.Instance.WuXingDifType);
        else if (Kind == WX_DUNGEON_EVENT_TYPE_PORTAL)
            Requests.FiveElemNextFloorReq();
        else if (Info.BossState == WXDungeonBossStateGroup.WX_DUNGEON_BOSS_STATE_DEFEAT)
            Requests.FiveElemGetFinalRewardReq();
        else
            UISys.Mgr.ShowTipMsg(Translate("首领坐在箱子上，先打赢他|The boss sits on the chest. Beat him first"));
    }

    // ---- turned
    public void Open(CSWuXingDungeonEventData data) => RunSteps(Turn(data));

    public void Close() => RunSteps(Turn(new()));

    IEnumerable<float> Turn(CSWuXingDungeonEventData data)
    {
        m_turning = true;
        try
        {
            AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundDefaultHit);
            Tween.Run(m_goTurn, Half, t => m_goTurn.LocalScale = new(1 - t, 1, 1));
            yield return Half;
            m_data = data;
            ShowFace(false);
            Tween.Run(m_goTurn, Half, t => m_goTurn.LocalScale = new(t, 1, 1));
            yield return Half;
        }
        finally
        {
            m_turning = false;
            m_goTurn.LocalScale = new(1);
        }
        ShowFace(true);
        if (Kind == WX_DUNGEON_EVENT_TYPE_BOOTY)
            Ui.ShowAwards(m_data.BootyAwardList);
    }

    Vector2 m_way;

    internal void Gather(float seconds, Node board)
    {
        var (at, middle) = (Root.Rect, board.Rect);
        m_way = new(middle.X + middle.W / 2 - at.X - at.W / 2, middle.Y + middle.H / 2 - at.Y - at.H / 2);
        Tween.Run(m_goTurn, seconds, t => m_goTurn.MoveTo(m_way.X * t, m_way.Y * t));
    }

    internal void Spread(float seconds) => Tween.Run(m_goTurn, seconds, t => m_goTurn.MoveTo(m_way.X * (1 - t), m_way.Y * (1 - t)));
}

/// <summary>Passes by from right to left, the newest first, again and again.</summary>
public sealed partial class FiveElemBroadLED : UIWindowWidget
{
    const float Speed = 150;

    string[] m_news = [];
    int m_next;
    float m_way,
        m_since;

    protected override void OnCreate() => m_goStrip.Need<ClipArea>();

    public void Tell(IEnumerable<CSWuXingDungeonRecord> records)
    {
        m_news =
        [
            .. records
                .Reverse()
                .Select(record =>
                    Ui.GetText(
                        ID_LABEL_FIVE_ELEM_BROAD_MSG_TEXT,
                        Ui.SafeName(record.RoleName),
                        record.BossName,
                        string.Join(
                            ClientTables.Instance.English ? ", " : "、",
                            record
                                .BootyAwardList.AwardItem.Take(record.BootyAwardList.AwardItemCnt)
                                .Select(award => BootyHelper.GetBaseShowData(award))
                                .Select(what => $"{what.ItemName} ×{what.Num}")
                        )
                    )
                ),
        ];
        (m_next, m_way) = (0, 0);
        Show(m_news.Length > 0);
    }

    protected override void OnUpdate()
    {
        if (m_news.Length == 0)
            return;
        float moved = (GameTime.unscaledTime - m_since) * Speed;
        if (moved >= m_way)
        {
            m_textBroad.Set(m_news[m_next]);
            m_next = (m_next + 1) % m_news.Length;
            (m_way, m_since, moved) = (m_textBroad.PreferredWidth + m_goStrip.Rect.W, GameTime.unscaledTime, 0);
        }
        m_textBroad.MoveTo(m_way / 2 - moved, 0);
    }
}

/// <summary>What is sold beside the hatch; one thing costs nothing.</summary>
public sealed partial class FiveElementBuyGiftUI : PanelWindow
{
    static IEnumerable<(CSWuXingDungeonGiftData Gift, CSGoodsInfoEntry Goods)> Gifts =>
        FiveElementCellarDataMgr
            .Instance.FiveElemShowGiftDataList.Select(gift => (gift, ShopDataMgr.Instance.GetGoodInfo(gift.GoodsID)!))
            .Where(pair => pair.Item2 != null);

    internal static bool HasFree => Gifts.Any(pair => pair.Goods.Price == 0 && pair.Gift.BuyCnt < pair.Gift.LimitCnt);

    protected override void RegisterEvent() =>
        RefreshOn(IFiveElementCellarUI_Event.UpdtaFiveElemBuyGiftData, IShopLogicEvent_Event.OnShopDataChange);

    protected override void OnCreate() => ShopNetMsgMgr.Instance.QueryGoodsInfoReq();

    public override void Refresh() => m_rows.Fill(Gifts, (row, pair) =>
        {
            var (gift, goods) = pair;
            bool free = goods.Price == 0;
            row.Draw(
                free ? Ui.GetText(ID_LABEL_AD_FREE) : Ui.GetText(ID_LABEL_SHOP_LEFT_CNT, Math.Max(0, gift.LimitCnt - gift.BuyCnt)),
                goods.BootyList,
                gift.BuyCnt >= gift.LimitCnt
                    ? null
                    : new(ID_LABEL_ACHIEVE_GET, Dot: free, Price: free ? null : Ui.PriceMark(goods.GoodsID, (uint)goods.Price)),
                () =>
                {
                    if (free)
                        ImmortalCelebrationNetMgr.Instance.SendImmortalCelebrationBuyGiftReq(goods.GoodsID);
                    else
                        ShopNetMsgMgr.Instance.ChargeCheckReq(goods.GoodsID, true);
                },
                goods.Name
            );
        });
}

/// <summary>On which floor it was.</summary>
public sealed partial class FiveElementCellarBossResultUI : BattleResultUI
{
    protected override void OnInit(CSFinChapterRes resData) =>
        m_textChapter.Set(ID_LABEL_FIVE_ELEM_CELLAR_TITLE, FiveElementCellarDataMgr.Instance.GetFiveElemInfo().CurLayer);
}
