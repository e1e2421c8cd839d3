namespace GameLogic;

/// <summary>Owns the window manager.</summary>
public sealed class UISys : BaseLogicSys<UISys>
{
    public static UIManager Mgr { get; } = new();
}
