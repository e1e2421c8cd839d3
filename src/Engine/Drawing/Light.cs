namespace Engine;

/// <summary>Shines along its node's forward axis; a camera uses the first one on its layers.</summary>
public sealed class Light : Component
{
    internal static readonly List<Light> All = [];

    public Color Color { get; set; } = Color.White;

    /// <summary>What is left in the shadows that figures throw.</summary>
    public Color Ambient { get; set; } = new(1, 1, 1);

    private protected override void Switched(bool on)
    {
        if (on)
            All.Add(this);
        else
            All.Remove(this);
    }
}
