namespace GameLogic;

/// <summary>A player's face in the frame that he wears, with his level and a red point.</summary>
public sealed partial class PlayerHeadItem
{
    const int DefaultHead = 1001,
        DefaultFrame = 2001;
    const RoleBodyType Robot = RoleBodyType.ROLE_BODY_MALE;

    static HeadConfigMgr Tables => HeadConfigMgr.Instance;

    bool m_isCanClick = true,
        m_isSelf;
    Action? m_clickAction;
    string m_photo = "";
    ImageLoaderCallbackShell? callbackShell;

    protected override void OnDestroy() => callbackShell?.Dispose();

    // ---- whoever it is
    public void SetSelfValue()
    {
        if (Game.Me is { } me)
            SetValue(me, true);
    }

    /// <summary>The player's own face leads to his settings.</summary>
    public void SetValue(PlayerData me, bool showLevel)
    {
        SetValue(me.HeadInfo, me.BodyType, showLevel ? me.Level : 0);
        ShowSelf(true);
    }

    public void SetValue(CSRoleBaseShowData role, bool showLevel, bool isRobot = false) =>
        SetValue(
            PlayerHeadInfo.Of(role.Head, role.HeadSex, role.HeadFrame, isRobot ? "" : role.HeadURL),
            isRobot ? Robot : (RoleBodyType)role.BodyType,
            showLevel ? role.Level : 0
        );

    public void SetValue(CSRoleBaseMiniShowData role, bool isRobot, uint roleLevel) =>
        SetValue(PlayerHeadInfo.Of(role.Head, role.Sex, role.HeadFrame), isRobot ? Robot : (RoleBodyType)role.BodyType, roleLevel);

    public void SetValue(CSRoleTerritoryShowData role) =>
        SetValue(PlayerHeadInfo.Of(role.Head, role.BodyType, role.HeadFrame), (RoleBodyType)role.BodyType);

    public void SetValue(ContactsData role, bool showLevel) =>
        SetValue(PlayerHeadInfo.Of(role.head, role.HeadSex, role.HeadFrame, role.HeadURL), role.BodyType, showLevel ? role.level : 0);

    public void SetValue(in ChatBaseData role, bool showLevel) =>
        SetValue(
            new()
            {
                HeadID = role.HeadID,
                HeadFrameiD = role.HeadFrameiD,
                IsCustom = role.IsCustom,
                IconUrl = role.IconUrl,
            },
            role.bodyType,
            showLevel ? role.level : 0
        );

    /// <summary>A tap tells who he is.</summary>
    public void LeadTo(ulong role) =>
        BinkAction(() =>
        {
            if (!Ui.Refuse(ActorHelper.IsSelfRoleId(role), ID_LABLE_CHAT_CLICK_SELF_TIPS))
                GameEvent.Get<IChatUI>().ShowPlayerDetail(role, "", 0);
        });

    /// <summary>
    /// Until a picture of his own is there, and where none can be had, a player
    /// has the first face of his body: never that of whom the cell showed before.
    /// </summary>
    public void SetValue(PlayerHeadInfo head, RoleBodyType body = 0, uint level = 0)
    {
        ShowSelf(false);
        SetIconActive(true);
        SetFrame(head.HeadFrameiD);
        SetLV(level);
        string photo = head.IsCustom ? head.IconUrl : "";
        if (photo != "" && photo == m_photo)
            return; // it is there, or nobody has it
        uint sex =
            body != 0 ? (uint)body
            : (uint)head.HeadID is 0 ? (uint)Robot
            : (uint)head.HeadID;
        if (
            ((head.IsCustom ? null : Tables.GetHeadCfg(head.HeadID)) ?? Tables.GetHeadCfg(ResBinUtil.Make64Key(DefaultHead, sex))) is
            { } portrait
        )
            m_imgIcon.Set(portrait.Icon);
        LoadPhoto(photo);
    }

    /// <summary>Only the picture asked for last is ever shown.</summary>
    void LoadPhoto(string address)
    {
        callbackShell?.Dispose();
        m_photo = address;
        callbackShell =
            address == ""
                ? null
                : ImageLoaderMgr.Instance.AddImagePath(address, photo => UISpriteHelper.Instance.SetPhoto(m_imgIcon, photo), false);
    }

    // ---- what can be chosen
    public void SetHeadImg(PlayerHeadItemParam? entry)
    {
        if (entry == null)
            return;
        ShowSelf(false);
        SetIconActive(true);
        SetNameActive(false);
        SetLV(0);
        if (entry.m_headConfig is { } portrait)
            m_imgIcon.Set(portrait.Icon);
        LoadPhoto(entry.m_photoEntry?.URL ?? "");
    }

    public void SetFrame(PlayerHeadItemParam? entry)
    {
        if (entry?.m_headFrameConfig is { } frame)
            SetFrame(frame.HeadFrameID);
    }

    public void SetFrame(int frameId)
    {
        var frame = Tables.GetHeadFrameCfg(frameId);
        if ((frame ?? Tables.GetHeadFrameCfg(DefaultFrame)) is { } shown)
            m_imgbiankuang.Set(shown.Icon);
        SetNameActive(false);
        var effect = SetEffect(m_tfEffect, (uint)(frame?.EffectID ?? 0));
        m_imgbiankuang.Show(effect == null || frame!.HideIcon != 1);
    }

    /// <summary>A bubble of the chat, with its name in the colour of what is written in it.</summary>
    public void SetChatFrame(PlayerHeadItemParam? entry)
    {
        if (entry?.m_chatFrameConfig is not { } bubble)
            return;
        SetEffect(m_tfEffect, 0u);
        m_imgbiankuang.Show(true);
        m_imgbiankuang.Set(bubble.Icon);
        SetIconActive(false);
        SetName($"<color=#{bubble.TextColor}>{bubble.Name}</color>");
        SetNameActive(true);
    }

    // ---- details
    public void SetLV(uint lv)
    {
        m_goLv.Show(lv != 0);
        m_textLv.Set($"Lv.{lv}");
    }

    public void SetLvActive(bool isActive) => m_goLv.Show(isActive);

    public void SetName(string strName) => m_textName.Set(strName);

    public void SetNameActive(bool active) => m_textName.Show(active);

    public void SetIconActive(bool isactive) => m_imgIcon.Show(isactive);

    internal void SetRedPoint(bool calls, News? news = null) => m_goRedPoint.Show(calls, news);

    // ---- taps
    public void SetIconBtnCanClick(bool canClick)
    {
        m_isCanClick = canClick;
        ListenToTaps();
    }

    /// <summary>In place of what a tap would do.</summary>
    public void BinkAction(Action? action)
    {
        m_clickAction = action;
        ListenToTaps();
    }

    void ShowSelf(bool self)
    {
        m_isSelf = self;
        ListenToTaps();
    }

    void ListenToTaps() => Click(!m_isCanClick ? null : m_clickAction ?? (m_isSelf ? OpenSettings : null));

    static void OpenSettings() => Ui.Open<PersonSettingUI>();
}
