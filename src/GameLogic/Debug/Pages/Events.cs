using static GameLogic.PageDemos;
using static ResDef.ActivityType;

namespace GameLogic;

/// <summary>All events of a season, each behind its tab.</summary>
public sealed partial class EventsDemoUI() : SceneWindow(Mood.Fair)
{
    protected override void OnCreate() =>
        SetTabs(
            m_goPages,
            1,
            new Tab<LoginDemoPage>(1, ID_LABEL_WELFARE_TAB_LOGIN, Red: () => true, Icon: "lantern"),
            new Tab<PassDemoPage>(2, ID_LABEL_WARTOKEN_NAME, Icon: "month-card"),
            new Tab<TopUpDemoPage>(3, ID_LABEL_WELFARE_TAB_TOTALCHARGE, Icon: "diamonds-pouch"),
            new Tab<LoginDemoPage>(4, ID_LABEL_WELFARE_TAB_GUOQING, Icon: "puzzle"),
            new Tab<PacksDemoPage>(5, ID_LABEL_WELFARE_TAB_SUPER_GIFT, Red: () => true, Icon: "gift"),
            new Tab<LoginDemoPage>(6, ID_LABEL_WELFARE_WEEKEND_CHARGE, Icon: "shop"),
            new Tab<LoginDemoPage>(7, ID_LABEL_WELFARE_TAB_ISLAND_GIFT, Icon: "chest")
        );
}

/// <summary>One award for each day on which the player comes.</summary>
public sealed partial class LoginDemoPage()
    : ActivityPage(ACTIVITY_TYPE_FESTIVAL_SIGN, ID_LABEL_WELFARE_RULE_CONTENT, TimeLeft.Auto, Mood.Fair)
{
    protected override long? End => In(6, 45000);
    protected override string Sub => Say("每夜一盏灯，灯下有礼", "A lantern each night, a gift beneath it");

    public override void Refresh() => m_rows.Fill(7, (row, i) => row.Draw(
                Ui.GetText(ID_LABEL_WELFARE_LIANXU_CHARGE_TITLE, i + 1),
                Day(i),
                i switch
                {
                    < 2 => null,
                    2 => new(ID_LABEL_ACHIEVE_GET, Dot: true),
                    _ => new(ID_LABEL_ACHIEVE_UNDONE, Grey: true),
                },
                Nothing,
                prize: i == 6
            ));
}

/// <summary>Awards for all that was paid during the event.</summary>
public sealed partial class TopUpDemoPage()
    : ActivityPage(ACTIVITY_TYPE_CHARGE_GIFT, ID_LABEL_WELFARE_TOTALCHARGE_RULE, TimeLeft.Auto, Mood.Maples, new(3102))
{
    static readonly int[] s_steps = [6, 30, 68, 128, 198, 328, 648, 998];

    protected override long? End => In(6, 45000);
    protected override string Sub => Ui.GetText(ID_LABEL_WELFARE_TOTALCHARGE_BANNER2);

    public override void Refresh()
    {
        const int paid = 98;
        m_rows.Fill(s_steps.OrderBy(step => (step == 6, step > paid, step)), (row, step) => row.Draw(
                Money(step),
                Day(step),
                step == 6 ? null
                    : step <= paid ? new(ID_LABEL_ACHIEVE_GET, Dot: true)
                    : new(ID_LABEL_ACHIEVE_UNDONE, Grey: true),
                Nothing,
                title: Say($"累计充值 {Math.Min(paid, step)}/{step}", $"Topped up {Math.Min(paid, step)}/{step}"),
                prize: step == 998
            ));
    }
}

