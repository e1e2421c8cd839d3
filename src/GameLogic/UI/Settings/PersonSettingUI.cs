namespace GameLogic;

/// <summary>The player's own card, and how the game behaves for him.</summary>
public sealed partial class PersonSettingUI : PanelWindow
{
    /// <summary>Keeps a slider at 0.29 from becoming 28 percent.</summary>
    const float Rounding = 0.001f;

    static readonly Door s_portraits = Door.Ask(IHeadSettingUI_Event.ShowHeadSettingUI);

    static SystemSaveData Saved => ClientSaveData.Instance.GetSaveData<SystemSaveData>();

    protected override void RegisterEvent()
    {
        RefreshOn(IActorLogicEvent_Event.OnMainPlayerNameChange, IActorLogicEvent_Event.OnMainPlayerSignDataChange, IActorLogicEvent_Event.OnMainPlayerChangeSex, IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IHeadSettingUI_Event.UpdateHeadInfo, IHeadSettingUI_Event.HeadInfoChange, IHeadSettingUI_Event.UpdateRoleTitleData, IHeadSettingUI_Event.RefreshRedPoint, ICommUI_Event.UpdateRedData);
        On(ITeamUI_Event.UpdateNotAcceptInvite, m_toggleTeamInvite.SetSilently);
    }

    protected override void OnCreate()
    {
        if (s_portraits.Exists()) m_head.BinkAction(s_portraits.Open);
        else m_head.SetIconBtnCanClick(false);
        Bind(m_toggleMusic, SystemSetting.Music, AudioSys.GameMgr.InitVolume);
        Bind(m_toggleSound, SystemSetting.Sound, AudioSys.GameMgr.InitVolume);
        Bind(m_sliderMusic, SystemSetting.MusicVolume);
        Bind(m_sliderSound, SystemSetting.SoundVolume);
        Bind(m_toggleTeamInviteVibrate, SystemSetting.NoInviteVibration);
        Bind(m_toggleElementalDamage, SystemSetting.HideElementDamage, BattleSys.Instance.ReadSettings);
        Bind(m_toggleNormalDamage, SystemSetting.HideDamage, BattleSys.Instance.ReadSettings);
        m_toggleTeamInvite.SetSilently(TeamSys.Instance.NotAcceptInvite);
        m_toggleTeamInvite.Changed.Add(FriendNetMsgMgr.Instance.SetNotAcceptInviteReq);
    }

    static void Bind(Toggle toggle, SystemSetting setting, Action? apply = null)
    {
        toggle.SetSilently(Saved[setting] > 0);
        toggle.Changed.Add(on =>
        {
            Saved[setting] = on ? 1 : 0;
            Saved.Save();
            apply?.Invoke();
        });
    }

    static void Bind(Slider slider, SystemSetting setting)
    {
        slider.SetSilently(Saved[setting] / 100f);
        slider.Changed.Add(value =>
        {
            Saved[setting] = (int)(value * 100 + Rounding);
            AudioSys.GameMgr.InitVolume();
        });
    }

    /// <summary>A slider changes with every step of the finger; where it came to rest is stored here.</summary>
    protected override void OnDestroy() => Saved.Save();

    public override void Refresh()
    {
        if (Ui.Me is not { } me) return;
        m_head.SetSelfValue();
        m_head.SetRedPoint(s_portraits.Exists() && HeadDataMgr.Instance.HaveNews());
        m_textNoTitle.SetOrHide(m_title.InitSelfTitle(false) ? null : Ui.GetText(ID_LABEL_COMM_NONE));
        m_imgSexIcon.Set(UICommonCfg.GetSexIcon(me.BodyType));
        m_textName.Set(me.roleName);
        m_textPower.Set((long)me.FightVal);
        m_textID.Set(me.roleNo);
        m_textSign.Set(me.Sign == "" ? Ui.GetText(ID_LABEL_SETTING_NO_SIGN) : me.Sign);
        ShowProgress(me);
        m_goEditorEmojiRedPoint.Show(RedNodeDataMgr.Instance.GetRedDataByType(RedNodeType.RedNodeTypeMultiGif));
        m_btnEditorEmoji.Show(!FuncMaskConfigMgr.Instance.GetFuncMaskState(FuncMaskIdDef.SettingTeam) && Ui.IsOpen(FuncType.FUNC_TYPE_MULTI_GIF));
    }

    /// <summary>How far he has come in the story and in the arena.</summary>
    void ShowProgress(PlayerData me)
    {
        int chapter = me.GetCurUnlockChapterID(LevelDifficultType.DifficultNormal, ChapterType.CHAPTER_TYPE_NORMAL);
        if (LevelCfgMgr.Instance.GetChapterCfg(chapter, LevelDifficultType.DifficultNormal) is { } reached)
            m_textLevelProgressName.Set($"{Ui.ChapterName(reached)}  {me.GetMaxPassStage(LevelDifficultType.DifficultNormal, chapter)}/{reached.StageCount}");
        m_textMenPai.Set(MenPaiDataMgr.Instance.GetCurMenPaiName() is not "" and var sect ? sect : Ui.GetText(ID_LABEL_COMM_NONE));
        m_goRank.Show(Ui.IsOpen(FuncType.FUNC_TYPE_WLMZ));
        m_textRank.Set(PvpConfigMgr.Instance.GetPvpDivisionCfgById(PvpDataMgr.Instance.GetCurDivisionID())?.Name ?? Ui.GetText(ID_LABEL_SETTING_NO_RANK));
    }

    void OnClickEditorEmojiBtn() => GameEvent.Get<ICommUI>().ShowEmojiEditorUI();

    void OnClickLogoutBtn()
    {
        Close();
        if (ZylPlatform.IsSDKVersion()) DZylLib.GameToPlatformLogout();
        else DataCenterSys.Instance.AuthMgr.OnPlatformLogout();
    }
}
