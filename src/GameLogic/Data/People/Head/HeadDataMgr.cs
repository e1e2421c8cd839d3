using static GameLogic.HeadUIType;

namespace GameLogic;

/// <summary>Portraits, frames, chat bubbles and titles: which there are, which the role has, wears and could unlock.</summary>
public sealed class HeadDataMgr : BaseLogicSys<HeadDataMgr>
{
    sealed class State
    {
        public readonly KeyedList<ulong, PlayerHeadItemParam> Icons = New(),
            Photos = New(),
            Frames = New(),
            Bubbles = New(),
            Titles = New();

        /// <summary>What is worn. Null until the player has looked at his portraits.</summary>
        public CSGetHeadInfoRes? Info;
        public uint WornTitle;
        public RoleBodyType IconsFor;

        static KeyedList<ulong, PlayerHeadItemParam> New() => new(item => item.m_id);
    }

    static State Current => PerRole<State>.Now;
    static HeadConfigMgr Tables => HeadConfigMgr.Instance;
    static IHeadSettingUI UI => GameEvent.Get<IHeadSettingUI>();
    static RoleBodyType Body => Game.Me?.BodyType ?? 0;

    // ---- what there is

    public void OnLoginData()
    {
        LoadHeadCfg();
        LoadHeadFrameCfg();
        LoadChatIconCfg();
        LoadRoleTitleCfg();
    }

    public void UpdateHeadCfg() => LoadHeadCfg();

    /// <summary>Portraits belong to a body; some to every one.</summary>
    public void LoadHeadCfg()
    {
        Current.IconsFor = Body;
        Current.Icons.Update(
            true,
            Tables
                .DicHeadCfg.RawList.Where(row =>
                    (row.Sex == 0 || row.Sex == (byte)Current.IconsFor) && row.ActiveType != (int)HeadActiveType.HEAD_ACTIVE_TYPE_RESIDENT
                )
                .Select(row => new PlayerHeadItemParam(Head_IconPage, ResBinUtil.Make64Key((uint)row.HeadID, row.Sex), false)
                {
                    m_headConfig = row,
                })
        );
    }

    public void LoadHeadFrameCfg() =>
        Add(
            Current.Frames,
            Tables.DicHeadFrameCfg.RawList.Select(row => new PlayerHeadItemParam(head_BorderPage, (ulong)row.HeadFrameID, false)
            {
                m_headFrameConfig = row,
            })
        );

    public void LoadChatIconCfg() =>
        Add(
            Current.Bubbles,
            Tables.DicChatFrameCfg.RawList.Select(row => new PlayerHeadItemParam(Chat_IconPage, (ulong)row.ChatFrameID, false)
            {
                m_chatFrameConfig = row,
            })
        );

    public void LoadRoleTitleCfg() =>
        Add(
            Current.Titles,
            Tables.RoleTitleCfg.Select(row => new PlayerHeadItemParam(Head_TitlePage, row.TitleID, false) { m_roleTitleConfig = row })
        );

    static void Add(KeyedList<ulong, PlayerHeadItemParam> list, IEnumerable<PlayerHeadItemParam> items) =>
        list.Update(false, items.Where(item => list[item.m_id] == null && item.CanShow));

    // ---- what the server tells

    public void UpdataPlayerHeadInfo(CSGetHeadInfoRes info)
    {
        if (Current.Icons.Count == 0 || IsSexChanged())
            LoadHeadCfg();
        Current.Info = info;
        foreach (var entry in info.HeadList)
            if (Current.Icons[ResBinUtil.Make64Key(entry.HeadID, entry.Sex)] is { } icon)
                icon.m_headEntry = entry;
        Current.Photos.Update(
            true,
            info.PhotoList.Select(entry => new PlayerHeadItemParam(Head_IconPage, entry.GID, true) { m_photoEntry = entry })
        );
        foreach (var entry in info.HeadFrameList)
        {
            var item = Current.Frames[entry.HeadFrameID]
                ?? new(head_BorderPage, entry.HeadFrameID, false) { m_headFrameConfig = Tables.GetHeadFrameCfg((int)entry.HeadFrameID) };
            item.m_headFrameEntry = entry;
            Add(Current.Frames, [item]);
        }
        LoadHeadFrameCfg();
        foreach (var entry in info.ChatFrameList)
        {
            var item = Current.Bubbles[entry.ChatFrameID]
                ?? new(Chat_IconPage, entry.ChatFrameID, false) { m_chatFrameConfig = Tables.GetChatFrameCfg((int)entry.ChatFrameID) };
            item.m_chatFrameEntry = entry;
            Add(Current.Bubbles, [item]);
        }
        LoadChatIconCfg();
        UI.UpdateHeadInfo();
    }

    public void NotifyRoleTitleData(CSNotifyTitleData data)
    {
        Current.WornTitle = data.WearTitleID;
        foreach (var entry in data.TitleList)
        {
            var item = Current.Titles[entry.TitleID]
                ?? new(Head_TitlePage, entry.TitleID, false) { m_roleTitleConfig = Tables.GetRoleTitleCfg(entry.TitleID) };
            item.m_roleTitleEntry = entry;
            Current.Titles.Update(false, [item]);
        }
        LoadRoleTitleCfg();
        UI.UpdateRoleTitleData();
    }

    public bool IsSexChanged()
    {
        if (Game.Me == null || Current.IconsFor == Body)
            return false;
        Current.IconsFor = Body;
        return true;
    }

    // ---- which

