using System.Globalization;

namespace GameLogic;

/// <summary>A prize among others, in the light of its quality.</summary>
public sealed partial class ItemCard : UIWindowWidget
{
    internal static string Count(BootyBaseShowData what) => TextConfigMgr.Instance.GetThousandFormatStr((ulong)Math.Max(0, what.Num));

    public void Set(BootyBaseShowData what)
    {
        m_imgCard.SetQuality("card", what.Quality);
        m_imgIcon.Set(what.Icon);
        m_textName.Set(what.ItemName);
        m_textNum.Set("x" + Count(what));
    }

    /// <summary>A tap tells what it is.</summary>
    public void SetShown(BootyBaseShowData what)
    {
        Set(what);
        Click(() => EquipItem.SimpleClickBootyFunc(what));
    }
}

/// <summary>The same on a wheel.</summary>
public sealed partial class RoundPrize : UIWindowWidget
{
    public void Set(BootyBaseShowData what)
    {
        m_imgOrb.SetQuality("orb", what.Quality);
        m_imgIcon.Set(what.Icon);
        m_textNum.SetOrHide(what.Num > 1 ? ItemCard.Count(what) : null);
    }

    internal static float Percent(string rate) =>
        float.TryParse(rate.TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out float percent) ? percent : 100;

    /// <summary>The colour tells how rarely it comes.</summary>
    /// <param name="rate">As it is written: "2.5%".</param>
    public void Set(BootyBaseShowData what, string rate)
    {
        Set(what);
        m_imgOrb.SetQuality(
            "orb",
            Percent(rate) switch
            {
                <= 2 => ColorQuality.COLOR_GOLD,
                <= 5 => ColorQuality.COLOR_CHEN,
                <= 8 => ColorQuality.COLOR_ZI,
                <= 11 => ColorQuality.COLOR_LAN,
                _ => ColorQuality.COLOR_LV,
            }
        );
    }
}

/// <param name="Coin">The icon of what it is paid with.</param>
/// <param name="Limit">How many may still be bought.</param>
/// <param name="Cut">Percent off; 0: none.</param>
/// <param name="Gone">Sold out.</param>
/// <param name="Lock">What must be reached first.</param>
/// <param name="Have">How much of the coin the buyer has.</param>
public sealed record Goods(
    BootyBaseShowData What,
    string Coin,
    long Price,
    string Limit = "",
    int Cut = 0,
    bool Gone = false,
    string? Lock = null,
    bool Red = false,
    long Have = long.MaxValue
)
{
    /// <summary>In place of a number: free, or real money.</summary>
    public string? Says { get; init; }

    /// <summary>A word on the flag in place of what is off.</summary>
    public string Flag { get; init; } = Cut > 0 ? $"-{Cut}%" : "";
}

/// <summary>Something for sale.</summary>
public sealed partial class GoodsCard : UIWindowWidget
{
    static readonly Color s_price = UICommonCfg.ParseColor("4a1c08"),
        s_short = UICommonCfg.ParseColor("c4161c");

    public void Set(Goods goods, Action buy)
    {
        m_imgCard.SetQuality("card", goods.What.Quality);
        m_imgIcon.Set(goods.What.Icon);
        m_textName.Set(goods.What.ItemName);
        m_textNum.SetOrHide(goods.What.Num > 1 ? "x" + ItemCard.Count(goods.What) : null);
        m_textLimit.Set(goods.Limit);
        m_imgCost.Show(goods.Coin != "");
        m_imgCost.Set(goods.Coin);
        m_textPrice.Set(goods.Says ?? TextConfigMgr.Instance.GetThousandFormatStr((ulong)Math.Max(0, goods.Price)));
        m_textPrice.Color = goods.Have < goods.Price ? s_short : s_price;
        m_goCut.Show(goods.Flag != "");
        m_textCut.Set(goods.Flag);
        m_goGone.Show(goods.Gone);
        m_goLocked.Show(goods.Lock != null);
        m_textLocked.Set(goods.Lock ?? "");
        m_dot.Show(goods.Red);
        void Tell() => EquipItem.SimpleClickBootyFunc(goods.What);
        bool known = goods.What.ItemId != 0;
        m_goWhat.Show(known);
        m_goWhat.Click(Tell);
        Click(known && (goods.Gone || goods.Lock != null) ? Tell : buy);
    }
}
