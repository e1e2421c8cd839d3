namespace Engine;

/// <summary>Keys and pointers hold until the device is asked again.</summary>
public readonly record struct InputState(
    bool Closing,
    IReadOnlySet<Key> Keys,
    string Typed,
    Dictionary<int, Vector2> Pointers,
    Vector2 Mouse,
    Vector2 Pad,
    float Wheel,
    bool Away = false
);
