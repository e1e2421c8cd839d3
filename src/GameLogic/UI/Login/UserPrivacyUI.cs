namespace GameLogic;

/// <summary>The user agreement or the privacy policy. To agree here ticks the login screen's box.</summary>
public sealed partial class UserPrivacyUI : PanelWindow
{
    public override bool IsFixedUI() => true;

    public void Init(string title, string content)
    {
        SetTitle(title);
        WebPage.Show(m_textContent, m_goLink, content);
    }

    public override void Dismiss()
    {
        Leave();
        DEventLogReport.CloseUseryinsiWindow();
    }

    void OnClickAgreeBtn()
    {
        LoginSys.Instance.SetAgreeUserPrivacy(true);
        GameEvent.Get<ILoginUI>().SetAgreeUserPrivacy(true);
        Leave();
    }

    void Leave()
    {
        bool first = LoginSys.Instance.IsFirstOpenUserPrivacy();
        LoginSys.Instance.SetFirstOpenUserPrivacy(false);
        Close();
        if (first)
            LoginSys.Instance.LoadNotify();
    }
}

public sealed partial class AgeTipsUI : PanelWindow
{
    protected override void OnCreate() => m_textContent.Set(ID_TIPS_AGE_APPROPRIATE_CONTENT);
}
