namespace GameLogic;

public enum UIWindowBaseType
{
    None = 0,
    Window = 1,
    Widget = 2,
}

/// <summary>The root of all windows and widgets: a node, and listeners that go with it.</summary>
public abstract class UIBase
{
    readonly List<(AnyEvent msgType, Delegate handler)> m_uiMsgList = [];
    string m_name = "";

    private protected Node? m_go;
    private protected bool m_destroyed = true,
        m_freed,
        m_isInLoading;

    /// <summary>Not created yet, or no more.</summary>
    public bool IsDestroyed => m_destroyed;
    public bool IsCreated => !m_destroyed;
    public bool IsFreed => m_freed;
    public bool IsInLoading => m_isInLoading;
    public string name => m_name != "" ? m_name : m_name = GetType().Name;

    /// <summary>Where it stands. Gone with the window.</summary>
    public Node Root => m_go!;

    /// <summary>Heard until the window is destroyed, also while it is hidden.</summary>
    private protected void AddUIEvent(AnyEvent eventType, Delegate handler)
    {
        if (GameEvent.Add(eventType, handler))
            m_uiMsgList.Add((eventType, handler));
    }

    private protected void ClearAllRegistEvent()
    {
        foreach (var (msgType, handler) in m_uiMsgList)
            GameEvent.RemoveListener(msgType, handler);
        m_uiMsgList.Clear();
    }
}
