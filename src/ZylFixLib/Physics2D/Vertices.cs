namespace BattleCore.Physics2D;

public sealed class Vertices : List<TSVector2>
{
    public Vertices() { }

    public Vertices(IEnumerable<TSVector2> vertices)
        : base(vertices) { }

    public int NextIndex(int index) => index + 1 > Count - 1 ? 0 : index + 1;

    public FP GetSignedArea()
    {
        if (Count < 3)
            return FP.Zero;
        FP area = FP.Zero;
        for (int i = 0; i < Count; i++)
            area += MathUtils.Cross(this[i], this[NextIndex(i)]);
        return area / 2;
    }

    public bool IsCounterClockWise() => Count >= 3 && GetSignedArea() > FP.Zero;

    public void ForceCounterClockWise()
    {
        if (Count >= 3 && !IsCounterClockWise())
            Reverse();
    }

    public override string ToString() => string.Join(" ", this);
}
