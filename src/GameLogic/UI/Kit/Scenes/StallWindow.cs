namespace GameLogic;

/// <summary>
/// Somebody sells something, over whatever is open: he stands in his
/// place and has a word for the player; below him lie his goods.
/// </summary>
/// <param name="who">Without him the window begins with the goods.</param>
public abstract partial class StallWindow(Mood mood, Who? who = null) : UIWindow
{
    const float Tall = 112,
        Foot = 96,
        BesideHim = 46; // the ribbon leaves his face free

    public sealed override Mood Mood => mood;

    protected override void BindMemberProperty()
    {
        SetTitle(Caption);
        m_imgPlace.Set(mood.Place);
        Meet(who);
    }

    /// <summary>For windows that belong to several people.</summary>
    protected void Meet(Who? somebody)
    {
        m_goHead.Show(somebody != null);
        m_goNoHead.Show(somebody == null);
        m_ribbon.MoveTo(somebody == null ? 0 : BesideHim, 0);
        somebody?.Stand(m_keeper, Tall, Foot, Who.ToTheRight);
    }

    protected void SetTitle(string title) => m_textTitle.Set(title);

    /// <summary>Where something must be chosen.</summary>
    protected void HideClose() => m_btnClose.Show(false);

    protected void Say(string words) => m_textSay.Set(words);

    protected override void OnFirstVisible() => UiMotion.Rise(m_panel);

    protected void OnClickCloseBtn() => Dismiss();
}
