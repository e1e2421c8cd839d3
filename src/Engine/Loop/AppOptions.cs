namespace Engine;

/// <summary>Hidden: real drawing without a visible window.</summary>
public enum AppMode
{
    Window,
    Hidden,
    Headless,
}

/// <param name="Components">Where template files find component classes.</param>
public record AppOptions(
    string Title,
    AppMode Mode,
    string Content,
    string Data,
    int Width = 640,
    int Height = 1138,
    Assembly[]? Components = null
);
