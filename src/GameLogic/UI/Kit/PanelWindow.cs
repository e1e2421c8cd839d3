namespace GameLogic;

/// <summary>A popup: panel, title ribbon, close button.</summary>
public abstract partial class PanelWindow : UIWindow
{
    protected override void BindMemberProperty() => SetTitle(Caption);

    protected void SetTitle(string title)
    {
        m_textTitle.Set(title);
        m_ribbon.Show(title != "");
    }

    protected override void OnFirstVisible() => UiMotion.Rise(m_panel);

    protected void OnClickCloseBtn() => Dismiss();
}
