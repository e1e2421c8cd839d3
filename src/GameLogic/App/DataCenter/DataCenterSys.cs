namespace GameLogic;

/// <summary>Holds the logged-in role and the feature modules, and hears the pushes that concern the role as a whole.</summary>
public sealed partial class DataCenterSys : BaseLogicSys<DataCenterSys>
{
    readonly List<IDataCenterModule> m_listModule = [];
    readonly AccountData m_acctData = new();
    PlayerData? m_curPlayerData;

    public WorldDirMgr DirMgr { get; } = new();
    public AccountAuthMgr AuthMgr { get; } = new();
    public ChargeMgr ChargeMgr { get; } = new();
    public AccountData CurrAccount => m_acctData;
    public PlayerData? CurPlayerData => m_curPlayerData;
    public IReadOnlyList<IDataCenterModule> Modules => m_listModule;
    public uint SvrOpenTime { get; set; }

    /// <summary>The login window clears it when it has started the game by itself.</summary>
    public bool IsNeedAutoLogin { get; set; } = true;

    /// <summary>Logged out by the player: no automatic login until he asks for one.</summary>
    public bool IsLogout { get; set; }

    public uint GetUserLoginId() => AuthMgr.CurrAuthAccount?.uin ?? 0;

    public override bool OnInit()
    {
        RegisterPushes();
        foreach (var module in AllModules())
            InitModule(module);
        ClientGm.Instance.Init();
        UICommonCfg.Init();
        AchieveNetMgr.Instance.RegCmdHandle();
        SettingNetMgr.Instance.RegCmdHandle();
        AdDataMgr.Instance.Init();
        ShareDataMgr.Instance.Init();
        DZylLib.DealMessage(31, "");
        _ = LevelNetMsgMgr.Instance;
        if (GameRuntime.IsSkillEditor)
        {
            m_curPlayerData = new PlayerData();
            m_curPlayerData.InitAttrForEditor();
        }
        return true;
    }

    public override void OnUpdate()
    {
        GameClient.Instance.OnUpdate();
        for (int i = 0; i < m_listModule.Count && m_curPlayerData != null; i++)
            Guard.Call(m_listModule[i], static m => m.OnUpdate());
    }

    public override void OnDestroy() => GameClient.Instance.Destroy();

    public void InitModule(IDataCenterModule module)
    {
        if (m_listModule.Contains(module))
            return;
        m_listModule.Add(module);
        Guard.Call(module, static m => m.Init());
    }

    // ---- pushes

    /// <summary>Hears a message that has a meaning only while a role is logged in.</summary>
    void OnRole<M>(Action<PlayerData, M> apply)
        where M : class, IMessage<M>, new() =>
        Net.On<M>(message =>
        {
            if (m_curPlayerData is { } role)
                apply(role, message);
        });

    void RegisterPushes()
    {
        var client = GameClient.Instance;
        client.RegCmdHandle(Net.Id<CSRoleLoginRes>(), HandleRoleLoginRes);
        client.RegCmdHandle(Net.Id<CSActLogoutRes>(), HandleActLoginOutRes);
        client.RegCmdHandle(Net.Id<CSNotifyActivityOpenConfig>(), ActivityDataMgr.Instance.OnActivityOpenConfig);

        Net.On<CSNotifyRoleDataDirty>(m =>
        {
            ProcessRoleData(m.RoleData, true);
            GameEvent.Get<IShopUI>().OnRoleDataChange();
        });
        Net.On<CSChargeDataRes>(ShopDataMgr.Instance.UpdateChargeData);
        Net.On<CSNotifySvrTime>(m => TimeUtil.SetServerTime(m.SvrTime, m.tz_minuteswest));
        Net.On<CSBroadcastNotifyRes>(HandleNotifyWorldTip);
        Net.On<CSBootyNotifyRes>(m =>
        {
            if (m.BootyList.AwardItemCnt > 0)
                GameEvent.Get<ICommUI>().ShowGetRewardUI(m.BootyList, false, false, AdType.AD_TYPE_SIGN);
        });

        OnRole<CSNotifyWuXueData>(
            (role, m) =>
            {
                role.WuXueData.UpdateWuXueData(m);
                GameEvent.Get<IWuXueUI>().UpdateWuXueData();
            }
        );
        OnRole<CSPetEntryDataNotify>(
            (role, m) =>
            {
                role.UpdatePetData(m.PetEntry);
                GameEvent.Get<IPetUI>().UpdatePetData();
            }
        );
        OnRole<CSFashionYuanfenData>(
            (role, m) =>
            {
                role.FashionData.UpdateFashionYuanFen(m);
                GameEvent.Get<IFashionUI>().UpdateFashionYuanFenData();
            }
        );
        OnRole<CSNotifyDuoBaoActPlayerData>(
            (role, m) =>
            {
                role.UpdateDuoBaoTicket(m.DuoBaoTicket);
                role.UpdateDuoBaoPoint(m.DuoBaoPoint);
                SnatchTreasureDataMgr.Instance.UpdateActPlayerData(m);
            }
        );
        OnRole<CSNotifyKvAttrData>((role, m) => role.UpdateShowAttrData(m.KvAttrData));
        OnRole<CSNotifyEquipQiHun>((role, m) => role.UpdateQiHun(m.EquipQiHun));
        OnRole<CSNotifyPlayerSuiJiaoYin>((role, m) => role.UpdateSuiJiaoYin(m.SuiJiaoYin));
        OnRole<CSNotifyQiYuanZhenQi>((role, m) => role.UpdateQiYuanZhenQi(m.QiYuanZhenQi));
        OnRole<CSNotifyQiHunZhenQi>((role, m) => role.UpdateQiHunZhenQi(m.QiHunZhenQi));
        OnRole<CSNotifyLongHunLongShi>((role, m) => role.UpdateLongShi(m.LongShi));
        OnRole<CSNotifyFeedbackTicketData>((role, m) => role.UpdateFeedBackTicket(m.FeedbackTicket));
        OnRole<CSNotifyJiangHuActData>((role, m) => role.UpdateJiangHuActData(m.TreasureScore));
        OnRole<CSMHZBNotifyMHZBMoneyData>((role, m) => role.UpdateMHZBMoney(m));
        OnRole<CSNotifyBianShenStoneScore>((role, m) => role.UpdateBianShenStoneScore(m));
    }

