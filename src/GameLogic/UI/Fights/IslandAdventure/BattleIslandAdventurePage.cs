namespace GameLogic;

/// <summary>Points of the run, and the sea around it.</summary>
public sealed partial class BattleIslandAdventurePage : UIWindowWidget
{
    /// <summary>Seconds from one pull at the oars to the next.</summary>
    const float Stroke = 1.8f;

    uint m_waves,
        m_gulls;
    float m_pulled;

    protected override void RegisterEvent() => On(IIslandAdventureUI_Event.RefreshBattleHDMXScore, score => m_textScore.Set(score));

    public void PlayAudio()
    {
        Hush();
        m_waves = AudioSys.GameMgr.PlayUILoopAudio(GameAudioMixType.UIBgm, (int)SysEffectSoundID.SysSoundHDMXHaiShui);
        m_gulls = AudioSys.GameMgr.PlayUILoopAudio(GameAudioMixType.UIBgm, (int)SysEffectSoundID.SysSoundHDMXHaiOu);
    }

    protected override void OnUpdate()
    {
        if (m_waves == 0 || GameTime.time < m_pulled + Stroke || BattleCoreSys.Instance.IsCurrBattleFinish)
            return;
        m_pulled = GameTime.time;
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundHDMXYiDong);
    }

    protected override void OnDestroy()
    {
        Hush();
        IslandAdventureDataMgr.Instance.OnClearUIData();
    }

    void Hush()
    {
        UiSounds.Stop(ref m_waves);
        UiSounds.Stop(ref m_gulls);
    }
}
