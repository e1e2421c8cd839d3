namespace BattleCore;

public sealed class BattleCmdMoveRun : BattleCmdRunTemplate<BattleCmdMoveRun, FrameCmdMove>
{
    private ActorEntity? m_actor;

    protected override FrameCmdMove MemberOf(BattleFrameData data) => data.Move!;

    /// <summary>The actor steers only during frames that carry a move.</summary>
    protected override void OnRun(ActorEntity? entity)
    {
        m_actor = entity;
        if (entity == null)
            return;
        FP angle = (FP)m_data.MoveDegree * FP.EN2 * TSMath.Deg2Rad;
        ActorEntityEventHelper.SendCtrlMove(entity, true, new TSVector2(TSMath.Cos(angle), TSMath.Sin(angle)));
    }

    protected override void OnClear()
    {
        if (m_actor != null)
            ActorEntityEventHelper.SendCtrlMove(m_actor, false, TSVector2.zero);
        m_actor = null;
    }
}

public sealed class BattleCmdGmRun : BattleCmdRunTemplate<BattleCmdGmRun, FrameCmdGmInfo>
{
    protected override FrameCmdGmInfo MemberOf(BattleFrameData data) => data.Gm!;

    protected override void OnRun(ActorEntity? entity)
    {
        m_context.battle.GmMgr.HandleClientGM(m_data.GmString, entity);
        BLogger.Info("Actor:{0} run gm: {1}", entity == null ? 0 : entity.ActorID, m_data.GmString);
    }
}

public sealed class BattleCmdReliveRun : BattleCmdRunTemplate<BattleCmdReliveRun, FrameCmdRelive>
{
    protected override FrameCmdRelive MemberOf(BattleFrameData data) => data.Relive!;

    protected override void OnRun(ActorEntity? entity)
    {
        if (m_context.logic == null || entity == null)
            return;
        BLogger.Info("run relive cmd");
        m_context.logic.RelivePlayer(entity, FP.One, m_data.ReliveType);
    }
}

public sealed class BattleCmdSkillRun : BattleCmdRunTemplate<BattleCmdSkillRun, FrameCmdSkill>
{
    protected override FrameCmdSkill MemberOf(BattleFrameData data) => data.Skill!;

    protected override void OnRun(ActorEntity? entity)
    {
        if (entity == null)
            return;
        entity.SkillCaster?.PlaySkill(m_data.SkillID, entity.Target, forceCaster: true, isZhaoShi: true);
        m_context.logic?.OnCmdSkill(entity, m_data.SkillID);
    }
}

public sealed class BattleCmdSetWorldBossHP : BattleCmdRunTemplate<BattleCmdSetWorldBossHP, FrameCmdSetWorldBossHP>
{
    protected override FrameCmdSetWorldBossHP MemberOf(BattleFrameData data) => data.SetWorldBossHP!;

    protected override void OnRun(ActorEntity? entity)
    {
        foreach (ActorEntity actor in m_context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef))
        {
            if (actor.ActorType != ActorEntityType.eMonster || !actor.IsWorldBoss())
                continue;
            ActorEntityEventHelper.SetWorldBossHp(actor, m_data.CurrHP, m_data.CurrHPCount);
            BLogger.Info("set world boss hp: {0}, new hp:{1}", m_data.CurrHP, actor.ActorData.HP);
            return;
        }
    }
}

public sealed class BattleCmdSelectRandomSkill : BattleCmdRunTemplate<BattleCmdSelectRandomSkill, FrameCmdSelectRandomSkill>
{
    protected override FrameCmdSelectRandomSkill MemberOf(BattleFrameData data) => data.SelectRandomSkill!;

    protected override void OnRun(ActorEntity? entity)
    {
        if (entity != null)
            m_context.logic?.SelectClientRandomSkill(entity, m_data.EventGID, m_data.SkillID);
    }
}

public sealed class BattleCmdBianShen : BattleCmdRunTemplate<BattleCmdBianShen, FrameCmdBianShenStart>
{
    protected override FrameCmdBianShenStart MemberOf(BattleFrameData data) => data.BianShen!;

    protected override void OnRun(ActorEntity? entity)
    {
        if (entity != null)
            ActorEntityEventHelper.SetActorBianShenStart(entity, m_data.BianShenType);
    }
}

public sealed class BattleCmdYuanShenSkillRun : BattleCmdRunTemplate<BattleCmdYuanShenSkillRun, FrameCmdYuanShenSkill>
{
    protected override FrameCmdYuanShenSkill MemberOf(BattleFrameData data) => data.YuanShenSkill!;

    protected override void OnRun(ActorEntity? entity)
    {
        if (entity != null)
            ActorEntityEventHelper.SendActorUseLongHunSkill(entity);
    }
}

public sealed class BattleCmdSummonPetRun : BattleCmdRunTemplate<BattleCmdSummonPetRun, FrameCmdSummonPet>
{
    protected override FrameCmdSummonPet MemberOf(BattleFrameData data) => data.SummonPet!;

    protected override void OnRun(ActorEntity? entity)
    {
        if (entity != null)
            ActorEntityEventHelper.SendActorSummonPet(entity);
    }
}

public sealed class BattleCmdReRandomSkillRun : BattleCmdRunTemplate<BattleCmdReRandomSkillRun, FrameCmdReRandomSkill>
{
    protected override FrameCmdReRandomSkill MemberOf(BattleFrameData data) => data.ReRandomSkill!;

    protected override void OnRun(ActorEntity? entity)
    {
        if (entity != null)
            m_context.logic?.ClientReRandomSkill(entity, m_data.EventGID);
    }
}
