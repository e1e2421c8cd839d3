namespace GameLogic;

/// <summary>The player's own card, and how the game behaves for him.</summary>
public sealed partial class PersonSettingUI() : SceneWindow(Mood.Garden)
{
    const float Tall = 112;

    /// <summary>Keeps a slider at 0.29 from becoming 28 percent.</summary>
    const float Rounding = 0.001f;

    static readonly Door s_portraits = Door.Ask(IHeadSettingUI_Event.ShowHeadSettingUI),
        s_name = Door.Ask(ICommUI_Event.ShowChangeNameUI);

    Color? m_plain;

    static SystemSaveData Saved => ClientSaveData.Instance.GetSaveData<SystemSaveData>();

    protected override void RegisterEvent()
    {
        RefreshOn(
            IActorLogicEvent_Event.OnMainPlayerNameChange,
            IActorLogicEvent_Event.OnMainPlayerSignDataChange,
            IActorLogicEvent_Event.OnMainPlayerChangeSex,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IHeadSettingUI_Event.UpdateHeadInfo,
            IHeadSettingUI_Event.HeadInfoChange,
            IHeadSettingUI_Event.UpdateRoleTitleData,
            IHeadSettingUI_Event.RefreshRedPoint,
            ICommUI_Event.UpdateRedData
        );
        On(ITeamUI_Event.UpdateNotAcceptInvite, m_toggleTeamInvite.SetSilently);
    }

    protected override void OnCreate()
    {
        new Who().Stand(m_actor, Tall, 0, -180);
        if (s_portraits.Exists())
            m_head.BinkAction(s_portraits.Open);
        else
            m_head.SetIconBtnCanClick(false);
        Bind(m_toggleMusic, SystemSetting.Music, AudioSys.GameMgr.InitVolume);
        Bind(m_toggleSound, SystemSetting.Sound, AudioSys.GameMgr.InitVolume);
        Bind(m_sliderMusic, SystemSetting.MusicVolume);
        Bind(m_sliderSound, SystemSetting.SoundVolume);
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
        if (Game.Me is not { } me)
            return;
        m_head.SetSelfValue();
        m_head.SetRedPoint(s_portraits.Exists() && HeadDataMgr.Instance.HaveNews());
        m_textNoTitle.SetOrHide(m_title.InitSelfTitle(false) ? null : UiCaptions.Translate("没有称号|No title yet"));
        m_imgSexIcon.Set(UICommonCfg.GetSexIcon(me.BodyType));
        m_textName.Set(me.roleName);
        m_textName.Gild(ActorHelper.IsGolden, m_plain ??= m_textName.Color);
        m_textPower.Set((long)me.FightVal);
        m_textSign.Set(me.Sign == "" ? Ui.GetText(ID_LABEL_SETTING_NO_SIGN) : me.Sign);
        m_btnBody.Show(ChangeSexUI.TimeLeft > 0);
        m_dotBody.Show(false, ChangeSexUI.News);
        m_facts.Fill(Facts(me), (tile, fact) => tile.Set(fact.Icon, UiCaptions.Translate(fact.Name), fact.Value));
        m_ways.Fill(Ways(), (way, to) => way.Set(to with { Name = UiCaptions.Translate(to.Name) }));
    }

    /// <summary>How far he has come in the story and in the arena.</summary>
    static IEnumerable<(string Icon, string Name, string Value)> Facts(PlayerData me)
    {
        int chapter = me.GetCurUnlockChapterID(LevelDifficultType.DifficultNormal, ChapterType.CHAPTER_TYPE_NORMAL);
        if (LevelCfgMgr.Instance.GetChapterCfg(chapter, LevelDifficultType.DifficultNormal) is { } reached)
            yield return (
                "map",
                "进度|Story",
                $"{Ui.ChapterName(reached)}  {me.GetMaxPassStage(LevelDifficultType.DifficultNormal, chapter)}/{reached.StageCount}"
            );
        yield return (
            "sect",
            "门派|Sect",
            MenPaiDataMgr.Instance.GetCurMenPaiName() is not "" and var sect ? sect : Ui.GetText(ID_LABEL_COMM_NONE)
        );
        if (Game.IsOpen(FuncType.FUNC_TYPE_WLMZ))
            yield return (
                "arena-mark",
                "段位|Rung",
                PvpConfigMgr.Instance.GetPvpDivisionCfgById(PvpDataMgr.Instance.GetCurDivisionID())?.Name
                    ?? Ui.GetText(ID_LABEL_SETTING_NO_RANK)
            );
        yield return ("role", "编号|No.", $"{me.roleNo}");
    }

    static IEnumerable<Way> Ways()
    {
        if (!FuncMaskConfigMgr.Instance.GetFuncMaskState(FuncMaskIdDef.SettingTeam) && Game.IsOpen(FuncType.FUNC_TYPE_MULTI_GIF))
            yield return new("face-laugh", "表情|Faces", GameEvent.Get<ICommUI>().ShowEmojiEditorUI) { News = EmojiEditorUI.News };
        yield return new("lantern", "特效|Lights", () => Ui.Open<EffectMaskSettingUI>());
        if (Game.IsOpen(ActivityType.ACTIVITY_TYPE_CHANNEL_GIFT))
            yield return new("gift-channel", "兑换码|Gift code", () => Ui.Open<ExChangeGiftUI>());
        if (BaseConfigInfo.LocalAreaType != LocalAreaType.TW)
            yield return new("mail", "反馈|Feedback", () => Ui.Open<FeedBackUI>());
        if (s_name.Exists())
            yield return new("name-card", "改名|Rename", s_name.Open) { News = ChangeNameUI.News };
    }

    void OnClickBodyBtn()
    {
        ChangeSexUI.News.Look();
        RefreshLater();
        GameEvent.Get<ICommUI>().ShowChangeSexUI();
    }

    void OnClickPersonSignBtn() => Ui.Open<JiangHuSignUI>();

    void OnClickLogoutBtn()
    {
        Close();
        if (ZylPlatform.IsSDKVersion())
            DZylLib.GameToPlatformLogout();
        else
            DataCenterSys.Instance.AuthMgr.OnPlatformLogout();
    }
}
