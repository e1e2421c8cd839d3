using System.Globalization;

namespace GameLogic;

/// <summary>Proves the player's account to the account service, and runs the way back to the login window.</summary>
public sealed class AccountAuthMgr
{
    const uint WaitKey = 1000002;

    AuthAccountObject? m_currObj;
    GameTimer? m_autoTimer;

    /// <summary>Of the latest request: the reply to an older one is not for us.</summary>
    int m_request;

    public string OpenID = "";
    public string AppID { get; private set; } = "";
    public string ChannelExtraParam { get; private set; } = "";
    public AuthAccountObject? CurrAuthAccount => m_currObj;
    public bool IsAuthSuccess => m_currObj is { ret: 0 };

    // ---- requests

    public void RequestAuth(string user, string pwd)
    {
        var url = new HttpRequestUrl(PlatformConfigMgr.Instance.AuthUrl);
        url.AddParam("uuid", user);
        url.AddParam("passwd", pwd);
        url.AddParam("zylgame_uuid", GuidMgr.Instance.ZylGameUUID);
        Send(url);
    }

    /// <summary>With what the platform's own login said.</summary>
    public void RequestAuth(DJsonData jdata)
    {
        var url = new HttpRequestUrl(PlatformConfigMgr.Instance.AuthUrl);
        foreach (string key in jdata.GetDictKeyList() ?? [])
        {
            string value = Convert.ToString(jdata.GetDataByKey<object>(key), CultureInfo.InvariantCulture) ?? "";
            url.AddParam(key, value);
            switch (key)
            {
                case "wx_mg_appid":
                    AppID = value;
                    break;
                case "open_id":
                    OpenID = value;
                    break;
                case "game":
                    ChannelExtraParam = value;
                    break;
                case "isFromAd":
                    MiniGameAuthDefine.IsFromAd = value == "1";
                    break;
            }
        }
        url.AddParam("device_id", DZylLib.GetDeviceID());
        url.AddParam("channel_type", DZylLib.GetChannelName());
        url.AddParam("statistics_name", DZylLib.GetStatisticsName());
        url.AddParam("zylgame_uuid", GuidMgr.Instance.ZylGameUUID);
        url.AddParam("pkg_name", PlatformConfigMgr.Instance.PackageName);
        if (ZylPlatform.IsAndroidPlatform())
            url.AddParam("device_id_type", "imei");
        else if (ZylPlatform.IsIosPlatform())
            url.AddParam("device_id_type", "idfa");
        Send(url);
    }

    /// <summary>Nobody else reads what goes there: it travels over https, or does not leave this machine.</summary>
    internal static bool IsSafe(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme == Uri.UriSchemeHttps || uri.IsLoopback);

    void Send(HttpRequestUrl url)
    {
        int request = ++m_request;
        GameEvent.Get<ICommUI>().ShowWaitUI(WaitKey);
        // the query holds a password or keys, and without a good key wrapping leaves it as it is
        string plain = url.GetParams();
        url.SetParams(RSAHelper.Wrap(plain));
        if (url.GetParams() == plain && !IsSafe(url.UrlFullPath))
        {
            DLogger.Warning("the account service is reached over https only");
            HandleAuthRes(CSMsgResult.NetworkError, "");
            return;
        }
        DHttpRequest.Request(
            url.UrlFullPath,
            (result, text) =>
            {
                if (request == m_request)
                    HandleAuthRes(result, text);
            },
            0,
            false
        );
    }

    // ---- the reply

    void HandleAuthRes(CSMsgResult result, string text)
    {
        GameEvent.Get<ICommUI>().FinWaitUI(WaitKey);
        if (LoginSys.Instance.NeedLogout)
            return;
        if (result != CSMsgResult.NoError)
        {
            Fail(result);
            UISys.Mgr.ShowTipMsg($"{TextConfigMgr.Instance.GetText((TextDefine)20080016)}[{result}]");
            return;
        }
        text = RSAHelper.Unwrap(text);
        m_currObj = ParseAuthResult(text);
        if (!IsAuthSuccess)
        {
            ShowAuthResultError(m_currObj);
            Fail(CSMsgResult.InternalError);
            return;
        }
        GameEvent.Get<ILoginUI>().OnAuthResult(CSMsgResult.NoError, m_currObj);
        GameEvent.Get<ILoginUI>().OnAuthSuccess();
        DZylLib.DealMessage(20, text);
    }

