namespace BattleCore;

/// <summary>A doubly linked list through its own nodes; a node sits in one list at a time.</summary>
public class FLinkList<T>
    where T : FLinkNode<T>
{
    public T? m_head;
    public T? m_tail;

    public void AddTail(T node)
    {
        if (m_tail == null)
        {
            m_head = node;
        }
        else
        {
            m_tail.m_next = node;
            node.m_prev = m_tail;
        }
        m_tail = node;
    }

    public void Remove(T node)
    {
        T? prev = node.m_prev;
        T? next = node.m_next;
        if (prev != null)
            prev.m_next = next;
        if (next != null)
            next.m_prev = prev;
        node.m_prev = null;
        node.m_next = null;
        if (m_head == node)
            m_head = next;
        if (m_tail == node)
            m_tail = prev;
    }

    public void Clear()
    {
        m_head = null;
        m_tail = null;
    }
}
