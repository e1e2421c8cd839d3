namespace GameLogic;

/// <summary>The sounds that every window makes.</summary>
static class UiSounds
{
    public static void Click() => AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundBtnClick);

    public static void Back() => AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundBackBtn);

    /// <summary>A card was taken.</summary>
    public static void Chosen() => AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundSelectSkill1);

    public static void Refuse() => AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundForbidden);

    /// <summary>Ends a sound that goes on by itself; nothing if it never began.</summary>
    public static void Stop(ref uint sound)
    {
        AudioSys.GameMgr.StopAudioClip(sound);
        sound = 0;
    }
}
