/*
 * Models one thing on the ground as a state machine that BeastTideCollectItemMgr steps through
 * UpdateState. Init has to come first, since Manager and ItemCfg are null until then. Appear leads
 * to Idle and a place in the grid; TryCollect or SetAutoCollect then puts a taker in
 * CurTouchActor, takes the thing off the grid and starts the flight, at whose end OnCollectSucc
 * applies what the subclass defines. An idle thing without a timer drops out of the manager's
 * updates, and being taken puts it back.
 */
namespace BattleCore;

/// <summary>What has become of a thing that hordes leave behind; the presentation reads it.</summary>
public enum BeastTideCollectItemState
{
    Appear = 0,
    Idle = 1,
    StartCollect = 2,
    BeCollecting = 3,
    Collected = 4,
    Free = 5,
}

/// <summary>
/// Something on the ground. It waits until a player comes near or something draws it to him; from then on he gets it after
/// the time that it takes to fly.
/// </summary>
public class BeastTideCollectItemEntity(BattleContext context, uint gid) : Entity(context)
{
    private const int OwnRadius = 2;

    private TSVector m_dropPos;
    /// <summary>
    /// Time of the update that turned Appear into Idle; the wait for AutoCollectTiem counts from
    /// there, not from Init.
    /// </summary>
    private FP m_curAutoPickTime;
    private FP m_totalCollectTime;
    private bool m_isAutoPick;

    public readonly uint GID = gid;
    /// <summary>
    /// Set by the indexer together with IsInGridIndex. It keeps the cell of entry, so removal does
    /// not depend on the current position.
    /// </summary>
    public ulong OwnIndexKey;
    public bool IsInGridIndex;
    /// <summary>
    /// Mirrors membership in the manager's update list. Change both together: with a stale true,
    /// RequestUpdate would skip the thing and its flight would never advance.
    /// </summary>
    public bool IsWaitingForUpdate;
    public int StackCount = 1;

    public override string name => GetType().Name;
    public BeastTideCollectItemMgr Manager { get; private set; } = null!;
    public BeastTideCollectItemConfig ItemCfg { get; private set; } = null!;
    public BootyConfig? BootyCfg { get; private set; }
    public BeastTideCollectItemState ItemState { get; private set; }
    public bool IsDestroy { get; private set; }
    public FP BeginCollectTime { get; private set; }

    /// <summary>Who gets it.</summary>
    public ActorEntity? CurTouchActor { get; private set; }

    /// <summary>For whom it fell.</summary>
    public ActorEntity? ToAtkActor { get; private set; }

    public uint ItemId => ItemCfg.ItemID;
    public FP PickRadius => ItemCfg.PickRadius;
    public BeastTideCollectItemFuncType FuncType => (BeastTideCollectItemFuncType)ItemCfg.FuncType;
    public bool HasOwnRadius => ItemCfg.PickUpMethod == OwnRadius;
    protected BattleLevelLogic Logic => Manager.Logic;

    public override int GetTypeId() => (int)EntityTypeDefine.EntityBeastTideCollectItem;

    public bool IsPickIng() => ItemState is BeastTideCollectItemState.StartCollect or BeastTideCollectItemState.BeCollecting;

    public void Init(
        BeastTideCollectItemMgr manager,
        BeastTideCollectItemConfig row,
        ActorEntity? target,
        TSVector endPos,
        BootyConfig? bootyRow
    )
    {
        Manager = manager;
        ItemCfg = row;
        BootyCfg = bootyRow;
        ToAtkActor = target;
        m_isAutoPick = row.AutoCollect == 1;
        m_totalCollectTime = manager.CollectTime;
        m_dropPos = endPos;
        transform.SetInitPos(endPos, transform.forward);
        // Runs after the fields are set because the booty subclass reads BootyCfg, ToAtkActor and
        // Logic in it.
        OnInit();
        CreateVisual();
    }

