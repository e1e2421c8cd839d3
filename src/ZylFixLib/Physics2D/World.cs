namespace BattleCore.Physics2D;

/// <summary>The result clips a ray: the fraction keeps only nearer hits, 0 stops, 1 keeps the whole ray. Circle casts ignore it.</summary>
public delegate FP CastCallback(Fixture fixture, TSVector2 point, TSVector2 normal, FP fraction);

/// <summary>Bodies that can be asked for rays and circles; nothing in it moves by itself. One cast runs at a time.</summary>
public sealed class World
{
    private readonly List<Body> _bodyAddList = [];
    private readonly List<Body> _bodyRemoveList = [];
    private readonly CircleShape m_circleShape = new();
    private readonly EdgeShape _chainEdge = new();
    private readonly TOIInput m_sweepInput = new();

    public readonly List<Body> BodyList = new(32);
    internal readonly DynamicTree<FixtureProxy> BroadPhase = new();

    /// <summary>The body can be hit as soon as it has a fixture; it joins the list with the next changes.</summary>
    public Body CreateBody(TSVector2 position, TSVector2 forward, object? userData)
    {
        var body = new Body(this, position, forward, userData);
        _bodyAddList.Add(body);
        return body;
    }

    public void RemoveBody(Body body)
    {
        if (!_bodyRemoveList.Contains(body))
            _bodyRemoveList.Add(body);
    }

    public void ProcessAddedBodies()
    {
        BodyList.AddRange(_bodyAddList);
        _bodyAddList.Clear();
    }

    public void ProcessRemovedBodies()
    {
        foreach (Body body in _bodyRemoveList)
        {
            if (!_bodyAddList.Remove(body) && !BodyList.Remove(body))
                continue;
            foreach (Fixture fixture in body.FixtureList)
                fixture.DestroyProxies();
            body.FixtureList.Clear();
        }
        _bodyRemoveList.Clear();
    }

    public void ProcessChanges()
    {
        ProcessAddedBodies();
        ProcessRemovedBodies();
    }

    public void Clear()
    {
        ProcessChanges();
        for (int i = BodyList.Count - 1; i >= 0; i--)
            RemoveBody(BodyList[i]);
        ProcessChanges();
    }

    public void RayCast(CastCallback callback, TSVector2 point1, TSVector2 point2, int layerMask, int exceptTag)
    {
        var visitor = new RayVisitor
        {
            Tree = BroadPhase,
            Callback = callback,
            LayerMask = layerMask,
        };
        var input = new RayCastInput
        {
            MaxFraction = FP.One,
            Point1 = point1,
            Point2 = point2,
            ExceptTag = exceptTag,
        };
        BroadPhase.RayCast(ref visitor, input);
    }

    public void CircleCast(CastCallback callback, TSVector2 point1, TSVector2 dir, FP dist, FP radius, int layerMask, int exceptTag)
    {
        TSVector2 point2 = point1 + dir * dist;
        m_circleShape.Radius = radius;
        m_sweepInput.ProxyA.Set(m_circleShape, 0);
        m_sweepInput.SweepA = new Sweep { C0 = point1, C = point2 };
        var visitor = new CircleVisitor
        {
            World = this,
            Callback = callback,
            LayerMask = layerMask,
            ExceptTag = exceptTag,
            Start = point1,
            Direction = dir,
            BestFraction = FP.One,
        };
        BroadPhase.CircleCast(ref visitor, point1, point2, radius);
    }

    private static bool CanHit(Fixture fixture, int layerMask, int exceptTag) =>
        (layerMask & (int)fixture.CollisionCategories) != 0 && (fixture.CollisionTag == 0 || fixture.CollisionTag != exceptTag);

    private struct RayVisitor : DynamicTree<FixtureProxy>.IRayVisitor
    {
        public DynamicTree<FixtureProxy> Tree;
        public CastCallback Callback;
        public int LayerMask;

