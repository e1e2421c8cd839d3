/*
 * Carries one queued event and its parameter, which goes back to the pool when replaced or when
 * the node is destroyed.
 */
namespace BattleCore;

public sealed class EntityVisualEventNode : FMemPoolObject
{
    public int eventId;
    public object? eventParam;

    public void InitFromPool()
    {
        eventId = 0;
        eventParam = null;
    }

    public void UpdateEventParam(object? param)
    {
        FreeParam();
        eventParam = param;
    }

    public void Destroy() => FreeParam();

    private void FreeParam()
    {
        // The event id picks the pool, so it must still be set.
        if (eventParam != null)
            EntityVisualEventParam.FreeEventParam(eventId, eventParam);
        eventParam = null;
    }
}