    /// <summary>False when it has nothing more to do by itself.</summary>
    public bool UpdateState()
    {
        FP now = Context.time;
        switch (ItemState)
        {
            case BeastTideCollectItemState.Appear:
                m_curAutoPickTime = now;
                transform.position = m_dropPos;
                Manager.CollectDataIndexer.AddToIndexer(this);
                Change(BeastTideCollectItemState.Idle);
                return true;
            case BeastTideCollectItemState.Idle when m_isAutoPick:
                // Idle since 10 with AutoCollectTiem 3, it goes on the first update at 13 or
                // later. The flag is cleared before the attempt, so there is only one: if the
                // owner is gone or refused, the thing stays Idle for others.
                if (now - m_curAutoPickTime < ItemCfg.AutoCollectTiem)
                    return true;
                m_isAutoPick = false;
                if (ToAtkActor is { IsDestroyed: false } owner)
                    SetAutoCollect(owner);
                return true;
            case BeastTideCollectItemState.StartCollect:
                // The flight is timed from this update, not from the moment of the touch.
                BeginCollectTime = now;
                Change(BeastTideCollectItemState.BeCollecting);
                return true;
            case BeastTideCollectItemState.BeCollecting:
                // Begun at 10 with a flight of 0.5, it takes effect on the first update at 10.5 or
                // later. A collector who has died or been destroyed by then gets nothing, yet the
                // thing is used up.
                if (now < BeginCollectTime + m_totalCollectTime)
                    return true;
                if (CurTouchActor is { IsDestroyed: false, IsDied: false } collector)
                    OnCollectSucc(collector);
                Change(BeastTideCollectItemState.Collected);
                return true;
            case BeastTideCollectItemState.Collected:
                Change(BeastTideCollectItemState.Free);
                return true;
            default:
                // An Idle thing without a running timer ends here; false takes it off the update
                // list until SetCurCollectActor asks for updates again.
                return false;
        }
    }

    public void TryCollect(ActorEntity? actor)
    {
        if (actor == null || CurTouchActor != null || ItemState != BeastTideCollectItemState.Idle)
            return;
        if (Logic.CheckActorCanCollectBeastTide(actor, this))
            SetCurCollectActor(actor);
        else
            SendVisualEvent(EntityVisualEvent.LEVEL_BEAST_TIDE_CANT_GET_COLLECTITEM, actor, true, false);
    }

    public void SetAutoCollect(ActorEntity actor)
    {
        // Neither the state nor CheckActorCanCollectBeastTide is consulted here, so callers check
        // for Idle themselves, as UpdateState and the manager's CollectItem do.
        if (CurTouchActor == null)
            SetCurCollectActor(actor);
    }

    public void Destroy()
    {
        // Has no effect on a thing already taken, which left the grid then. The manager's own
        // lists are not touched here; its Remove and DestroyAll see to those.
        Manager.CollectDataIndexer.RmvFromIndexer(this);
        DestoryVisual();
        IsDestroy = true;
    }

    /// <summary>At the end of the level, what is worth keeping flies home.</summary>
    public void SendLevelEndEvent()
    {
        if (FuncType != BeastTideCollectItemFuncType.BeastTideAddBootys)
            return;
        SendVisualEvent(EntityVisualEvent.LEVEL_BEAST_TIDE_COLLECT_ITEM_END_FLY, null, true, true);
    }

    protected virtual void OnInit() { }

    protected virtual void OnCollectSucc(ActorEntity actor) { }

    /// <summary>Among several players some things are for one of them only.</summary>
    private void SetCurCollectActor(ActorEntity actor)
    {
        bool isPrivate = FuncType == BeastTideCollectItemFuncType.BeastTideAddBootys || ItemCfg.FuncParam2 == 1;
        // A refused thing stays Idle and in the grid for its owner. With no ToAtkActor the
        // comparison is unequal for everybody, so among several players nobody gets it.
        if (isPrivate && Context.actorMgr.IsMultiPlayer() && ToAtkActor?.ActorID != actor.ActorID)
            return;
        CurTouchActor = actor;
        // Once off the grid, a flying thing no longer counts towards a crowded cell and box
        // queries do not find it.
        Manager.CollectDataIndexer.RmvFromIndexer(this);
        Change(BeastTideCollectItemState.StartCollect);
        Manager.RequestUpdate(this);
    }

    private void Change(BeastTideCollectItemState state)
    {
        ItemState = state;
        SendVisualEvent(EntityVisualEvent.LEVEL_BEAST_TIDE_COLLECTITEM_DATA_CHG, null, true, false);
    }
}
