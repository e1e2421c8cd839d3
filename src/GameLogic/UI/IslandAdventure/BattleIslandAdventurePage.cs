namespace GameLogic;

/// <summary>Points of the run, and the sea around it.</summary>
public sealed partial class BattleIslandAdventurePage : UIWindowWidget
{
    uint m_waves, m_gulls;

    protected override void RegisterEvent() => On(IIslandAdventureUI_Event.RefreshBattleHDMXScore, score => m_textScore.Set(score));

    public void PlayAudio()
    {
        Hush();
        m_waves = AudioSys.GameMgr.PlayUILoopAudio(GameAudioMixType.UIBgm, (int)SysEffectSoundID.SysSoundHDMXHaiShui);
        m_gulls = AudioSys.GameMgr.PlayUILoopAudio(GameAudioMixType.UIBgm, (int)SysEffectSoundID.SysSoundHDMXHaiOu);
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
