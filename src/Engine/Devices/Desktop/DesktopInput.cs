using System.Text;
using Raylib_cs;

namespace Engine;

/// <summary>Keys, letters, mouse, touches and pad.</summary>
sealed class DesktopInput
{
    static readonly (Key Key, KeyboardKey From)[] keys =
    [
        (Key.Escape, KeyboardKey.Escape),
        (Key.Enter, KeyboardKey.Enter),
        (Key.Enter, KeyboardKey.KpEnter),
        (Key.Tab, KeyboardKey.Tab),
        (Key.Space, KeyboardKey.Space),
        (Key.Backspace, KeyboardKey.Backspace),
        (Key.Delete, KeyboardKey.Delete),
        (Key.Left, KeyboardKey.Left),
        (Key.Right, KeyboardKey.Right),
        (Key.Up, KeyboardKey.Up),
        (Key.Down, KeyboardKey.Down),
        (Key.Home, KeyboardKey.Home),
        (Key.End, KeyboardKey.End),
        (Key.Control, KeyboardKey.LeftControl),
        (Key.Control, KeyboardKey.RightControl),
        (Key.Control, KeyboardKey.LeftSuper),
        (Key.Shift, KeyboardKey.LeftShift),
        (Key.Shift, KeyboardKey.RightShift),
        (Key.A, KeyboardKey.A),
        (Key.C, KeyboardKey.C),
        (Key.D, KeyboardKey.D),
        (Key.S, KeyboardKey.S),
        (Key.V, KeyboardKey.V),
        (Key.W, KeyboardKey.W),
        (Key.X, KeyboardKey.X),
        (Key.F1, KeyboardKey.F1),
        (Key.F2, KeyboardKey.F2),
        (Key.F3, KeyboardKey.F3),
        (Key.F4, KeyboardKey.F4),
        (Key.F5, KeyboardKey.F5),
        (Key.F6, KeyboardKey.F6),
        (Key.F7, KeyboardKey.F7),
        (Key.F8, KeyboardKey.F8),
        (Key.F9, KeyboardKey.F9),
        (Key.F10, KeyboardKey.F10),
        (Key.F11, KeyboardKey.F11),
        (Key.F12, KeyboardKey.F12),
    ];
    const float DeadZone = 0.2f;

    readonly StringBuilder typed = new();
    readonly Dictionary<int, Vector2> pointers = [];
    readonly Queue<(bool Down, Vector2 At)> presses = new();

    /// <summary>One is filled while the other is handed out.</summary>
    HashSet<Key> held = [],
        told = [];
    bool pressed,
        down,
        closing;
    float wheel;

    /// <summary>
    /// The library forgets what began and ended between two looks, so it
    /// is asked twice in a frame; a tap of a touch pad is that short.
    /// </summary>
    public void Look(Surface surface)
    {
        Raylib.PollInputEvents();
        closing |= Raylib.WindowShouldClose();
        for (var letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            if (Rune.IsValid(letter))
                typed.Append(new Rune(letter).ToString());
        for (var tapped = Raylib.GetKeyPressed(); tapped != 0; tapped = Raylib.GetKeyPressed())
            foreach (var (key, from) in keys)
                if ((int)from == tapped)
                    held.Add(key);
        wheel += Raylib.GetMouseWheelMove();
        bool now = Raylib.IsMouseButtonDown(MouseButton.Left);
        if (now == pressed)
            return;
        pressed = now;
        presses.Enqueue((now, Place(Raylib.GetMousePosition(), surface)));
    }

    public InputState Read(Surface surface)
    {
        Look(surface);
        foreach (var (key, from) in keys)
            if (Raylib.IsKeyDown(from))
                held.Add(key);

        // one press or release a frame, so that none is lost to the widgets
        var mouse = Place(Raylib.GetMousePosition(), surface);
        if (presses.TryDequeue(out var change))
            (down, mouse) = change;
        pointers.Clear();
        if (down)
            pointers.Add(0, mouse);
        for (var i = 0; i < Raylib.GetTouchPointCount(); i++)
            pointers.TryAdd(Raylib.GetTouchPointId(i) + 1, Place(Raylib.GetTouchPosition(i), surface));

        (held, told) = (told, held);
        held.Clear();
        var state = new InputState(closing, told, typed.ToString(), pointers, mouse, Pad(), wheel, !Raylib.IsWindowFocused());
        typed.Clear();
        wheel = 0;
        return state;
    }

    /// <summary>The library counts from the upper left, in units of the window.</summary>
    static Vector2 Place(Vector2 at, Surface surface)
    {
        var dense = (float)Raylib.GetRenderWidth() / Math.Max(1, Raylib.GetScreenWidth());
        return surface.ToLogical(new(at.X * dense, Raylib.GetRenderHeight() - at.Y * dense));
    }

    static Vector2 Pad()
    {
        if (!Raylib.IsGamepadAvailable(0))
            return default;
        var stick = new Vector2(Raylib.GetGamepadAxisMovement(0, GamepadAxis.LeftX), -Raylib.GetGamepadAxisMovement(0, GamepadAxis.LeftY));
        if (stick.Length() < DeadZone)
            stick = default;
        if (Raylib.IsGamepadButtonDown(0, GamepadButton.LeftFaceLeft))
            stick.X = -1;
        if (Raylib.IsGamepadButtonDown(0, GamepadButton.LeftFaceRight))
            stick.X = 1;
        if (Raylib.IsGamepadButtonDown(0, GamepadButton.LeftFaceDown))
            stick.Y = -1;
        if (Raylib.IsGamepadButtonDown(0, GamepadButton.LeftFaceUp))
            stick.Y = 1;
        return stick;
    }
}
