namespace BattleCore;

public sealed class BattleCmdMoveRun : BattleCmdRunTemplate<BattleCmdMoveRun, FrameCmdMove>
{
    protected override FrameCmdMove MemberOf(BattleFrameData data) => data.Move!;
}

public sealed class BattleCmdGmRun : BattleCmdRunTemplate<BattleCmdGmRun, FrameCmdGmInfo>
{
    protected override FrameCmdGmInfo MemberOf(BattleFrameData data) => data.Gm!;

    protected override void OnRun(ActorEntity? entity)
    {
        m_context.battle.GmMgr.HandleClientGM(m_data.GmString, entity);
        BLogger.Info("Actor:{0} run gm: {1}", entity?.ActorID ?? 0, m_data.GmString);
    }
}

public sealed class BattleCmdReliveRun : BattleCmdRunTemplate<BattleCmdReliveRun, FrameCmdRelive>
{
    protected override FrameCmdRelive MemberOf(BattleFrameData data) => data.Relive!;
}

public sealed class BattleCmdSkillRun : BattleCmdRunTemplate<BattleCmdSkillRun, FrameCmdSkill>
{
    protected override FrameCmdSkill MemberOf(BattleFrameData data) => data.Skill!;
}

public sealed class BattleCmdSetWorldBossHP : BattleCmdRunTemplate<BattleCmdSetWorldBossHP, FrameCmdSetWorldBossHP>
{
    protected override FrameCmdSetWorldBossHP MemberOf(BattleFrameData data) => data.SetWorldBossHP!;
}

public sealed class BattleCmdSelectRandomSkill : BattleCmdRunTemplate<BattleCmdSelectRandomSkill, FrameCmdSelectRandomSkill>
{
    protected override FrameCmdSelectRandomSkill MemberOf(BattleFrameData data) => data.SelectRandomSkill!;
}

public sealed class BattleCmdBianShen : BattleCmdRunTemplate<BattleCmdBianShen, FrameCmdBianShenStart>
{
    protected override FrameCmdBianShenStart MemberOf(BattleFrameData data) => data.BianShen!;
}

public sealed class BattleCmdYuanShenSkillRun : BattleCmdRunTemplate<BattleCmdYuanShenSkillRun, FrameCmdYuanShenSkill>
{
    protected override FrameCmdYuanShenSkill MemberOf(BattleFrameData data) => data.YuanShenSkill!;
}

public sealed class BattleCmdSummonPetRun : BattleCmdRunTemplate<BattleCmdSummonPetRun, FrameCmdSummonPet>
{
    protected override FrameCmdSummonPet MemberOf(BattleFrameData data) => data.SummonPet!;
}

public sealed class BattleCmdReRandomSkillRun : BattleCmdRunTemplate<BattleCmdReRandomSkillRun, FrameCmdReRandomSkill>
{
    protected override FrameCmdReRandomSkill MemberOf(BattleFrameData data) => data.ReRandomSkill!;
}
