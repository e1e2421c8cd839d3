/*
 * Smooths and turns vectors, converts between angles and quaternions, and draws random numbers.
 * Both Random methods share one generator, which Seed replaces, so an equal seed and order of
 * calls repeat the numbers. Euler angles are degrees: X pitch, Y yaw, Z roll.
 */
namespace Engine;

public static class Calc
{
    const float Degree = MathF.PI / 180;
    static Random random = new();

    /// <summary>Critically damped, exact whatever the step.</summary>
    public static float SmoothDamp(float from, float to, ref float velocity, float smoothTime, float delta)
    {
        if (delta <= 0)
            return from;
        var omega = 2 / MathF.Max(0.0001f, smoothTime);
        var away = from - to;
        // Solves the spring's motion instead of stepping it, so two half steps land where one
        // whole step does, apart from rounding. From 0 to 1 at rest, smoothTime 1 and delta 0.5:
        // omega 2, pull -2, fade 0.368, result 0.264.
        var pull = velocity + omega * away;
        var fade = MathF.Exp(-omega * delta);
        velocity = (velocity - omega * pull * delta) * fade;
        return to + (away + pull * delta) * fade;
    }

    public static Vector2 SmoothDamp(Vector2 from, Vector2 to, ref Vector2 velocity, float smoothTime, float delta) =>
        new(SmoothDamp(from.X, to.X, ref velocity.X, smoothTime, delta), SmoothDamp(from.Y, to.Y, ref velocity.Y, smoothTime, delta));

    public static Vector3 Slerp(Vector3 a, Vector3 b, float t)
    {
        t = Math.Clamp(t, 0, 1);
        var (la, lb) = (a.Length(), b.Length());
        if (la < 1e-6f || lb < 1e-6f)
            return Vector3.Lerp(a, b, t);
        var (da, db) = (a / la, b / lb);
        var cos = Math.Clamp(Vector3.Dot(da, db), -1, 1);
        if (cos > 0.99999f)
            return Vector3.Lerp(a, b, t);
        // The part of db at right angles to da; mixing da and this by cosine and sine turns within
        // their common plane.
        var aside = db - da * cos;
        // Opposite directions share no single plane, so any right angle to da will do. UnitX steps
        // in where da is close to UnitY and that cross product would vanish.
        if (aside.LengthSquared() < 1e-8f)
            aside = MathF.Abs(da.Y) < 0.9f ? Vector3.Cross(Vector3.UnitY, da) : Vector3.Cross(Vector3.UnitX, da);
        var angle = MathF.Acos(cos) * t;
        // Length blends apart from direction: 1 and 3 give 2 halfway.
        return (da * MathF.Cos(angle) + Vector3.Normalize(aside) * MathF.Sin(angle)) * (la + (lb - la) * t);
    }

    public static Quaternion Look(Vector3 forward)
    {
        if (!(forward.LengthSquared() > 1e-12f))
            return Quaternion.Identity;
        var f = Vector3.Normalize(forward);
        // Forward is +Z. Straight up or down has no yaw, so 0 is taken; Y is negated because a
        // positive pitch turns +Z downwards.
        return Quaternion.CreateFromYawPitchRoll(f.X == 0 && f.Z == 0 ? 0 : MathF.Atan2(f.X, f.Z), MathF.Asin(Math.Clamp(-f.Y, -1, 1)), 0);
    }

    /// <summary>Without max.</summary>
    public static int Random(int min, int max) => max <= min ? min : random.Next(min, max);

    /// <summary>With max.</summary>
    public static float Random(float min, float max) => max <= min ? min : min + (max - min) * (random.Next(0x1000001) / (float)0x1000000);

    public static void Seed(int seed) => random = new(seed);

    public static Quaternion FromEuler(Vector3 e) => Quaternion.CreateFromYawPitchRoll(e.Y * Degree, e.X * Degree, e.Z * Degree);

    internal static Vector3 ToEuler(Quaternion q)
    {
        if (q.IsIdentity)
            return default;
        var forward = Vector3.Transform(Vector3.UnitZ, q);
        var right = Vector3.Transform(Vector3.UnitX, q);
        var x = MathF.Asin(Math.Clamp(-forward.Y, -1, 1));
        // Looking straight up or down, yaw and roll turn about the same axis, so the whole turn is
        // given to yaw.
        if (MathF.Abs(forward.Y) > 0.99999f)
            return new(x / Degree, MathF.Atan2(-right.Z, right.X) / Degree, 0);
        var up = Vector3.Transform(Vector3.UnitY, q);
        // right.Y and up.Y both carry the cosine of the pitch, which cancels out in Atan2 and
        // leaves the roll.
        return new(x / Degree, MathF.Atan2(forward.X, forward.Z) / Degree, MathF.Atan2(right.Y, up.Y) / Degree);
    }
}
