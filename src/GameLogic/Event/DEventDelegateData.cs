namespace GameLogic;

/// <summary>The handlers of one event. Their combination is replaced, never changed: a send that runs keeps its own.</summary>
public sealed class DEventDelegateData(int eventType)
{
    readonly List<Delegate> m_listExist = [];

    public int m_eventType => eventType;
    public Delegate? m_handler { get; private set; }
    public int Count => m_listExist.Count;

    public bool AddHandler(Delegate handler)
    {
        if (m_listExist.Contains(handler))
        {
            DLogger.EditorFatal("repeate add handler");
            return false;
        }
        m_handler = Delegate.Combine(m_handler, handler);
        m_listExist.Add(handler);
        return true;
    }

    public void RmvHandler(Delegate handler)
    {
        if (m_listExist.Remove(handler))
            m_handler = Delegate.Remove(m_handler, handler);
    }
}
