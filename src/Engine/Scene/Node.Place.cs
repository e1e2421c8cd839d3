/*
 * Holds a node's local position, turn and scale and works out its world placement only when
 * somebody asks. Setters store the local value and call Moved, which marks the node and those
 * below it as stale; getters of world values go through Refresh, which brings the parents up to
 * date first. Setters in world terms convert through the parent into local ones. With a rectangle,
 * X and Y of the position come from the anchors instead of from place.
 */
namespace Engine;

public sealed partial class Node
{
    Vector3 place,
        scale = Vector3.One,
        worldScale = Vector3.One,
        localPosition;
    Quaternion turn = Quaternion.Identity,
        worldTurn = Quaternion.Identity;
    Matrix4x4 world = Matrix4x4.Identity;
    bool stale = true;

    /// <summary>Of the canvas whose meshes hold pictures of this node.</summary>
    internal Freshness? DrawnBy;

    /// <summary>The running canvas on this node.</summary>
    internal Canvas? Canvas;

    /// <summary>A stale node has only stale ones below it, so marking stops at the first it meets.</summary>
    internal void Moved()
    {
        if (stale)
            return;
        stale = true;
        DrawnBy?.Touch();
        foreach (var child in children)
            child.Moved();
    }

    void Refresh()
    {
        if (!stale)
            return;
        // Parents first, because the rectangle and the world matrix below read the parent's fields
        // directly. It also keeps the rule that Moved relies on: no fresh node under a stale one.
        parent?.Refresh();
        RefreshRect();
        localPosition = hasRect ? new(pivotPoint, place.Z) : place;
        var local = Matrix4x4.CreateScale(scale);
        if (!turn.IsIdentity)
            local *= Matrix4x4.CreateFromQuaternion(turn);
        // Set after the turn, so that the turn does not swing the position. In the next step
        // matrices apply from left to right but quaternions from right to left, hence the opposite
        // order of parent and child.
        local.Translation = localPosition;
        (world, worldTurn, worldScale) = parent is null
            ? (local, turn, scale)
            : (local * parent.world, parent.worldTurn * turn, parent.worldScale * scale);
        stale = false;
    }

    public Vector3 LocalPosition
    {
        get
        {
            Refresh();
            return localPosition;
        }
        set
        {
            if (hasRect)
            {
                // The pivot point must be current, as only the difference goes into anchored: from
                // X 30 to 50 with anchored 5 gives 25.
                Refresh();
                anchored += new Vector2(value.X, value.Y) - pivotPoint;
            }
            else if (place == value)
                return;
            place = value;
            Moved();
        }
    }

    public Quaternion LocalRotation
    {
        get => turn;
        set
        {
            if (turn == value)
                return;
            turn = value;
            Moved();
        }
    }
    public Vector3 LocalEuler
    {
        get => Calc.ToEuler(turn);
        set => LocalRotation = Calc.FromEuler(value);
    }
    public Vector3 LocalScale
    {
        get => scale;
        set
        {
            if (scale == value)
                return;
            scale = value;
            Moved();
        }
    }

    public Vector3 Position
    {
        get
        {
            Refresh();
            return world.Translation;
        }
        set => LocalPosition = parent is null ? value : parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get
        {
            Refresh();
            return worldTurn;
        }
        // World is parent * local, so local is the parent's inverse * world. The conjugate is that
        // inverse only for a unit quaternion, and normalizing keeps the result one.
        set => LocalRotation = parent is null ? value : Quaternion.Normalize(Quaternion.Conjugate(parent.Rotation) * value);
    }

    public Vector3 Euler
    {
        get => Calc.ToEuler(Rotation);
        set => Rotation = Calc.FromEuler(value);
    }
    public Vector3 WorldScale
    {
        get
        {
            Refresh();
            return worldScale;
        }
    }
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set => Rotation = Calc.Look(value);
    }
    public Matrix4x4 World
    {
        get
        {
            Refresh();
            return world;
        }
    }

    public void LookAt(Vector3 point) => Forward = point - Position;

    /// <summary>About its own axes.</summary>
    public void Turn(Vector3 euler) => LocalRotation = Quaternion.Normalize(turn * Calc.FromEuler(euler));

    public Vector3 ToWorld(Vector3 point) => Vector3.Transform(point, World);

    public Vector3 DirToWorld(Vector3 v) => Vector3.Transform(v, Rotation);

    public Vector3 DirToLocal(Vector3 v) => Vector3.Transform(v, Quaternion.Conjugate(Rotation));

    /// <summary>Step by step instead of by an inverse matrix: a scale of 0 has none.</summary>
    public Vector3 ToLocal(Vector3 point)
    {
        // From the root down, each level undoes position, turn and scale, the reverse of how
        // Refresh applies them. Below a root at X 10 with scale 2, the point 16 becomes (16 - 10)
        // / 2 = 3.
        if (parent is not null)
            point = parent.ToLocal(point);
        point -= LocalPosition;
        if (!turn.IsIdentity)
            point = Vector3.Transform(point, Quaternion.Conjugate(turn));
        return new(Part(point.X, scale.X), Part(point.Y, scale.Y), Part(point.Z, scale.Z));
    }

    static float Part(float value, float scale) => scale == 0 ? 0 : value / scale;
}
