namespace BattleCore;

/// <summary>What the host draws for an entity.</summary>
public interface IEntityVisual
{
    /// <summary>
    /// Called once for each event. Its parameter is in the entity's <see cref="Entity.EventParam"/>, for the time of this
    /// call only: the battle uses it again afterwards.
    /// </summary>
    void OnEntityEvent(int eventId);
}

public delegate IEntityVisual? AllocVisual(int typeId, Entity entity);

public delegate void FreeVisual(int typeId, IEntityVisual visual);
