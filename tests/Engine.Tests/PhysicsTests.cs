namespace Engine.Tests;

public class PhysicsTests : EngineTest
{
    [Fact]
    public void Rays_hit_the_nearest_shown_collider_from_outside()
    {
        var box = new Node("box") { Position = new(0, 0, 10), LocalEuler = new(0, 90, 0) }.Add<BoxShape>();
        box.Size = new(2, 2, 4);
        var capsule = new Node("capsule") { Position = new(0, 0, 5), Layer = 3 }.Add<CapsuleShape>();
        capsule.Trigger = true;
        Assert.True(Physics.Ray(default, Vector3.UnitZ, out var hit));
        Assert.Same(capsule, hit.Collider);
        Assert.Equal(4.5f, hit.Distance, 0.001f);
        Assert.True(Physics.Ray(default, Vector3.UnitZ * 7, out hit, triggers: false));
        Assert.Same(box, hit.Collider);
        Assert.Equal(9, hit.Distance, 0.001f);
        Assert.True(Vector3.Distance(-Vector3.UnitZ, hit.Normal) < 1e-3f);
        Assert.False(Physics.Ray(default, Vector3.UnitZ, out _, max: 4));
        Assert.False(Physics.Ray(default, Vector3.UnitZ, out _, layers: 1 << 5));
        Assert.True(Physics.Sphere(new(0, 1.2f, 0), 0.5f, Vector3.UnitZ, out hit, triggers: false));
        Assert.True(Physics.Ray(new(0, 0, 10), Vector3.UnitZ, out hit) is false);
        box.Node.Active = false;
        Assert.False(Physics.Ray(default, Vector3.UnitZ, out _, triggers: false));
        Assert.Equal(new Vector3(0, 0, 9), Round(box.Closest(default)));
        Assert.Equal(new Vector3(0.5f, 0, 5), Round(capsule.Closest(new(9, 0, 5))));
    }

    static Vector3 Round(Vector3 v) => new(MathF.Round(v.X, 3), MathF.Round(v.Y, 3), MathF.Round(v.Z, 3));
}
