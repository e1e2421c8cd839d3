namespace Engine;

public record InputState(bool Closing, IReadOnlySet<Key> Keys, string Typed, IReadOnlyDictionary<int, Vector2> Pointers, Vector2 Mouse, Vector2 Pad, float Wheel);
