namespace BattleCore;

/// <summary>Hurts whoever stands on it, in every frame.</summary>
public class TrapEntity(BattleContext context) : ActingItemEntity(context)
{
    private FTimer? m_delayDestroyTimer;

    public override void OnDestroy()
    {
        base.OnDestroy();
        Context.timerMgr.DestroyTimer(ref m_delayDestroyTimer);
    }

    protected override FTimer CreateTimer(Action tick) => Context.timerMgr.CreateLoopFrameTimer("trap update timer", tick);

    protected override void CheckCollision()
    {
        FindActors(AllButMonsters);
        foreach (ActorEntity actor in m_listHit)
        {
            if (actor.CheckSetBuffStateId((int)BuffStateID.BUFF_STATE_NO_TRAP_DAMAGE))
                continue;
            AddBuff(actor, m_itemCfg.BuffId, m_itemCfg.Atk * (1 + (Context.logic!.GetCurLevelBaseCfg()?.AttackAddRate ?? FP.Zero)));
            if (m_itemCfg.DotEff != 0 && Context.logic.GetLogicInfo() != null)
                ShowHit(actor);
            if (m_itemCfg.AutoDestroyDelayTime > FP.Zero && m_itemCfg.AutoDestroy == 1)
                m_delayDestroyTimer = Context.timerMgr.CreateOnceTimer("trap AutoDestroyDelayTime", m_itemCfg.AutoDestroyDelayTime, () =>
                    GoAfterActing()
                );
            else if (GoAfterActing())
                return;
        }
    }

    private void ShowHit(ActorEntity actor)
    {
        if (visual == null)
            return;
        TSVector at = transform.position;
        at.x += TSMath.Clamp(TSMath.Floor(actor.Position.x - at.x), FP.Zero, (int)m_itemCfg.Width);
        at.z += TSMath.Clamp(TSMath.Floor(actor.Position.z - at.z), FP.Zero, (int)m_itemCfg.Height);
        SendVisualEvent(EntityVisualEvent.LEVEL_TRAP_DOT_EFF, at, true, false);
    }
}

/// <summary>Spikes that are out for two seconds and in for two.</summary>
public sealed class JianciTrapEntity(BattleContext context) : TrapEntity(context)
{
    private static readonly FP s_chgInterval = 2;

    private FP m_nextChgTime;
    private bool m_isVisible;

    public bool IsOut => m_isVisible;
    public FP NextChange => m_nextChgTime;

    public override bool NeedCheckCollision() => m_isVisible;

    public override void OnUpdate()
    {
        if (m_nextChgTime != FP.Zero && Context.time < m_nextChgTime)
            return;
        m_nextChgTime = Context.time + s_chgInterval;
        m_isVisible = !m_isVisible;
        SendVisualEvent(EntityVisualEvent.LEVEL_JIANCI_TRAP_VISIBLE_CHG, m_isVisible, true, false);
    }
}

/// <summary>Rolls to and fro along its longer side.</summary>
public sealed class WheelTrapEntity(BattleContext context) : TrapEntity(context)
{
    private TSVector m_initPos;
    private FP m_maxVal;
    private FP m_curVal;
    private FP m_speed = FP.EN1;
    private bool m_isHoriz;

    /// <summary>A second's way.</summary>
    public TSVector Velocity =>
        (m_isHoriz ? new TSVector(m_speed, FP.Zero, FP.Zero) : new TSVector(FP.Zero, FP.Zero, -m_speed)) / Context.deltaTime;

    /// <summary>Seconds until it turns.</summary>
    public FP TurnsIn => (m_speed > FP.Zero ? m_maxVal - m_curVal : m_curVal) / FP.Abs(m_speed) * Context.deltaTime;

    public override void OnInit()
    {
        base.OnInit();
        m_isHoriz = m_itemCfg.Width >= 2;
        m_maxVal = m_isHoriz ? (int)m_itemCfg.Width : (int)m_itemCfg.Height;
        m_initPos = transform.position;
    }

    public override void OnUpdate()
    {
        m_curVal += m_speed;
        if (m_curVal >= m_maxVal || m_curVal <= FP.Zero)
        {
            m_speed = -m_speed;
            m_curVal = m_curVal <= FP.Zero ? FP.Zero : m_maxVal;
        }
        transform.position = m_isHoriz
            ? new TSVector(m_initPos.x + m_curVal, m_initPos.y, m_initPos.z)
            : new TSVector(m_initPos.x, m_initPos.y, m_initPos.z - m_curVal);
    }
}
