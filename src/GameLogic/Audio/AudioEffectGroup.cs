namespace GameLogic;

public enum AudioEffectGroupType
{
    UIEffect = 1,
    WorldEffect = 2,
    GroupMax = 3,
}

/// <summary>Sounds that are muted and turned down together.</summary>
public sealed class AudioEffectGroup(AudioMgr audioMgr)
{
    readonly List<AudioPlayData> m_listPlayData = [];
    bool m_mute;
    float m_volumeRatio = 1;

    public AudioPlayData PlaySound(GameAudioMixType mixType, SoundItemConfig audioConfig, float side)
    {
        var player = GameMemPool<AudioPlayData>.Instance.Alloc();
        player.SetMute(m_mute);
        player.SetVolumeRatio(m_volumeRatio);
        player.Play(mixType, audioConfig, side);
        player.m_owner = this;
        m_listPlayData.Add(player);
        return player;
    }

    public void StopAudio(AudioPlayData player)
    {
        if (m_listPlayData.Remove(player))
            GameMemPool<AudioPlayData>.Instance.Free(player);
    }

    public void SetMuteState(bool mute)
    {
        if (m_mute == mute)
            return;
        m_mute = mute;
        foreach (var player in m_listPlayData)
            player.SetMute(mute);
    }

    public void SetAllEffectVolume(float val)
    {
        m_volumeRatio = val;
        foreach (var player in m_listPlayData)
            player.SetVolumeRatio(val);
    }

    public void Update()
    {
        for (int i = m_listPlayData.Count - 1; i >= 0; i--)
        {
            if (m_listPlayData[i].Status == AudioPlayStatus.Finish)
                audioMgr.StopAudioClip(m_listPlayData[i].AudioGID);
            else
                m_listPlayData[i].Update();
        }
    }
}
