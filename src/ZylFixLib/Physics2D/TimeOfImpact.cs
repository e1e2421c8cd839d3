namespace BattleCore.Physics2D;

public sealed class TOIInput
{
    public readonly DistanceProxy ProxyA = new();
    public readonly DistanceProxy ProxyB = new();
    public Sweep SweepA;
    public Sweep SweepB;
    public FP TMax;
}

public enum TOIOutputState
{
    Unknown = 0,
    Failed = 1,
    Overlapped = 2,
    Touching = 3,
    Seperated = 4,
}

public readonly record struct TOIOutput(TOIOutputState State, FP T);

/// <summary>
/// When two moving shapes first touch: time is advanced to where they cannot have met yet, again and again. All limits
/// are part of the result.
/// </summary>
public static class TimeOfImpact
{
    private const int MaxRounds = 20;
    private const int MaxRootIterations = 50;

    private static FP Tolerance => FP.FromRaw(5368708);

    public static TOIOutput CalculateTimeOfImpact(TOIInput input)
    {
        input.SweepA.Normalize();
        input.SweepB.Normalize();
        FP totalRadius = input.ProxyA.Radius + input.ProxyB.Radius;
        FP target = TSMath.Max(Settings.LinearSlop, totalRadius - 3 * Settings.LinearSlop);
        FP t1 = FP.Zero;
        for (int round = 0; round < MaxRounds; round++)
        {
            input.SweepA.GetTransform(out Transform xfA, t1);
            input.SweepB.GetTransform(out Transform xfB, t1);
            FP distance = Distance.ComputeDistance(out Simplex nearest, input.ProxyA, input.ProxyB, xfA, xfB);
            if (distance <= FP.Zero)
                return new TOIOutput(TOIOutputState.Overlapped, FP.Zero);
            if (distance < target + Tolerance)
                return new TOIOutput(TOIOutputState.Touching, t1);

            var separation = new SeparationFunction(nearest, input, t1);
            if (PushBack(separation, input.TMax, target, ref t1) is { } output)
                return output;
        }
        return new TOIOutput(TOIOutputState.Failed, t1);
    }

    /// <summary>Moves the time on to where the axis no longer keeps the shapes apart; null when another axis is needed.</summary>
    private static TOIOutput? PushBack(in SeparationFunction separation, FP tMax, FP target, ref FP t1)
    {
        FP t2 = tMax;
        for (int i = 0; i < Settings.MaxPolygonVertices; i++)
        {
            FP s2 = separation.FindMinSeparation(out int indexA, out int indexB, t2);
            if (s2 > target + Tolerance)
                return new TOIOutput(TOIOutputState.Seperated, tMax);
            if (s2 > target - Tolerance)
            {
                t1 = t2;
                return null;
            }
            FP s1 = separation.Evaluate(indexA, indexB, t1);
            if (s1 < target - Tolerance)
                return new TOIOutput(TOIOutputState.Failed, t1);
            if (s1 <= target + Tolerance)
                return new TOIOutput(TOIOutputState.Touching, t1);
            FindRoot(separation, indexA, indexB, target, t1, s1, ref t2, s2);
        }
        return null;
    }

    private static void FindRoot(in SeparationFunction separation, int indexA, int indexB, FP target, FP a1, FP s1, ref FP t2, FP s2)
    {
        FP a2 = t2;
        for (int k = 0; k < MaxRootIterations; k++)
        {
            FP t = (k & 1) == 0 ? FP.Half * (a1 + a2) : a1 + (target - s1) * (a2 - a1) / (s2 - s1);
            FP s = separation.Evaluate(indexA, indexB, t);
            if (FP.Abs(s - target) < Tolerance)
            {
                t2 = t;
                return;
            }
            if (s > target)
            {
                a1 = t;
                s1 = s;
            }
            else
            {
                a2 = t;
                s2 = s;
            }
        }
    }
}
