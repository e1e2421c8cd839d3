namespace GameLogic;

/// <summary>A window over the whole screen: title, counters of money, a way back.</summary>
/// <param name="money">Bits of the counters; 0: none.</param>
public abstract partial class FullWindow(int money = 0) : UIWindow
{
    public override bool IsFullScreen => true;

    protected override void BindMemberProperty()
    {
        SetTitle(Caption);
        m_counters.Show(money != 0);
        if (money != 0)
            m_counters.SetShowType(money);
    }

    protected void SetTitle(string title) => m_textTitle.Set(title);

    protected void OnClickReturnBtn() => Dismiss();
}
