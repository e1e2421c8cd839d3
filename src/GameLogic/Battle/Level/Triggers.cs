namespace GameLogic;

/// <summary>Lets the triggers of the map notice its capsule.</summary>
public sealed class CapsuleColliderBehaviour : Component
{
    internal static readonly List<CapsuleColliderBehaviour> All = [];

    protected override void OnCreate() => All.Add(this);

    protected override void OnDestroy() => All.Remove(this);
}

/// <summary>A trigger volume on the map.</summary>
public sealed class BoxColliderTriggerBehaviour : Component
{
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
            if (!Touches(box, other))
                m_inside.Remove(other);
            else if (m_inside.Add(other))
                m_triggerEnter?.Invoke(other.Node);
        }
    }

    protected override void OnDisable() => m_inside.Clear();

    /// <summary>The capsule counts as a ball round its middle.</summary>
    static bool Touches(BoxShape box, CapsuleColliderBehaviour other)
    {
        if (other.Node.Get<CapsuleShape>() is not { } capsule)
            return false;
        var middle = other.Node.Position + capsule.Center;
        return Vector3.DistanceSquared(box.Closest(middle), middle) <= capsule.Radius * capsule.Radius;
    }
}
