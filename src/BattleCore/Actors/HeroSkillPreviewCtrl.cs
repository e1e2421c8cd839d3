namespace BattleCore;

/// <summary>A skill that waits to be cast.</summary>
public sealed class CommandSkill
{
    public uint m_uiCmdSkillId;
    public FP m_fTriggerTime;
    public FP m_fLastNavTime;
    public ActorEntity? m_SkillTarget;
    public FP m_fCloseDistance;
}

/// <summary>Casts, for the skill editor, the skill that its preview asks for as soon as the caster is free.</summary>
public sealed class HeroSkillPreviewCtrl : ActorEntityCmpt
{
    private static readonly FP s_repeatTime = FP.EN2 * 25;

    private readonly CommandSkill m_CmdSkill = new();
    private readonly FMultiList<ActorEntity> m_listResult = new();

    public bool m_bRiskExist;
    public string SkillDispId = "";
    public int EnemyRoleId = 10201100;
    public int TotalEnemyNum = 2;

    /// <summary>How far ahead a jump without target lands.</summary>
    public FP m_AttackRange = 25 * FP.EN1;
    public bool m_needTarget = true;
    public int m_RoleId = 110000;
    public int m_CurrentSkillDispId;

    public void DoSkill(uint uiSkillId, int nSkillDispId, float fAttackRange, ActorEntity? objTarget)
    {
        if (m_CmdSkill.m_uiCmdSkillId != 0 && Context.time < m_CmdSkill.m_fTriggerTime + s_repeatTime)
            return;
        m_CmdSkill.m_uiCmdSkillId = uiSkillId;
        m_CmdSkill.m_fTriggerTime = Context.time;
        m_CmdSkill.m_fCloseDistance = FP.FromFloat(fAttackRange);
        m_CmdSkill.m_SkillTarget = objTarget == null ? GetAttackableTarget(uiSkillId) : objTarget;
        m_CurrentSkillDispId = nSkillDispId;
    }

    public override void FixedUpdate(FP deltaTime) => CheckDoSkill();

    public void CheckDoSkill()
    {
        SkillCaster? caster = m_actor.SkillCaster;
        uint skillId = m_CmdSkill.m_uiCmdSkillId;
        if (caster == null || skillId == 0 || caster.CurrSkillId != 0)
            return;
        bool isJump = IsSkillJumpType(skillId);
        ActorEntity? target = m_CmdSkill.m_SkillTarget;
        if (target != null)
            caster.PlaySkill(skillId, isJump || m_needTarget ? target : null);
        else if (isJump)
            caster.PlaySkillToDestPosition(skillId, m_actor.Position + m_actor.Forward.normalized * m_AttackRange);
        else
            caster.PlaySkill(skillId);
        m_CmdSkill.m_uiCmdSkillId = 0;
        m_CmdSkill.m_fTriggerTime = FP.Zero;
        m_CmdSkill.m_SkillTarget = null;
    }

    public bool IsSkillJumpType(uint skillId)
    {
        int dispId = SkillConfigMgr.Instance.GetSkillDispIdBySkillId(skillId);
        if (dispId <= 0 || SkillDispConfigMgr.Instance.GetSkillDispData(dispId)?.m_allElemTranslate is not { Length: > 0 } translates)
            return false;
        return translates[0].m_transParam.m_destType is SkillMoveDestType.SKILL_JUMP_TO_POS or SkillMoveDestType.SKILL_MOVE_SELF_RANDE;
    }

    public ActorEntity? GetAttackableTarget(uint uiSkillId)
    {
        ActorEntity? nearest = null;
        FP best = FP.MaxValue;
        Context.actorMgr.GetAllActorsBySide(ActorEntityHelper.GetEnemySide(m_actor), m_listResult);
        while (m_listResult.MoveNext())
        {
            FP dist = TSVector.DistanceSquare(m_listResult.Current.Position, m_actor.Position);
            if (nearest != null && dist >= best)
                continue;
            nearest = m_listResult.Current;
            best = dist;
        }
        return nearest;
    }

    public uint GetCurSkillId() => m_actor.SkillCaster?.CurrSkillId ?? 0;

    public bool CanContinueMove() => !m_bRiskExist;

    public void SetTargetLockDecal(uint actorId) { }
}
