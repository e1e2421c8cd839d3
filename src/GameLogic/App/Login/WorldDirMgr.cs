using System.Globalization;

namespace GameLogic;

/// <summary>The server directory: the worlds, where the account has roles, and which world is chosen.</summary>
public sealed class WorldDirMgr
{
    public enum DirState
    {
        INIT = 0,
        LOADING = 1,
        LOADED = 2,
        FAILED = 3,
    }

    const uint WaitKey = 1000000;

    DirState m_eDirState;
    Listing m_listing = new();
    int m_selectWorldID;
    int m_loginWorld;
    bool m_needRefreshSelect = true;

    /// <summary>All that one reply says. A reply is read whole before it takes the place of the one before.</summary>
    sealed class Listing
    {
        public readonly List<WorldInfo> Worlds = [];
        public readonly SortedDictionary<int, ServerAreaData> Areas = [];
        public readonly List<int> LastVisited = [],
            GrayWorlds = [];
        public Dictionary<int, AccoundLoginInfo> Roles = [];
        public AssetVerInfo GrayVersion = new();
        public bool IsGrayOnly,
            IsTestAccount,
            IsOpenSubscribe = true,
            IsOpenHeadfunc = true;
    }

    public DirState State => m_eDirState;
    public List<WorldInfo> worldList => m_listing.Worlds;
    public List<int> LastVisitWorldIdList => m_listing.LastVisited;

    /// <summary>A test account chooses its world itself.</summary>
    public bool IsWhiteFlag => m_listing.IsTestAccount;
    public bool IsOpenSubscribe
    {
        get => m_listing.IsOpenSubscribe;
        set => m_listing.IsOpenSubscribe = value;
    }
    public bool IsOpenHeadfunc
    {
        get => m_listing.IsOpenHeadfunc;
        set => m_listing.IsOpenHeadfunc = value;
    }

    static uint AccountId => DataCenterSys.Instance.GetUserLoginId();

    // ---- the chosen world

    /// <summary>A world that is not listed changes nothing, yet the windows hear of the attempt.</summary>
    public int SelectWorldId
    {
        get => m_selectWorldID;
        set
        {
            if (m_selectWorldID == value)
                return;
            if (GetWorldInfo(value) != null)
                m_selectWorldID = value;
            DEventLogReport.EndSelectServer(AccountId);
            GameEvent.Get<ILoginUI>().OnCurrDirChanged();
        }
    }

    public int LoginWorldId
    {
        get => m_loginWorld;
        set
        {
            if (m_loginWorld == value || GetWorldInfo(value) is not { } world)
                return;
            m_loginWorld = value;
            DZylLib.DealMessage(1, value.ToString(CultureInfo.InvariantCulture));
            DZylLib.DealMessage(2, world.name ?? "");
        }
    }

    // ---- questions

    public WorldInfo? GetWorldInfo(int worldId) => worldList.Find(w => w.world_id == worldId);

    public AccoundLoginInfo? GetAccoundSvrLoginInfo(int worldID) => m_listing.Roles.GetValueOrDefault(worldID);

    public List<ServerAreaData> GetServerAreaList() => [.. m_listing.Areas.Values];

    public ServerAreaData? GetSvrAreaData(int areaIdx) => m_listing.Areas.GetValueOrDefault(areaIdx);

    public List<WorldInfo> GetAllRecommendSvrInfo() => Display(worldList.Where(w => w.Is(WorldInfo.New)));

    public List<WorldInfo> GetAllHaveRoleDataSvrInfo() => Display(worldList.Where(w => m_listing.Roles.ContainsKey(w.world_id)));

    public AssetVerInfo? CheckNeedGrayUpdate(int worldId) => m_listing.GrayWorlds.Contains(worldId) ? m_listing.GrayVersion : null;

    public bool IsForbidEnterOtherWorld() => m_listing.IsGrayOnly;

    public void ResetDirState() => m_eDirState = DirState.INIT;

    static List<WorldInfo> Display(IEnumerable<WorldInfo> worlds) =>
        [.. worlds.Order(Comparer<WorldInfo>.Create(ServerDisplaySortAlgorithm))];

    /// <summary>New worlds first, then the youngest.</summary>
    public static int ServerDisplaySortAlgorithm(WorldInfo wInfo1, WorldInfo wInfo2) =>
        (wInfo2.Is(WorldInfo.New), wInfo2.world_id).CompareTo((wInfo1.Is(WorldInfo.New), wInfo1.world_id));

    public int GetFirstNewWorldId() => (worldList.Find(w => w.Is(WorldInfo.New)) ?? worldList.LastOrDefault())?.world_id ?? -1;

    public int GetLastVisitWorldId()
    {
        foreach (int id in LastVisitWorldIdList)
            if (m_listing.Roles.ContainsKey(id))
                return id;
        return -1;
    }

