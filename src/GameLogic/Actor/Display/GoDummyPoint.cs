namespace GameLogic;

/// <summary>The attach points of a model, each looked for once. A miss is remembered too, until the model changes.</summary>
public sealed class GoDummyPoint
{
    readonly Dictionary<DummyPoint, Node?> m_dummyCacheMap = [];
    Node? m_goRootTrans;

    public void Refresh(Node? root)
    {
        m_goRootTrans = root;
        m_dummyCacheMap.Clear();
    }

    public Node? GetDummyPoint(DummyPoint point)
    {
        if (point == DummyPoint.DM_NONE || m_goRootTrans == null)
            return null;
        if (!m_dummyCacheMap.TryGetValue(point, out var node))
            m_dummyCacheMap.Add(point, node = AvatarDefine.GetDummyPointName(point) is { } name ? m_goRootTrans.FindDeep(name) : null);
        return node == null ? null : node;
    }

    public Node? GetDummyPoint(string name) => GetDummyPoint(AvatarDefine.GetDummyPointByName(name));
}