        public readonly FP Visit(in RayCastInput input, int nodeId)
        {
            FixtureProxy proxy = Tree.GetUserData(nodeId);
            Fixture fixture = proxy.Fixture;
            if (
                !CanHit(fixture, LayerMask, input.ExceptTag)
                || !fixture.Shape.RayCast(out RayCastOutput output, input, fixture.Body.Xf, proxy.ChildIndex)
            )
                return input.MaxFraction;
            TSVector2 point = (FP.One - output.Fraction) * input.Point1 + output.Fraction * input.Point2;
            return Callback(fixture, point, output.Normal, output.Fraction);
        }
    }

    private struct CircleVisitor : DynamicTree<FixtureProxy>.ICircleVisitor
    {
        public World World;
        public CastCallback Callback;
        public int LayerMask;
        public int ExceptTag;
        public TSVector2 Start;
        public TSVector2 Direction;
        public FP BestFraction;
        private Fixture? _best;
        private bool _bestHasNoNormal;

        public FP Visit(int nodeId)
        {
            Fixture fixture = World.BroadPhase.GetUserData(nodeId).Fixture;
            if (CanHit(fixture, LayerMask, ExceptTag))
                Test(fixture);
            return FP.One;
        }

        private void Test(Fixture fixture)
        {
            int child = World.FindImpact(fixture, out FP time);
            if (child < 0)
                return;
            if (_best != null && (_best == fixture || time > BestFraction || (time == BestFraction && !_bestHasNoNormal)))
                return;
            if (!World.FindContact(fixture, child, time, out TSVector2 point, out TSVector2 normal, out bool hasNoNormal))
                return;
            // Only what lies ahead: a circle may move away from what it already touches.
            if (TSVector2.Dot(Direction, point - Start) <= FP.Zero)
                return;
            _best = fixture;
            _bestHasNoNormal = hasNoNormal;
            BestFraction = time;
            Callback(fixture, point, normal, time);
        }
    }

    /// <summary>The child that the sweeping circle touches first, or -1.</summary>
    private int FindImpact(Fixture fixture, out FP time)
    {
        Body body = fixture.Body;
        m_sweepInput.SweepB = new Sweep
        {
            C0 = body.Position,
            C = body.Position,
            A0 = body.FirstAngle,
            A = body.FirstAngle,
        };
        m_sweepInput.TMax = FP.One;
        time = FP.One;
        int found = -1;
        for (int i = 0; i < fixture.Shape.ChildCount; i++)
        {
            m_sweepInput.ProxyB.Set(fixture.Shape, i);
            TOIOutput output = TimeOfImpact.CalculateTimeOfImpact(m_sweepInput);
            if (output.State is not (TOIOutputState.Overlapped or TOIOutputState.Touching))
                continue;
            time = output.T;
            m_sweepInput.TMax = output.T;
            found = i;
        }
        return found;
    }

    private bool FindContact(Fixture fixture, int child, FP time, out TSVector2 point, out TSVector2 normal, out bool hasNoNormal)
    {
        m_sweepInput.SweepA.GetTransform(out Transform circleXf, time);
        Transform xf = fixture.Body.Xf;
        Manifold manifold;
        bool touches;
        switch (fixture.Shape)
        {
            case CircleShape circle:
                touches = Collision.CollideCircles(out manifold, m_circleShape, circleXf, circle, xf);
                break;
            case PolygonShape polygon:
                touches = Collision.CollidePolygonAndCircle(out manifold, polygon, xf, m_circleShape, circleXf);
                break;
            case ChainShape chain:
                chain.GetChildEdge(_chainEdge, child);
                touches = Collision.CollideEdgeAndCircle(out manifold, _chainEdge, xf, m_circleShape, circleXf);
                break;
            default:
                touches = Collision.CollideEdgeAndCircle(out manifold, (EdgeShape)fixture.Shape, xf, m_circleShape, circleXf);
                break;
        }

        point = normal = TSVector2.zeroVector;
        hasNoNormal = manifold.LocalNormal == TSVector2.zeroVector;
        if (!touches)
            return false;
        if (fixture.Shape is CircleShape)
        {
            manifold.Initialize(circleXf, m_circleShape.Radius, xf, fixture.Shape.Radius, out normal, out point);
            normal = -normal;
        }
        else
        {
            manifold.Initialize(xf, fixture.Shape.Radius, circleXf, m_circleShape.Radius, out normal, out point);
        }
        return true;
    }
}
