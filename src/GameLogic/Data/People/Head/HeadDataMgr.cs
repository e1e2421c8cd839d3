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

    static State S => PerRole<State>.Now;
    static HeadConfigMgr Cfg => HeadConfigMgr.Instance;
    static IHeadSettingUI UI => GameEvent.Get<IHeadSettingUI>();
    static RoleBodyType Body => Ui.Me?.BodyType ?? 0;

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
        S.IconsFor = Body;
        S.Icons.Update(
            true,
            Cfg.DicHeadCfg.RawList.Where(row =>
                    (row.Sex == 0 || row.Sex == (byte)S.IconsFor) && row.ActiveType != (int)HeadActiveType.HEAD_ACTIVE_TYPE_RESIDENT
                )
                .Select(row => new PlayerHeadItemParam(Head_IconPage, ResBinUtil.Make64Key((uint)row.HeadID, row.Sex), false)
                {
                    m_headConfig = row,
                })
        );
    }

    public void LoadHeadFrameCfg() =>
        Add(
            S.Frames,
            Cfg.DicHeadFrameCfg.RawList.Select(row => new PlayerHeadItemParam(head_BorderPage, (ulong)row.HeadFrameID, false)
            {
                m_headFrameConfig = row,
            })
        );

    public void LoadChatIconCfg() =>
        Add(
            S.Bubbles,
            Cfg.DicChatFrameCfg.RawList.Select(row => new PlayerHeadItemParam(Chat_IconPage, (ulong)row.ChatFrameID, false)
            {
                m_chatFrameConfig = row,
            })
        );

    public void LoadRoleTitleCfg() =>
        Add(
            S.Titles,
            Cfg.RoleTitleCfg.Select(row => new PlayerHeadItemParam(Head_TitlePage, row.TitleID, false) { m_roleTitleConfig = row })
        );

    static void Add(KeyedList<ulong, PlayerHeadItemParam> list, IEnumerable<PlayerHeadItemParam> items) =>
        list.Update(false, items.Where(item => list[item.m_id] == null && item.CanShow));

    // ---- what the server tells

    public void UpdataPlayerHeadInfo(CSGetHeadInfoRes info)
    {
        if (S.Icons.Count == 0 || IsSexChanged())
            LoadHeadCfg();
        S.Info = info;
        foreach (var entry in info.HeadList)
            if (S.Icons[ResBinUtil.Make64Key(entry.HeadID, entry.Sex)] is { } icon)
                icon.m_headEntry = entry;
        S.Photos.Update(
            true,
            info.PhotoList.Select(entry => new PlayerHeadItemParam(Head_IconPage, entry.GID, true) { m_photoEntry = entry })
        );
        foreach (var entry in info.HeadFrameList)
        {
            var item = S.Frames[entry.HeadFrameID]
                ?? new(head_BorderPage, entry.HeadFrameID, false) { m_headFrameConfig = Cfg.GetHeadFrameCfg((int)entry.HeadFrameID) };
            item.m_headFrameEntry = entry;
            Add(S.Frames, [item]);
        }
        LoadHeadFrameCfg();
        foreach (var entry in info.ChatFrameList)
        {
            var item = S.Bubbles[entry.ChatFrameID]
                ?? new(Chat_IconPage, entry.ChatFrameID, false) { m_chatFrameConfig = Cfg.GetChatFrameCfg((int)entry.ChatFrameID) };
            item.m_chatFrameEntry = entry;
            Add(S.Bubbles, [item]);
        }
        LoadChatIconCfg();
        UI.UpdateHeadInfo();
    }

    public void NotifyRoleTitleData(CSNotifyTitleData data)
    {
        S.WornTitle = data.WearTitleID;
        foreach (var entry in data.TitleList)
        {
            var item = S.Titles[entry.TitleID]
                ?? new(Head_TitlePage, entry.TitleID, false) { m_roleTitleConfig = Cfg.GetRoleTitleCfg(entry.TitleID) };
            item.m_roleTitleEntry = entry;
            S.Titles.Update(false, [item]);
        }
        LoadRoleTitleCfg();
        UI.UpdateRoleTitleData();
    }

    public bool IsSexChanged()
    {
        if (Ui.Me == null || S.IconsFor == Body)
            return false;
        S.IconsFor = Body;
        return true;
    }

    // ---- which

    /// <summary>
    /// Those that everybody has, then own ones, then what could be
    /// unlocked now, those of rare robes first; own photos last.
    /// </summary>
    public List<PlayerHeadItemParam> GetPlayerIconList() =>
        [
            .. S
                .Icons.Where(icon => icon.m_headConfig is not { IsFollowFashionActive: 1 } robe || FashionIsActive(robe.FashionID))
                .OrderBy(icon => (icon.m_headConfig?.ActiveType != 0, !icon.IsActive, !icon.IsCanActive, -RobeQuality(icon), icon.m_id)),
            .. S.Photos,
        ];

    static int RobeQuality(PlayerHeadItemParam icon) =>
        icon.m_headConfig is { ActiveType: (int)HeadActiveType.HEAD_ACTIVE_TYPE_FASHIONABLE_DRESS } row
            ? ItemConfigMgr.Instance.GetFashionConfig((uint)row.FashionID)?.Quality ?? 0
            : 0;

    public List<PlayerHeadItemParam> ListHeadFrame => [.. S.Frames.OrderBy(frame => (!frame.IsActive, !frame.IsCanActive, frame.m_id))];

    /// <summary>Without the one that is around the words of others.</summary>
    public List<PlayerHeadItemParam> ListChatFrame =>
        [
            .. S
                .Bubbles.Where(bubble => bubble.m_chatFrameConfig is not { ActiveType: 0, SelfDefaultFrame: 0 })
                .OrderBy(bubble => (!IsCurUseHeadIcon(bubble), !bubble.IsActive, !bubble.IsCanActive, bubble.m_id)),
        ];

    /// <summary>The worn title first, then owned ones.</summary>
    public List<PlayerHeadItemParam> GetRoleTitleDataLst() =>
        [.. S.Titles.OrderBy(title => (title.m_id != S.WornTitle, !title.IsActive, title.m_id))];

    public uint WearTitleID => S.WornTitle;

    public PlayerHeadItemParam? GetHeadFrameParamById(int id) => S.Frames[(ulong)id];

    public PlayerHeadItemParam? GetChatFrameParamById(int id) => S.Bubbles[(ulong)id];

    public PlayerHeadItemParam? GetRoleTitleData(uint id) => S.Titles[id];

    /// <summary>What an item of that kind is for.</summary>
    public PlayerHeadItemParam? GetUnlockedBy(uint item)
    {
        if (Cfg.GetHeadFrameConfigByActiveID((int)item) is { } frame)
            return new(head_BorderPage, (ulong)frame.HeadFrameID, false) { m_headFrameConfig = frame };
        if (Cfg.GetChatFrameConfigByActiveID((int)item) is { } bubble)
            return new(Chat_IconPage, (ulong)bubble.ChatFrameID, false) { m_chatFrameConfig = bubble };
        return Cfg.GetRoleTileCfgByActiveID(item) is { } title
            ? new(Head_TitlePage, title.TitleID, false) { m_roleTitleConfig = title }
            : null;
    }

    /// <summary>The worn one of a kind.</summary>
    public PlayerHeadItemParam? GetCurUseHeadParamByType(HeadUIType type)
    {
        if (S.Info is not { } info)
            return null;
        return type switch
        {
            Head_IconPage => info.HeadID != 0 ? S.Icons[ResBinUtil.Make64Key(info.HeadID, info.Sex)]
            : info.CurrPhotoGID != 0 ? S.Photos[info.CurrPhotoGID]
            : null,
            head_BorderPage => S.Frames[info.HeadFrameID],
            Chat_IconPage => S.Bubbles[info.ChatFrameID],
            _ => S.Titles[S.WornTitle] ?? GetRoleTitleDataLst().FirstOrDefault(),
        };
    }

    /// <summary>Titles do not count.</summary>
    public bool IsCurUseHeadIcon(PlayerHeadItemParam? item) =>
        item != null
        && S.Info is { } info
        && item.m_headImgSelectPageType switch
        {
            Head_IconPage => item.m_id == (item.m_isCustom ? info.CurrPhotoGID : ResBinUtil.Make64Key(info.HeadID, info.Sex)),
            head_BorderPage => item.m_id == info.HeadFrameID,
            Chat_IconPage => item.m_id == info.ChatFrameID,
            _ => false,
        };

    public bool FashionIsActive(int fashionId) => Ui.Me?.FashionData.GetFashionInfoByFashionId((uint)fashionId)?.IsActive == true;

    // ---- red dots

    static bool IsFuncOpen => Ui.IsOpen(FuncType.FUNC_TYPE_HEAD_CHAT_BOX);

    public bool HaveCanActiveIcon() => S.Icons.Any(item => item.IsCanActive);

    public bool HaveCanActiveFrame() => IsFuncOpen && S.Frames.Any(item => item.IsCanActive);

    public bool HaveCanActiveChatIcon() => IsFuncOpen && S.Bubbles.Any(item => item.IsCanActive);

    public bool HaveCanActiveTitle() =>
        IsFuncOpen
        && Ui.IsOpen(FuncType.FUNC_TYPE_TITLE)
        && (S.Titles.Any(item => item.IsCanActive) || RedNodeDataMgr.Instance.GetRedDataHaveParam(RedNodeType.RedNodeTypeTitle));

    /// <summary>There is something new to put on.</summary>
    public bool HaveNews() => HaveCanActiveIcon() || HaveCanActiveFrame() || HaveCanActiveChatIcon() || HaveCanActiveTitle();
}