    static void Fail(CSMsgResult result)
    {
        GameEvent.Get<ILoginUI>().OnAuthResult(result, null);
        GameEvent.Get<ILoginUI>().OnAuthFailed();
        DZylLib.DealMessage(23, "");
    }

    public static AuthAccountObject? ParseAuthResult(string text)
    {
        if (DJson.Deserialize(text) is not { IsTableType: true } json)
            return null;
        bool Has(params string[] keys) => Array.TrueForAll(keys, json.ContainsKey);
        try
        {
            if (!Has("ret", "info"))
                return new AuthAccountObject { ret = -2 };
            if (json.GetIntDataByKey("ret") is var ret and not 0)
                return new AuthAccountObject { ret = ret };
            if (!Has("uin", "authtime", "loginkey"))
                return new AuthAccountObject { ret = -3 };
            if (!Has("channelname"))
                return new AuthAccountObject { ret = -4 };
            if (!Has("channeltype"))
                return new AuthAccountObject { ret = -5 };
            return new AuthAccountObject
            {
                uin = unchecked((uint)json.GetInt64DataByKey("uin")),
                authtime = unchecked((uint)json.GetInt64DataByKey("authtime")),
                loginkey = json.GetStringDataByKey("loginkey") ?? "",
                channelname = json.GetStringDataByKey("channelname") ?? "",
                channeltype = json.GetIntDataByKey("channeltype"),
                createtime = uint.TryParse(json.GetDataByKey<object>("createtime") as string, out uint time) ? time : 0,
                isbind = json.TryGetInt("is_bind_guest", out int bound) && bound == 1,
                regionid = json.TryGetInt("regionid", out int region) ? region : 0,
            };
        }
        catch (InvalidCastException)
        {
            return null;
        }
    }

    static void ShowAuthResultError(AuthAccountObject? account)
    {
        const int notKept = 40; // the world's disk is full
        if (account == null)
            UISys.Mgr.ShowTipMsg("auth login failed, Ret:-2");
        else if (account.ret is >= (int)eAuthResult.AccountForbidden and <= (int)eAuthResult.WxTokenExpire)
            UISys.Mgr.ShowTipMsg((TextDefine)(20080023 + account.ret - (int)eAuthResult.AccountForbidden));
        else if (account.ret == notKept)
            UISys.Mgr.ShowTipMsg((TextDefine)notKept);
        else if (account.ret != 0)
            UISys.Mgr.ShowTipMsg((TextDefine)20080027, account.ret);
    }

    // ---- logout

    /// <summary>Keeps the account, for another world.</summary>
    public void LogoutToSelectServer() => Logout(changeAccount: false);

    public void OnPlatformLogout() => Logout(changeAccount: true);

    void Logout(bool changeAccount)
    {
        if (!IsAuthSuccess || GameRuntime.IsSkillEditor)
            return;
        if (GameClient.Instance.IsEntered)
            GameClient.Instance.SendCSMsg(ProtoUtil.BuildCSMsg(new CSActLogoutReq()));
        GameTimerMgr.Instance.DestroyTimer(m_autoTimer);
        m_autoTimer = GameTimerMgr.Instance.CreateUnscaleOnceTimer("Auth auto logout", 0.5f, () => OnLogoutSuccess(changeAccount));
    }

    public void OnLogoutSuccess(bool changeAccount)
    {
        GameClient.Instance.SetWatchReconnect(false);
        GameTimerMgr.Instance.DestroyTimer(m_autoTimer);
        m_autoTimer = null;
        DataCenterSys.Instance.IsLogout = true;
        DataCenterSys.Instance.CleanClientData();
        DZylLib.DealMessage(36, "");
        if (changeAccount)
            DataCenterSys.Instance.CurrAccount.Reset();
        m_currObj = null;
        GameClient.Instance.Shutdown();
        GameEvent.Get<ILoginUI>().OnAuthLogout();
    }
}
