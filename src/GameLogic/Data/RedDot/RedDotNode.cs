namespace GameLogic;

/// <summary>A leaf is on or off; a node above counts what is on below it.</summary>
public sealed class RedDotNode(ushort id, RedDotNode? parent = null)
{
    Dictionary<ushort, RedDotNode>? m_children;
    Action<int>? m_changeCallBack;
    RedNodeType m_redType;
    int m_redTypeParam;

    public ushort RedDotID => id;
    public RedDotNode? Parent => parent;
    public int Value { get; private set; }

    public void InitParam(int type, int param) => (m_redType, m_redTypeParam) = ((RedNodeType)type, param);

    public void AddListener(Action<int> callback) => m_changeCallBack += callback;

    public void RemoveListener(Action<int> callback) => m_changeCallBack -= callback;

    /// <summary>For leaves. Switching one off also tells the server that the player has seen it.</summary>
    public void ChangeValue(int newVal)
    {
        if (m_children is { Count: > 0 })
        {
            DLogger.EditorFatal("不允许修改非叶子节点的值!!!!");
            return;
        }
        if (newVal == 0 && Value != 0)
            RedNodeDataMgr.Instance.ClearRedDataByType(m_redType, m_redTypeParam, true);
        InternalChangeValue(newVal);
    }

    /// <summary>For nodes above leaves.</summary>
    public void ChangeValue()
    {
        int sum = 0;
        if (m_children != null)
            foreach (var child in m_children.Values)
                sum += child.Value;
        InternalChangeValue(sum);
    }

    internal void InternalChangeValue(int newVal)
    {
        if (newVal == Value)
            return;
        Value = newVal;
        m_changeCallBack?.Invoke(newVal);
        RedDotDataMgr.Instance.MarkDirtyNode(parent);
    }

    public RedDotNode AddChild(ushort key)
    {
        m_children ??= [];
        if (!m_children.TryGetValue(key, out var child))
            m_children.Add(key, child = new(key, this));
        return child;
    }

    public void RemoveAllChild()
    {
        if (m_children == null)
            return;
        RedDotDataMgr.Instance.MarkDirtyNode(this);
        m_children.Clear();
    }
}
