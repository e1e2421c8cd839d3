using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Tints what stands beside it from top to bottom and from left to
/// right. Add it before an outline, which keeps its own colour then.
/// </summary>
public sealed class GradientColor : Component, IMeshEffect
{
    const int OneCharacter = 4;

    Color top = Color.White,
        bottom = Color.White,
        left = Color.White,
        right = Color.White;
    bool split;

    public Color Top
    {
        get => top;
        set => Set(ref top, value);
    }
    public Color Bottom
    {
        get => bottom;
        set => Set(ref bottom, value);
    }
    public Color Left
    {
        get => left;
        set => Set(ref left, value);
    }
    public Color Right
    {
        get => right;
        set => Set(ref right, value);
    }

    /// <summary>Each character from end to end, not the whole text.</summary>
    public bool Split
    {
        get => split;
        set => Set(ref split, value);
    }

    void Set<T>(ref T field, T value)
        where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        Refresh();
    }

    void Refresh() => Node?.Get<Graphic>()?.Redraw();

    protected override void OnEnable() => Refresh();

    protected override void OnDisable() => Refresh();

    void IMeshEffect.Modify(Quads quads)
    {
        var corners = CollectionsMarshal.AsSpan(quads.Corners);
        if (!split)
            Tint(corners);
        else
            for (var i = 0; i + OneCharacter <= corners.Length; i += OneCharacter)
                Tint(corners.Slice(i, OneCharacter));
    }

    void Tint(Span<Corner> corners)
    {
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (ref readonly var corner in corners)
            (low, high) = (Vector3.Min(low, corner.Position), Vector3.Max(high, corner.Position));
        var size = high - low;
        foreach (ref var corner in corners)
        {
            var at = corner.Position - low;
            corner.Color *= Mix(bottom, top, Share(at.Y, size.Y)) * Mix(left, right, Share(at.X, size.X));
        }
    }

    static Color Mix(Color from, Color to, float share) => Color.Mix(from, to, Math.Clamp(share, 0, 1));

    static float Share(float part, float whole) => whole > 0 ? part / whole : 0;
}
