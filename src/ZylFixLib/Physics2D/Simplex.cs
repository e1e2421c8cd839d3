/*
 * Holds the working state of the distance search: up to three paired vertices with their weights.
 * Solve2 and Solve3 drop the vertices that do not help to reach the point nearest to the origin
 * and weigh the rest. GetSearchDirection then tells where to look for the next vertex, and
 * GetWitnessPoints applies the weights to find the nearest point on each shape.
 */
using System.Runtime.CompilerServices;

namespace BattleCore.Physics2D;

public struct SimplexVertex
{
    /// <summary>The weight of the vertex in the nearest point.</summary>
    public FP A;

    public int IndexA;
    public int IndexB;
    public TSVector2 W;
    public TSVector2 WA;
    public TSVector2 WB;
}

/// <summary>
/// The three vertices are stored inside the struct, so copying a Simplex copies them as well.
/// </summary>
[InlineArray(3)]
public struct SimplexVertices
{
    private SimplexVertex _first;
}

/// <summary>
/// Up to three vertices of the difference of two shapes, reduced step by step to those nearest to the origin. Weights go
/// through one reciprocal, never through a quotient each.
/// </summary>
public struct Simplex
{
    public int Count;
    public SimplexVertices V;

    public readonly TSVector2 GetSearchDirection()
    {
        if (Count == 1)
            return -V[0].W;
        if (Count != 2)
            return TSVector2.zeroVector;
        TSVector2 e12 = V[1].W - V[0].W;
        // Of the two perpendiculars, takes the one on the origin's side. For W of (1,-1) and
        // (1,1), e12 is (0,2) and the cross product is 2, which gives (-2,0). The length is not
        // brought to 1.
        return MathUtils.Cross(e12, -V[0].W) > FP.Zero ? new TSVector2(-e12.y, e12.x) : new TSVector2(e12.y, -e12.x);
    }

    public readonly void GetWitnessPoints(out TSVector2 pointA, out TSVector2 pointB)
    {
        switch (Count)
        {
            case 1:
                pointA = V[0].WA;
                pointB = V[0].WB;
                break;
            case 2:
                pointA = V[0].A * V[0].WA + V[1].A * V[1].WA;
                pointB = V[0].A * V[0].WB + V[1].A * V[1].WB;
                break;
            default:
                pointA = V[0].A * V[0].WA + V[1].A * V[1].WA + V[2].A * V[2].WA;
                // With three vertices the origin is inside the triangle, so both shapes share the
                // point and the distance is zero.
                pointB = pointA;
                break;
        }
    }

    public void Solve2()
    {
        TSVector2 w1 = V[0].W;
        TSVector2 w2 = V[1].W;
        TSVector2 e12 = w2 - w1;
        FP d12_2 = -TSVector2.Dot(w1, e12);
        // The origin lies before the first vertex. Two equal vertices also end here, which keeps a
        // zero sum out of KeepTwo.
        if (d12_2 <= FP.Zero)
        {
            KeepOne(0);
            return;
        }
        FP d12_1 = TSVector2.Dot(w2, e12);
        if (d12_1 <= FP.Zero)
        {
            KeepOne(1);
            return;
        }
        // Each vertex is weighted by the distance to the other end. For (-1,2) and (3,2) the
        // values are 12 and 4, so the weights are 0.75 and 0.25 and the nearest point is (0,2).
        KeepTwo(d12_1, d12_2);
    }

    public void Solve3()
    {
        TSVector2 w1 = V[0].W;
        TSVector2 w2 = V[1].W;
        TSVector2 w3 = V[2].W;
        TSVector2 e12 = w2 - w1;
        FP d12_1 = TSVector2.Dot(w2, e12);
        FP d12_2 = -TSVector2.Dot(w1, e12);
        TSVector2 e13 = w3 - w1;
        FP d13_1 = TSVector2.Dot(w3, e13);
        FP d13_2 = -TSVector2.Dot(w1, e13);
        TSVector2 e23 = w3 - w2;
        FP d23_1 = TSVector2.Dot(w3, e23);
        FP d23_2 = -TSVector2.Dot(w2, e23);
        // Multiplying by the whole triangle's signed area makes the three values below independent
        // of its winding. One that is zero or less means the origin is on or beyond the edge
        // opposite that vertex.
        FP c123 = MathUtils.Cross(e12, e13);
        FP d123_1 = c123 * MathUtils.Cross(w2, w3);
        FP d123_2 = c123 * MathUtils.Cross(w3, w1);
        FP d123_3 = c123 * MathUtils.Cross(w1, w2);

        if (d12_2 <= FP.Zero && d13_2 <= FP.Zero)
        {
            KeepOne(0);
        }
        else if (d12_1 > FP.Zero && d12_2 > FP.Zero && d123_3 <= FP.Zero)
        {
            KeepTwo(d12_1, d12_2);
        }
        else if (d13_1 > FP.Zero && d13_2 > FP.Zero && d123_2 <= FP.Zero)
        {
            // KeepTwo works on the first two slots, so the third vertex has to move into the
            // second.
            V[1] = V[2];
            KeepTwo(d13_1, d13_2);
        }
        else if (d12_1 <= FP.Zero && d23_2 <= FP.Zero)
        {
            KeepOne(1);
        }
        else if (d13_1 <= FP.Zero && d23_1 <= FP.Zero)
        {
            KeepOne(2);
        }
        else if (d23_1 > FP.Zero && d23_2 > FP.Zero && d123_1 <= FP.Zero)
        {
            V[0] = V[2];
            // The third vertex now sits in the first slot, so the weights are passed in reverse
            // order.
            KeepTwo(d23_2, d23_1);
        }
        else
        {
            // The origin is inside. The three values add up to the square of c123, so the weights
            // add up to one, apart from rounding.
            FP inverse = FP.One / (d123_1 + d123_2 + d123_3);
            V[0].A = d123_1 * inverse;
            V[1].A = d123_2 * inverse;
            V[2].A = d123_3 * inverse;
            Count = 3;
        }
    }

    private void KeepOne(int index)
    {
        V[0] = V[index];
        V[0].A = FP.One;
        Count = 1;
    }

    /// <summary>
    /// The sum must be positive; the callers make sure by testing both weights first.
    /// </summary>
    private void KeepTwo(FP weight1, FP weight2)
    {
        FP inverse = FP.One / (weight1 + weight2);
        V[0].A = weight1 * inverse;
        V[1].A = weight2 * inverse;
        Count = 2;
    }
}
