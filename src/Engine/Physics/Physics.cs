namespace Engine;

public record struct RayHit(Vector3 Point, Vector3 Normal, float Distance, Collider Collider);

public static class Physics
{
    public static bool Ray(Vector3 from, Vector3 direction, out RayHit hit, float max = 1e9f, int layers = -1, bool triggers = true)
    {
        hit = default;
        return false;
    }

    public static bool Sphere(Vector3 from, float radius, Vector3 direction, out RayHit hit, float max = 1e9f, int layers = -1, bool triggers = true)
    {
        hit = default;
        return false;
    }
}
