/*
 * Finds the gap between two convex point sets by searching their difference for the point nearest
 * to the origin (the GJK method). MakeVertex places one point of each shape in the world. A round
 * reduces the simplex to the part nearest to the origin, then asks both proxies for their farthest
 * points in the direction of the origin. The simplex is handed out too, so a caller can see which
 * vertices decided the result.
 */
namespace BattleCore.Physics2D;

/// <summary>The distance between two convex shapes, their radii left out.</summary>
public static class Distance
{
    private const int MaxIterations = 20;

    /// <param name="simplex">The vertices nearest to each other.</param>
    public static FP ComputeDistance(
        out Simplex simplex,
        DistanceProxy proxyA,
        DistanceProxy proxyB,
        in Transform transformA,
        in Transform transformB
    )
    {
        simplex = default;
        simplex.V[0] = MakeVertex(proxyA, 0, transformA, proxyB, 0, transformB);
        simplex.V[0].A = FP.One;
        simplex.Count = 1;

        // Three entries are enough: a round that goes on has at most two vertices after reducing,
        // and adds one.
        Span<(int A, int B)> seen = stackalloc (int, int)[3];
        for (int iteration = 0; iteration < MaxIterations; iteration++)
        {
            int seenCount = simplex.Count;
            for (int i = 0; i < seenCount; i++)
                seen[i] = (simplex.V[i].IndexA, simplex.V[i].IndexB);

            if (simplex.Count == 2)
                simplex.Solve2();
            else if (simplex.Count == 3)
                simplex.Solve3();
            // Three vertices left after reducing mean that the origin lies inside their triangle:
            // the shapes overlap.
            if (simplex.Count == 3)
                break;

            TSVector2 direction = simplex.GetSearchDirection();
            if (direction.LengthSquared < Settings.EpsilonSqr)
                break;
            // W is B minus A, so the farthest W along direction pairs B's farthest point that way
            // with A's farthest point the opposite way.
            int indexA = proxyA.GetSupport(MathUtils.MulT(transformA.q, -direction));
            int indexB = proxyB.GetSupport(MathUtils.MulT(transformB.q, direction));
            simplex.V[simplex.Count] = MakeVertex(proxyA, indexA, transformA, proxyB, indexB, transformB);
            // A pair the round began with brings no progress. Its vertex is already written but
            // not yet counted, so the result leaves it out.
            if (seen[..seenCount].Contains((indexA, indexB)))
                break;
            simplex.Count++;
        }

        simplex.GetWitnessPoints(out TSVector2 pointA, out TSVector2 pointB);
        return (pointA - pointB).magnitude;
    }

    private static SimplexVertex MakeVertex(
        DistanceProxy proxyA,
        int indexA,
        in Transform transformA,
        DistanceProxy proxyB,
        int indexB,
        in Transform transformB
    )
    {
        TSVector2 wA = MathUtils.Mul(transformA, proxyA[indexA]);
        TSVector2 wB = MathUtils.Mul(transformB, proxyB[indexB]);
        return new SimplexVertex
        {
            IndexA = indexA,
            IndexB = indexB,
            WA = wA,
            WB = wB,
            W = wB - wA,
        };
    }
}
