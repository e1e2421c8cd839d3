namespace GameLogic;

/// <summary>An offer: what it sells stands in the light, below it the awards and the price.</summary>
public abstract partial class OfferWindow(Mood mood) : UIWindow
{
    const int Tall = 158; // whoever leaps stays below the headline

    Who? m_who;

    public sealed override Mood Mood => mood;

    /// <summary>May change with the data.</summary>
    protected virtual Who Who => new();

    protected override void BindMemberProperty()
    {
        m_textTitle.Set(Caption);
        m_imgPlace.Set(mood.Place);
    }

    protected override void OnFirstVisible()
    {
        UiMotion.Rise(m_panel);
        SetEffect(m_tfRays, Mood.Rays);
        SetEffect(m_tfAir, mood.Air);
    }

    public override void Refresh()
    {
        if (m_who == Who)
            return;
        m_who = Who;
        m_figure.Show(m_who.Frame == 0);
        m_piece.Show(m_who.Frame != 0);
        if (m_who.Frame != 0)
            m_piece.ShowFramed(m_who.Frame);
        else
            m_who.Stand(m_figure, Tall, Tall, Who.ToTheRight);
    }

    protected void OnClickCloseBtn() => Dismiss();
}
