using System.Collections;

namespace GameLogic;

/// <summary>Answers the platform's callbacks and the login window's events: notices, directory, privacy, quitting.</summary>
public sealed class LoginSys : Singleton<LoginSys>
{
    const float RefreshSeconds = 120;

    readonly CommFlagSaveData m_saveData = ClientSaveData.Instance.GetSaveData<CommFlagSaveData>();
    GameTimer? m_refreshSvrTimer;

    public bool NeedLogout { get; private set; }

    public LoginSys()
    {
        GameEvent.AddListener(ILoginUI_Event.OnAuthSuccess, OnAuthSuccess);
        GameEvent.AddListener(ILoginUI_Event.OnAuthFailed, OnAuthFailed);
        GameEvent.AddListener(ILoginUI_Event.OnAuthLogout, StopRefresh);
        GameEvent.AddListener(ILoginUI_Event.OnAccountLoginOK, OnActLoginOK);
        SDKCallback.LoginSuccessAction += OnSDKLoginSuccess;
        SDKCallback.LoginCancelAction += OnSDKLoginCancel;
        SDKCallback.GameLogoutAction += OnGameLogout;
        SDKCallback.ExitAction += OnExit;
        SDKCallback.BackBtnClickAction += BackBtnOnClick;
        SDKCallback.UpgradeAction += () => DZylLib.DealMessage(22, "");
        SDKCallback.UpgradeSucAction += () => DZylLib.DealMessage(33, "");
    }

    static AccountAuthMgr AuthMgr => DataCenterSys.Instance.AuthMgr;
    static uint AccountId => DataCenterSys.Instance.GetUserLoginId();

    // ---- authentication

    void OnSDKLoginSuccess(string msg)
    {
        NeedLogout = false;
        try
        {
            AuthMgr.RequestAuth(DJson.Deserialize(msg) ?? throw new FormatException("no JSON"));
        }
        catch (Exception e)
        {
            // the text holds login keys: neither log nor report may show it
            DLogger.Warning("解析SDKauth失败:{0} {1}", msg.Length, e.Message);
            DBugly.ReportException("AuthFailed", e.Message, e.StackTrace ?? "");
        }
    }

    void OnSDKLoginCancel(string msg)
    {
        if (MiniGameLib.IsMiniGame())
            GameEvent.Get<ICommUI>().RemoveAsyncWaitRecord("account success");
        UISys.Mgr.ShowTipMsg(TextDefine.ID_TIPS_PLATFORM_AUTH_FAIL, msg);
        StopRefresh();
    }

    void OnAuthSuccess()
    {
        if (IsFirstOpenUserPrivacy() && CheckNeedUserPrivacy())
            LoadUserPrivacy("user");
        else if (!MiniGameLib.IsMiniGame())
            LoadNotify();
        DataCenterSys.Instance.DirMgr.LoadDir(true);
        StopRefresh();
        m_refreshSvrTimer = GameTimerMgr.Instance.CreateLoopTimer("loginSys", RefreshSeconds, () =>
            DataCenterSys.Instance.DirMgr.LoadDir(false)
        );
    }

    void OnAuthFailed()
    {
        StopRefresh();
        CoroutineMgr.Instance.StartGlobalCoroutine("OnAuthFailed", NotifyLater());
    }

    IEnumerator NotifyLater()
    {
        yield return Later.Seconds(4);
        LoadNotify();
    }

    void StopRefresh()
    {
        GameTimerMgr.Instance.DestroyTimer(m_refreshSvrTimer);
        m_refreshSvrTimer = null;
    }

    void OnActLoginOK(bool haveRole, ulong roleID)
    {
        const byte maleBody = (byte)RoleBodyType.ROLE_BODY_MALE;
        StopRefresh();
        if (haveRole)
        {
            DEventLogReport.RoleLoginDir(AccountId);
            LoginShareData.Instance.ReqRoleLogin(roleID);
            return;
        }
        DEventLogReport.StartCreateRole(AccountId);
        if (ParamConfigMgr.Instance.GetIntParam(FuncIdDef.AutoCreateRoleParam) < 1 || !MiniGameLib.IsMiniGame())
        {
            GameEvent.Get<ILoginUI>().ShowCreateRoleUI();
            return;
        }
        LoginShareData.Instance.ReqRandomName(maleBody, (error, name) =>
        {
            if (error != 0)
                GameEvent.Get<ILoginUI>().ShowCreateRoleUI();
            else
                LoginShareData.Instance.RequestCreate(maleBody, name);
        });
    }

    // ---- privacy

    public bool IsFirstOpenUserPrivacy() => !MiniGameLib.IsMiniGame() && m_saveData.Login_IsFirstOpenUserPrivacy == 0;

    public void SetFirstOpenUserPrivacy(bool state) => Save(ref m_saveData.Login_IsFirstOpenUserPrivacy, !state);

    public bool IsAgreeUserPrivacy() => m_saveData.Login_SetAgreeUserPrivacy == 1;

    public void SetAgreeUserPrivacy(bool state) => Save(ref m_saveData.Login_SetAgreeUserPrivacy, state);

    public bool IsConsentAgreement() => m_saveData.Login_IsConsentAgreement == 1;

    public void SetIsConsentAgreement(bool state) => Save(ref m_saveData.Login_IsConsentAgreement, state);

