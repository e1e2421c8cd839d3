namespace BattleCore.Physics2D;

public struct Rot
{
    public FP s;
    public FP c;

    /// <summary>The direction is taken as it is: one longer than 1 also scales.</summary>
    public void Set(TSVector2 forward)
    {
        s = forward.y;
        c = forward.x;
    }

    public void Set(FP angle)
    {
        s = FP.Sin(angle);
        c = FP.Cos(angle);
    }
}