/// <summary>Packs of which each player may buy a few.</summary>
public sealed partial class PacksDemoPage()
    : ActivityPage(ACTIVITY_TYPE_LEVEL_LIMIT_GIFT, ID_LABEL_WELFARE_SUPERGIFT_RULE, TimeLeft.Auto, Mood.Vale, new(3105, 0.8f))
{
    static readonly (int Price, int Value, int Left, int Limit)[] s_packs =
    [
        (0, 100, 1, 1),
        (6, 300, 2, 3),
        (18, 420, 1, 2),
        (30, 500, 3, 3),
        (68, 560, 1, 1),
        (98, 640, 1, 1),
        (128, 680, 0, 1),
    ];

    protected override long? End => In(6, 45000);
    protected override string Sub => Ui.GetText(ID_LABEL_WELFARE_SUPERGIFT_BANNER2);

    public override void Refresh() => m_rows.Fill(s_packs, (row, pack, i) => row.Draw(
                $"{pack.Value}%",
                Day(i + 2),
                pack.Left == 0 ? null
                    : pack.Price == 0 ? new(ID_LABEL_ACHIEVE_GET, Dot: true)
                    : new(ID_LABEL_ACHIEVE_GET, Price: Money(pack.Price)),
                Nothing,
                title: Ui.GetText(ID_LABEL_WELFARE_LIMIT_COUNT, pack.Left, pack.Limit)
            ));
}

/// <summary>A season's road of awards.</summary>
public sealed partial class PassDemoPage()
    : PassPage(new DemoPass(), ACTIVITY_TYPE_WAR_TOKEN, ID_LABLE_WARTOKEN_RULE, "特权|Privileges", Mood.Peaks, new(3202))
{
    sealed class DemoPass : IPass
    {
        const uint Far = 7,
            Rest = 240;

        public PassData Data { get; } = new();
        public uint Goods => 0;
        public int Gift => 0;
        public (int Exp, CurrencyType Money, int Price) Portion => (50, CurrencyType.CURRENCY_DIAMOND, 40);

        public DemoPass()
        {
            Data.SetRoad(
                Enumerable
                    .Range(1, 30)
                    .Select(level => new PassLevel((uint)level, 300, Of(Award(level, 0)), Of(Award(level + 3, 0), Award(level + 3, 2))))
            );
            Data.Set(Far, Rest, 0, Enumerable.Range(1, 5).Select(level => ((uint)level, true, false)));
        }

        static CSBootyAwardList Of(params List<CSBootyAwardItem> awards) => new() { AwardItemCnt = awards.Count, AwardItem = awards };

        public void Take(uint level, bool more) { }

        public void BuyExp(int portions) { }
    }

    protected override long? End => In(6, 45000);
    protected override string Sub => Say("踏雪而上，步步有赏|Climb through the snow, a gift at each step");

    protected override void OnClickMoreBtn() { }

    protected override void Offer() { }
}

/// <summary>One gift at a time, for less than it is worth.</summary>
public sealed partial class SaleDemoUI() : OfferWindow(Mood.Sunrise)
{
    protected override Who Who => new(Weapon: 110003, Cloth: 120002);

    public override void Refresh()
    {
        base.Refresh();
        m_textTime.CountDown(In(6, 45000), TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Auto));
        m_textDiscount.Set("680%");
        m_awards.FillAwards(Sale);
        m_textLimit.Set(Say("每人限购一次，原价 ¥204", "Once for each player, worth $204"));
        m_textPrice.Set(Say("¥30 带走", "Take it: $30"));
    }

    protected override void OnFirstVisible()
    {
        base.OnFirstVisible();
        UiMotion.Breathe(m_btnBuy.Node);
    }

    void OnClickBuyBtn() => Dismiss();
}

/// <summary>What waits for the first purchase.</summary>
public sealed partial class FirstDemoUI() : OfferWindow(Mood.Moonrise)
{
    protected override Who Who => new(3202);

    public override void Refresh()
    {
        base.Refresh();
        m_textTime.CountDown(In(6, 45000), TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Auto));
        m_awards.FillAwards(Day(2));
    }

    void OnClickToChargeBtn() { }
}
