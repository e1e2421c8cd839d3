namespace BattleCore;

public enum CollectItemState
{
    Idle = 0,
    BeCollecting = 1,
    Collected = 2,
}

/// <summary>Something to pick up: who stands on it for a while gets what it holds. One at a time; who leaves begins anew.</summary>
public sealed class CollectItemEntity(BattleContext context) : Entity(context)
{
    private static readonly ActorEntitySideFilter s_allButMonsters = new(ActorEntitySide.SideDef, true);
    private static ulong s_idCnt;

    public readonly ulong GID = Interlocked.Increment(ref s_idCnt);
    private readonly List<ActorEntity> m_touchActorList = [];

    public CollectItemState ItemState { get; private set; }
    public FP CreateTime { get; private set; }
    public CollectItemConfig ItemCfg { get; private set; } = null!;
    public ActorEntity? CurTouchActor { get; private set; }

    /// <summary>Not a number while nobody does.</summary>
    public FP BeginCollectTime { get; private set; } = FP.NaN;

    public override string name => nameof(CollectItemEntity);
    public uint ItemId => ItemCfg?.ItemID ?? 0;
    public TSVector2 GridPos { get; private set; }

    public override int GetTypeId() => (int)EntityTypeDefine.EntityMapCollectItem;

    public void Init(CollectItemConfig itemCfg)
    {
        ItemCfg = itemCfg;
        CreateTime = Context.time;
        CreateVisual();
    }

    /// <param name="info">Null in levels without cells, where it stays in the middle.</param>
    public void SetPos(TSVector2 gridPos, LevelLogicInfo? info)
    {
        GridPos = gridPos;
        if (info != null)
            transform.position = info.ConvGridPosToMapPos(gridPos, true);
    }

    public void Update()
    {
        FlushVisualEvent();
        CheckCollision();
    }

    public void Destroy()
    {
        SetCurCollectActor(null);
        DestoryVisual();
    }

    private void CheckCollision()
    {
        if (ItemState == CollectItemState.Collected)
            return;
        Context.actorMgr.Physics.BoxOverlapActor(transform.position, FP.One, FP.One, transform.forward, m_touchActorList, s_allButMonsters);
        ActorEntity? next = null;
        foreach (ActorEntity actor in m_touchActorList)
        {
            if (!Context.logic!.CheckActorCanCollect(actor, this))
                SendVisualEvent(EntityVisualEvent.LEVEL_CANT_GET_COLLECTITEM, actor, true, false);
            else if (actor == CurTouchActor)
            {
                CheckCollectTime();
                return;
            }
            else if (
                next == null
                && actor.CurCollectItem == null
                && (ItemCfg.FuncType != (uint)PvpItemFuncType.AddZhaoShi || HasRoomForMove(actor))
            )
                next = actor;
        }
        SetCurCollectActor(next);
        CheckCollectTime();
    }

    private bool HasRoomForMove(ActorEntity actor) =>
        actor.ActorType == ActorEntityType.eGamePlayer
        && Context.logic!.GetBattleLogicData().GetRecord(actor.CreateData.m_playerParam!.roleId) is GatherRecord record
        && record.GetEmptyZhaoShiIdx() >= 0;

    private void SetCurCollectActor(ActorEntity? actor)
    {
        if (ReferenceEquals(actor, CurTouchActor))
            return;
        if (CurTouchActor is { } before)
            before.CurCollectItem = null;
        CurTouchActor = actor;
        ItemState = actor != null ? CollectItemState.BeCollecting : CollectItemState.Idle;
        BeginCollectTime = actor != null ? Context.time : FP.NaN;
        if (actor != null)
            actor.CurCollectItem = this;
        SendVisualEvent(EntityVisualEvent.LEVEL_COLLECTITEM_DATA_CHG, null, true, false);
    }

    private void CheckCollectTime()
    {
        if (CurTouchActor is not { IsDied: false } actor || Context.time < BeginCollectTime + ItemCfg.CollectTime)
            return;
        Give(actor);
        SetCurCollectActor(null);
        ItemState = CollectItemState.Collected;
        FlushVisualEvent();
    }

    private void Give(ActorEntity actor)
    {
        BattleLevelLogic logic = Context.logic!;
        bool isPlayer = actor.ActorType == ActorEntityType.eGamePlayer;
        switch ((PvpItemFuncType)ItemCfg.FuncType)
        {
            case PvpItemFuncType.AddExp:
                logic.GetExpCalc()?.AddExp(actor, ItemCfg.FuncParam);
                break;
            case PvpItemFuncType.AddBuff or PvpItemFuncType.AddSkill when isPlayer:
                logic.ClientLearnSkill(actor.CreateData.m_playerParam!.roleId, ItemCfg.FuncParam);
                break;
            case PvpItemFuncType.AddZhaoShi when isPlayer:
                logic.ClientEquipZhaoShi(actor, ItemCfg.FuncParam);
                break;
        }
        logic.OnOnCollectSucc(actor, this);
    }
}
