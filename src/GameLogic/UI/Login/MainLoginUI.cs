namespace GameLogic;

/// <summary>The first screen: proves who the player is, shows the chosen world and enters it.</summary>
public sealed partial class MainLoginUI : UIWindow
{
    const float AutoLoginAfter = 0.2f;

    GameTimer? m_autoLoginTimer;
    bool m_agreedUserPrivcy;

    static DataCenterSys Data => DataCenterSys.Instance;
    static bool NeedsConsent => DZylLib.NeedShowUserPrivcy() || LoginSys.Instance.CheckNeedUserPrivacy();

    static bool IsMasked(FuncMaskIdDef what) => FuncMaskConfigMgr.Instance.GetFuncMaskState(what);

    public override bool IsFixedUI() => true;

    /// <summary>What lies over the title goes first.</summary>
    public override bool Back()
    {
        if (m_notifyWidget.Visible)
            m_notifyWidget.Dismiss();
        else if (m_accountLogin.Visible)
            m_accountLogin.Dismiss();
        else
            return base.Back();
        return true;
    }

    protected override void RegisterEvent()
    {
        On(ILoginUI_Event.OnLoadDirSuccess, OnLoadDirSuccess);
        RefreshOn(ILoginUI_Event.OnCurrDirChanged);
        On(ILoginUI_Event.OnAuthFailed, () =>
        {
            if (!DZylLib.IsSDKVersion())
                m_accountLogin.Show(true);
        });
        On(ILoginUI_Event.OnAuthLogout, OnAuthLogout);
        On(ILoginUI_Event.ShowNotifyUI, ShowNotify);
        On(ILoginUI_Event.ShowUserPrivacyUI, ShowPrivacy);
        On(ILoginUI_Event.SetAgreeUserPrivacy, SetAgree);
    }

    protected override void OnCreate()
    {
        m_imgLogo.Show(UIReleaseTextureHelper.SetReleaseLogo(m_imgLogo, UIReleaseTextureHelper.LOGO_TEXTURE_NAME, true, true));
        m_imgLogo.Kind = ImageKind.Simple;
        m_imgBg.Show(UIReleaseTextureHelper.SetReleaseLogo(m_imgBg, UIReleaseTextureHelper.LOGIN_TEXTURE_NAME, false, true));
        m_textVersion.Set(BaseConfigInfo.Version == "" ? "null" : BaseConfigInfo.Version);
        m_richTextBottom.Set(ID_LABEL_LOGIN_BOTTOM_ANNOTATION_PARTNER_A);
        m_btnSwitchAccount.Show((DZylLib.SupportSwitchAccount() || !DZylLib.IsSDKVersion()) && !IsMasked(FuncMaskIdDef.LoginAccount));
        m_btnNotify.Show(!IsMasked(FuncMaskIdDef.LoginNotify));
        if (IsMasked(FuncMaskIdDef.LoadingTitle))
            m_imgLogo.Show(false);
        m_richTextBottom.Show(!IsMasked(FuncMaskIdDef.LoadingBanHao));

        bool needed = NeedsConsent;
        SetAgree(!needed || LoginSys.Instance.IsAgreeUserPrivacy());
        m_toggleUserPrivacy.Node.Parent!.Show(needed);
        m_toggleUserPrivacy.Changed.Add(OnToggleUserPrivacyChange);
        UiMotion.Breathe(m_btnStart.Node);
        if (!GameClient.Instance.IsEntered && !Data.IsLogout)
            m_autoLoginTimer = GameTimerMgr.Instance.CreateOnceTimer("auto login", AutoLoginAfter, OnAutoLogin);
    }

    protected override void OnVisible()
    {
        Drift(m_tfEffectBg, Mood.Petals);
        AudioSys.GameMgr.PlayWantedBgm(SysMusicID.Login);
    }

