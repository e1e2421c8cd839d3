namespace BattleCore.Physics2D;

/// <summary>A motion from one place and angle to another.</summary>
public struct Sweep
{
    public FP A;
    public FP A0;
    public FP Alpha0;
    public TSVector2 C;
    public TSVector2 C0;
    public TSVector2 LocalCenter;

    public readonly void GetTransform(out Transform xf, FP beta)
    {
        FP rest = FP.One - beta;
        xf.p = rest * C0 + beta * C;
        xf.q = default;
        xf.q.Set(rest * A0 + beta * A);
        xf.p -= MathUtils.Mul(xf.q, LocalCenter);
    }

    public void Normalize()
    {
        FP turns = FP.PiTimes2 * FP.Floor(A0 / FP.PiTimes2);
        A0 -= turns;
        A -= turns;
    }
}
