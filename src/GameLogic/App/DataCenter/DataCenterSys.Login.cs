using System.Globalization;

namespace GameLogic;

// The login from a chosen world to the main window.
public sealed partial class DataCenterSys
{
    bool m_isActLoginOver;

    /// <summary>Connects to the selected world.</summary>
    public void StartLoginGame()
    {
        if (DirMgr.GetWorldInfo(DirMgr.SelectWorldId) is not { } world)
            return;
        if (!AuthMgr.IsAuthSuccess)
        {
            DLogger.Fatal("account has not author");
            return;
        }
        if (!world.CanEnter(out string tip))
        {
            UISys.Mgr.ShowTipMsg(tip);
            return;
        }
        var saved = ClientSaveData.Instance.GetSaveData<LoginSaveData>();
        saved.m_lastLoginSvrId = world.world_id;
        saved.Save();
        string key = PlatformConfigMgr.Instance.EncryptKey ?? "";
        GameClient.Instance.SetEncryptKey(GameRuntime.Secret?.FrameKey(key) ?? key);
        ClientConnectWatcher.CheckClientVersion();
        if (GameClient.Instance.IsEntered)
            return;
        DirMgr.LoginWorldId = world.world_id;
        GameClient.Instance.Connect(world.host ?? "", world.port, false);
    }

    public void OnServerConnected(bool isReconnect)
    {
        if (AuthMgr.CurrAuthAccount is not { } account)
            return;
        var request = new CSActLoginReq
        {
            Uin = account.uin,
            LoginKey = account.loginkey,
            AuthTime = (int)account.authtime,
            ChannelName = DZylLib.GetChannelName(),
            Reconnect = (byte)(isReconnect ? 1 : 0),
            SvrID = DirMgr.LoginWorldId,
            BattleVersion = BattleCore.BattleCoreMgr.GetBattleVersion(),
            Version = BaseConfigInfo.Version,
            ChannelID = DZylLib.GetChannelId(),
            DeviceModel = Device.Model,
            DeviceImei = DZylLib.GetDeviceID(),
            CaptainRoleID = ulong.TryParse(
                MiniGameShareInfo.m_inviter_chapterId,
                NumberStyles.None,
                CultureInfo.InvariantCulture,
                out ulong captain
            )
                ? captain
                : 0,
            NetworkType = (byte)GameClient.GetNetworkType(),
            ExtraParam = new CSExtraParam { ChannelParam = AuthMgr.ChannelExtraParam, PlatformType = DPlatform.IsWebGLPlatform() ? 1 : 0 },
        };
        GameClient.Instance.SendCSMsg(ProtoUtil.BuildCSMsg(request), Net.Id<CSActLoginRes>(), HandleActLoginRes, true);
    }

    void HandleActLoginRes(CSMsgResult result, CSPkg? pkg)
    {
        if (ZylUtil.CheckHaveError(result, pkg, typeof(CSActLoginRes)))
            return;
        var reply = (CSActLoginRes)pkg!.Body.Message!;
        if (reply.Result.Ret != 0)
        {
            UISys.Mgr.ShowTipMsg(reply.Result);
            return;
        }
        IsLogout = false;
        GameClient.Instance.Status = GameClientStatus.StatusEnter;
        GameClient.Instance.SetWatchReconnect(true);
        if (DirMgr.GetWorldInfo(DirMgr.LoginWorldId) is { } world)
        {
            DZylLib.DealMessage(1, world.world_id.ToString(CultureInfo.InvariantCulture));
            DZylLib.DealMessage(2, world.name ?? "");
            DEventLogReport.EndEnterServer(GetUserLoginId());
        }
        if (AuthMgr.CurrAuthAccount is { } account)
        {
            m_acctData.m_uin = account.uin;
            m_acctData.m_authtime = account.authtime;
            m_acctData.m_channelname = account.channelname;
            m_acctData.m_channeltype = account.channeltype;
            m_acctData.m_isbind = account.isbind;
        }
        GameClient.Instance.SetSimpleEncKey(reply.SimpleEncKey);

        if (reply.Reconnect != 0)
            UISys.Mgr.ShowTipMsg(TextDefine.ID_ERR_RECONNECT_SUCC); // the server took up the earlier login
        else if (reply.QuickLogin == 1)
            return;
        else if (m_curPlayerData != null)
            LoginShareData.Instance.ReqRoleLogin(reply.UinInfo.RoleID);
        else
        {
            SvrOpenTime = reply.SvrOpenTime;
            GameEvent.Get<ILoginUI>().OnAccountLoginOK(reply.IsHaveRole == 1, reply.UinInfo.RoleID);
        }
    }

    void HandleRoleLoginRes(CSMsgResult result, CSPkg? pkg)
    {
        if (ZylUtil.CheckHaveError(result, pkg, typeof(CSRoleLoginRes)))
            return;
        var reply = (CSRoleLoginRes)((CSRoleLoginRes)pkg!.Body.Message!).Keep();
        if (reply.Result.Ret != 0)
        {
            UISys.Mgr.ShowTipMsg(reply.Result);
            return;
        }
        DEventLogReport.UpdatePlayerInfo(
            reply.UinInfo.Uin.ToString(CultureInfo.InvariantCulture),
            reply.RoleData.BaseData.RoleName,
            DirMgr.LoginWorldId.ToString(CultureInfo.InvariantCulture)
        );
        bool isFirst = m_curPlayerData == null;
        var role = m_curPlayerData ??= new PlayerData();
        ProcessRoleData(reply.RoleData, false);
        var saved = ClientSaveData.Instance.GetSaveData<LoginSaveData>();
        saved.m_lastLoginTime = (int)reply.LastLogoutTime;
        saved.Save();
        RequestFirstData();
        if (isFirst)
            EnterWith(role, reply);
    }

