namespace GameLogic;

/// <summary>The attach points of a model, each looked for once. A miss is remembered too, until the model changes.</summary>
public sealed class GoDummyPoint
{
    readonly Dictionary<DummyPoint, Node?> m_dummyCacheMap = [];
    Node? m_goRootTrans,
        m_body;

    /// <param name="body">Looked through first: what carries or accompanies it has points of the same names.</param>
    public void Refresh(Node? root, Node? body = null)
    {
        (m_goRootTrans, m_body) = (root, body);
        m_dummyCacheMap.Clear();
    }

    public Node? GetDummyPoint(DummyPoint point)
    {
        if (point == DummyPoint.DM_NONE || m_goRootTrans == null)
            return null;
        if (!m_dummyCacheMap.TryGetValue(point, out var node))
            m_dummyCacheMap.Add(point, node = AvatarDefine.GetDummyPointName(point) is { } name ? Find(name) : null);
        return node == null ? null : node;
    }

    Node? Find(string name) => m_body?.FindDeep(name) ?? m_goRootTrans?.FindDeep(name);

    public Node? GetDummyPoint(string name) => GetDummyPoint(AvatarDefine.GetDummyPointByName(name));
}
