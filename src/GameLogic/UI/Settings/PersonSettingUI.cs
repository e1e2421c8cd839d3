namespace GameLogic;

/// <summary>The player's own card, and how loud the game is.</summary>
public sealed partial class PersonSettingUI : PanelWindow
{
    const int MusicOn = 1, SoundOn = 2, MusicVolume = 3, SoundVolume = 4;

    static SystemSaveData Saved => ClientSaveData.Instance.GetSaveData<SystemSaveData>();

    protected override void RegisterEvent() => RefreshOn(IActorLogicEvent_Event.OnMainPlayerNameChange, IActorLogicEvent_Event.OnMainPlayerChangeSex, IHeadSettingUI_Event.UpdateHeadInfo);

    protected override void OnCreate()
    {
        Bind(m_toggleMusic, MusicOn);
        Bind(m_toggleSound, SoundOn);
        Bind(m_sliderMusic, MusicVolume);
        Bind(m_sliderSound, SoundVolume);
    }

    static void Bind(Toggle toggle, int index)
    {
        toggle.SetSilently(Saved.settingParams[index] > 0);
        toggle.Changed.Add(on => Store(index, on ? 1 : 0));
    }

    static void Bind(Slider slider, int index)
    {
        slider.SetSilently(Saved.settingParams[index] / 100f);
        slider.Changed.Add(value => Store(index, (int)(value * 100)));
    }

    static void Store(int index, int value)
    {
        Saved.settingParams[index] = value;
        Saved.Save();
        AudioSys.GameMgr.InitVolume();
    }

    public override void Refresh()
    {
        if (Ui.Me is not { } me) return;
        m_imgHead.Set(UICommonCfg.GetRolePicture(me.BodyType));
        m_imgSexIcon.Set(UICommonCfg.GetSexIcon(me.BodyType));
        m_textName.Set(me.roleName);
        m_textPower.Set((long)me.FightVal);
        m_textID.Set(me.roleNo);
        int chapter = me.GetCurUnlockChapterID(LevelDifficultType.DifficultNormal, ChapterType.CHAPTER_TYPE_NORMAL);
        m_textLevelProgressName.Set($"{chapter}.{LevelCfgMgr.Instance.GetChapterCfg(chapter, LevelDifficultType.DifficultNormal)?.Name}");
    }

    void OnClickLogoutBtn()
    {
        Close();
        if (ZylPlatform.IsSDKVersion()) DZylLib.GameToPlatformLogout();
        else DataCenterSys.Instance.AuthMgr.OnPlatformLogout();
    }
}