    static void HandleNotifyWorldTip(CSBroadcastNotifyRes m)
    {
        if (string.IsNullOrEmpty(m.Msg))
            return;
        if (m.Type == (byte)BroadcastType.WorldBoss)
            WorldBossDataMgr.Instance.HandBossEvent(m);
        GameEvent.Get<ICommUI>().ShowGameWorldTip(m);
    }

    /// <summary>Applies those blocks of the role's data that came along.</summary>
    public void ProcessRoleData(CSRoleData roleData, bool isDirty)
    {
        if (m_curPlayerData is not { } role)
            return;
        if (roleData.HaveBaseData != 0)
            role.UpdateRoleBaseData(roleData.BaseData, isDirty);
        if (roleData.HaveBagData != 0)
            role.UpdateBagItemData(roleData.BagData, !isDirty);
        if (roleData.HaveEquipData != 0)
            role.UpdataEquipData(roleData.EquipData);
        if (roleData.HaveLevelData != 0)
            role.UpdataLevelData(roleData.LevelData);
        if (roleData.HaveBuyBoxData != 0)
            ShopDataMgr.Instance.UpdateBuyBoxData(roleData.BuyBoxData);
        if (roleData.HaveGuaJiData != 0)
            GuaJiDataMgr.Instance.UpdateGuaJiData(roleData.GuaJiData);
        if (roleData.HaveAttrData != 0)
            role.SetAttrData(roleData.AttrData);
        if (roleData.HaveKvAttrData != 0)
        {
            role.UpdateAttrData(roleData.KvAttrData);
            role.UpdateShowAttrData(roleData.KvAttrData);
        }
        if (roleData.HaveFashionData != 0)
        {
            role.UpdateFashionData(roleData.FashionData);
            GameEvent.Get<IFashionUI>().UpdateFashionData();
        }
        if (roleData.HaveBagData != 0 || roleData.HaveEquipData != 0)
            GameEvent.Get<IActorLogicEvent>().OnMainPlayerEquipChange();
    }

    // ---- logout

    /// <summary>Forgets the role and everything of it, and shows the login window.</summary>
    public void CleanClientData()
    {
        if (BattleSys.Instance.IsInBattle())
            BattleSys.Instance.LeaveBattle(false, null);
        MiniBattleSys.Instance.LeaveBattle();
        if (m_curPlayerData != null)
            ForgetRole();
        GameEvent.Get<ILoginUI>().ShowMainLogin();
        DEventLogReport.UpdatePlayerInfo("", "", "");
    }

    void ForgetRole()
    {
        UISys.Mgr.CloseAllWindow(true);
        foreach (var module in m_listModule)
            Guard.Call(module, static m => m.OnRoleLogout());
        GameApp.Instance.RoleLogout();
        foreach (var forget in StoresOutsideTheModules())
            Guard.Call(forget, "logout");
        PerRole.Drop();
        m_curPlayerData = null;
        m_isActLoginOver = false;
    }

    static Action[] StoresOutsideTheModules() =>
        [
            SaoDangDataMgr.Instance.OnRoleLogout,
            GuaJiDataMgr.Instance.OnRoleLogout,
            ActivityDataMgr.Instance.OnRoleLogout,
            ImageLoaderMgr.Instance.ClearData,
            ShareDataMgr.Instance.OnRoleLogout,
        ];
}