    /// <summary>The world line.</summary>
    public override void Refresh()
    {
        var world = Data.DirMgr.GetWorldInfo(Data.DirMgr.SelectWorldId);
        m_textSrvName.Set(world?.name ?? "");
        m_textSrvState.Set(world?.StateText ?? "");
        m_imgSrvState.Set(world?.StateIconName ?? "");
        m_btnAgeTips.Show(
            world is { IsIosPingShen: false }
                && BaseConfigInfo.LocalAreaType is not (LocalAreaType.TW or LocalAreaType.US)
                && !IsMasked(FuncMaskIdDef.LoadingAgeTip)
        );
    }

    // ---- logging in
    void OnAutoLogin()
    {
        GameTimerMgr.Instance.DestroyTimer(m_autoLoginTimer);
        m_autoLoginTimer = null;
        if (!Data.AuthMgr.IsAuthSuccess)
        {
            Authenticate();
            return;
        }
        if (Data.DirMgr.GetWorldInfo(Data.DirMgr.SelectWorldId) is not { } world)
            return;
        if (OtherVersion(world.world_id) is { } version)
            AskForVersion(version, Data.DirMgr.CheckNeedGrayUpdate(world.world_id) != null);
        else if (!world.Is(WorldInfo.Run))
            LoginSys.Instance.RequestServerStopReason(world.world_id);
        else if (
            world.uin_open_time != 0
            && Data.DirMgr.GetAccoundSvrLoginInfo(world.world_id) == null
            && DateTimeOffset.UtcNow.ToUnixTimeSeconds() > world.uin_open_time
        )
            AdviseNewest(world);
        else
            Data.StartLoginGame();
    }

    void Authenticate()
    {
        if (DZylLib.IsSDKVersion())
        {
            DZylLib.Login();
            DEventLogReport.StartLoginSdk();
            return;
        }
        var saved = ClientSaveData.Instance.GetSaveData<QuickAuthSaveData>();
        if (string.IsNullOrEmpty(saved.m_uuid) || saved.IsPwdLost)
            m_accountLogin.Show(true);
        else
            Data.AuthMgr.RequestAuth(saved.m_uuid, saved.m_pwd ?? "");
    }

    /// <summary>Some worlds try the next version first, and who plays that may be kept from all others.</summary>
    static AssetVerInfo? OtherVersion(int world)
    {
        if (Data.DirMgr.CheckNeedGrayUpdate(world) is { } next)
            return next.m_updateType == AssetUpdateType.UPDATE_NONE ? null : next;
        return Data.DirMgr.IsForbidEnterOtherWorld() ? Data.DirMgr.GetCurrGrayDownVerInfo() : null;
    }

    /// <summary>A new program lies at its own address; new content comes with the next start.</summary>
    static void AskForVersion(AssetVerInfo version, bool newer)
    {
        if (version.m_updateType == AssetUpdateType.UPDATE_ERROR)
        {
            UISys.Mgr.ShowTipMsg(version.m_err ?? "");
            return;
        }
        GameEvent
            .Get<IShopUI>()
            .ShowNotEnoughConfirmUI(
                new()
                {
                    m_title = Ui.GetText(ID_LABEL_COMM_TIP),
                    m_content = Ui.GetText(newer ? ID_TIPS_GRAY_UPDATE_CONTENT : ID_TIPS_GRAY_UPDATE_OLD_CONTENT),
                    BtnText = Ui.GetText(ID_LABEL_COMM_CONFIRM),
                    m_confirmCallback = () =>
                    {
                        DLogger.Warning("start gray version: {0}", version.m_assetUrl);
                        if (!string.IsNullOrEmpty(version.m_progUrl))
                        {
                            Ui.OpenLink(version.m_progUrl);
                            return;
                        }
                        TavexStartParamData.StartWith(version);
                        DZylLib.RestartApp();
                    },
                }
            );
    }

