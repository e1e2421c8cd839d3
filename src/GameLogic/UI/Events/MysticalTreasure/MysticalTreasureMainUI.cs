using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class MysticalTreasureMainUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IWelfareUI_Event.ShowMysticalTreasureUI, () => Ui.Open<MysticalTreasureMainUI>());
        On(IWelfareUI_Event.ShowMysticalTreasureRuleUI, () => Ui.Open<MysticalTreasureRuleUI>());
    }
}

/// <summary>The orb thinks, balls light up one after the other, and one of them is what the player gets.</summary>
public sealed partial class MysticalTreasureMainUI() : SceneWindow(Mood.OrbTent)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageJinaghuTreasureBtn", FuncType.FUNC_TYPE_JIANGHU_ACT, Door.Ask(IWelfareUI_Event.ShowMysticalTreasureUI))
        {
            News = News.InRun(ActivityType.ACTIVITY_TYPE_JIANGHU_ACT),
            ShowIf = () => Game.IsOpen(ActivityType.ACTIVITY_TYPE_JIANGHU_ACT) && MysticalTreasureDataMgr.Instance.IsConfigNull(),
            Hears =
            [
                IMysticalTreasureUI_Event.OnTreasureDataChanged,
                IActorLogicEvent_Event.OnMainPlayerCurrencyChange,
                IActorLogicEvent_Event.OnMainPlayerEquipChange,
            ],
            Chimes = true,
        };

    const uint Idle = 240480,
        Thinking = 240481;
    const int Laps = 2;
    const float Rest = 1;

    /// <summary>Round the orb, from the upper left to the upper right. The best prize lies in it.</summary>
    static readonly Vector2[] s_spots =
    [
        new(-250, 138),
        new(-262, 12),
        new(-216, -110),
        new(-92, -218),
        new(92, -218),
        new(216, -110),
        new(262, 12),
        new(250, 138),
    ];

    bool m_isTurning;

    static MysticalTreasureDataMgr Data => MysticalTreasureDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(
            IMysticalTreasureUI_Event.OnTreasureDataChanged,
            IActorLogicEvent_Event.OnMainPlayerCurrencyChange,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IShopLogicEvent_Event.OnShopDataChange
        );

    protected override void OnCreate()
    {
        ShopDataMgr.Instance.UpdateDataFromSrv(); // it knows what a voucher is worth
        new Who(5823).Stand(m_keeper, 142, 150, -180);
        m_textSay.Set(Translate("……嗯？你问，它答，我睡。|Hm? You ask. It answers. I sleep."));
        SetEffect(m_tfSwirl, Idle);
        m_textCountTime.CountDown(Game.ActivityEnd(ActivityType.ACTIVITY_TYPE_JIANGHU_ACT), TimeLeft.Chinese);
        m_odds.Set(new("quest", Translate("概率|Odds"), () => Calmly(GameEvent.Get<IWelfareUI>().ShowMysticalTreasureRuleUI)));
        m_exchange.Set(
            new("orb-dust", Translate("换尘|Dust"), () =>
                Calmly(() => GameEvent.Get<IMenPaiUI>().ShowMenPaiExchangeUI(ExchangeShopType.EXCHANGE_SHOP_JIANGHU_ACT))
            )
        );
        UiMotion.Breathe(m_btnFind.Node);
    }

    /// <summary>Not while it thinks.</summary>
    void Calmly(Action act)
    {
        if (!Ui.Refuse(m_isTurning, ID_LABEL_MYSTICAL_TREASURE_WAIT_TIPS))
            act();
    }

    public override void Dismiss() => Calmly(base.Dismiss);

    public override void Refresh()
    {
        string points = UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_TREASURE_SCORE),
            dust = ItemConfigDataMgr.Instance.GetItemConfig(Data.TreasureCompass)?.IconName ?? "";
        m_textInfo.Set(
            ID_LABEL_MYSTICAL_TREASURE_EXCHANGE_INFO,
            Data.ScoreToCompass,
            Data.RmbToScore * Math.Max(1, ShopDataMgr.Instance.VoucherWorth)
        );
        m_score.Set(points, Data.TreasureScore, () => Calmly(() => GameEvent.Get<IShopUI>().ShowQuickBuyUI(false)));
        m_dust.Set(dust, Game.Have(Data.TreasureCompass), () => Calmly(() => ShopDataMgr.Instance.OfferItem(Data.TreasureCompass, 1)));
        // what has just been found stays hidden until the orb has told it
        if (m_isTurning)
            return;
        var cells = Data.ConfigList.ToList();
        m_items.Fill(cells.Take(s_spots.Length), (item, cell, i) =>
        {
            item.Draw(cell, Data.IsFound(cell.CellID));
            item.Root.MoveTo(s_spots[i].X, s_spots[i].Y);
        });
        if (cells.ElementAtOrDefault(s_spots.Length) is { BootyAwardList.AwardItem: [var grand, ..] } best)
        {
            var what = BootyHelper.GetBaseShowData(grand);
            bool found = Data.IsFound(best.CellID);
            m_imgGrand.Set(what.Icon);
            m_imgGrand.Gray(found);
            m_goGrandGone.Show(found);
            m_textGrand.Set(what.ItemName);
            m_goGrand.Click(() => Ui.ShowItem(grand));
        }
        DrawPrice();
    }

    void DrawPrice()
    {
        var price = Data.IsAllFound ? null : Data.GetConsumeEntry();
        m_textFindNum.Set(
            price == null
                ? Ui.GetText(ID_LABEL_MYSTICAL_TREASURE_FIND_FINISH)
                : Ui.GetText(ID_LABEL_MYSTICAL_TREASURE_FIND_TIPS, $"{Data.PurchasedCnt + 1}/{s_spots.Length + 1}")
        );
        m_btnFind.Show(price != null);
        m_goAll.Show(price == null);
        if (price == null)
            return;
        var money = (CurrencyType)price.MoneyType;
        m_money.Set(UICommonCfg.GetCurrencyIconName(money), Game.Me?.GetMoney(money) ?? 0, price.MoneyCnt);
        m_item.Set(ItemConfigDataMgr.Instance.GetItemConfig(price.ItemID)?.IconName ?? "", Game.Have(price.ItemID), price.ItemCnt);
    }

    void OnClickFindBtn() =>
        Calmly(() =>
        {
            if (Data.GetConsumeEntry() is not { } price)
                return;
            Ui.Spend(price.ItemID, price.ItemCnt, (CurrencyType)price.MoneyType, price.MoneyCnt, () =>
            {
                m_isTurning = true;
                MysticalTreasureNetMgr.Instance.HandleTreasureFindReq(won => RunSteps(Think(won)), found => m_isTurning &= found);
            });
        });

    IEnumerable<float> Think(CSBootyAwardList won)
    {
        using var quiet = Ui.HoldTopEffects();
        try
        {
            int at = Data.ConfigList.ToList().FindIndex(cell => cell.CellID == Data.GetAwardCellId());
            SetEffect(m_tfSwirl, Thinking);
            if (at >= 0)
                foreach (float wait in Wheel.Turn(s_spots.Length + 1, Laps, at, Light))
                    yield return wait;
            yield return Rest;
        }
        finally
        {
            m_isTurning = false;
            SetEffect(m_tfSwirl, Idle);
            Ui.Open<CommonAwardUI>(window => window.SetValue(won));
            RefreshLater();
        }
    }

    void Light(int i)
    {
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundStarPassed);
        if (i < m_items.Count)
            m_items[i].Flash();
        else
            Tween.Run(m_imgGrand.Node, 0.25f, t => m_imgGrand.Node.LocalScale = new(1.25f - 0.25f * t, 1.25f - 0.25f * t, 1));
    }
}

