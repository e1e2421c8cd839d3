namespace GameLogic;

/// <summary>A popup: panel, title ribbon, close button.</summary>
public abstract partial class PanelWindow : UIWindow
{
    protected override void BindMemberProperty()
    {
        m_textTitle.Set(Caption);
        m_ribbon.Show(Caption != "");
    }

    protected override void OnFirstVisible() => UiMotion.Rise(m_panel);
    protected virtual void OnClickCloseBtn() => Close();
}