    /// <summary>This world has been open for long; the player is asked whether a new one is better.</summary>
    static void AdviseNewest(WorldInfo world)
    {
        var param = new ButtonTipTitleConfirmUIParam
        {
            m_title = Ui.GetText(ID_LABEL_LOGIN_OLD_SVR_CONFIRM_TITLE),
            m_content = world.enter_svr_notice,
        };
        param.SetButtonInfo(0, Ui.GetText(ID_LABEL_LOGIN_OLD_SVR_CONFIRM_TRUE_BTN), "", () =>
            Data.DirMgr.SelectWorldId = Data.DirMgr.GetLastOpenWorldInfo()?.world_id ?? world.world_id
        );
        param.SetButtonInfo(1, Ui.GetText(ID_LABEL_LOGIN_OLD_SVR_CONFIRM_FALSE_BTN), "", () => { });
        param.m_arrBtnIcon[0] = UICommonCfg.GetConfirmUIBtnIcon(ConfirmUIBtnIconType.Confirm);
        param.m_arrBtnIcon[1] = UICommonCfg.GetConfirmUIBtnIcon(ConfirmUIBtnIconType.Cancle);
        GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(param);
    }

    void OnClickStartBtn()
    {
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundLoginStartGame);
        if (Ui.Refuse(NeedsConsent && !m_agreedUserPrivcy, ID_TIPS_AGREE_USER_AND_PRIVACY_AGREEMENT))
            return;
        DEventLogReport.ClickEnterGame();
        OnAutoLogin();
    }

    void OnClickSwitchAccountBtn()
    {
        if (Data.AuthMgr.IsAuthSuccess && DZylLib.IsSDKVersion())
            DZylLib.GameToPlatformLogout();
        else if (Data.AuthMgr.IsAuthSuccess)
            Data.AuthMgr.OnPlatformLogout();
        else if (DZylLib.IsSDKVersion())
            DZylLib.Login();
        else
            m_accountLogin.Show(true);
    }

    void OnLoadDirSuccess()
    {
        Refresh();
        m_btnSelectSrv.Show(true);
    }

    void OnAuthLogout()
    {
        m_btnSelectSrv.Show(false);
        if (!DZylLib.IsSDKVersion() && !m_notifyWidget.Visible)
            m_accountLogin.Show(true);
    }

    void OnClickSelectSrvBtn() => Ui.Open<ServerSelectorUI>();

    // ---- notices and consent
    void OnClickNotifyBtn()
    {
        if (!m_accountLogin.Visible)
            LoginSys.Instance.LoadNotify(asked: true);
    }

    void ShowNotify(string title, string content)
    {
        if (m_accountLogin.Visible)
            return;
        m_notifyWidget.Show(true);
        m_notifyWidget.Init(title, content);
    }

    void ShowPrivacy(string title, string content)
    {
        if (!m_accountLogin.Visible && !m_notifyWidget.Visible)
            Ui.Open<UserPrivacyUI>(window => window.Init(title, content));
    }

    void OnClickAgeTipsBtn() => Ui.Open<AgeTipsUI>();

    void OnClickYonghuBtn() => ShowPrivacyPage("user");

    void OnClickYinsiBtn() => ShowPrivacyPage("yinsi");

    static void ShowPrivacyPage(string page)
    {
        if (DZylLib.NeedShowUserPrivcy())
            DZylLib.ShowUserPrivcyView(page);
        else if (LoginSys.Instance.CheckNeedUserPrivacy())
            LoginSys.Instance.LoadUserPrivacy(page);
    }

    void OnToggleUserPrivacyChange(bool isOn)
    {
        m_agreedUserPrivcy = isOn;
        if (isOn)
            DEventLogReport.ClickUser();
        LoginSys.Instance.SetAgreeUserPrivacy(isOn);
    }

    void SetAgree(bool agree)
    {
        m_agreedUserPrivcy = agree;
        m_toggleUserPrivacy.SetSilently(agree);
    }

    protected override void OnDestroy()
    {
        GameTimerMgr.Instance.DestroyTimer(m_autoLoginTimer);
        DWebView.CloseWebView();
    }
}
