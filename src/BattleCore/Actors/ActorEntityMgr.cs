/*
 * Creates, finds, steps and removes the actors of a battle. Each actor is filed by id, in creation
 * order, by side and, for players, in a list of their own; CreateActorEntity and DestroyActor keep
 * these in step. FixedUpdate steps the actors and then removes the dead whose waiting time is
 * over. The searches gather whole sides into one shared result list and filter it by life,
 * distance and the ignored actor.
 */
namespace BattleCore;

/// <summary>
/// All actors of a battle. They act in the order of their creation;
/// whom another one creates meanwhile acts in the same frame.
/// </summary>
public sealed class ActorEntityMgr : BattleSystem
{
    private readonly Dictionary<uint, ActorEntity> m_actorPool = [];
    private readonly List<ActorEntity> m_listActor = [];
    /// <summary>
    /// Indexed by the number of the side; slot 0 belongs to SideNone.
    /// </summary>
    private readonly List<ActorEntity>[] m_listSide = new List<ActorEntity>[(int)ActorEntitySide.SideCnt];
    private readonly List<ActorEntity> m_listPlayer = [];
    /// <summary>
    /// Dead actors, players excepted, that wait for CheckDiedActor to remove them.
    /// </summary>
    private readonly List<ActorEntity> m_listDiedActor = [];
    /// <summary>
    /// Shared by the searches and refilled by each, so a search must not start while another still
    /// walks it.
    /// </summary>
    private readonly FMultiList<ActorEntity> m_listResult = new();
    /// <summary>
    /// The bag of FindRandomActorNotRepeation, kept between calls.
    /// </summary>
    private readonly List<ActorEntity> m_findEnemyActorList = [];
    private readonly List<ActorEntity> m_listRandom = [];
    /// <summary>
    /// Raised before use, so the first actor gets id 2.
    /// </summary>
    private uint m_nextActorId = 1;

    /// <summary>
    /// Raised before the actor is destroyed, so listeners still find its components.
    /// </summary>
    public Action<ActorEntity>? OnActorDestory;

    public event Action<ActorEntity>? OnActorCreate;
    public event Action<ActorEntity>? OnActorDieAction;
    public event Action<ActorEntity>? OnActorReliveAction;

    /// <summary>Killer, victim and those who helped.</summary>
    public event Action<ActorEntity, ActorEntity, List<ActorEntity>>? OnActorKillAction;

    public ActorPhysics Physics { get; private set; } = null!;

    public override bool OnInit()
    {
        for (int i = 0; i < m_listSide.Length; i++)
            m_listSide[i] = [];
        Physics = new ActorPhysics(this);
        return true;
    }

    /// <summary>An attempt that fails uses up its id as well.</summary>
    public ActorEntity? CreateActorEntity(ActorEntityCreateData createData, bool isStartActor)
    {
        uint actorId = ++m_nextActorId;
        ActorEntity? actor = MakeActor(createData.m_actorType);
        if (actor == null)
            return null;
        actor.SetBaseData(actorId, createData.m_side);
        // Filed before Create, so that code running during creation can already find the actor by
        // id or side.
        m_actorPool.Add(actorId, actor);
        m_listActor.Add(actor);
        m_listSide[(int)createData.m_side].Add(actor);
        if (createData.m_actorType == ActorEntityType.eGamePlayer)
            m_listPlayer.Add(actor);
        actor.IsStartActor = isStartActor;
        if (!actor.Create(createData))
        {
            // Takes the actor out of all lists again. OnActorDestory is raised here although
            // OnActorCreate never was.
            DestroyActor(actor);
            return null;
        }
        OnActorCreate?.Invoke(actor);
        return actor;
    }

    public bool DestroyActor(ActorEntity actor)
    {
        // True for a destroyed actor as well, so a second call changes nothing and returns false.
        if (actor == null)
            return false;
        // Goes first, so listeners of OnActorDestory no longer meet the actor in a search by side,
        // though GetActorById still finds it.
        m_listSide[(int)actor.ActorEntitySide].Remove(actor);
        OnActorDestory?.Invoke(actor);
        actor.Destroy();
        m_actorPool.Remove(actor.ActorID);
        // Works on the destroyed actor because Remove uses Equals, which tells destroyed actors
        // apart. An entry in m_listDiedActor stays until CheckDiedActor drops it.
        m_listActor.Remove(actor);
        m_listPlayer.Remove(actor);
        return true;
    }

    /// <summary>
    /// Also finds dead actors that still wait for their removal.
    /// </summary>
    public ActorEntity? GetActorById(uint actorId) => m_actorPool.GetValueOrDefault(actorId);

    /// <summary>The list itself, not a copy.</summary>
    public List<ActorEntity> GetAllActorsBySide(ActorEntitySide side) => m_listSide[(int)side];

