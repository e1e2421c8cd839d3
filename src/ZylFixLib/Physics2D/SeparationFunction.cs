/*
 * Measures the gap between two moving shapes along an axis chosen once, from the nearest vertices
 * at time t1. The constructor picks the axis from two points or from a face of one shape.
 * FindMinSeparation then finds the deepest vertices at a given time, and Evaluate follows those
 * same vertices to other times. Radii are not taken off, and a negative result means overlap along
 * the axis.
 */
namespace BattleCore.Physics2D;

/// <summary>How far two moving shapes are apart along one axis that is fixed to one of them.</summary>
internal struct SeparationFunction
{
    private enum AxisOf
    {
        Points,
        FaceA,
        FaceB,
    }

    private readonly TOIInput _input;
    private readonly AxisOf _type;
    private readonly TSVector2 _axis;
    private readonly TSVector2 _localPoint;

    /// <summary>
    /// The simplex must hold at least one vertex; with more than one, the first two decide.
    /// </summary>
    public SeparationFunction(in Simplex nearest, TOIInput input, FP t1)
    {
        _input = input;
        input.SweepA.GetTransform(out Transform xfA, t1);
        input.SweepB.GetTransform(out Transform xfB, t1);
        TSVector2 firstA = input.ProxyA[nearest.V[0].IndexA];
        TSVector2 firstB = input.ProxyB[nearest.V[0].IndexB];
        if (nearest.Count == 1)
        {
            _type = AxisOf.Points;
            // This axis is in world coordinates and turns with neither shape. The two points must
            // be apart at t1 to give it a direction.
            _axis = (MathUtils.Mul(xfB, firstB) - MathUtils.Mul(xfA, firstA)).normalized;
            _localPoint = TSVector2.zeroVector;
        }
        else if (nearest.V[0].IndexA == nearest.V[1].IndexA)
        {
            _type = AxisOf.FaceB;
            SetFace(firstB, input.ProxyB[nearest.V[1].IndexB], xfB, MathUtils.Mul(xfA, firstA), out _axis, out _localPoint);
        }
        else
        {
            _type = AxisOf.FaceA;
            SetFace(firstA, input.ProxyA[nearest.V[1].IndexA], xfA, MathUtils.Mul(xfB, firstB), out _axis, out _localPoint);
        }
    }

    /// <summary>
    /// The indices handed out belong to this axis and are meant for Evaluate. The shape that owns
    /// the face gets -1, because its fixed point is used instead of a vertex.
    /// </summary>
    public readonly FP FindMinSeparation(out int indexA, out int indexB, FP t)
    {
        _input.SweepA.GetTransform(out Transform xfA, t);
        _input.SweepB.GetTransform(out Transform xfB, t);
        indexA = -1;
        indexB = -1;
        switch (_type)
        {
            case AxisOf.Points:
                // The gap is smallest for A's farthest point along the axis and B's farthest point
                // against it.
                indexA = _input.ProxyA.GetSupport(MathUtils.MulT(xfA.q, _axis));
                indexB = _input.ProxyB.GetSupport(MathUtils.MulT(xfB.q, -_axis));
                break;
            case AxisOf.FaceA:
                indexB = _input.ProxyB.GetSupport(MathUtils.MulT(xfB.q, -MathUtils.Mul(xfA.q, _axis)));
                break;
            default:
                indexA = _input.ProxyA.GetSupport(MathUtils.MulT(xfA.q, -MathUtils.Mul(xfB.q, _axis)));
                break;
        }
        return Separation(indexA, indexB, xfA, xfB);
    }

    public readonly FP Evaluate(int indexA, int indexB, FP t)
    {
        _input.SweepA.GetTransform(out Transform xfA, t);
        _input.SweepB.GetTransform(out Transform xfB, t);
        return Separation(indexA, indexB, xfA, xfB);
    }

    /// <summary>
    /// Puts the face's normal and midpoint in the frame of its own shape, so that they turn and
    /// move with it.
    /// </summary>
    private static void SetFace(
        TSVector2 start,
        TSVector2 end,
        in Transform xf,
        TSVector2 other,
        out TSVector2 axis,
        out TSVector2 localPoint
    )
    {
        TSVector2 edge = end - start;
        axis = new TSVector2(edge.y, -edge.x).normalized;
        localPoint = FP.Half * (start + end);
        TSVector2 normal = MathUtils.Mul(xf.q, axis);
        // The axis must point to the other shape, or a gap would come out negative. For a face
        // from (0,0) to (2,0), unmoved, the axis is (0,-1); another point at (1,3) gives -3, so it
        // becomes (0,1).
        if (TSVector2.Dot(other - MathUtils.Mul(xf, localPoint), normal) < FP.Zero)
            axis = -axis;
    }

    private readonly FP Separation(int indexA, int indexB, in Transform xfA, in Transform xfB)
    {
        switch (_type)
        {
            case AxisOf.Points:
                TSVector2 pointA = MathUtils.Mul(xfA, _input.ProxyA[indexA]);
                TSVector2 pointB = MathUtils.Mul(xfB, _input.ProxyB[indexB]);
                return TSVector2.Dot(pointB - pointA, _axis);
            case AxisOf.FaceA:
                return TSVector2.Dot(
                    MathUtils.Mul(xfB, _input.ProxyB[indexB]) - MathUtils.Mul(xfA, _localPoint),
                    MathUtils.Mul(xfA.q, _axis)
                );
            // FaceB mirrors FaceA: the gap runs from B's face to A's vertex, so indexB is not
            // read.
            default:
                return TSVector2.Dot(
                    MathUtils.Mul(xfA, _input.ProxyA[indexA]) - MathUtils.Mul(xfB, _localPoint),
                    MathUtils.Mul(xfB.q, _axis)
                );
        }
    }
}
