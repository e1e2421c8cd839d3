namespace GameNative;

/// <summary>A desktop is a PC and not the makers' editor.</summary>
public sealed class DesktopPlatform : IPlatform
{
    public void Quit() => App.Quit();

    public void OnGameAppLoaded() => TavexStartup.DestroyStartupGo();

    public bool IsPcPlatform() => true;

    public bool IsPcOrEditorPlatform() => true;
}
