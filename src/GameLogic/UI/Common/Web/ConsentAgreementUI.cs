namespace GameLogic;

/// <summary>Some editions ask for the player's consent before anything else.</summary>
public sealed partial class ConsentAgreementUI : PanelWindow
{
    static LoginSys Login => LoginSys.Instance;

    public override Button? MainButton => m_btnConsent;

    public override bool IsFixedUI() => true;

    protected override void OnCreate() => m_btnClose.Show(false);

    public void Init() => m_toggleUserPrivacy.SetSilently(Login.IsAgreeUserPrivacy());

    void OnClickYonghuBtn() => Login.LoadUserPrivacy("user");

    void OnClickYinsiBtn() => Login.LoadUserPrivacy("yinsi");

    void OnClickConsentBtn()
    {
        if (Ui.Refuse(!m_toggleUserPrivacy.Value, ID_TIPS_AGREE_USER_AND_PRIVACY_AGREEMENT))
            return;
        Close();
        GameEvent.Get<ILoginUI>().SetAgreeUserPrivacy(true);
        Login.SetAgreeUserPrivacy(true);
        Login.SetIsConsentAgreement(true);
    }

    /// <summary>Who does not agree may leave, or think again.</summary>
    void OnClickCancelBtn()
    {
        var param = new ButtonTipTitleConfirmUIParam
        {
            m_title = Ui.GetText(ID_DY_NOT_CONSENT_AGREEMENT_TITLE),
            m_content = Ui.GetText(ID_DY_NOT_CONSENT_AGREEMENT_CONTENT),
            m_arrBtnIcon =
            [
                UICommonCfg.GetConfirmUIBtnIcon(ConfirmUIBtnIconType.Confirm),
                UICommonCfg.GetConfirmUIBtnIcon(ConfirmUIBtnIconType.Cancle),
            ],
            m_arrBtnName = [Ui.GetText(ID_DY_NOT_CONSENT_AGREEMENT_CONFIRM), Ui.GetText(ID_DY_NOT_CONSENT_AGREEMENT_CANCEL)],
        };
        param.SetClickAction(0, ZylPlatform.QuitGame);
        GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(param);
    }
}
