namespace BattleCore;

/// <summary>Whatever lives in a battle and may be drawn by the host.</summary>
public abstract class Entity
{
    private readonly EntityVisualEventParam m_eventParam = new();
    private EntityVisualEventCache m_visualEventCache = null!;

    protected BattleContext m_context = null!;
    public EntityTransform transform = null!;
    public IEntityVisual? visual;

    /// <summary>For pooled entities, which get their battle with <see cref="InitEntity"/>.</summary>
    protected Entity() { }

    protected Entity(BattleContext context) => InitEntity(context);

    public virtual BattleContext Context => m_context;
    public abstract string name { get; }
    public EntityVisualEventParam EventParam => m_eventParam;

    /// <summary>An <see cref="EntityTypeDefine"/>.</summary>
    public abstract int GetTypeId();

    public void InitEntity(BattleContext context)
    {
        m_context = context;
        if (transform != null)
            return;
        transform = new EntityTransform(this);
        m_visualEventCache = new EntityVisualEventCache(this);
    }

    public void ClearWhenInPool()
    {
        DestoryVisual();
        m_visualEventCache.Clear();
        transform.position = TSVector.zero;
    }

    public void CreateVisual() => visual ??= m_context.visualFactory.CreateVisual(this);

    public void DestoryVisual() => m_context.visualFactory.FreeVisual(this);

    /// <summary>Dropped while nobody draws the entity; a synchronous event is delivered at once, after all that wait before it.</summary>
    public void SendVisualEvent(EntityVisualEvent eventId, object? eventParam, bool canMerged, bool syncSend)
    {
        if (visual == null)
            return;
        m_visualEventCache.SendEvent((int)eventId, eventParam, canMerged);
        if (syncSend)
            m_visualEventCache.Flush();
    }

    public void FlushVisualEvent() => m_visualEventCache.Flush();
}
