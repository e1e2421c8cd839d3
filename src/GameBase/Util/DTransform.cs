/*
 * Places nodes, asks the scene about obstacles and ground, and holds the constants for movement.
 * DTransform sets or copies positions, rotations and scales on the nodes given to it. DPhysics
 * builds its queries on two basic casts, a ray and a sphere, and the actor's query takes its
 * height from DMoveUtil. Y is up throughout, so ground directions and distances use X and Z. The
 * one changeable value shared here is DMoveUtil.GroundHeight, which MoveToGround reads at each
 * call.
 */
namespace GameBase;

/// <summary>Placement of nodes.</summary>
public static class DTransform
{
    public static void ResetLocalPosScaleRot(Node tran)
    {
        ResetLocalPosScale(tran);
        ResetLocalRotation(tran);
    }

    public static void ResetLocalPosScale(Node tran)
    {
        tran.LocalPosition = Vector3.Zero;
        tran.LocalScale = Vector3.One;
    }

    public static void ResetLocalRotation(Node tran) => tran.LocalRotation = Quaternion.Identity;

    public static void SetLocalScale(Node tran, float x, float y, float z) => tran.LocalScale = new(x, y, z);

    public static void SetLocalPosition(Node tran, float x, float y, float z) => tran.LocalPosition = new(x, y, z);

    public static void SetPosition(Node tran, float x, float y, float z) => tran.Position = new(x, y, z);

    public static void SetPosition(Node tran, Node source) => tran.Position = source.Position;

    public static void SetForward(Node tran, float x, float y, float z) => tran.Forward = new(x, y, z);

    public static void SetRotation(Node tran, Node source) => tran.Rotation = source.Rotation;

    public static void SetLocalRotation(Node tran, Node source) => tran.LocalRotation = source.LocalRotation;

    /// <summary>
    /// Euler.Y is in degrees and MathF wants radians: 90 gives a sine of 1 and a cosine of about 0.
    /// </summary>
    public static void GetTransformEularRotation(Node tran, out float sin, out float cos) =>
        (sin, cos) = MathF.SinCos(tran.Euler.Y * MathF.PI / 180);

    /// <summary>
    /// Points from pos2 towards pos1 and isn't normalised, so its length is their distance on the
    /// ground; it is zero when one stands above the other.
    /// </summary>
    public static Vector3 GetXZForward(Vector3 pos1, Vector3 pos2) => new(pos1.X - pos2.X, 0, pos1.Z - pos2.Z);

    /// <summary>
    /// Takes the place on the ground from src and keeps the height of dest; neither argument is
    /// changed.
    /// </summary>
    public static Vector3 SetXZ(Vector3 dest, Vector3 src) => new(src.X, dest.Y, src.Z);

    /// <summary>Not limited to 0..1.</summary>
    public static Vector3 Lerp(Vector3 start, Vector3 end, float t) => start + (end - start) * t;

    /// <summary>Whether two directions differ by more than the angle, in radians.</summary>
    public static bool CompareVectorDegree(Vector3 first, Vector3 second, float angle) =>
        Vector3.Dot(Vector3.Normalize(first), Vector3.Normalize(second)) < MathF.Cos(angle);

    public static void SetGoEnable(Node? tran, bool active) => DEngineUtil.SetObjectActive(tran, active);

    /// <summary>Moves a rider so that its bind point sits on the mount's.</summary>
    public static void BindTransform(Node? tranActorBind, Node? transHorseBind)
    {
        // It is the parent of the bind point that moves, so a bind point without a parent leaves
        // everything as it was.
        if (tranActorBind?.Parent is not { } rider || transHorseBind == null)
            return;
        rider.Position = transHorseBind.Position - tranActorBind.LocalPosition;
        rider.Rotation = transHorseBind.Rotation;
        // The turn has to follow the assignment of the rotation, which would otherwise overwrite
        // it.
        rider.Turn(new(90, 0, 0));
    }

    /// <summary>The scale that keeps a label in the world at one size on the screen, minScale at most.</summary>
    public static float CalUIScale(Camera camera, Node cameraTrans, Node labelTrans, float minScale)
    {
        const float referenceHeight = 540,
            labelSize = 100;
        // Depth is measured along the camera's view, not as a straight distance, so a label at the
        // screen's edge isn't taken for a farther one. On a screen 1080 high, half is 1080 / 540 *
        // 100 / 2 = 100 pixels.
        float depth = Vector3.Dot(labelTrans.Position - cameraTrans.Position, cameraTrans.Forward),
            half = Screen.Height / referenceHeight * labelSize / 2;
        var at = camera.ToScreen(labelTrans.Position);
        var left = camera.ToWorld(new(at.X - half, at.Y, depth));
        var right = camera.ToWorld(new(at.X + half, at.Y, depth));
        // The distance is the world width that covers the label's pixels at this depth; if it is 3
        // units, the scale is 0.03.
        return Math.Min(Vector3.Distance(left, right) / labelSize, minScale);
    }
}

