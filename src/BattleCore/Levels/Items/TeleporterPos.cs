namespace BattleCore;

/// <summary>Takes players who wait on it to another item. One without such a goal is only a place to arrive.</summary>
public sealed class TeleporterPos(BattleContext context) : ActingItemEntity(context)
{
    private readonly Dictionary<uint, FP> m_beginTimeDic = [];
    private readonly List<uint> m_loadingActorId = [];

    /// <summary>Who has arrived here, and must step off before he may leave from here.</summary>
    private readonly List<uint> m_teleporterEndIdList = [];

    private uint m_targetPosId;
    private FP m_castTime = FP.One;

    public FP GetCastTime() => m_castTime;

    public FP GetLoadingBeginTime(uint actorId) => m_beginTimeDic.GetValueOrDefault(actorId);

    public void SetTeleporterEndState(uint actorId) => m_teleporterEndIdList.Add(actorId);

    public void GetLoadingActorIdList(ref List<uint>? idList)
    {
        idList ??= [];
        idList.Clear();
        idList.AddRange(m_loadingActorId);
    }

    public override void OnInit()
    {
        m_targetPosId = (uint)m_itemCfg.param[0].AsInt();
        m_castTime = m_itemCfg.param[1];
        if (m_targetPosId != 0 && m_castTime != FP.Zero)
            base.OnInit();
    }

    protected override FTimer CreateTimer(Action tick) => Context.timerMgr.CreateLoopFrameTimer("TeleporterPos update timer", tick);

    protected override void CheckCollision()
    {
        FindActors(Attackers);
        m_teleporterEndIdList.RemoveAll(id => !IsFound(id));
        m_listHit.RemoveAll(actor => m_teleporterEndIdList.Contains(actor.ActorID));
        for (int i = m_loadingActorId.Count - 1; i >= 0; i--)
        {
            if (!IsFound(m_loadingActorId[i]))
                StopWaiting(m_loadingActorId[i]);
        }
        foreach (ActorEntity actor in m_listHit)
        {
            if (!m_beginTimeDic.TryAdd(actor.ActorID, Context.time))
                continue;
            m_loadingActorId.Add(actor.ActorID);
            SendChange();
        }
        for (int i = 0; i < m_loadingActorId.Count; )
        {
            uint id = m_loadingActorId[i];
            if (Context.time - m_beginTimeDic[id] < m_castTime)
            {
                i++;
                continue;
            }
            Teleport(id);
            StopWaiting(id);
        }
    }

    private bool IsFound(uint actorId) => m_listHit.Exists(actor => actor.ActorID == actorId);

    private void Teleport(uint actorId)
    {
        if (Context.actorMgr.GetActorById(actorId) is not { } actor || Context.logic!.GetItemEntityByCfgId(m_targetPosId) is not { } target)
            return;
        TSVector place = target.GetCenterPos();
        place.y = actor.Position.y;
        actor.transform.SetInitPos(place, actor.Forward);
        if (actor.IsExpectMove)
            actor.ExpectMovePos = place;
        (target as TeleporterPos)?.SetTeleporterEndState(actorId);
    }

    private void StopWaiting(uint actorId)
    {
        m_loadingActorId.Remove(actorId);
        m_beginTimeDic.Remove(actorId);
        SendChange();
    }

    private void SendChange() => SendVisualEvent(EntityVisualEvent.LEVEL_TELEPORTER_POS_LOADING_CHG, null, true, false);
}
