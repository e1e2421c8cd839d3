namespace GameLogic;

/// <summary>The sounds that every window makes.</summary>
static class UiSounds
{
    const int Button = 239, BackButton = 293, Refused = 302;

    public static void Click() => AudioSys.GameMgr.PlayUISoundEffect(Button);
    public static void Back() => AudioSys.GameMgr.PlayUISoundEffect(BackButton);
    public static void Refuse() => AudioSys.GameMgr.PlayUISoundEffect(Refused);
}
