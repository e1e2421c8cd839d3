namespace GameLogic;

/// <summary>All actors of a battle, made and freed as the battle core asks.</summary>
public sealed class ActorManager : BaseLogicSys<ActorManager>
{
    readonly Dictionary<Node, GameActor> m_goModelHash2Actor = [];
    readonly Dictionary<uint, GameActor> m_dictAllActor = [];
    readonly Dictionary<ulong, GameActor> m_dictRoleIDActor = [];
    GameActor? m_ctrlActor;

    public Action<GameActor>? OnActorCreate,
        OnActorDestory;

    /// <summary>The one that this player steers.</summary>
    public GameActor? CtrlActor => m_ctrlActor == null ? null : m_ctrlActor;

    public override bool OnInit()
    {
        ActorHelper.GroundHeight = DMoveUtil.GroundHeight = ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.GroundHeight);
        return true;
    }

    public override void OnLateUpdate() => ActorBindTransformPool.LateLoop();

    public GameActor? CreateActor(int typeId, ActorEntity entity)
    {
        if (CreateGameActorObject((BattleCore.EntityTypeDefine)typeId) is not { } actor)
            return null;
        actor.ActorID = entity.ActorID;
        m_dictAllActor[entity.ActorID] = actor;
        if (RoleOf(entity) is { } role)
            m_dictRoleIDActor[role] = actor;
        if (!actor.Create(entity))
        {
            DestroyActor(actor);
            return null;
        }
        if (actor.IsCtrlActor)
            m_ctrlActor = actor;
        OnActorCreate?.Invoke(actor);
        return actor;
    }

    static GameActor? CreateGameActorObject(BattleCore.EntityTypeDefine type) =>
        type switch
        {
            BattleCore.EntityTypeDefine.EntityHero => new GamePlayer(),
            BattleCore.EntityTypeDefine.EntityMonster => new GameMonster(),
            BattleCore.EntityTypeDefine.EntityPet => new GamePet(),
            BattleCore.EntityTypeDefine.EntityShadowPlayer => new GameShadowPlayer(),
            BattleCore.EntityTypeDefine.EntitySummonPet => new GameSummonPet(),
            BattleCore.EntityTypeDefine.EntityPuppetPlayer => new GamePuppetPlayer(),
            _ => null,
        };

    static ulong? RoleOf(ActorEntity? entity) => entity is PlayerEntity ? entity.CreateData.m_playerParam?.roleId : null;

    public bool DestroyActor(GameActor? actor)
    {
        if (actor == null)
            return false;
        // a successor under the same id keeps its place
        if (m_dictAllActor.GetValueOrDefault(actor.ActorID) == actor)
            m_dictAllActor.Remove(actor.ActorID);
        if (RoleOf(actor.BindEntity) is { } role && m_dictRoleIDActor.GetValueOrDefault(role) == actor)
            m_dictRoleIDActor.Remove(role);
        if (m_ctrlActor == actor)
            m_ctrlActor = null;
        actor.Destroy();
        OnActorDestory?.Invoke(actor);
        return true;
    }

    public void BindGameActorGo(GameActor actor, Node go) => m_goModelHash2Actor[go] = actor;

    public void UnbindGameActorGo(Node go) => m_goModelHash2Actor.Remove(go);

    public GameActor? GetActor(Node go) => m_goModelHash2Actor.GetValueOrDefault(go);

    public GameActor? GetActorByID(uint actorId) => m_dictAllActor.GetValueOrDefault(actorId);

    public GameActor? GetActorByRoleID(ulong roleId) => m_dictRoleIDActor.GetValueOrDefault(roleId);

    public GameActor? GetActorByEntity(ActorEntity? entity) => entity == null ? null : GetActorByID(entity.ActorID);
}
