namespace Engine;

/// <summary>Looks along its node's forward axis and draws the layers whose bits it has.</summary>
public sealed class Camera : Component
{
    public int Order { get; set; }
    public int Layers { get; set; } = -1;
    public float HalfHeight { get; set; } = 5;

    /// <summary>0: orthographic.</summary>
    public float ViewAngle { get; set; }
    public float Near { get; set; } = 0.1f;
    public float Far { get; set; } = 1000;
    public Color? Clear { get; set; }
    public Texture? Target { get; set; }
    public Shader? Replace { get; set; }

    /// <summary>World to camera: x right, y up, z ahead.</summary>
    public Matrix4x4 View
    {
        get
        {
            var turn = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Node.Rotation));
            return Matrix4x4.CreateTranslation(-Node.Position) * turn;
        }
    }

    /// <summary>Camera to the cube of -1..1.</summary>
    public Matrix4x4 Projection
    {
        get
        {
            var wide = (float)Screen.Width / Screen.Height;
            var depth = MathF.Max(Far - Near, 1e-6f);
            if (ViewAngle <= 0)
                return new(1 / (HalfHeight * wide), 0, 0, 0, 0, 1 / HalfHeight, 0, 0, 0, 0, 2 / depth, 0, 0, 0, -(Far + Near) / depth, 1);
            var steep = 1 / MathF.Tan(ViewAngle * MathF.PI / 360);
            return new(steep / wide, 0, 0, 0, 0, steep, 0, 0, 0, 0, (Far + Near) / depth, 1, 0, 0, -2 * Far * Near / depth, 0);
        }
    }

    /// <summary>z = distance in front of the camera.</summary>
    public Vector3 ToScreen(Vector3 world)
    {
        var p = Vector3.Transform(world - Node.Position, Quaternion.Conjugate(Node.Rotation));
        var unit = PixelsPerUnit(p.Z);
        return new(Screen.Width / 2f + p.X * unit, Screen.Height / 2f + p.Y * unit, p.Z);
    }

    public Vector3 ToWorld(Vector3 screen)
    {
        var unit = PixelsPerUnit(screen.Z);
        var p = new Vector3((screen.X - Screen.Width / 2f) / unit, (screen.Y - Screen.Height / 2f) / unit, screen.Z);
        return Node.Position + Vector3.Transform(p, Node.Rotation);
    }

    internal float PixelsPerUnit(float distance)
    {
        var half = ViewAngle <= 0 ? HalfHeight : MathF.Tan(ViewAngle * MathF.PI / 360) * MathF.Max(distance, 1e-3f);
        return Screen.Height / (2 * MathF.Max(half, 1e-6f));
    }

    internal float DepthOf(Vector3 world) => Vector3.Dot(world - Node.Position, Node.Forward);
}
