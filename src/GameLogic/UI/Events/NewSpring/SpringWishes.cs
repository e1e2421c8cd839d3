using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>A plum tree with four slips. What hangs there overnight can be taken down in the morning.</summary>
public sealed partial class SpringActivityWishPageUI : ChildPageBase
{
    const int Wishes = 4;
    const float Foot = 98,
        HalfSlip = 98;

    /// <summary>On the branch, from the middle of the picture's upper edge.</summary>
    static readonly Vector2[] s_spots = [new(-146, 266), new(-18, 294), new(108, 272), new(234, 300)];

    static SpringActivityDataMgr Data => SpringActivityDataMgr.Instance;
    static SpringActivityNetMgr Requests => SpringActivityNetMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(ISpringActivityUI_Event.SpringActivityDataChange);

    protected override void OnCreate()
    {
        m_textLeftTime.CountDown(Data.GetWishData().EndTime, TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Chinese));
        new Who(5831).Stand(m_figure, 128, 0, Who.ToTheRight);
        Requests.SpringWisCumuGiftCfgReq();
    }

    public override void Refresh()
    {
        var (data, wished, ready) = (Data.GetWishData(), Data.Wished, Data.CheckNeedReceive());
        Engine.Layout.Now(Root);
        float tall = m_wishes.Root.Rect.H,
            grown = (tall + Foot) / UISys.Design.Y; // the branch rises with the picture
        m_wishes.Fill(Wishes, (slip, i) =>
        {
            slip.Root.MoveTo(s_spots[i].X, tall / 2 - s_spots[i].Y * grown - HalfSlip);
            slip.Draw(wished.ElementAtOrDefault(i), data.IsCharge == 1, wished.Count == 0 ? Choose : null);
        });
        m_textDisplay.Set(
            ready ? Translate("取下来|Take them")
            : wished.Count > 0 ? Translate("换一换|Change them")
            : Translate("写愿望|Make a wish")
        );
        m_dot.Show(ready);
        m_textTipsText.Set(
            Translate(
                ready ? "昨夜的愿望成了|Last night's wishes have come true"
                : data.IsCharge == 1 ? "今天充过值，愿望成双|You have topped up today: each wish comes twice"
                : "当天充过值，愿望就成双|Top up on the day of the wish, and it comes twice"
            )
        );
        m_textSay.Set(
            Translate(
                ready ? "花没掉，字也没掉。|No blossom fell, and no word either."
                : wished.Count > 0 ? "睡一觉，明早来取。|Sleep on it. Come back in the morning."
                : "写小一点，树才看得清。|Write small. The tree is far-sighted."
            )
        );
        var box = Data.WishBox;
        m_box.Show(box != null);
        if (box != null)
            m_box.Set(
                new("chest-royal", $"{Math.Min(data.LoginDay, box.Day)}/{box.Day}" + Translate("天| days"), () =>
                    Ui.Open<SpringWishBuyBoxUI>()
                )
            );
    }

    void OnClickHelpBtn() => Ui.ShowRule(ID_LABEL_SPRING_ACTIVITY_RULE);

    void OnClickWishBtn()
    {
        if (Data.CheckNeedReceive())
            Requests.SpringWishRecRewardReq();
        else
            Choose();
    }

    static void Choose()
    {
        if (
            !Ui.Refuse(!Game.IsOpen(ActivityType.ACTIVITY_TYPE_XINCHUN_WISH), ID_LABEL_SPRING_ACTIVITY_OVER)
            && !Ui.Refuse(Data.IsLastDay, ID_LABEL_SPRING_ACTIVITY_TIME_OUT)
        )
            Ui.Open<SpringWishChooseUI>();
    }
}

/// <summary>A slip of paper, written on or not.</summary>
public sealed partial class SpringWishSlip : UIWindowWidget
{
    /// <param name="write">While it is empty.</param>
    public void Draw(CSXinChunWishAwardEntry? wish, bool twice, Action? write)
    {
        var award = wish?.BootyAwardList.AwardItem[0];
        var what = award == null ? null : BootyHelper.GetBaseShowData(award);
        m_goEmpty.Show(what == null);
        m_imgIcon.Show(what != null);
        m_imgIcon.Set(what?.Icon ?? "");
        m_textNum.SetOrHide(what?.Num > 1 ? $"x{ItemCard.Count(what)}" : null);
        m_goDouble.Show(what != null && twice);
        Click(() =>
        {
            if (award != null)
                Ui.ShowItem(award);
            else
                write?.Invoke();
        });
    }
}

