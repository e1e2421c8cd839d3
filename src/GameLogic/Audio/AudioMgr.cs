namespace GameLogic;

/// <summary>Plays the game's sounds by their numbers; what it returns stops them again, 0 means that nothing was started.</summary>
public sealed class AudioMgr
{
    readonly AudioBgmGroup m_bgmGroup = new();
    readonly Dictionary<uint, AudioPlayData> m_dictPlayData = [];
    readonly AudioEffectGroup?[] m_listGroup = new AudioEffectGroup?[(int)AudioEffectGroupType.GroupMax - 1];
    bool m_effectOpen = true;

    public uint PlayUISoundEffect(SysEffectSoundID soundType) => Play(AudioEffectGroupType.UIEffect, GetMixType(soundType), (int)soundType);

    public uint PlayChapterSoundEffect(int soundId) => Play(AudioEffectGroupType.UIEffect, GameAudioMixType.UIEffect, soundId);

    public uint PlayUILoopAudio(GameAudioMixType mixType, int soundResId) => Play(AudioEffectGroupType.UIEffect, mixType, soundResId);

    /// <summary>The same sound never overlaps itself, so crowds stay bearable.</summary>
    /// <param name="at">Whoever stands on the left is heard there.</param>
    /// <param name="maker">He takes his sound along.</param>
    public uint PlayWorldSoundEffect(GameAudioMixType mixType, int soundResId, Vector3? at = null, Node? maker = null)
    {
        at ??= maker?.Position;
        if (AudioConfigMgr.Instance.GetSoundItemCfg(soundResId) is not { } sound)
            return 0;
        if (!sound.IsLoop)
            return IsAudioPlaying((uint)soundResId)
                ? 0
                : Play(AudioEffectGroupType.WorldEffect, mixType, sound, at is { } place ? SideOf(place) : 0, maker);
        DLogger.EditorFatal("PlayOneShot failed, audio is loop audio: {0}", soundResId);
        return 0;
    }

    uint Play(AudioEffectGroupType group, GameAudioMixType mixType, int soundResId) =>
        AudioConfigMgr.Instance.GetSoundItemCfg(soundResId) is { } sound ? Play(group, mixType, sound) : 0;

    internal static float SideOf(Vector3 at) =>
        BattleSys.Instance.CameraMgr?.Camera is { } camera ? Math.Clamp(2 * camera.ToScreen(at).X / Screen.Width - 1, -1, 1) : 0;

    uint Play(AudioEffectGroupType group, GameAudioMixType mixType, SoundItemConfig sound, float side = 0, Node? maker = null)
    {
        var player = GetOrCreateEffectGroup(group).PlaySound(mixType, sound, side);
        player.Maker = maker;
        m_dictPlayData[player.AudioGID] = player;
        return player.AudioGID;
    }

    public void StopAudioClip(uint audioGID)
    {
        if (m_dictPlayData.Remove(audioGID, out var player))
            player.m_owner?.StopAudio(player);
    }

    public bool IsAudioPlaying(uint soundId)
    {
        foreach (var player in m_dictPlayData.Values)
            if (player.GetAudioItem()?.m_audioResId == soundId)
                return true;
        return false;
    }

    public static GameAudioMixType GetMixType(SysEffectSoundID soundType) =>
        soundType is SysEffectSoundID.SysSoundClick or SysEffectSoundID.SysSoundBtnClick
            ? GameAudioMixType.UIButton
            : GameAudioMixType.UIEffect;

    AudioEffectGroup GetOrCreateEffectGroup(AudioEffectGroupType type)
    {
        if (m_listGroup[(int)type - 1] is { } group)
            return group;
        m_listGroup[(int)type - 1] = group = new(this);
        group.SetMuteState(!m_effectOpen);
        group.SetAllEffectVolume(m_effectVolume);
        return group;
    }

    // ---- music
    public void PlayUiBgm(int soundResId)
    {
        if (AudioConfigMgr.Instance.GetSoundItemCfg(soundResId) is { } sound)
            m_bgmGroup.PlayBgm(sound, AudioBgType.AudioBgUI, false);
    }

    /// <summary>Music, as far and as loud as the player wants any.</summary>
    public void PlayWantedBgm(SysMusicID music)
    {
        PlayUiBgm((int)music);
        InitVolume();
    }

    public void StopOrStartAllBgm(bool isStop) => m_bgmGroup.SetMuteState(isStop);

    public void SetAllBgmVolume(float val) => m_bgmGroup.SetAllBgmVolume(val);

    /// <summary>Music steps back for a fanfare; the next piece is as loud as ever.</summary>
    public void HushBgm() => SetAllBgmVolume(Ratio(Settings[SystemSetting.MusicVolume]) * 0.15f);

    // ---- effects
    float m_effectVolume = 1;

    public void StopOrStartAllUIEffect(bool isStop)
    {
        foreach (var group in m_listGroup)
            group?.SetMuteState(isStop);
    }

    public void SetAllUIEffectVolume(float val)
    {
        m_effectVolume = val;
        foreach (var group in m_listGroup)
            group?.SetAllEffectVolume(val);
    }

    public void SetSoundEffectState(bool open) => m_effectOpen = open;

    public bool GetEffectMuteState() => !m_effectOpen;

    static SystemSaveData Settings => ClientSaveData.Instance.GetSaveData<SystemSaveData>();

    /// <summary>50 of 100 is each sound's own volume.</summary>
    static float Ratio(int percent) => percent * 2 / 100f;

    /// <summary>Everything as the player has set it.</summary>
    public void InitVolume()
    {
        SetAllBgmVolume(Ratio(Settings[SystemSetting.MusicVolume]));
        SetAllUIEffectVolume(Ratio(Settings[SystemSetting.SoundVolume]));
        m_effectOpen = Settings[SystemSetting.Sound] > 0;
        StopOrStartAllUIEffect(!m_effectOpen);
        StopOrStartAllBgm(Settings[SystemSetting.Music] != 1);
    }

    public void Update()
    {
        m_bgmGroup.Update();
        foreach (var group in m_listGroup)
            group?.Update();
    }
}
