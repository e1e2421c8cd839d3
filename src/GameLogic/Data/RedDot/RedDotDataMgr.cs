namespace GameLogic;

/// <summary>
/// The tree of red dots: marks of the server switch leaves, and a button high in the menu sees whatever is on below it.
/// A change climbs one level a frame.
/// </summary>
public sealed class RedDotDataMgr : BaseLogicSys<RedDotDataMgr>
{
    readonly Dictionary<(RedNodeType, int), RedDotConfig> m_redDotConfigDic = [];
    readonly Dictionary<ushort, RedDotNode> m_allNodeDic = [];
    readonly HashSet<RedDotNode> m_dirtyNodes = [];
    readonly List<RedDotNode> m_tempDirtyNode = [];

    public RedDotNode RootNode { get; } = new((ushort)RedDotDefine.RedDotRootNode);

    public RedDotDataMgr()
    {
        foreach (var row in RedDotConfigMgr.Instance.GetLeafRedDotCfgLst())
            if (GetRedDotNode(row) != null)
                m_redDotConfigDic.TryAdd(((RedNodeType)row.RedDotType, row.TypeParam), row);
    }

    public override bool OnInit()
    {
        GameEvent.AddListener(ICommUI_Event.OnRedDotValueChangeByType, UpdateRedData);
        return true;
    }

    public void ChangeState(ushort redDotID, bool value) => GetRedDotNode(redDotID)?.ChangeValue(value ? 1 : 0);

    public void UpdateRedData(RedNodeType type, int param, bool value)
    {
        if (m_redDotConfigDic.TryGetValue((type, param), out var row))
            ChangeState(row.RedDotID, value);
    }

    /// <summary>The mark behind a leaf is gone, and the server knows.</summary>
    internal void OnMarkCleared(RedNodeType type, int param)
    {
        if (m_redDotConfigDic.TryGetValue((type, param), out var row))
            GetRedDotNode(row)?.InternalChangeValue(0);
    }

    /// <summary>null: no red dot has this id.</summary>
    public RedDotNode? GetRedDotNode(ushort redDotID) =>
        m_allNodeDic.GetValueOrDefault(redDotID) ?? GetRedDotNode(RedDotConfigMgr.Instance.GetRedDotConfig(redDotID));

    public RedDotNode? GetRedDotNode(RedDotConfig? cfg) =>
        cfg == null ? null : m_allNodeDic.GetValueOrDefault(cfg.RedDotID) ?? AddRedDotNode(cfg);

    RedDotNode? AddRedDotNode(RedDotConfig cfg)
    {
        var node = RootNode;
        foreach (ushort id in cfg.RedDotPath)
        {
            if (id == 0)
                break;
            node = node.AddChild(id);
            node.InitParam(cfg.RedDotType, cfg.TypeParam);
        }
        if (node == RootNode && cfg.RedDotID != RootNode.RedDotID)
        {
            DLogger.EditorFatal("请检查红点配置：红点ID===>{0}", cfg.RedDotID);
            return null;
        }
        return m_allNodeDic[cfg.RedDotID] = node;
    }

    /// <summary>Hands back the node, whose value is the first to show; null when no red dot has this id.</summary>
    public RedDotNode? AddListener(ushort redDotID, Action<int>? callback)
    {
        if (callback == null)
            return null;
        var node = GetRedDotNode(redDotID);
        node?.AddListener(callback);
        return node;
    }

    public void RemoveListener(ushort redDotID, Action<int> callback) => GetRedDotNode(redDotID)?.RemoveListener(callback);

    internal void MarkDirtyNode(RedDotNode? node)
    {
        if (node != null && node != RootNode)
            m_dirtyNodes.Add(node);
    }

    public override void OnUpdate()
    {
        if (m_dirtyNodes.Count == 0)
            return;
        m_tempDirtyNode.AddRange(m_dirtyNodes);
        m_dirtyNodes.Clear();
        foreach (var node in m_tempDirtyNode)
            node.ChangeValue();
        m_tempDirtyNode.Clear();
    }

    public void RemoveAllChild()
    {
        RootNode.RemoveAllChild();
        m_allNodeDic.Clear();
    }

    public override void OnRoleLogout() => RemoveAllChild();
}
