namespace GameLogic;

/// <summary>A higher kind plays over a lower one.</summary>
public enum AudioBgType
{
    AudioBgNone = 0,
    AudioBgLevel = 1,
    AudioBgUI = 2,
    AudioBgMax = 3,
}

/// <summary>The music: one piece a kind, of which the highest is heard; pieces change within a second.</summary>
public sealed class AudioBgmGroup
{
    const float SwitchTime = 1;

    sealed class Slot
    {
        public SoundItemConfig? Config;
        public AudioPlayData? Player;
        public bool Mute;
    }

    /// <summary>Where each piece was left: whoever comes back hears how it goes on.</summary>
    readonly Dictionary<int, float> m_left = [];
    readonly Slot[] m_listPlay = [new(), new()];
    AudioPlayData? m_toStopPlay;
    float m_toStopStartTime,
        m_volume = 1;
    Slot? m_current;

    public void PlayBgm(SoundItemConfig audioConfig, AudioBgType bgmType, bool mute)
    {
        var slot = m_listPlay[(int)bgmType - 1];
        slot.Mute = mute;
        slot.Player?.SetMute(mute);
        if (slot.Config != audioConfig)
        {
            Pause(slot);
            slot.Config = audioConfig;
        }
        RefreshBgm();
    }

    void RefreshBgm()
    {
        m_current = Array.FindLast(m_listPlay, slot => slot.Config != null);
        foreach (var slot in m_listPlay)
            if (slot == m_current)
                Play(slot);
            else
                Pause(slot);
    }

    void Play(Slot slot)
    {
        if (slot.Player != null)
            return;
        slot.Player = GameMemPool<AudioPlayData>.Instance.Alloc();
        slot.Player.SetMute(slot.Mute);
        slot.Player.SetVolumeRatio(m_toStopPlay == null ? m_volume : 0);
        slot.Player.From = m_left.GetValueOrDefault(slot.Config!.m_audioResId);
        slot.Player.Play(slot == m_listPlay[^1] ? GameAudioMixType.UIBgm : GameAudioMixType.LevelBgm, slot.Config);
    }

    void Pause(Slot slot)
    {
        if (slot.Player == null)
            return;
        FreeToStopPlayData();
        if (slot.Player.GetAudioItem() is { } left)
            m_left[left.m_audioResId] = slot.Player.At;
        (m_toStopPlay, m_toStopStartTime, slot.Player) = (slot.Player, GameTime.unscaledTime, null);
    }

    void FreeToStopPlayData()
    {
        GameMemPool<AudioPlayData>.Instance.Free(m_toStopPlay);
        m_toStopPlay = null;
    }

    public void Update()
    {
        m_current?.Player?.Update();
        if (m_toStopPlay == null)
            return;
        float ratio = Math.Min(1, (GameTime.unscaledTime - m_toStopStartTime) / SwitchTime);
        m_current?.Player?.SetVolumeRatio(m_volume * ratio);
        m_toStopPlay.SetVolumeRatio(m_volume * (1 - ratio));
        if (ratio >= 1)
            FreeToStopPlayData();
    }

    /// <summary>Kinds without music keep their flag.</summary>
    public void SetMuteState(bool state)
    {
        foreach (var slot in m_listPlay)
        {
            if (slot.Config == null)
                continue;
            slot.Mute = state;
            slot.Player?.SetMute(state);
        }
    }

    public void SetAllBgmVolume(float val)
    {
        m_volume = val;
        if (m_toStopPlay == null)
            m_current?.Player?.SetVolumeRatio(val);
    }
}
