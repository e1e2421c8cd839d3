namespace GameLogic;

/// <summary>A button with its price on it.</summary>
public sealed partial class PaidButton : UIWindowWidget
{
    static readonly Color s_short = UICommonCfg.ParseColor("ffb0a0"),
        s_enough = UICommonCfg.ParseColor("fffef4");

    Action? m_do;

    /// <param name="sum">0: the price stands elsewhere.</param>
    /// <param name="end">Why nothing can be bought; stands in place of the price.</param>
    /// <param name="quiet">Not the one to press first.</param>
    public void Set(string verb, CurrencyType money, long sum, Action action, string? end = null, bool quiet = false, bool red = false)
    {
        m_do = action;
        m_btnDo.SetQuiet(quiet);
        m_textVerb.Set(verb);
        m_textVerb.Node.MoveTo(0, sum > 0 || end != null ? 0 : -12);
        m_goPrice.Show(sum > 0 || end != null);
        m_imgMoney.Show(end == null);
        m_imgMoney.Set(UICommonCfg.GetCurrencyIconName(money));
        m_textPrice.Set(end ?? TextConfigMgr.Instance.GetThousandFormatStr((ulong)Math.Max(0, sum)));
        m_textPrice.Color = end != null || Game.Me?.GetMoney(money) >= sum ? s_enough : s_short;
        m_btnDo.Gray(end != null);
        m_dot.Show(red);
    }

    void OnClickDoBtn() => m_do?.Invoke();
}