/// <summary>One of the two things that a search costs; red while there is too little.</summary>
public sealed partial class SearchCost : UIWindowWidget
{
    internal void Set(string icon, long have, long need)
    {
        m_imgIcon.Set(icon);
        m_textCost.Set($"<color=#{(have >= need ? "fffef4" : "a8140a")}>{need}</color>");
    }
}

/// <summary>How much there is of something, and a way to more.</summary>
public sealed partial class PurseChip : UIWindowWidget
{
    internal void Set(string icon, long have, Action more)
    {
        m_imgIcon.Set(icon);
        m_textHave.Set(have);
        Click(more);
    }
}

/// <summary>A glass ball, and what lies in it; once found it is dull.</summary>
public sealed partial class TreasureItem : UIWindowWidget
{
    const uint Flare = 240482;

    internal void Draw(CSJiangHuActCellEntry cell, bool found)
    {
        if (cell.BootyAwardList.AwardItem is not [var award, ..])
            return;
        var what = BootyHelper.GetBaseShowData(award);
        m_imgBall.Set(found ? "glass-ball-dull" : "glass-ball");
        m_imgIcon.Set(what.Icon);
        m_imgIcon.Gray(found);
        m_textNum.SetOrHide(what.Num > 1 && !found ? ItemCard.Count(what) : null);
        m_goTaken.Show(found);
        Click(() => Ui.ShowItem(award));
    }

    internal void Flash()
    {
        SetEffect(m_tfBurst, 0u);
        SetEffect(m_tfBurst, Flare);
        Tween.Run(Root, 0.25f, t => Root.LocalScale = new(1.2f - 0.2f * t, 1.2f - 0.2f * t, 1));
    }
}

/// <summary>How likely each is to be found next, as long as none is.</summary>
public sealed class MysticalTreasureRuleUI() : ChancesWindow(Mood.OrbTent, new(5823))
{
    public override void Refresh()
    {
        Say(Translate("它说什么就是什么。我只管擦。|What it says goes. I only polish."));
        Draw(MysticalTreasureDataMgr.Instance.Odds);
        Tell(("", Ui.GetText(ID_LABEL_MYSTICAL_TREASURE_INFO_CONTENT)));
    }
}
