/*
 * Holds an axis-aligned box as two corners and answers the combining, containment and overlap
 * questions asked of it. The corners are stored as given, so callers must keep LowerBound at or
 * below UpperBound on both axes.
 */
namespace BattleCore.Physics2D;

/// <summary>A box along the axes.</summary>
public struct AABB(TSVector2 lowerBound, TSVector2 upperBound)
{
    public TSVector2 LowerBound = lowerBound;
    public TSVector2 UpperBound = upperBound;

    public readonly TSVector2 Center => (LowerBound + UpperBound) * FP.Half;
    public readonly TSVector2 Extents => (UpperBound - LowerBound) * FP.Half;
    /// <summary>
    /// Twice the width plus the height: a 3 by 2 box gives 10.
    /// </summary>
    public readonly FP Perimeter => 2 * (UpperBound.x - LowerBound.x + (UpperBound.y - LowerBound.y));

    public static AABB Combine(in AABB a, in AABB b) =>
        new(TSVector2.Min(a.LowerBound, b.LowerBound), TSVector2.Max(a.UpperBound, b.UpperBound));

    /// <summary>
    /// Edges count as inside, so a box contains itself.
    /// </summary>
    public readonly bool Contains(in AABB box) =>
        LowerBound.x <= box.LowerBound.x
        && LowerBound.y <= box.LowerBound.y
        && box.UpperBound.x <= UpperBound.x
        && box.UpperBound.y <= UpperBound.y;

    /// <summary>Touching boxes overlap.</summary>
    public static bool TestOverlap(in AABB a, in AABB b) =>
        b.LowerBound.x - a.UpperBound.x <= FP.Zero
        && b.LowerBound.y - a.UpperBound.y <= FP.Zero
        && a.LowerBound.x - b.UpperBound.x <= FP.Zero
        && a.LowerBound.y - b.UpperBound.y <= FP.Zero;

    /// <summary>
    /// Moves both corners out by the margin, so width and height grow by twice that amount; a
    /// negative margin shrinks the box.
    /// </summary>
    public readonly AABB Grown(FP by)
    {
        var margin = new TSVector2(by, by);
        return new AABB(LowerBound - margin, UpperBound + margin);
    }
}
