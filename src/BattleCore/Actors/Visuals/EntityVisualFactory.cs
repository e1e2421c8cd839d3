/*
 * Keeps one function to create and one to free a visual for each entity type id. CreateVisual and
 * FreeVisual look them up by the entity's type and catch what the host throws, so a drawing error
 * is reported and does not stop the battle.
 */
namespace BattleCore;

/// <summary>Where the host says how the entities of one battle are drawn; kinds without an entry are not.</summary>
public sealed class EntityVisualFactory
{
    private readonly Dictionary<int, AllocVisual> m_dictAllocFactory = [];
    private readonly Dictionary<int, FreeVisual> m_dictFreeFactory = [];

    public void RegVisualFactory(int typeId, AllocVisual alloc, FreeVisual free)
    {
        // Add throws on a second registration of the same type id.
        m_dictAllocFactory.Add(typeId, alloc);
        m_dictFreeFactory.Add(typeId, free);
    }

    public IEntityVisual? CreateVisual(Entity entity)
    {
        int typeId = entity.GetTypeId();
        if (!m_dictAllocFactory.TryGetValue(typeId, out AllocVisual? alloc))
            return null;
        try
        {
            return alloc(typeId, entity);
        }
        catch (Exception e)
        {
            Report($"[Exception]EntityVisualFactory.CreateVisual. typeId:{typeId}.", e);
            // After an error the entity counts as one that is not drawn.
            return null;
        }
    }

    public void FreeVisual(Entity entity)
    {
        if (entity.visual == null)
            return;
        int typeId = entity.GetTypeId();
        if (!m_dictFreeFactory.TryGetValue(typeId, out FreeVisual? free))
            return;
        try
        {
            free(typeId, entity.visual);
        }
        catch (Exception e)
        {
            Report($"[Exception]EntityVisualFactory.FreeVisual. typeId:{typeId}.", e);
        }
        // Cleared even when the host's function threw, so the same visual is not freed twice.
        entity.visual = null;
    }

    /// <summary>
    /// EntityVisualEventCache reports here too when a visual throws while hearing an event.
    /// </summary>
    internal static void Report(string message, Exception exception)
    {
        string text = exception.ToString();
        BattleContext.Driver.ReportException(message, text);
        BLogger.Warning("{0}||{1}", message, text);
    }
}
