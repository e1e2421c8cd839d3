namespace BattleCore.Physics2D;

public enum BodyType
{
    Static = 0,
    Dynamic = 1,
}

/// <summary>A place and a direction in the world, with the fixtures that move with it.</summary>
public sealed class Body
{
    private TSVector2 _forward;

    public readonly World World;
    public readonly List<Fixture> FixtureList = [];
    public readonly object? UserData;
    public BodyType BodyType;
    internal Transform Xf;

    /// <summary>The angle at which the body was made: circle casts go on seeing it there when it has turned.</summary>
    internal readonly FP FirstAngle;

    internal Body(World world, TSVector2 position, TSVector2 forward, object? userData)
    {
        World = world;
        UserData = userData;
        _forward = forward;
        Xf = new Transform(position, forward);
        FirstAngle = GetAngle(forward);
    }

    public TSVector2 Position => Xf.p;
    public TSVector2 Forward => _forward;

    public static FP GetAngle(TSVector2 direction)
    {
        FP angle = TSMath.Atan2(direction.y, direction.x);
        return angle < FP.Zero ? angle + 2 * TSMath.Pi : angle;
    }

    public Fixture CreateFixture(Shape shape)
    {
        var fixture = new Fixture(this, shape);
        FixtureList.Add(fixture);
        return fixture;
    }

    public void SetTransform(TSVector2 position, TSVector2 forward)
    {
        _forward = forward;
        Xf = new Transform(position, forward);
        foreach (Fixture fixture in FixtureList)
            fixture.Synchronize();
    }
}
