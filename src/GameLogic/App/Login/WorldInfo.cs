namespace GameLogic;

/// <summary>One world of the server directory.</summary>
public sealed class WorldInfo
{
    public const int Open = 2,
        Run = 4,
        New = 8,
        Hot = 16;

    public int id;
    public string? name;
    public string? host;
    public int port;
    public int state;
    public int world_id;
    public uint uin_open_time;
    public string? enter_svr_notice;
    public uint ispingshen;

    public bool Is(int flags) => (state & flags) == flags;

    public bool IsIosPingShen => ispingshen == 1 && DPlatform.IsIosPlatform();
    public bool IsWebGLPingShen => ispingshen == 1 && DPlatform.IsWebGLPlatform();
    public bool IsNotCanShowShop => IsIosPingShen || IsWebGLPingShen && MiniGameLib.IsIosPlatform();

    public bool CanEnter(out string tipsText)
    {
        tipsText = Is(Open | Run)
            ? ""
            : TextConfigMgr.Instance.GetText(Is(Open) ? TextDefine.ID_TIPS_SVR_STATE_MAINTENANCE : TextDefine.ID_TIPS_SVR_STATE_NOT_OPEN);
        return Is(Open | Run);
    }

    public string StateText => TextConfigMgr.Instance.GetText(StateLabel());

    TextDefine StateLabel()
    {
        if (!Is(Open))
            return TextDefine.ID_LABEL_SVR_STATE_NOT_OPEN;
        if (!Is(Run))
            return TextDefine.ID_LABEL_SVR_STATE_MAINTENANCE;
        if (Is(New))
            return TextDefine.ID_LABEL_SVR_STATE_NEW;
        return Is(Hot) ? TextDefine.ID_LABEL_SVR_STATE_HOT : TextDefine.ID_LABEL_SVR_STATE_NORMAL;
    }

    public string StateIconName
    {
        get
        {
            if ((state & (Open | Run)) == 0)
                return "dl_mark_grey";
            if (Is(Hot))
                return "dl_mark_yellow";
            return "dl_mark_green";
        }
    }
}

/// <summary>Neighbouring worlds, shown under one entry of the server list.</summary>
public sealed class ServerAreaData(int areaIdx)
{
    readonly List<WorldInfo> m_listServer = [];

    public int AreaIdx => areaIdx;
    public List<WorldInfo> ListServer => m_listServer;

    public void AddOneServer(WorldInfo server) => m_listServer.Add(server);

    public bool IsWorldInArea(int worldId) => m_listServer.Exists(w => w.world_id == worldId);
}

/// <summary>The account's role in a world.</summary>
public sealed class AccoundLoginInfo(int worldID, int playerLevel, string playerName)
{
    public readonly int m_worldID = worldID;
    public readonly int m_playerLevel = playerLevel;
    public readonly string m_playerName = playerName;
}
