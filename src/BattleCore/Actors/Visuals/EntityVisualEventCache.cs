namespace BattleCore;

/// <summary>The events that an entity's visual has still to hear, oldest first.</summary>
public sealed class EntityVisualEventCache(Entity ownEntity)
{
    private readonly Entity m_ownEntity = ownEntity;
    private readonly List<EntityVisualEventNode> m_listEvent = [];
    private bool m_delivering;
    private int m_next;

    /// <summary>A merged event keeps the place of the first of its kind and carries the last parameter.</summary>
    public void SendEvent(int eventId, object? eventParam, bool canMerge)
    {
        if (m_ownEntity.visual == null)
            return;
        if (canMerge && FindEvent(eventId) is { } waiting)
        {
            waiting.UpdateEventParam(eventParam);
            return;
        }
        EntityVisualEventNode node = FMemPool<EntityVisualEventNode>.Instance.Alloc();
        node.eventId = eventId;
        node.eventParam = eventParam;
        m_listEvent.Add(node);
    }

    /// <summary>An event sent from inside a delivery is delivered by the one that runs.</summary>
    public void Flush()
    {
        if (m_listEvent.Count == 0 || m_delivering)
            return;
        m_delivering = true;
        for (m_next = 0; m_next < m_listEvent.Count && m_ownEntity.visual is { } visual; )
            Deliver(visual, m_listEvent[m_next++]);
        Clear();
        m_delivering = false;
    }

    public void Clear()
    {
        m_listEvent.Clear();
        m_next = 0;
    }

    private void Deliver(IEntityVisual visual, EntityVisualEventNode node)
    {
        EntityVisualEventParam param = m_ownEntity.EventParam;
        param.BeginDispatchEvent(node.eventId, node.eventParam);
        try
        {
            visual.OnEntityEvent(node.eventId);
        }
        catch (Exception e)
        {
            EntityVisualFactory.Report($"[Exception]sendVisualEvent error!eventId:{node.eventId}.", e);
        }
        param.EndDispatchEvent();
        FMemPool<EntityVisualEventNode>.Instance.Free(node);
    }

    /// <summary>Only among those not yet delivered: the others are already someone else's.</summary>
    private EntityVisualEventNode? FindEvent(int eventId)
    {
        for (int i = m_next; i < m_listEvent.Count; i++)
        {
            if (m_listEvent[i].eventId == eventId)
                return m_listEvent[i];
        }
        return null;
    }
}