/// <summary>Four of what there is.</summary>
public sealed partial class SpringWishChooseUI() : StallWindow(Mood.Sunrise, new(5831))
{
    const int Most = 4;

    readonly List<uint> m_chosen = [];

    static SpringActivityDataMgr Data => SpringActivityDataMgr.Instance;

    public override Button? MainButton => m_btnEquip;

    protected override void RegisterEvent() => RefreshOn(ISpringActivityUI_Event.SpringActivityDataChange);

    protected override void OnCreate() => Say(Translate("墨我磨好了，愿你自己想。|I have ground the ink. The wishing is up to you."));

    public override void Refresh()
    {
        m_options.Fill(Data.WishOptions, (item, wish) =>
        {
            uint id = (uint)wish.BootyID;
            item.Draw(wish, m_chosen.Contains(id));
            item.Click(() => Choose(id));
        });
        m_textTips.Set(ID_LABEL_SPRING_ACTIVITY_CHOOSE_TIPS, m_chosen.Count, Most);
    }

    void Choose(uint id)
    {
        if (!m_chosen.Remove(id) && !Ui.Refuse(m_chosen.Count == Most, ID_LABEL_SPRING_ACTIVITY_WISH_NOT_MORE, Most))
            m_chosen.Add(id);
        RefreshLater();
    }

    void OnClickEquipBtn()
    {
        if (Ui.Refuse(m_chosen.Count != Most, ID_LABEL_SPRING_ACTIVITY_WISH_COUNT_TIPS))
            return;
        SpringActivityNetMgr.Instance.SpringWishChangeReq(m_chosen, Data.GetWishData().WishDay);
        Close();
    }
}

/// <summary>Something to wish for.</summary>
public sealed partial class SpiritWishChooseItem : UIWindowWidget
{
    public void Draw(CSXinChunWishAwardEntry wish, bool chosen)
    {
        var what = BootyHelper.GetBaseShowData(wish.BootyAwardList.AwardItem[0])!;
        Selected = chosen;
        m_imgCard.SetQuality("card", what.Quality);
        m_imgIcon.Set(what.Icon);
        m_textName.Set(what.ItemName);
        m_textNum.Set($"x{ItemCard.Count(what)}");
        m_goTick.Show(chosen);
    }
}

/// <summary>A box for half of what it is worth, for those who have come often enough.</summary>
public sealed partial class SpringWishBuyBoxUI() : StallWindow(Mood.Moonrise, new(5831))
{
    static SpringActivityDataMgr Data => SpringActivityDataMgr.Instance;

    public override Button? MainButton => m_btnBuy;

    protected override void RegisterEvent() => RefreshOn(ISpringActivityUI_Event.SpringActivityDataChange);

    protected override void OnCreate() => Say(Translate("松鼠托我卖的，别问。|The squirrel sells it through me. Do not ask."));

    public override void Refresh()
    {
        if (Data.WishBox is not { } box)
            return;
        bool bought = Data.IsBought(box);
        m_textTips.Set(ID_LABEL_SPRING_ACTIVITY_LEJIDENGLU, box.Day, Math.Min(Data.GetWishData().LoginDay, box.Day), box.Day);
        m_awards.FillAwards(box.BootyAwardList);
        m_btnBuy.Show(!bought);
        m_btnBuy.Gray(Data.GetWishData().LoginDay < box.Day);
        m_goBought.Show(bought);
        m_imgCostIcon.Set(UICommonCfg.GetCurrencyIconName((CurrencyType)box.CurrencyType));
        m_textCostNum.Set(box.CurrencyCnt);
    }

    void OnClickBuyBtn()
    {
        if (
            Data.WishBox is not { } box
            || Ui.Refuse(Data.GetWishData().LoginDay < box.Day, ID_LABEL_SPRING_ACTIVITY_NOT_ENOUGH_LOGIN_DAY)
            || Ui.Refuse(Data.IsBought(box), ID_LABEL_SPRING_ACTIVITY_HAS_BUY)
        )
            return;
        Ui.Spend(0, 0, (CurrencyType)box.CurrencyType, box.CurrencyCnt, () =>
        {
            SpringActivityNetMgr.Instance.SpringWisGiftBuyReq(box.Day);
            Close();
        });
    }
}
