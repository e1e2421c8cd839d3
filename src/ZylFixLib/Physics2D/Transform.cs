namespace BattleCore.Physics2D;

public struct Transform
{
    public TSVector2 p;
    public Rot q;

    public Transform(TSVector2 position, TSVector2 forward)
    {
        p = position;
        q = default;
        q.Set(forward);
    }

    public void Set(TSVector2 position, TSVector2 forward) => this = new Transform(position, forward);
}
