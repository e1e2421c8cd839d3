namespace BattleCore.Physics2D;

/// <summary>One child of a fixture's shape, as the tree holds it.</summary>
public readonly record struct FixtureProxy(Fixture Fixture, int ChildIndex);

/// <summary>A shape on a body, with the layers it belongs to.</summary>
public sealed class Fixture
{
    private readonly int[] _proxies;

    public readonly Body Body;
    public readonly Shape Shape;
    public Category CollisionCategories = Settings.DefaultFixtureCollisionCategories;

    /// <summary>A query can leave out the fixtures of one tag; 0 is never left out.</summary>
    public int CollisionTag;

    internal Fixture(Body body, Shape shape)
    {
        Body = body;
        Shape = shape.Clone();
        _proxies = new int[Shape.ChildCount];
        for (int i = 0; i < _proxies.Length; i++)
        {
            Shape.ComputeAABB(out AABB aabb, body.Xf, i);
            _proxies[i] = body.World.BroadPhase.AddProxy(aabb, new FixtureProxy(this, i));
        }
    }

    internal void Synchronize()
    {
        for (int i = 0; i < _proxies.Length; i++)
        {
            Shape.ComputeAABB(out AABB aabb, Body.Xf, i);
            Body.World.BroadPhase.MoveProxy(_proxies[i], aabb, TSVector2.zeroVector);
        }
    }

    internal void DestroyProxies()
    {
        foreach (int proxy in _proxies)
            Body.World.BroadPhase.RemoveProxy(proxy);
    }
}
