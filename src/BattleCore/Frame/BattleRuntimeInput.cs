namespace BattleCore;

/// <summary>The player of this machine: a held direction goes in with every frame, everything else once.</summary>
public class BattleRuntimeInput : BattleInput
{
    protected readonly BattleFrameCmd m_moveCmd = FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_MOVE);
    private readonly BattleFrameCmd m_gmCmd = FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_GM);
    private ActorEntity? m_moveActor;
    protected bool m_currTouch;
    protected ushort m_currDirDegree100;

    public void SetInputMoveCmd(ActorEntity? moveActor, bool touch, uint degree100)
    {
        if (!m_currTouch && !touch)
            return;
        m_moveActor = moveActor;
        m_currTouch = touch;
        m_currDirDegree100 = (ushort)degree100;
    }

    public virtual void AddInputCmd(BattleFrameCmd cmdData, ActorEntity? entity)
    {
        if (entity != null)
            AddCmdData(cmdData, entity);
    }

    public virtual void LateUpdate() { }

    /// <summary>Hosts have no actor yet right after the start; the line then goes to the first player.</summary>
    public void SendGmCmd(string gmCmd, ActorEntity? entity)
    {
        m_gmCmd.Data.Gm!.GmString = gmCmd;
        AddInputCmd(m_gmCmd, entity ?? FirstPlayer());
    }

    public void SendReliveCmd(ActorEntity entity, uint cmdReliveType)
    {
        BattleFrameCmd cmd = FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_RELIVE);
        cmd.Data.Relive!.ReliveType = (byte)cmdReliveType;
        AddInputCmd(cmd, entity);
    }

    public void SendSkillCmd(ActorEntity? entity, uint skillId)
    {
        if (entity == null)
            return;
        BattleFrameCmd cmd = FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_SKILL);
        cmd.Data.Skill!.SkillID = skillId;
        AddInputCmd(cmd, entity);
    }

    public void SendBianShenCmd(ActorEntity? entity, uint bianShenType)
    {
        if (entity == null)
            return;
        BattleFrameCmd cmd = FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_BIANSHEN_START);
        cmd.Data.BianShen!.BianShenType = bianShenType;
        AddInputCmd(cmd, entity);
    }

    public void SendYuanShenSkillCmd(ActorEntity? entity)
    {
        if (entity != null)
            AddInputCmd(FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_YUANSHEN_SKILL), entity);
    }

    public void SendSummonPetCmd(ActorEntity? entity)
    {
        if (entity != null)
            AddInputCmd(FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_SUMMON_PET), entity);
    }

    public void SendUpdateBossHPCmd(int currHP, int curHPCount)
    {
        BattleFrameCmd cmd = FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_SET_WORLDBOSS_HP);
        cmd.Data.SetWorldBossHP!.CurrHP = currHP;
        cmd.Data.SetWorldBossHP!.CurrHPCount = curHPCount;
        AddInputCmd(cmd, FirstPlayer());
    }

    public void SendSelectRandomSkillCmd(ActorEntity? entity, uint eventGID, int skillID)
    {
        if (entity == null)
            return;
        BattleFrameCmd cmd = FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_SELECT_RANDOM_SKILL);
        cmd.Data.SelectRandomSkill!.EventGID = eventGID;
        cmd.Data.SelectRandomSkill!.SkillID = skillID;
        AddInputCmd(cmd, entity);
    }

    public void SendReRandomSkillCmd(ActorEntity? entity, uint gid)
    {
        if (entity == null)
            return;
        BattleFrameCmd cmd = FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_RERANDOM_SKILL);
        cmd.Data.ReRandomSkill!.EventGID = gid;
        AddInputCmd(cmd, entity);
    }

    protected override void CollectInput(uint frameId)
    {
        if (!m_currTouch || m_moveActor == null)
            return;
        m_moveCmd.Data.Move!.MoveDegree = m_currDirDegree100;
        AddCmdData(m_moveCmd, m_moveActor);
    }

    private ActorEntity? FirstPlayer()
    {
        List<ActorEntity> players = m_context.actorMgr.GetPlayerEntityList();
        return players.Count > 0 ? players[0] : null;
    }
}