    public WorldInfo? GetLastOpenWorldInfo() =>
        worldList.Where(w => w.Is(WorldInfo.New)).MaxBy(w => w.world_id) ?? worldList.MaxBy(w => w.world_id);

    public AssetVerInfo GetCurrGrayDownVerInfo()
    {
        string? address = m_listing.GrayVersion.m_assetUrl;
        DLogger.Warning("start update down version: {0}", address);
        return new AssetVerInfo { m_assetUrl = address, m_updateType = AssetUpdateType.UPDATE_ASSET };
    }

    // ---- loading

    /// <param name="refreshSelect">Choose a world anew, as after each authentication.</param>
    public void LoadDir(bool refreshSelect)
    {
        ResetDirState();
        m_needRefreshSelect |= refreshSelect;
        GameEvent.Get<ICommUI>().ShowWaitUI(WaitKey);
        StartLoadDir();
    }

    public void StartLoadDir()
    {
        DZylLib.DealMessage(34, "");
        DEventLogReport.StartGetServerList(AccountId);
        if (m_eDirState is DirState.LOADING or DirState.LOADED)
            return;
        m_eDirState = DirState.LOADING;

        var url = new HttpRequestUrl(PlatformConfigMgr.Instance.DirUrlPath);
        url.AddParam("channelname", PlatformConfigMgr.Instance.DirChannelName ?? "");
        if (DataCenterSys.Instance.AuthMgr.CurrAuthAccount != null)
            url.AddParam("uin", AccountId.ToString(CultureInfo.InvariantCulture));
        if (ZylPlatform.IsSDKVersion())
        {
            url.AddParam("pid", DZylLib.GetPackageID().ToString(CultureInfo.InvariantCulture));
            url.AddParam("statics_name", DZylLib.GetStatisticsName());
        }
        url.AddParam("IOS", ZylPlatform.IsIosPlatform() ? "1" : "0");
        if (ZylPlatform.IsUseAssetBundle())
        {
            url.AddParam("ver", BaseConfigInfo.Version);
            url.AddParam("haveHotNativeCode", DZylLib.HaveHotNativeCode() ? "1" : "0");
        }
        if (BaseConfigInfo.LocalAreaType == LocalAreaType.TW)
            url.AddParam("isReportOff", BaseConfigInfo.IsReportOff ? "1" : "0");
        url.SetParams(RSAHelper.Wrap(url.GetParams()));
        DHttpRequest.Request(url.UrlFullPath, OnDirLoad, 0, true);
    }

    public void OnDirLoad(CSMsgResult result, string response)
    {
        if (result == CSMsgResult.NoError && ParseDirJson(RSAHelper.Unwrap(response)))
        {
            m_eDirState = DirState.LOADED;
            HandleDirLoad();
            return;
        }
        m_eDirState = DirState.FAILED;
        GameEvent.Get<ICommUI>().FinWaitUI(WaitKey); // it would keep the question out of reach
        if (Game.Me != null)
            return;
        var texts = TextConfigMgr.Instance;
        GameEvent
            .Get<IShopUI>()
            .ShowNotEnoughConfirmUI(
                new NotEnoughConfirmParam
                {
                    m_title = texts.GetText(TextDefine.ID_TITLE_DIR_FAILED),
                    m_content = texts.GetText(TextDefine.ID_LABEL_DIR_FAILED),
                    BtnText = texts.GetText(TextDefine.ID_BTN_DIR_FAILED),
                    m_confirmCallback = () => LoadDir(false),
                }
            );
    }

    void HandleDirLoad()
    {
        if (m_needRefreshSelect)
            RefreshSelection();
        m_needRefreshSelect = false;
        GameEvent.Get<ICommUI>().FinWaitUI(WaitKey);
        GameEvent.Get<ILoginUI>().OnLoadDirResult(CSMsgResult.NoError);
        GameEvent.Get<ILoginUI>().OnLoadDirSuccess();
        DZylLib.DealMessage(35, "");
        DEventLogReport.EndGetServerList(AccountId);
    }

    void RefreshSelection()
    {
        if (m_listing.Roles.Count > 0 || ZylPlatform.IsPcOrEditorPlatform())
        {
            var saved = ClientSaveData.Instance.GetSaveData<LoginSaveData>();
            SelectWorldId = saved.m_lastLoginSvrId != -1 ? saved.m_lastLoginSvrId : GetLastVisitWorldId();
            if (MiniGameLib.IsMiniGame() && saved.m_switchLoginSvrId > 0)
            {
                SelectWorldId = saved.m_switchLoginSvrId;
                saved.m_switchLoginSvrId = -1;
                saved.Save();
            }
            if (GetWorldInfo(m_selectWorldID) != null)
                return;
        }
        if (GetFirstNewWorldId() is var first and not -1)
            SelectWorldId = first;
    }

    // ---- reading a reply

