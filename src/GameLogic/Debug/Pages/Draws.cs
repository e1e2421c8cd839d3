using static GameLogic.PageDemos;
using static ResDef.ColorQuality;

namespace GameLogic;

/// <summary>A light runs round twelve prizes; ten turns at once show their prizes as cards.</summary>
public partial class WheelDemoUI(Mood mood) : SceneWindow(mood, GoldAndDiamonds)
{
    const uint Aura = 71;

    public WheelDemoUI()
        : this(Mood.Stars) { }

    protected override void OnCreate()
    {
        SetEffect(m_aura, Aura);
        SetEffect(m_spark, Mood.GoldDust);
        UiMotion.Breathe(m_btnTen.Node);
    }

    public override void Refresh()
    {
        m_prizes.Fill(Prizes, (cell, prize) => cell.Set(prize));
        m_imgGrand.Set(Grand.Icon);
        m_textGrand.Set(Grand.ItemName);
        m_steps.Set(Boxes(10, 30, 50, 80, 120), 62);
        m_textTurns.Set(Say("已祈愿 62 次", "62 wishes made"));
        m_textTime.CountDown(In(2, 27200), TimeLeft.Chinese);
        m_textPity.Set(
            Say(
                $"再祈愿 <color=#ffe27a>18</color> 次，必得<color=#ffe27a>{Grand.ItemName}</color>",
                $"<color=#ffe27a>18</color> more wishes bring the <color=#ffe27a>{Grand.ItemName}</color>"
            )
        );
        m_textOne.Set(Say("免费", "Free"));
        m_textTen.Set("10");
        m_odds.Set(new("quest", Say("概率", "Odds"), Nothing));
        m_shop.Set(new("shop", Say("兑换", "Exchange"), Nothing, true));
        m_record.Set(new("scroll", Say("记录", "Records"), Nothing));
        m_daily.Set(new("gift", Say("每日礼", "Daily"), Nothing, true));
    }

    void OnClickOneBtn() => RunSteps(Turn(4));

    void OnClickTenBtn() => Ui.Open<RevealDemoUI>();

    void Light(int i)
    {
        m_prizes.Chosen = i;
        m_needle.LocalEuler = new(0, 0, -360f * i / m_prizes.Count);
    }

    IEnumerable<float> Turn(int hit)
    {
        using var quiet = Ui.HoldTopEffects();
        try
        {
            foreach (float wait in Wheel.Turn(m_prizes.Count, 2, hit, Light))
                yield return wait;
            yield return 0.5f;
        }
        finally
        {
            WindowDemos.Give(1);
        }
    }
}

/// <summary>The same under another sky.</summary>
public sealed partial class SunsetDemoUI() : WheelDemoUI(Mood.Sunset);

/// <summary>The cards turn up one after the other, the best one last.</summary>
public sealed partial class RevealDemoUI : UIWindow
{
    const uint Rays = 74;
    const float Between = 0.07f;

    public override Mood Mood => Mood.Stars;

    protected override void OnFirstVisible() => RunSteps(Deal());

    public override void Refresh()
    {
        m_imgBest.SetQuality("card", Grand.Quality);
        m_imgBestIcon.Set(Grand.Icon);
        m_textBest.Set(Grand.ItemName);
        m_textBestKind.Set(Say("传世神兵", "Legendary weapon"));
        m_upper.Fill(Prizes.Take(5), (card, prize) => card.Set(prize));
        m_lower.Fill(Prizes.Skip(5).Take(4), (card, prize) => card.Set(prize));
    }

    IEnumerable<float> Deal()
    {
        Refresh();
        foreach (float wait in UiMotion.Deal([.. m_upper.Concat(m_lower).Select(card => card.Root), m_best], Between))
            yield return wait;
        SetEffect(m_rays, Rays);
    }

    void OnClickAgainBtn() => RunSteps(Deal());

    void OnClickTakeBtn() => Dismiss();
}

/// <summary>Goods for the coins of a festival.</summary>
public sealed partial class MarketDemoUI() : SceneWindow(Mood.Market, GoldAndDiamonds)
{
    const string Coin = "jade-disc";

    static string Left(int left, int limit) => Say($"限购 {left}/{limit}", $"{left}/{limit} left");

