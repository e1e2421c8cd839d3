namespace Engine;

public enum Key
{
    Escape,
    Enter,
    Tab,
    Space,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    Control,
    Shift,
    A,
    C,
    D,
    S,
    V,
    W,
    X,
    F1,
    F2,
    F3,
    F4,
    F5,
    F6,
    F7,
    F8,
    F9,
    F10,
    F11,
    F12,
}

/// <summary>While a text field has the focus, keys read false and axes 0.</summary>
public static class Input
{
    static readonly bool[] held = new bool[Enum.GetValues<Key>().Length],
        before = new bool[held.Length];
    static readonly Dictionary<int, Vector2> fingers = [];
    static InputState state;

    public static Vector2 Mouse { get; private set; }
    public static IReadOnlyList<Pointer> Pointers => Engine.Pointers.Held;

    /// <summary>The player does something in another window.</summary>
    public static bool Away => state.Away;

    public static bool Pressed(Key key) => TextField.Focused is null && PressedRaw(key);

    public static bool Held(Key key) => TextField.Focused is null && HeldRaw(key);

    /// <summary>"Horizontal", "Vertical" and "Mouse ScrollWheel" give -1..1.</summary>
    public static float Axis(string name)
    {
        if (TextField.Focused is not null)
            return 0;
        return name switch
        {
            "Horizontal" => Along(state.Pad.X, Key.Left, Key.A, Key.Right, Key.D),
            "Vertical" => Along(state.Pad.Y, Key.Down, Key.S, Key.Up, Key.W),
            "Mouse ScrollWheel" => Math.Clamp(state.Wheel, -1, 1),
            _ => 0,
        };
    }

    static float Along(float pad, Key low, Key low2, Key high, Key high2) =>
        Math.Clamp(pad + (HeldRaw(high) || HeldRaw(high2) ? 1 : 0) - (HeldRaw(low) || HeldRaw(low2) ? 1 : 0), -1, 1);

    internal static bool HeldRaw(Key key) => held[(int)key];

    internal static bool PressedRaw(Key key) => held[(int)key] && !before[(int)key];

    internal static string Typed { get; private set; } = "";
    internal static float Wheel => state.Wheel;
    internal static Dictionary<int, Vector2> Fingers => fingers;

    /// <summary>What the device saw, and what a script does in its place.</summary>
    internal static void Read(InputState now)
    {
        now = now with { Away = now.Away || Hands.Away };
        state = now;
        if (now.Closing)
            App.Quit();
        held.CopyTo(before, 0);
        for (var key = 0; key < held.Length; key++)
            held[key] = now.Keys.Contains((Key)key) || Hands.Keys.Contains((Key)key);
        fingers.Clear();
        foreach (var (id, at) in now.Pointers)
            fingers[id] = at;
        foreach (var (id, at) in Hands.Fingers)
            fingers[id] = at;
        Mouse = Hands.Fingers.TryGetValue(0, out var scripted) ? scripted : now.Mouse;
        Typed = Hands.TakeTyped(now.Typed);
        if (PressedRaw(Key.F12) && App.Options.Mode != AppMode.Headless)
            Dev.Picture("picture");
    }

    internal static void Reset()
    {
        Array.Clear(held);
        Array.Clear(before);
        fingers.Clear();
        Hands.Reset();
        Engine.Pointers.Reset();
        TextField.Focused = null;
    }
}
