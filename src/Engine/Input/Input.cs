namespace Engine;

public enum Key
{
    Escape, Enter, Tab, Space, Backspace, Delete, Left, Right, Up, Down, Home, End, Control, A, C, D, S, V, W, X,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
}

public static class Input
{
    public static Vector2 Mouse { get; internal set; }
    public static IReadOnlyList<Pointer> Pointers { get; internal set; } = [];
    public static bool Pressed(Key key) => false;
    public static bool Held(Key key) => false;
    public static float Axis(string name) => 0;
}
