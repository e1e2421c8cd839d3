/*
 * Checks ray and circle casts in PhyWorld, first against distances worked out by hand and then
 * against a plain search over many boxes. The tests add their colliders to a fresh world, often
 * through AddBox, which makes a box of side 1 on the wall layer with tag 0. The world is flat: its
 * second axis is z of the three-dimensional rays, whose y is height.
 */
using BattleCore.Physics2D;
using BattleCore.Tests.Base;
using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Collision;

public class PhyWorldTests
{
    private const int Wall = 2;
    private const int WallMask = 1 << Wall;

    private readonly PhyWorld m_world;

    public PhyWorldTests()
    {
        TestHost.Register();
        m_world = new PhyWorld(1);
    }

    [Fact]
    public void ARayDownMeetsTheGroundOrTheWallBeforeIt()
    {
        // This is (0.6, -0.8, 0), so from height 4 the ground is 4 / 0.8 = 5 away, at x = 3. The
        // ground is hit even with a mask of 0.
        TSVector down = new TSVector(3, -4, 0) / 5;
        Assert.True(m_world.Raycast(new TSVector(0, 4, 0), down, 100, 0, out PhyHitInfo ground));
        Assert.Equal("ground", ground.go!.name);
        Assert.Equal(4 / -down.y, ground.distance);
        Assert.Equal(TSVector.up, ground.normal);

        PhyGameObject box = AddBox("box", 2, 0);
        Assert.True(m_world.Raycast(new TSVector(0, 4, 0), down, 100, WallMask, out PhyHitInfo wall));
        Assert.Same(box, wall.go);
        // The near face is at x = 1.5, before the ground at x = 3. The distance to a wall is
        // measured flat: 1.5, not the 2.5 along the slanted ray.
        Assert.Equal((TSVector.left, FP.One + FP.Half), (wall.normal, FP.Round(wall.distance * 1000) / 1000));

        // This level ray passes the box with z = 5, and being level it does not reach the ground
        // either.
        Assert.False(m_world.Raycast(new TSVector(0, 1, 5), TSVector.right, 100, WallMask, out _));
        m_world.RemoveGameObject(box);
        Assert.False(m_world.Raycast(new TSVector(0, 1, 0), TSVector.right, 100, WallMask, out _));
    }

    [Fact]
    public void LayersAndTagsDecideWhatIsHit()
    {
        m_world.AddBoxCollider("near", new TSVector2(2, 0), TSVector2.right, TSVector2.oneVector, Wall, BodyType.Static, 5);
        m_world.AddCircleCollider("far", new TSVector2(6, 0), TSVector2.right, 1, Wall, BodyType.Static, 0);
        Assert.Equal("near", RayName(WallMask, 0));
        // The second argument is a tag to pass over, so the ray goes through "near" and on to
        // "far".
        Assert.Equal("far", RayName(WallMask, 5));
        Assert.Null(RayName(1 << 3, 0));
    }

    [Fact]
    public void ARayThatStartsInsideDoesNotHit()
    {
        AddBox("around", 0, 0);
        Assert.Null(RayName(WallMask, 0));
    }

    [Fact]
    public void ACircleStopsBeforeWhatItTouches()
    {
        AddBox("box", 3, 0);
        AddBox("behind", 6, 0);
        Assert.True(m_world.CircleCast(TSVector2.zero, 0, FP.Half, TSVector2.right, 10, WallMask, out PhyHitInfo hit));
        Assert.Equal("box", hit.go!.name);
        // The face is at 2.5 and the radius is 0.5, so the centre travels 2.
        Near(2, hit.distance);
        Near(-1, hit.normal.x);

        // past the corner, with room
        Assert.False(m_world.CircleCast(new TSVector2(0, 2), 0, FP.Half, TSVector2.right, 10, WallMask, out _));
        // away from what it touches
        Assert.False(m_world.CircleCast(new TSVector2(2, 0), 0, FP.Half, -TSVector2.right, 10, WallMask, out _));
    }

