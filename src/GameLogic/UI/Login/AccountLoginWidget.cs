namespace GameLogic;

/// <summary>Account name and password. What the player last used stands there already.</summary>
public sealed partial class AccountLoginWidget
{
    /// <summary>Letters of a name or a password; more than two such texts would not fit into the line of the request.</summary>
    const int Longest = 256;

    static QuickAuthSaveData Saved => ClientSaveData.Instance.GetSaveData<QuickAuthSaveData>();

    protected override void RegisterEvent() => On(ILoginUI_Event.OnAuthSuccess, () => Show(false));

    protected override void OnCreate()
    {
        DPlatform.OnGameAppLoaded();
        m_inputPwd.Password = true;
        (m_inputUser.Limit, m_inputPwd.Limit) = (Longest, Longest);
        m_inputUser.SetSilently(Saved.m_uuid ?? "");
        m_inputPwd.SetSilently(Saved.m_pwd ?? "");
        m_inputUser.Ended.Add(end =>
        {
            if (end.ByEnter)
                m_inputPwd.Focus();
        });
        m_inputPwd.Ended.Add(end =>
        {
            if (end.ByEnter)
                OnClickLoginBtn();
        });
    }

    protected override void OnVisible() => (m_inputUser.Value == "" || DataCenterSys.Instance.IsLogout ? m_inputUser : m_inputPwd).Focus();

    void OnClickLoginBtn()
    {
        if (Ui.Refuse(m_inputUser.Value == "", ID_TIPS_PLS_ENTER_NAME))
            return;
        var saved = Saved;
        (saved.m_uuid, saved.m_pwd) = (m_inputUser.Value, m_inputPwd.Value);
        saved.Save();
        DataCenterSys.Instance.AuthMgr.RequestAuth(m_inputUser.Value, m_inputPwd.Value);
    }

    void OnClickCloseBtn() => Dismiss();

    public void Dismiss() => Show(false);
}