    /// <summary>False, and nothing has changed, when the reply is broken or lists no world.</summary>
    public bool ParseDirJson(string dirJson)
    {
        try
        {
            if (DJson.Deserialize(dirJson) is not { } json || !json.ContainsKey("world_list"))
                return false;
            if (json.GetJsonDataByKey("world_list") is not { } worlds)
            {
                DLogger.Warning("parese world list failed");
                return false;
            }
            var listing = new Listing { IsTestAccount = m_listing.IsTestAccount, Roles = m_listing.Roles };
            ReadWorlds(worlds, listing);
            if (listing.Worlds.Count == 0)
                return false;
            ReadAccount(json, listing);
            ReadGrayRelease(json, listing);
            m_listing = listing;
            return true;
        }
        catch (Exception e) when (e is FormatException or InvalidOperationException or OverflowException or InvalidCastException)
        {
            DLogger.Warning("read server directory failed: {0}", e.Message);
            return false;
        }
    }

    static void ReadWorlds(DJsonData worlds, Listing listing)
    {
        for (int i = 0; i < worlds.ArrayCount; i++)
        {
            if (worlds.GetJsonDataByIndex(i) is not { } entry)
                continue;
            int id = entry.GetIntDataByKey("world_id");
            listing.Worlds.Add(
                new WorldInfo
                {
                    id = id,
                    world_id = id,
                    name = entry.GetStringDataByKey("world_name"),
                    state = ReadState(entry.GetStringDataByKey("state")),
                    host = entry.GetStringDataByKey("conn_ip"),
                    port = entry.GetIntDataByKey("conn_port"),
                    enter_svr_notice = entry.GetStringDataByKey("enter_svr_notice"),
                    uin_open_time = (uint)entry.GetIntDataByKey("uin_open_time"),
                    ispingshen = (uint)entry.GetIntDataByKey("ispingshen"),
                }
            );
        }
        listing.Worlds.SortBy(w => (!w.Is(WorldInfo.Run), !w.Is(WorldInfo.New), w.world_id));

        int span = ParamConfigMgr.Instance.GetIntParam(FuncIdDef.SelectSvrGroupSpan);
        foreach (var world in listing.Worlds)
        {
            int area = world.world_id == 0 || span == 0 ? 1 : (world.world_id - 1) / span + 1;
            if (!listing.Areas.TryGetValue(area, out var data))
                listing.Areas[area] = data = new ServerAreaData(area);
            data.AddOneServer(world);
        }
    }

    static int ReadState(string? words)
    {
        int state = 0;
        foreach (string word in (words ?? "").Split('|'))
            state |= word switch
            {
                "open" => WorldInfo.Open,
                "run" => WorldInfo.Run,
                "new" => WorldInfo.New,
                "hot" => WorldInfo.Hot,
                _ => 0,
            };
        return state;
    }

    static int Number(string? text) => int.Parse(text ?? "", CultureInfo.InvariantCulture);

    static void ReadAccount(DJsonData json, Listing listing)
    {
        if (json.ContainsKey("test_flag"))
            listing.IsTestAccount = json.GetIntDataByKey("test_flag") == 1;
        if (json.GetJsonDataByKey("last_vist_worlds") is { } visited)
            for (int i = 0; i < visited.ArrayCount; i++)
                listing.LastVisited.Add(Number(visited.GetStringDataByIndex(i)));
        if (!json.ContainsKey("role_world_ids"))
            return;

        listing.Roles = [];
        var roles = json.GetJsonDataByKey("role_world_ids");
        for (int i = 0; i < (roles?.ArrayCount ?? 0); i++)
        {
            if (roles!.GetJsonDataByIndex(i) is not { } entry)
                continue;
            int world = Number(entry.GetStringDataByKey("world_id")),
                level = Number(entry.GetStringDataByKey("level"));
            string? name = entry.GetStringDataByKey("role_name");
            bool better = !listing.Roles.TryGetValue(world, out var known) || known.m_playerLevel < level;
            if (better && !string.IsNullOrEmpty(name))
                listing.Roles[world] = new AccoundLoginInfo(world, level, name);
        }
    }

    static void ReadGrayRelease(DJsonData json, Listing listing)
    {
        if (json.GetJsonDataByKey("gray_world") is { } gray)
            for (int i = 0; i < gray.ArrayCount; i++)
                listing.GrayWorlds.Add(gray.GetIntDataByIndex(i));
        if (json.ContainsKey("gray_update"))
        {
            if (json.GetJsonDataByKey("gray_update") is not { } update)
                throw new FormatException("gray_update is no object");
            listing.GrayVersion = AssetVerInfo.Read(update);
            listing.IsGrayOnly = json.ContainsKey("ban_enter_other") && json.GetIntDataByKey("ban_enter_other") == 1;
        }
        listing.IsOpenSubscribe = !json.ContainsKey("is_open_subscribe") || json.GetIntDataByKey("is_open_subscribe") == 1;
        listing.IsOpenHeadfunc = !json.ContainsKey("is_open_headfunc") || json.GetIntDataByKey("is_open_headfunc") == 1;
    }
}
