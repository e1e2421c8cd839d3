namespace GameLogic;

/// <summary>The sounds that every window makes.</summary>
static class UiSounds
{
    public static void Click() => AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundBtnClick);
    public static void Back() => AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundBackBtn);
    public static void Refuse() => AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundForbidden);
}
