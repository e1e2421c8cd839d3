namespace GameLogic;

/// <summary>What the one button of an offer says and does.</summary>
/// <param name="Go">null: there is nothing left to do.</param>
sealed record OfferDeed(string Text, Action? Go, string Icon = "");

/// <summary>One gift: who wears it, what it holds, what it is worth, and the one thing to press.</summary>
public abstract partial class GiftOffer(Mood mood) : OfferWindow(mood)
{
    Who m_shown = new();
    Action? m_press;

    protected sealed override Who Who => m_shown;

    protected override void OnFirstVisible()
    {
        base.OnFirstVisible();
        UiMotion.Breathe(m_btnGo.Node);
    }

    /// <param name="worth">Beside its price; "": it says nothing of that.</param>
    /// <param name="end">null: it does not leave.</param>
    internal void Draw(Who who, string worth, CSBootyAwardList awards, string line, OfferDeed deed, long? end)
    {
        m_shown = who;
        base.Refresh();
        m_textTime.Node.Parent?.Show(end != null);
        if (end != null)
            m_textTime.CountDown(end, TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Auto));
        m_goWorth.Show(worth != "");
        m_textWorth.Set(worth);
        m_textKind.Set(UiCaptions.Translate(worth.StartsWith('-') ? "立减|OFF" : "超值|VALUE"));
        m_awards.FillAwards(awards);
        foreach (var cell in m_awards)
            cell.ShowEffect(true);
        m_textLine.Set(line);
        m_press = deed.Go;
        m_btnGo.Show(m_press != null);
        m_goGone.Show(m_press == null);
        m_imgGo.Show(deed.Icon != "");
        if (deed.Icon != "")
            m_imgGo.Set(deed.Icon);
        m_textGo.Set(deed.Text);
        m_textGone.Set(deed.Text);
    }

    /// <summary>How much of a sum is there.</summary>
    protected void SetBar(long have, long need, string text)
    {
        m_goBar.Show(true);
        m_imgBar.Fill = Ui.Ratio(have, need);
        m_textBar.Set(text);
    }

    void OnClickGoBtn() => m_press?.Invoke();

    private protected static OfferDeed Claim(Action claim) => new(Ui.GetText(ID_LABEL_ACHIEVE_GET), claim);

    protected static readonly Action TopUp = () => GameEvent.Get<IShopUI>().ShowQuickBuyUI(true);
}