    /// <summary>
    /// Those that everybody has, then own ones, then what could be
    /// unlocked now, those of rare robes first; own photos last.
    /// </summary>
    public List<PlayerHeadItemParam> GetPlayerIconList() =>
        [
            .. Current
                .Icons.Where(icon => icon.m_headConfig is not { IsFollowFashionActive: 1 } robe || FashionIsActive(robe.FashionID))
                .OrderBy(icon => (icon.m_headConfig?.ActiveType != 0, !icon.IsActive, !icon.IsCanActive, -RobeQuality(icon), icon.m_id)),
            .. Current.Photos,
        ];

    static int RobeQuality(PlayerHeadItemParam icon) =>
        icon.m_headConfig is { ActiveType: (int)HeadActiveType.HEAD_ACTIVE_TYPE_FASHIONABLE_DRESS } row
            ? ItemConfigMgr.Instance.GetFashionConfig((uint)row.FashionID)?.Quality ?? 0
            : 0;

    public List<PlayerHeadItemParam> ListHeadFrame =>
        [.. Current.Frames.OrderBy(frame => (!frame.IsActive, !frame.IsCanActive, frame.m_id))];

    /// <summary>Without the one that is around the words of others.</summary>
    public List<PlayerHeadItemParam> ListChatFrame =>
        [
            .. Current
                .Bubbles.Where(bubble => bubble.m_chatFrameConfig is not { ActiveType: 0, SelfDefaultFrame: 0 })
                .OrderBy(bubble => (!IsCurUseHeadIcon(bubble), !bubble.IsActive, !bubble.IsCanActive, bubble.m_id)),
        ];

    /// <summary>The worn title first, then owned ones.</summary>
    public List<PlayerHeadItemParam> GetRoleTitleDataLst() =>
        [.. Current.Titles.OrderBy(title => (title.m_id != Current.WornTitle, !title.IsActive, title.m_id))];

    public uint WearTitleID => Current.WornTitle;

    public PlayerHeadItemParam? GetHeadFrameParamById(int id) => Current.Frames[(ulong)id];

    public PlayerHeadItemParam? GetChatFrameParamById(int id) => Current.Bubbles[(ulong)id];

    public PlayerHeadItemParam? GetRoleTitleData(uint id) => Current.Titles[id];

    /// <summary>What an item of that kind is for.</summary>
    public PlayerHeadItemParam? GetUnlockedBy(uint item)
    {
        if (Tables.GetHeadFrameConfigByActiveID((int)item) is { } frame)
            return new(head_BorderPage, (ulong)frame.HeadFrameID, false) { m_headFrameConfig = frame };
        if (Tables.GetChatFrameConfigByActiveID((int)item) is { } bubble)
            return new(Chat_IconPage, (ulong)bubble.ChatFrameID, false) { m_chatFrameConfig = bubble };
        return Tables.GetRoleTileCfgByActiveID(item) is { } title
            ? new(Head_TitlePage, title.TitleID, false) { m_roleTitleConfig = title }
            : null;
    }

    /// <summary>The worn one of a kind.</summary>
    public PlayerHeadItemParam? GetCurUseHeadParamByType(HeadUIType type)
    {
        if (Current.Info is not { } info)
            return null;
        return type switch
        {
            Head_IconPage => info.HeadID != 0 ? Current.Icons[ResBinUtil.Make64Key(info.HeadID, info.Sex)]
            : info.CurrPhotoGID != 0 ? Current.Photos[info.CurrPhotoGID]
            : null,
            head_BorderPage => Current.Frames[info.HeadFrameID],
            Chat_IconPage => Current.Bubbles[info.ChatFrameID],
            _ => Current.Titles[Current.WornTitle] ?? GetRoleTitleDataLst().FirstOrDefault(),
        };
    }

    /// <summary>Titles do not count.</summary>
    public bool IsCurUseHeadIcon(PlayerHeadItemParam? item) =>
        item != null
        && Current.Info is { } info
        && item.m_headImgSelectPageType switch
        {
            Head_IconPage => item.m_id == (item.m_isCustom ? info.CurrPhotoGID : ResBinUtil.Make64Key(info.HeadID, info.Sex)),
            head_BorderPage => item.m_id == info.HeadFrameID,
            Chat_IconPage => item.m_id == info.ChatFrameID,
            _ => false,
        };

    public bool FashionIsActive(int fashionId) => Game.Me?.FashionData.GetFashionInfoByFashionId((uint)fashionId)?.IsActive == true;

    // ---- red dots

    static bool IsFuncOpen => Game.IsOpen(FuncType.FUNC_TYPE_HEAD_CHAT_BOX);

    public bool HaveCanActiveIcon() => Current.Icons.Any(item => item.IsCanActive);

    public bool HaveCanActiveFrame() => IsFuncOpen && Current.Frames.Any(item => item.IsCanActive);

    public bool HaveCanActiveChatIcon() => IsFuncOpen && Current.Bubbles.Any(item => item.IsCanActive);

    public bool HaveCanActiveTitle() =>
        IsFuncOpen
        && Game.IsOpen(FuncType.FUNC_TYPE_TITLE)
        && (Current.Titles.Any(item => item.IsCanActive) || RedNodeDataMgr.Instance.GetRedDataHaveParam(RedNodeType.RedNodeTypeTitle));

    /// <summary>There is something new to put on.</summary>
    public bool HaveNews() => HaveCanActiveIcon() || HaveCanActiveFrame() || HaveCanActiveChatIcon() || HaveCanActiveTitle();
}
