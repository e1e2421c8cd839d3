namespace GameLogic;

/// <summary>A node that carries its own links, in one list at most.</summary>
public abstract class ZylLinkNode<T>
    where T : ZylLinkNode<T>
{
    public T? m_next,
        m_prev;
}

public class ZylLinkList<T>
    where T : ZylLinkNode<T>
{
    public T? m_head,
        m_tail;

    public void AddTail(T node)
    {
        DLogger.Assert(node.m_next == null && node.m_prev == null);
        node.m_prev = m_tail;
        if (m_tail == null)
            m_head = node;
        else
            m_tail.m_next = node;
        m_tail = node;
    }

    /// <summary>Also takes a node out of a run that was cut off this list.</summary>
    public void Remove(T node)
    {
        if (node.m_prev != null)
            node.m_prev.m_next = node.m_next;
        if (node.m_next != null)
            node.m_next.m_prev = node.m_prev;
        if (m_head == node)
            m_head = node.m_next;
        if (m_tail == node)
            m_tail = node.m_prev;
        node.m_next = node.m_prev = null;
    }
}