    void Save(ref int flag, bool on)
    {
        flag = on ? 1 : 0;
        m_saveData.Save();
    }

    public bool CheckNeedUserPrivacy()
    {
        string setting = DZylLib.GetSdkCfg("IsShowPrivacy");
        return setting != ""
            ? int.TryParse(setting, out int value) && value == 1
            : ZylPlatform.IsIosPlatform() || ZylPlatform.IsPcOrEditorPlatform() || ZylPlatform.IsSDKVersion();
    }

    // ---- texts of the operator's services

    public void LoadUserPrivacy(string openType)
    {
        var url = new HttpRequestUrl(PlatformConfigMgr.Instance.UserPrivacyPath);
        url.AddParam("openType", openType);
        url.AddParam("channelname", PlatformConfigMgr.Instance.DirChannelName ?? "");
        url.AddParam("statics_name", DZylLib.GetStatisticsName());
        Request(url, json =>
        {
            string content = json.GetStringDataByKey(MiniGameLib.IsMiniGame() ? "content" : "content_url") ?? "";
            if (content != "")
                GameEvent.Get<ILoginUI>().ShowUserPrivacyUI(json.GetStringDataByKey("title") ?? "", content);
        });
    }

    /// <param name="asked">The player wants to read it. By itself a notice
    /// comes once, and not before a new player has seen anything else.</param>
    public void LoadNotify(bool asked = false)
    {
        var url = new HttpRequestUrl(PlatformConfigMgr.Instance.NoticeUrl);
        url.AddParam("cid", DZylLib.GetStatisticsName());
        url.AddParam("ver", BaseConfigInfo.Version);
        url.AddParam("channelname", PlatformConfigMgr.Instance.DirChannelName ?? "");
        Request(url, json =>
        {
            if (json.GetJsonDataByKey("list")?.GetJsonDataByIndex(0) is not { } first)
                return;
            string content = first.GetStringDataByKey(MiniGameLib.IsMiniGame() ? "descTxt" : "url") ?? "";
            string title = first.GetStringDataByKey("title") ?? "",
                last = m_saveData.Login_LastNotice;
            if (last != title)
            {
                m_saveData.Login_LastNotice = title;
                m_saveData.Save();
            }
            if (asked || last != "" && last != title)
                GameEvent.Get<ILoginUI>().ShowNotifyUI(title, content);
        });
    }

    static void Request(HttpRequestUrl url, Action<DJsonData> show)
    {
        url.SetParams(RSAHelper.Wrap(url.GetParams()));
        DHttpRequest.Request(
            url.UrlFullPath,
            (result, response) =>
            {
                if (result == CSMsgResult.NoError && DJson.Deserialize(RSAHelper.Unwrap(response)) is { } json)
                    show(json);
            },
            0,
            false
        );
    }

    public void RequestServerStopReason(int worldId)
    {
        var url = new HttpRequestUrl(PlatformConfigMgr.Instance.StopReasonPath);
        url.AddParam("worldid", worldId.ToString(System.Globalization.CultureInfo.InvariantCulture));
        DHttpRequest.Request(
            url.UrlFullPath,
            (result, response) =>
            {
                var json = result == CSMsgResult.NoError ? DJson.Deserialize(response) : null;
                if (json == null)
                    UISys.Mgr.ShowTipMsg(TextDefine.ID_TEXT_SELECT_SERVER_DOWN);
                else
                    UISys.Mgr.ShowTipMsg(json.GetStringDataByKey("stop_reason") ?? "");
            },
            0,
            false
        );
    }

    // ---- leaving

    void OnGameLogout()
    {
        NeedLogout = true;
        AuthMgr.OnPlatformLogout();
        StopRefresh();
    }

    public void BackBtnOnClick()
    {
        var top = UISys.Mgr.GetWindowInUse();
        if (top?.IsSpecUI() == true || ZylPlatform.IsPcOrEditorPlatform() && top?.Back() == true)
            return;
        if (ZylPlatform.IsSDKVersion())
            DZylLib.ExitGame();
        else
            OnExit(true);
    }

    public void OnExit(bool showGameExit)
    {
        if (!showGameExit)
        {
            DoQuit();
            return;
        }
        var texts = TextConfigMgr.Instance;
        GameEvent
            .Get<IShopUI>()
            .ShowNotEnoughConfirmUI(
                new NotEnoughConfirmParam
                {
                    m_title = texts.GetText(TextDefine.ID_LABEL_COMM_TIP),
                    m_content = texts.GetText(TextDefine.ID_LABEL_LOGIN_EXIT_GAME),
                    BtnText = texts.GetText(TextDefine.ID_LABEL_COMM_CONFIRM),
                    m_confirmCallback = DoQuit,
                }
            );
    }

    /// <summary>Tells the server first. Whatever it answers, or if it does not, the game ends.</summary>
    public void DoQuit()
    {
        if (!GameClient.Instance.IsEntered)
        {
            ZylPlatform.QuitGame();
            return;
        }
        GameClient.Instance.SendCSMsg(
            ProtoUtil.BuildCSMsg(new CSActLogoutReq()),
            Net.Id<CSActLogoutRes>(),
            (_, _) =>
            {
                GameClient.Instance.Shutdown();
                ZylPlatform.QuitGame();
            },
            true
        );
    }
}
