namespace GameLogic;

/// <summary>Lets the triggers of the map notice its capsule, which counts as a ball round its middle.</summary>
public sealed class CapsuleColliderBehaviour : Component
{
    internal static readonly List<CapsuleColliderBehaviour> All = [];

    CapsuleShape? m_capsule;

    internal float Radius => m_capsule?.Radius ?? 0;

    /// <summary>Its middle in this step, and in the one before.</summary>
    internal Vector3 At { get; private set; }
    internal Vector3 Before { get; private set; }

    protected override void OnCreate()
    {
        m_capsule = Node.Get<CapsuleShape>();
        Before = At = Now;
        All.Add(this);
    }

    protected override void OnFixed() => (Before, At) = (At, Now);

    protected override void OnDestroy() => All.Remove(this);

    Vector3 Now => Node.Position + (m_capsule?.Center ?? default);
}

/// <summary>A trigger volume on the map.</summary>
public sealed class BoxColliderTriggerBehaviour : Component
{
    /// <summary>Whoever is so far away in the next step has been put there.</summary>
    const float Jump = 5;

    readonly HashSet<CapsuleColliderBehaviour> m_inside = [];
    Action<Node>? m_triggerEnter;

    public void AddTriggerEnter(Action<Node> onEnter) => m_triggerEnter += onEnter;

    public void RemoveTriggerEnter(Action<Node> onEnter) => m_triggerEnter -= onEnter;

    protected override void OnFixed()
    {
        if (Node.Get<BoxShape>() is not { } box)
            return;
        for (int i = CapsuleColliderBehaviour.All.Count - 1; i >= 0; i--)
        {
            if (i >= CapsuleColliderBehaviour.All.Count)
                continue;
            var other = CapsuleColliderBehaviour.All[i];
            bool isNew = Touches(box, other) ? m_inside.Add(other) : !m_inside.Remove(other) && Crosses(box, other);
            if (isNew)
                m_triggerEnter?.Invoke(other.Node);
        }
    }

    protected override void OnDisable() => m_inside.Clear();

    static bool Touches(BoxShape box, CapsuleColliderBehaviour other) =>
        Vector3.DistanceSquared(box.Closest(other.At), other.At) <= other.Radius * other.Radius;

    /// <summary>Whoever catches up after a hitch makes steps that are longer than a gate is deep.</summary>
    static bool Crosses(BoxShape box, CapsuleColliderBehaviour other)
    {
        var way = other.At - other.Before;
        float length = way.Length();
        return length > other.Radius && length < Jump && box.IsOnWay(other.Before, way / length, other.Radius, length);
    }
}
