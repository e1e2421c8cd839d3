namespace BattleCore;

/// <summary>Pushes struck actors away from the caster.</summary>
public class SkillRepeatTranslateHandle(SkillElemTranslate elemData) : SkillTemplateRepeatHandle<SkillElemTranslate>(elemData)
{
    public class MoveData : FMemPoolObject
    {
        public ActorEntity? Target;
        public ActorMoveCmpt? MoveCmpt;
        public FP CurSpeed;
        public TSVector Dir;
        public FP SumDis;

        public void InitFromPool() => Destroy();

        public void Destroy()
        {
            Target = null;
            MoveCmpt = null;
            SumDis = FP.Zero;
        }

        public void PutOnGround()
        {
            if (!ActorEntityHelper.IsDied(Target))
                MoveCmpt?.MoveToGround();
        }
    }

    private readonly List<MoveData> m_moveDatas = [];
    private readonly FP m_maxDis = elemData.m_transParam.m_maxDis > FP.Zero ? elemData.m_transParam.m_maxDis : FP.One;
    private FTimer? m_transTimer;
    private Action? m_updateForwardTranslate;

    public override void OnShootTarget(ActorEntity caster, SkillTriggleShootData shootData)
    {
        if (m_elemData.m_transParam.m_actorType == SkillMoveActorType.SKILL_MOVE_TARGET)
            for (int i = 0; i < shootData.m_listTarget.Count; i++)
                Push(caster, shootData.m_listTarget[i].m_target);
        if (m_transTimer == null && m_moveDatas.Count > 0)
            m_transTimer = m_context.timerMgr.CreateLoopFrameTimer("TranslateAway", m_updateForwardTranslate ??= UpdateForwardTranslate);
    }

    public override void OnDestroy() => StopAll();

    private void Push(ActorEntity caster, ActorEntity? target)
    {
        if (target == null || ActorEntityHelper.IsDied(target))
            return;
        foreach (var running in m_moveDatas)
            if (running.Target is { } pushed && pushed.ActorID == target.ActorID)
                return;
        var data = FMemPool<MoveData>.Instance.Alloc();
        data.Target = target;
        data.MoveCmpt = target.MoveCmpt;
        data.CurSpeed = m_elemData.m_transParam.m_initSpeed;
        data.Dir = TSVecterNormalizeUtil.TSVectorNormalized(MoveUtil.GetXZForward(target.Position, caster.Position));
        m_moveDatas.Add(data);
    }

    private void UpdateForwardTranslate()
    {
        for (int i = m_moveDatas.Count - 1; i >= 0; i--)
        {
            var data = m_moveDatas[i];
            if (Step(data))
                continue;
            data.PutOnGround();
            m_moveDatas.RemoveAt(i);
            FMemPool<MoveData>.Instance.Free(data);
        }
        if (m_moveDatas.Count == 0)
            StopAll();
    }

    private bool Step(MoveData data)
    {
        if (ActorEntityHelper.IsDied(data.Target) || data.MoveCmpt == null)
            return false;
        var param = m_elemData.m_transParam;
        FP step = TSMath.Min(data.CurSpeed * m_context.deltaTime, m_maxDis - data.SumDis);
        if (!data.MoveCmpt.StartTranslateDir(data.Dir, step, param.m_colliderStopWithActor, false))
            return false;
        FP speed = data.CurSpeed + param.m_accelSpeed * m_context.deltaTime;
        FP sum = data.SumDis + step;
        if (speed <= FP.Zero || sum >= m_maxDis)
            return false;
        data.CurSpeed = speed;
        data.SumDis = sum;
        return true;
    }

    private void StopAll()
    {
        m_context.timerMgr.DestroyTimer(ref m_transTimer);
        foreach (var data in m_moveDatas)
        {
            data.PutOnGround();
            FMemPool<MoveData>.Instance.Free(data);
        }
        m_moveDatas.Clear();
    }
}
