namespace GameNative;

/// <summary>A desktop is a PC, and the makers' editor only when it was started as one.</summary>
public sealed class DesktopPlatform(bool isEditor = false) : IPlatform
{
    public bool IsEditorPlatform() => isEditor;

    public void Quit() => App.Quit();

    public void OnGameAppLoaded() => TavexStartup.DestroyStartupGo();

    public bool IsPcPlatform() => true;

    public bool IsPcOrEditorPlatform() => true;
}