/// <summary>Questions about what stands in the scene.</summary>
public static class DPhysics
{
    public const float MAX_SCENE_SIZE = 10000;

    public static bool Raycast(Vector3 origin, Vector3 direction, out RayHit hit, float maxDistance, int layerMask, bool triggers = true) =>
        Physics.Ray(origin, direction, out hit, maxDistance, layerMask, triggers);

    public static bool SphereCast(
        Vector3 origin,
        float radius,
        Vector3 direction,
        out RayHit hit,
        float maxDistance,
        int layerMask,
        bool triggers = true
    ) => Physics.Sphere(origin, radius, direction, out hit, maxDistance, layerMask, triggers);

    /// <summary>A sphere that starts inside something does not hit it, a line does.</summary>
    public static bool SphereOrLineCast(
        Vector3 origin,
        float radius,
        Vector3 direction,
        out RayHit hit,
        float maxDistance,
        int layerMask,
        bool triggers = true
    ) =>
        SphereCast(origin, radius, direction, out hit, maxDistance, layerMask, triggers)
        || Raycast(origin, direction, out hit, radius + maxDistance, layerMask, triggers);

    /// <summary>Along the ground, at the height where actors meet obstacles.</summary>
    public static bool SphereOrLineCastForActor(
        Vector3 origin,
        float radius,
        Vector3 direction,
        out float distance,
        float maxDistance,
        int layerMask
    )
    {
        // Stays 0 on a miss, so only the return value tells a miss from an obstacle already
        // touching. Origin and direction are copies, and flattening them doesn't affect the
        // caller.
        distance = 0;
        origin.Y = DMoveUtil.MoveCheckHeight;
        direction.Y = 0;
        if (SphereCast(origin, radius, direction, out var hit, maxDistance, layerMask))
            distance = hit.Distance;
        else if (Raycast(origin, direction, out hit, radius + maxDistance, layerMask))
            distance = Math.Max(0, hit.Distance - radius);
        else
            return false;
        return true;
    }

    /// <summary>
    /// The distance between the points limits the cast, so what lies beyond the end isn't asked
    /// for. Triggers count as hits by default.
    /// </summary>
    public static bool Linecast(Vector3 start, Vector3 end, out RayHit hit, int layerMask) =>
        Raycast(start, end - start, out hit, Vector3.Distance(start, end), layerMask);

    public static bool LinecastCheck(Vector3 start, Vector3 end, int layerMask) => Linecast(start, end, out _, layerMask);

    /// <summary>Straight down from above the scene; without ground the answer stays as it was.</summary>
    public static bool CastPositionOntoGround(Vector3 position, ref Vector3 ground, int layerMask)
    {
        // Starts at 10001 and reaches 20000 down, to -9999. The height of the given position has
        // no influence, so with several floors beneath each other the cast comes from above the
        // highest.
        var above = new Vector3(position.X, MAX_SCENE_SIZE + 1, position.Z);
        if (!Raycast(above, -Vector3.UnitY, out var hit, 2 * MAX_SCENE_SIZE, layerMask))
            return false;
        ground = hit.Point;
        return true;
    }
}

public static class DMoveUtil
{
    /// <summary>The lowest height at which an actor stands.</summary>
    public static float GroundHeight;
    public const float MoveCheckHeight = 0.5f;

    /// <summary>Rows of the battle field lie this much further apart than columns.</summary>
    public const float ActorPosScale = 1.23f;
    public static readonly Quaternion Left90Rotate = Quaternion.CreateFromYawPitchRoll(-MathF.PI / 2, 0, 0);
    public static readonly Quaternion Right90Rotate = Quaternion.CreateFromYawPitchRoll(MathF.PI / 2, 0, 0);

    public static bool MoveToGround(Vector3 position, out Vector3 ground)
    {
        // Raises the position to GroundHeight if it lies lower and otherwise keeps it: with a
        // ground of 0, -2 becomes 0 and 3 stays 3. The scene isn't queried, and the result is
        // always true.
        ground = position with { Y = Math.Max(position.Y, GroundHeight) };
        return true;
    }
}
