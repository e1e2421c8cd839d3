namespace BattleCore;

// Names that the base of the core refers to, until the real classes land: each is deleted from here when it does.

public abstract class ActorEntity
{
    public uint ActorID;
}

public sealed class ActorEntityMgr : BattleSystem
{
    private readonly List<ActorEntity> m_listPlayer = [];

    public ActorEntity? GetActorById(uint actorId) => m_listPlayer.Find(actor => actor.ActorID == actorId);
    public List<ActorEntity> GetPlayerEntityList() => m_listPlayer;
}

public sealed class MoveAgentMgr : BattleSystem;

public sealed class EntityVisualFactory;

public sealed class PlayerCreateParam;

public sealed class ActorAttrData;

public sealed class ZhaoShiEntry;

public sealed class BuffRecordData;
