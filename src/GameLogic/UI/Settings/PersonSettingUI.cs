namespace GameLogic;

/// <summary>The player's own card, and how loud the game is.</summary>
public sealed partial class PersonSettingUI : PanelWindow
{
    static SystemSaveData Saved => ClientSaveData.Instance.GetSaveData<SystemSaveData>();

    protected override void RegisterEvent() => RefreshOn(IActorLogicEvent_Event.OnMainPlayerNameChange, IActorLogicEvent_Event.OnMainPlayerChangeSex, IHeadSettingUI_Event.UpdateHeadInfo);

    protected override void OnCreate()
    {
        Bind(m_toggleMusic, SystemSetting.Music);
        Bind(m_toggleSound, SystemSetting.Sound);
        Bind(m_sliderMusic, SystemSetting.MusicVolume);
        Bind(m_sliderSound, SystemSetting.SoundVolume);
    }

    static void Bind(Toggle toggle, SystemSetting setting)
    {
        toggle.SetSilently(Saved[setting] > 0);
        toggle.Changed.Add(on =>
        {
            Change(setting, on ? 1 : 0);
            Saved.Save();
        });
    }

    static void Bind(Slider slider, SystemSetting setting)
    {
        slider.SetSilently(Saved[setting] / 100f);
        slider.Changed.Add(value => Change(setting, (int)(value * 100)));
    }

    static void Change(SystemSetting setting, int value)
    {
        Saved[setting] = value;
        AudioSys.GameMgr.InitVolume();
    }

    /// <summary>A slider changes with every step of the finger; where it came to rest is stored here.</summary>
    protected override void OnDestroy() => Saved.Save();

    public override void Refresh()
    {
        if (Ui.Me is not { } me) return;
        m_imgHead.Set(UICommonCfg.GetRolePicture(me.BodyType));
        m_imgSexIcon.Set(UICommonCfg.GetSexIcon(me.BodyType));
        m_textName.Set(me.roleName);
        m_textPower.Set((long)me.FightVal);
        m_textID.Set(me.roleNo);
        int chapter = me.GetCurUnlockChapterID(LevelDifficultType.DifficultNormal, ChapterType.CHAPTER_TYPE_NORMAL);
        m_textLevelProgressName.Set(LevelCfgMgr.Instance.GetChapterCfg(chapter, LevelDifficultType.DifficultNormal) is { } reached ? Ui.ChapterName(reached) : "");
    }

    void OnClickEmojiBtn() => GameEvent.Get<ICommUI>().ShowEmojiEditorUI();
    void OnClickLogoutBtn()
    {
        Close();
        if (ZylPlatform.IsSDKVersion()) DZylLib.GameToPlatformLogout();
        else DataCenterSys.Instance.AuthMgr.OnPlatformLogout();
    }
}
