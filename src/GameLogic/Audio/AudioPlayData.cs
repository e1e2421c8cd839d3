namespace GameLogic;

public enum AudioPlayStatus
{
    Init = 0,
    WaitNextLoop = 1,
    Loading = 2,
    Playing = 3,
    Finish = 4,
}

/// <summary>One sound that plays: it loads a variant, waits between the rounds of a loop, and says when it is done.</summary>
public sealed class AudioPlayData : IMemPoolObject
{
    const float LoadTimeout = 2,
        ShortestPause = 0.001f;

    readonly BAsyncOper m_oper = new();
    bool m_mute;
    float m_volumeRatio = 1,
        m_side;
    SoundItemConfig? m_currAudioItem;
    int m_currSoundIndex = -1;
    SoundBaseConfig? m_currSound;
    AudioPlayStatus m_status;
    float m_statusTime;
    SoundSource? m_audioSource;
    GameAudioMixType m_mixType;

    /// <summary>Null for music.</summary>
    internal AudioEffectGroup? m_owner;

    /// <summary>Whose sound it is; null for what stays where it was made.</summary>
    internal Node? Maker { get; set; }

    public uint AudioGID { get; private set; }

    /// <summary>Seconds of a piece that were heard before it was left.</summary>
    internal float From { get; set; }

    /// <summary>Until it is loaded it has not gone on.</summary>
    internal float At => From > 0 ? From : m_audioSource?.At ?? 0;

    public AudioPlayStatus Status
    {
        get => m_status;
        set => (m_status, m_statusTime) = (value, GameTime.time);
    }

    public SoundItemConfig? GetAudioItem() => m_currAudioItem;

    public void InitFromPool()
    {
        AudioGID = AudioSys.Instance.AllocNextClipGID();
        Forget();
    }

    public void Destroy()
    {
        m_oper.Cancel();
        m_audioSource?.Stop();
        Status = AudioPlayStatus.Init;
        Forget();
    }

    void Forget()
    {
        Maker = null;
        m_mute = false;
        m_volumeRatio = 1;
        m_side = 0;
        From = 0;
        m_currAudioItem = null;
        m_currSound = null;
        m_currSoundIndex = -1;
        m_owner = null;
    }

    /// <summary>The sound that it already plays goes on.</summary>
    /// <param name="side">From where it is heard: -1 is left, 1 right.</param>
    public void Play(GameAudioMixType mixType, SoundItemConfig? audioConfig, float side = 0)
    {
        if (Status == AudioPlayStatus.Finish || audioConfig != null && audioConfig == m_currAudioItem)
            return;
        (m_mixType, m_currAudioItem, m_side) = (mixType, audioConfig, side);
        PlaySound();
    }

    void PlaySound()
    {
        m_audioSource?.Stop();
        m_currSound = m_currAudioItem == null ? null : SelectSound(m_currAudioItem, ref m_currSoundIndex);
        if (m_currSound == null)
        {
            Status = AudioPlayStatus.Finish;
            return;
        }
        m_oper.Begin();
        Status = AudioPlayStatus.Loading;
        DResources.LoadResourceAssetAsync<SoundClip>(m_currSound.SoundName, OnAudioClipLoaded, m_oper);
    }

    static SoundBaseConfig? SelectSound(SoundItemConfig audioConfig, ref int index)
    {
        int count = audioConfig.m_listList.Count;
        index =
            count == 0
                ? -1
                : audioConfig.m_mode switch
                {
                    SoundPlayMode.SOUND_PLAY_LOOP_RANDOM or SoundPlayMode.SOUND_PLAY_RANDOM_ONCE_LOOP => DEngineUtil.RandomRangeInt(
                        0,
                        count
                    ),
                    SoundPlayMode.SOUND_PLAY_LOOP_SEQ => (index + 1) % count,
                    _ => 0,
                };
        return index < 0 ? null : audioConfig.m_listList[index];
    }

    /// <summary>A missing clip leaves the sound to its time-out.</summary>
    void OnAudioClipLoaded(SoundClip? clip)
    {
        if (m_currSound == null || clip == null)
        {
            DLogger.Warning("current sound is freed");
            return;
        }
        Status = AudioPlayStatus.Playing;
        if (m_audioSource == null)
            m_audioSource = new Node("AudioPlayer", AudioSys.Instance.GetAudioSourceRoot()).Add<SoundSource>();
        m_audioSource.Group = AudioSys.Instance.MixMgr.GetGroup(m_mixType);
        m_audioSource.Loop = m_currSound.PlayerMode == (byte)SoundPlayMode.SOUND_PLAY_RANDOM_ONCE_LOOP;
        m_audioSource.Mute = m_mute;
        m_audioSource.Clip = clip;
        m_audioSource.Volume = m_currSound.Volume * m_volumeRatio;
        m_audioSource.Side = m_side;
        // a blow struck twice does not sound the same twice
        m_audioSource.Pace = m_mixType is GameAudioMixType.Skill or GameAudioMixType.SceneSound
            ? DEngineUtil.RandomRangeInt(95, 106) / 100f
            : 1;
        m_audioSource.Play(From);
        From = 0;
    }

    public void Update()
    {
        if (Maker is { Alive: true } maker && m_audioSource != null)
            m_audioSource.Side = m_side = AudioMgr.SideOf(maker.Position);
        switch (Status)
        {
            case AudioPlayStatus.WaitNextLoop when GameTime.time > m_statusTime + m_currSound!.EndPauseTime:
                PlaySound();
                break;
            case AudioPlayStatus.Loading when GameTime.time > m_statusTime + LoadTimeout:
                Status = AudioPlayStatus.Finish;
                break;
            case AudioPlayStatus.Playing when m_audioSource is not { Playing: true }:
                OnAudioPlayEnd();
                break;
        }
    }

    void OnAudioPlayEnd()
    {
        if (m_currAudioItem!.m_mode is not (SoundPlayMode.SOUND_PLAY_LOOP_SEQ or SoundPlayMode.SOUND_PLAY_LOOP_RANDOM))
            Status = AudioPlayStatus.Finish;
        else if (m_currSound!.EndPauseTime > ShortestPause)
            Status = AudioPlayStatus.WaitNextLoop;
        else
            PlaySound();
    }

    public void SetMute(bool mute)
    {
        m_mute = mute;
        if (m_audioSource != null)
            m_audioSource.Mute = mute;
    }

    public void SetVolumeRatio(float ratio)
    {
        m_volumeRatio = ratio;
        if (m_audioSource != null && m_currSound != null)
            m_audioSource.Volume = m_currSound.Volume * ratio;
    }
}