    public void GetAllActorsBySide(ActorEntitySideFilter side, FMultiList<ActorEntity> result)
    {
        result.Clear();
        // Starts at 1 because no filter matches SideNone. Results come by side first, then by
        // creation.
        for (int i = 1; i < m_listSide.Length; i++)
        {
            if (m_listSide[i].Count > 0 && side.IsMatch((ActorEntitySide)i))
                result.AddList(m_listSide[i]);
        }
    }

    public List<ActorEntity> GetPlayerEntityList() => m_listPlayer;

    /// <summary>In the order in which they were made.</summary>
    public List<ActorEntity> GetAllActors() => m_listActor;

    public bool IsMultiPlayer() => m_listPlayer.Count > 1;

    public PlayerEntity? FindPlayerEntityByRoleId(ulong roleID)
    {
        foreach (ActorEntity actor in m_listPlayer)
        {
            if (actor is PlayerEntity player && player.m_roleId == roleID)
                return player;
        }
        // A miss is logged as a warning.
        BLogger.Warning("FindPlayerEntityByRoleId failed: {0}, current player count:{1}", roleID, m_listPlayer.Count);
        return null;
    }

    /// <param name="distance">0 or less: anywhere.</param>
    public ActorEntity? FindNearActor(TSVector centerPos, ActorEntitySideFilter side, FP distance, ActorEntity? ignorActor)
    {
        FP limit = RangeLimit(distance);
        // Squared distances are never negative, so -1 says that nobody has been found yet.
        FP best = -FP.One;
        ActorEntity? result = null;
        GetAllActorsBySide(side, m_listResult);
        while (m_listResult.MoveNext())
        {
            ActorEntity actor = m_listResult.Current;
            // At equal distance the actor found first stays, which keeps the result bound to the
            // order of the lists.
            if (!IsCandidate(actor, centerPos, limit, ignorActor, out FP dist) || (best >= FP.Zero && dist >= best))
                continue;
            result = actor;
            best = dist;
        }
        return result;
    }

    /// <summary>Draws once, and not at all when there is nobody.</summary>
    public ActorEntity? FindRandomActor(TSVector centerPos, ActorEntitySideFilter side, FP distance, ActorEntity? ignorActor)
    {
        m_listRandom.Clear();
        CollectCandidates(centerPos, side, distance, ignorActor, m_listRandom);
        // An additional draw would shift the later numbers of the battle's random source.
        return m_listRandom.Count == 0 ? null : m_listRandom[Context.random.Next(0, m_listRandom.Count)];
    }

    /// <summary>Deals from a bag that is filled when it is empty; while it lasts, the arguments count for nothing.</summary>
    public ActorEntity? FindRandomActorNotRepeation(TSVector centerPos, ActorEntitySideFilter side, FP distance, ActorEntity? ignorActor)
    {
        if (m_findEnemyActorList.Count == 0)
            CollectCandidates(centerPos, side, distance, ignorActor, m_findEnemyActorList);
        // Each drawn actor leaves the bag, and those who died since it was filled are passed over
        // at the cost of a draw. Side and distance are not tested again. If only dead ones were
        // left the result is null, and the next call fills the bag anew.
        while (m_findEnemyActorList.Count > 0)
        {
            int index = Context.random.Next(0, m_findEnemyActorList.Count);
            ActorEntity actor = m_findEnemyActorList[index];
            m_findEnemyActorList.RemoveAt(index);
            if (!ActorEntityHelper.IsDied(actor))
                return actor;
        }
        return null;
    }

    /// <summary>
    /// Needed before a search with other arguments, which would otherwise go on dealing from the
    /// old bag.
    /// </summary>
    public void ResetFindEnemyActorList() => m_findEnemyActorList.Clear();

    public void OnActorDied(ActorEntity actor)
    {
        // Players are not queued, so their death does not remove them here. The event below is
        // raised even for an actor that is queued already.
        if (actor.ActorType != ActorEntityType.eGamePlayer && !m_listDiedActor.Contains(actor))
            m_listDiedActor.Add(actor);
        OnActorDieAction?.Invoke(actor);
    }

    public void OnActorRelive(ActorEntity actor)
    {
        // Without this the revived actor would still be removed once its waiting time is over.
        m_listDiedActor.Remove(actor);
        OnActorReliveAction?.Invoke(actor);
    }

    public void OnActorKill(ActorEntity killer, ActorEntity victim, List<ActorEntity> assistList) =>
        OnActorKillAction?.Invoke(killer, victim, assistList);

