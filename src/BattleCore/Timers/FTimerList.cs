namespace BattleCore;

public sealed class FTimerList : FLinkList<FTimer>
{
    /// <summary>Before every timer that waits for the same moment: of equals, the last one made fires first.</summary>
    public void AddSorted(FTimer node, FP triggerTime)
    {
        node.m_triggerTime = triggerTime;
        FTimer? after = m_head;
        while (after != null && after.m_triggerTime < triggerTime)
            after = after.m_next;
        if (after == null)
        {
            AddTail(node);
            return;
        }

        node.m_next = after;
        node.m_prev = after.m_prev;
        if (after.m_prev != null)
            after.m_prev.m_next = node;
        else
            m_head = node;
        after.m_prev = node;
    }
}
