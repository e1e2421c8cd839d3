namespace Engine;

public sealed class Camera : Component
{
    public int Order { get; set; }
    public int Layers { get; set; } = -1;
    public float HalfHeight { get; set; } = 5;
    public Color? Clear { get; set; }

    /// <summary>z = distance in front of the camera.</summary>
    public Vector3 ToScreen(Vector3 world)
    {
        var p = Node.ToLocal(world);
        var unit = Screen.Height / (2 * HalfHeight);
        return new(Screen.Width / 2f + p.X * unit, Screen.Height / 2f + p.Y * unit, p.Z);
    }

    public Vector3 ToWorld(Vector3 screen)
    {
        var unit = Screen.Height / (2 * HalfHeight);
        return Node.ToWorld(new((screen.X - Screen.Width / 2f) / unit, (screen.Y - Screen.Height / 2f) / unit, screen.Z));
    }
}