    [Fact]
    public void ChainsAndCirclesStopCirclesToo()
    {
        // The points are relative to the centre (4, 0), so the chain stands at x = 4 and the
        // circle meets it at the middle joint.
        m_world.AddMergeShape(
            new MergeShape("chain", Wall, 1, new TSVector2(4, 0), TSVector2.right, [new(0, -3), new(0, 0), new(0, 3)], false, true)
        );
        Assert.True(m_world.CircleCast(TSVector2.zero, 0, 1, TSVector2.right, 10, WallMask, out PhyHitInfo wall));
        Near(3, wall.distance);

        m_world.AddCircleCollider("ball", new TSVector2(-5, 0), TSVector2.right, 1, Wall, BodyType.Static, 0);
        Assert.True(m_world.CircleCast(TSVector2.zero, 0, 1, -TSVector2.right, 10, WallMask, out PhyHitInfo ball));
        // The centres are 5 apart and the radii add up to 2. The normal points back at the moving
        // circle.
        Near(3, ball.distance);
        Near(1, ball.normal.x);
    }

    [Fact]
    public void TheTreeMissesNothingThatABruteSearchFinds()
    {
        var random = TSRandom.New(99);
        var boxes = new List<(PhyGameObject Go, TSVector2 Center)>();
        for (int i = 0; i < 60; i++)
        {
            TSVector2 center = random.RandomInsideCircle(20);
            boxes.Add((AddBox("b" + i, center.x, center.y), center));
        }
        // Moving every third box makes the tree update entries it already holds. The list keeps
        // the new centres for the plain search.
        for (int i = 0; i < 60; i += 3)
        {
            boxes[i].Go.Position = boxes[i].Center + TSVector2.oneVector;
            boxes[i] = (boxes[i].Go, boxes[i].Center + TSVector2.oneVector);
        }

        // Misses go into the hash as well, and the multiplication wraps around. Another seed, or
        // more, fewer or reordered random draws, gives another final value.
        ulong hash = 14695981039346656037;
        for (int i = 0; i < 10_000; i++)
        {
            TSVector2 start = random.RandomInsideCircle(25);
            TSVector2 direction = random.RandomInsideCircle(1).normalized;
            bool found = m_world.Raycast(start, 0, direction, 15, WallMask, out PhyHitInfo hit);
            PhyGameObject? nearest = null;
            FP distance = 15;
            foreach ((PhyGameObject go, TSVector2 center) in boxes)
            {
                // Asks the shape directly, without the tree. The ray is 15 long, so Fraction * 15
                // is the distance.
                if (
                    new PolygonShape(PolygonTools.CreateRectangle(FP.Half, FP.Half)).RayCast(
                        out RayCastOutput output,
                        new RayCastInput
                        {
                            MaxFraction = 1,
                            Point1 = start,
                            Point2 = start + direction * 15,
                        },
                        new Transform(center, TSVector2.right),
                        0
                    )
                    && output.Fraction * 15 < distance
                )
                {
                    distance = output.Fraction * 15;
                    nearest = go;
                }
            }
            // Which box was hit is not compared, as two may be equally near, but the distance must
            // match to the last bit.
            Assert.Equal(nearest != null, found);
            if (found)
                Assert.Equal(distance, hit.distance);
            hash = (hash ^ (ulong)hit.distance.RawValue) * 1099511628211;
            m_world.CircleCast(start, 0, FP.Half, direction, 15, WallMask, out PhyHitInfo circle);
            hash = (hash ^ (ulong)circle.distance.RawValue ^ (ulong)circle.normal.x.RawValue) * 1099511628211;
        }
        // The same on every machine: battles are replayed elsewhere.
        Assert.Equal(14863929889519883944UL, hash);
    }

    /// <summary>
    /// Circle casts are held to 0.05 and not to exact values.
    /// </summary>
    private static void Near(int expected, FP value) => Assert.Equal(expected, (float)value, 0.05f);

    private PhyGameObject AddBox(string name, FP x, FP y) =>
        m_world.AddBoxCollider(name, new TSVector2(x, y), TSVector2.right, TSVector2.oneVector, Wall, BodyType.Static, 0);

    private string? RayName(int mask, int exceptTag)
    {
        m_world.Raycast(TSVector2.zero, 0, TSVector2.right, 10, mask, out PhyHitInfo hit, exceptTag);
        return hit.go?.name;
    }
}