    static void RequestFirstData()
    {
        SmallPkgSys.Instance.OnLoginSucc();
        FriendMgr.Instance.OnLoginData();
        ChatSys.Instance.OnLoginData();
        WelfareDataMgr.Instance.OnLoginData();
        QunYingNetMgr.Instance.SendCardDataReq();
        HeadDataMgr.Instance.OnLoginData();
        ShopDataMgr.Instance.OnLoginData();
        FuncOpenMgr.Instance.ReqFuncOpenData();
        FireworksDataMgr.Instance.OnLoginData();
        YYBActNetMgr.Instance.OnLoginData();
        SnatchTreasureDataMgr.Instance.OnLoginData();
        PetNetMgr.Instance.PetDataReq();
        PetNetMgr.Instance.PetAltarDataReq();
    }

    void EnterWith(PlayerData role, CSRoleLoginRes reply)
    {
        DZylLib.DealMessage(4, role.roleName);
        DZylLib.DealMessage(3, role.roleid.ToString(CultureInfo.InvariantCulture));
        DZylLib.DealMessage(17, PlatformConfigMgr.Instance.PayUrl ?? "");
        DZylLib.DealMessage(12, role.CreateTime.ToString(CultureInfo.InvariantCulture));
        DEventLogReport.EndEnterGameScene(GetUserLoginId());
        DBugly.SetUserID(role.roleid.ToString(CultureInfo.InvariantCulture));
        role.IsMinGameActOn = reply.IsMiniGameActOn == 1;

        string page = reply.RoleData.HaveH5GameData != 0 ? reply.RoleData.H5GameData.Url : "";
        GameEvent
            .Get<ICommUI>()
            .ShowLoadingUI(() =>
            {
                GameEvent.Get<ILoginUI>().CloseCreateRoleUI();
                GameEvent.Get<ILoginUI>().CloseMainLogin();
                if (GuideSys.Instance.HavePassGuide() || page == "")
                {
                    OnLoginComplete();
                    return;
                }
                DWebView.OpenH5GameWebView(page, _ =>
                {
                    DWebView.CloseWebView();
                    OnLoginComplete();
                });
            });
    }

    /// <summary>Opens the main window, or the guide for a new player. Once for each login.</summary>
    public void OnLoginComplete()
    {
        if (m_isActLoginOver)
            return;
        m_isActLoginOver = true;
        if (GuideSys.Instance.HavePassGuide())
        {
            GameEvent.Get<ICommUI>().ShowGameMainUI(() => FuncOpenMgr.Instance.OnceKnown(() => GameEvent.Get<ICommUI>().OnLoadFinish()));
            return;
        }
        WelfareDataMgr.Instance.ForceHideFirstTime = true;
        var entry = ChannelMiniGameEntryDataMgr.Instance.GetCurChannelDisplayMiniGameCfg();
        bool startsWithMiniGame =
            !MiniGameAuthDefine.IsFromAd && entry is { IsMiniGameGuideOn: 1 } && m_curPlayerData?.IsMinGameActOn == true;
        if (startsWithMiniGame)
            ChannelMiniGameSys.Instance.GoToGuideGame(entry!.MiniGameType);
        else
            GuideSys.Instance.GotoGuideChapter();
        DZylLib.DealCustomData(startsWithMiniGame ? "Mini_Game_enter_game" : "Mini_Game_skip");
    }

    /// <summary>The server says goodbye: to our own logout, or because it removes the player.</summary>
    void HandleActLoginOutRes(CSMsgResult result, CSPkg? pkg)
    {
        const int lastReason = TextDefine.ID_ERR_KICKOUT_CODE_END - TextDefine.ID_ERR_KICKOUT_CODE_BEG;
        if (pkg?.Body.Message is not CSActLogoutRes reply)
            return;
        var (reason, text) = (reply.GameReason, reply.GameReasonStr);
        AuthMgr.OnLogoutSuccess(true);
        if (reason == (int)LogoutReason.OwnLogout)
            return;

        var texts = TextConfigMgr.Instance;
        if (reason != 0 || string.IsNullOrEmpty(text))
            text = texts.GetText(TextDefine.ID_ERR_KICKOUT_CODE_BEG + (reason is > 0 and <= lastReason ? reason : 0));
        GameEvent
            .Get<IShopUI>()
            .ShowNotEnoughConfirmUI(
                new NotEnoughConfirmParam
                {
                    m_title = texts.GetText(TextDefine.ID_LABEL_COMM_TIP),
                    m_content = text,
                    BtnText = texts.GetText(TextDefine.ID_LABEL_COMM_CONFIRM),
                    m_confirmCallback = ZylPlatform.QuitGame,
                }
            );
    }
}