    static Goods[] All =>
        [
            new(Thing("wing", COLOR_HONG, Say("流光羽翼", "Wings of Light")), Coin, 1280, Left(1, 1), 30),
            new(Thing("egg-flame", COLOR_CHEN, Say("赤焰灵兽蛋", "Flame Spirit Egg")), Coin, 680, Left(2, 2), 20),
            new(Thing("gem-fire", COLOR_ZI, Say("四级赤芒石", "Red Ray Stone 4"), 2), Coin, 320, Left(3, 5)),
            new(Thing("talisman", COLOR_ZI, Say("紫霄雷符", "Violet Thunder Charm"), 3), Coin, 240, Left(5, 5)),
            new(Thing("pill", COLOR_LAN, Say("培元丹", "Root Pill"), 10), Coin, 90, Left(0, 3), Gone: true),
            new(Thing("scroll", COLOR_LAN, Say("功法残卷", "Torn Scroll of Arts"), 5), Coin, 120, Left(8, 10)),
            new(
                Thing("necklace", COLOR_CHEN, Say("听潮珠串", "Tide Beads")),
                Coin,
                860,
                Left(1, 1),
                Lock: Say("30 级开放", "From level 30")
            ),
            new(Thing("stamina", COLOR_LV, Say("体力", "Stamina"), 60), Coin, 40, Left(4, 5)),
            new(Thing("ticket", COLOR_LV, Say("扫荡券", "Sweep Ticket"), 5), Coin, 30, Left(10, 10)),
            new(Thing("ore-gold", COLOR_LAN, Say("陨铁", "Meteor Iron"), 10), Coin, 75, Left(6, 10)),
        ];

    public override void Refresh()
    {
        new Who(3202).Stand(m_keeper, 128, 152, -180);
        m_textHello.Set(Say("今夜到了三件稀罕货，手慢就没了！", "Three rare things came in tonight. They will not stay long."));
        m_textTime.CountDown(In(2, 27200), left => Say("距收市 ", "Closes in ") + TimeLeft.Chinese(left));
        m_textHave.Set("1,860");
        m_tabs.SetTabs(
            [Say("珍品", "Rarities"), Say("材料", "Materials"), Say("装束", "Outfits"), Say("杂货", "Sundries")],
            _ => RefreshLater(),
            i => i is 0 or 3
        );
        m_goods.Fill(All, (card, goods) => card.Set(goods, () => Ui.ShowItem(200101)));
    }

    void OnClickFreshBtn() => RefreshLater();
}

/// <summary>The player walks round a lake by dice; whoever comes past the start has made a lap.</summary>
public sealed partial class BoardDemoUI() : SceneWindow(Mood.Lake, GoldAndDiamonds)
{
    const int Count = 16;
    const float Tall = 60,
        Step = 0.28f;

    static readonly FieldRing s_ring = new(Count, new(254, 236));
    int m_at = 3;

    public override void Refresh()
    {
        m_fields.Fill(s_ring.FarFirst, (cell, i) =>
        {
            var (at, size) = s_ring[i];
            cell.Root.MoveTo(at.X, at.Y);
            cell.Root.LocalScale = new(size, size, 1);
            Draw(cell, i);
        });
        m_hero.UpdateMainPlayerModel();
        Stand(m_at);
        m_steps.Set(Boxes(1, 3, 5, 8, 12), 6);
        m_textLaps.Set(Say("已走 6 圈", "6 laps walked"));
        m_textTime.CountDown(In(2, 27200), TimeLeft.Chinese);
        m_textDice.Set("x12");
        m_textNext.Set(Say("再走 13 格满一圈", "13 fields to the next lap"));
        m_shop.Set(new("shop", Say("秘境商铺", "Shop"), Nothing));
        m_tasks.Set(new("quest", Say("寻宝任务", "Tasks"), Nothing, true));
    }

    void Draw(BoardField cell, int i)
    {
        var prize = Prizes[i % 12];
        cell.m_imgField.Set(
            i == 0 ? "tile-start"
            : i % 5 == 0 ? "tile-event"
            : prize.Quality > COLOR_ZI ? "tile-rich"
            : "tile-prize"
        );
        cell.m_imgIcon.Set(
            i == 0 ? "chest"
            : i % 5 == 0 ? "sect"
            : prize.Icon
        );
        cell.m_textNum.SetOrHide(i % 5 != 0 && i != m_at && prize.Num > 1 ? ItemCard.Count(prize) : null);
        cell.Selected = i == m_at;
        cell.m_imgIcon.Show(i != m_at);
    }

    void Stand(int i)
    {
        var (at, size) = s_ring[i];
        m_hero.Root.MoveTo(at.X, at.Y);
        m_hero.ChangeLocalPos(new(0, -8, 300));
        m_hero.ChangeScale(Tall * size);
    }

    void OnClickRollBtn() => RunSteps(Walk(5));

    IEnumerable<float> Walk(int steps)
    {
        for (; steps > 0; steps--)
        {
            Stand(m_at = (m_at + 1) % Count);
            yield return Step;
        }
        RefreshLater();
    }
}