    /// <summary>Where hordes fight, everyone but the players acts in every second frame, with a double step.</summary>
    public bool IsNeedSkipFrame(ActorEntity entity, uint frameId, out FP deltaTime)
    {
        deltaTime = Context.deltaTime;
        // Skips when id and frame are both even or both odd: actor 5 rests in frame 7 and acts in
        // frame 8. So half of the ids act in each frame.
        if (((entity.ActorID ^ frameId) & 1) == 0)
            return true;
        deltaTime = Context.deltaTime * 2;
        return false;
    }

    public override void FixedUpdate()
    {
        uint frameId = m_ownBattle.m_currFrameId;
        FP step = Context.deltaTime;
        // A battle without level logic counts as no horde.
        bool isHorde = Context.logic?.LogicType == LevelLogicType.YiJieShouChao;
        for (int i = 0; i < m_listActor.Count; i++)
        {
            ActorEntity actor = m_listActor[i];
            if (!isHorde || actor.ActorType == ActorEntityType.eGamePlayer)
            {
                actor.CallFixedUpdate(step);
                actor.FlushVisualEvent();
            }
            else if (IsNeedSkipFrame(actor, frameId, out FP longStep))
            {
                // In a horde the visual events go out in the frame of rest, so those of an acting
                // frame follow one frame later.
                actor.FlushVisualEvent();
            }
            else
            {
                actor.CallFixedUpdate(longStep);
            }
        }
        // After the loop, because DestroyActor shortens m_listActor and would shift the indices of
        // the walk.
        CheckDiedActor();
    }

    public void CheckDiedActor()
    {
        // The index moves on only for actors that stay; after RemoveAt the next one has slid into
        // the same place.
        for (int i = 0; i < m_listDiedActor.Count; )
        {
            ActorEntity actor = m_listDiedActor[i];
            // Destroyed actors equal null and just leave the list. A wait until 10 ends as soon as
            // the time is 10, not after it.
            if (actor != null && actor.m_waitDestroyTime > Context.time)
            {
                i++;
                continue;
            }
            if (actor != null)
                DestroyActor(actor);
            m_listDiedActor.RemoveAt(i);
        }
    }

    public override void OnDestroy()
    {
        // Destroys directly instead of through DestroyActor, so the list keeps its length during
        // the walk and OnActorDestory is not raised.
        for (int i = 0; i < m_listActor.Count; i++)
            m_listActor[i].Destroy();
        m_actorPool.Clear();
        m_listActor.Clear();
        m_listPlayer.Clear();
        m_listDiedActor.Clear();
        m_findEnemyActorList.Clear();
        // The slots are null if OnInit never ran.
        foreach (List<ActorEntity>? side in m_listSide)
            side?.Clear();
    }

    /// <summary>
    /// Squared to match DistanceSquare: 5 becomes 25. A negative distance stays negative, because
    /// squaring -1 would turn "anywhere" into a range of 1.
    /// </summary>
    private static FP RangeLimit(FP distance) => distance >= FP.Zero ? distance * distance : distance;

    private static bool IsCandidate(ActorEntity actor, in TSVector centerPos, FP limit, ActorEntity? ignorActor, out FP dist)
    {
        dist = FP.Zero;
        if (ActorEntityHelper.IsDied(actor) || ReferenceEquals(actor, ignorActor))
            return false;
        dist = TSVector.DistanceSquare(actor.Position, centerPos);
        // The edge is outside: with a range of 5, a squared distance of 24 counts and 25 does not.
        return limit <= FP.Zero || dist < limit;
    }

    /// <summary>
    /// Adds to the list without clearing it, so the caller has to hand over an empty one.
    /// </summary>
    private void CollectCandidates(
        in TSVector centerPos,
        ActorEntitySideFilter side,
        FP distance,
        ActorEntity? ignorActor,
        List<ActorEntity> candidates
    )
    {
        FP limit = RangeLimit(distance);
        GetAllActorsBySide(side, m_listResult);
        while (m_listResult.MoveNext())
        {
            if (IsCandidate(m_listResult.Current, centerPos, limit, ignorActor, out _))
                candidates.Add(m_listResult.Current);
        }
    }

    /// <summary>
    /// A type not listed here gives null, and CreateActorEntity then returns null before anything
    /// is filed.
    /// </summary>
    private ActorEntity? MakeActor(ActorEntityType type) =>
        type switch
        {
            ActorEntityType.eGamePlayer => new PlayerEntity(Context),
            ActorEntityType.eMonster => new MonsterEntity(Context),
            ActorEntityType.ePet => new PetEntity(Context),
            ActorEntityType.eShadowPlayer => new ShadowPlayerEntity(Context),
            ActorEntityType.eSummonPet => new SummonPetEntity(Context),
            ActorEntityType.ePuppetPlayer => new PuppetPlayerEntity(Context),
            _ => null,
        };
}
