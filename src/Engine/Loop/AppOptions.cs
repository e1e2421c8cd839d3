namespace Engine;

/// <summary>Hidden: real drawing without a visible window.</summary>
public enum AppMode
{
    Window,
    Hidden,
    Headless,
}

/// <param name="Width">Of the window.</param>
/// <param name="Widest">How wide the screen may be, in shares of its height; a wider window shows it in its middle.</param>
/// <param name="Components">Where template files find component classes.</param>
public record AppOptions(
    string Title,
    AppMode Mode,
    string Content,
    string Data,
    int Width = 640,
    int Height = 1138,
    float Widest = float.PositiveInfinity,
    Assembly[]? Components = null
);
