namespace BattleCore;

public static class BattleCmdRunFactory
{
    /// <summary>A pooled runner with a copy of the command; null for types without an effect of their own.</summary>
    public static BattleCmdRun? CreateRunData(BattleFrameCmd cmdData) =>
        (FrameCmdType)cmdData.Type switch
        {
            FrameCmdType.FRAME_CMD_MOVE => BattleCmdMoveRun.Take(cmdData),
            FrameCmdType.FRAME_CMD_GM => BattleCmdGmRun.Take(cmdData),
            FrameCmdType.FRAME_CMD_RELIVE => BattleCmdReliveRun.Take(cmdData),
            FrameCmdType.FRAME_CMD_SKILL => BattleCmdSkillRun.Take(cmdData),
            FrameCmdType.FRAME_CMD_SET_WORLDBOSS_HP => BattleCmdSetWorldBossHP.Take(cmdData),
            FrameCmdType.FRAME_CMD_SELECT_RANDOM_SKILL => BattleCmdSelectRandomSkill.Take(cmdData),
            FrameCmdType.FRAME_CMD_BIANSHEN_START => BattleCmdBianShen.Take(cmdData),
            FrameCmdType.FRAME_CMD_YUANSHEN_SKILL => BattleCmdYuanShenSkillRun.Take(cmdData),
            FrameCmdType.FRAME_CMD_SUMMON_PET => BattleCmdSummonPetRun.Take(cmdData),
            FrameCmdType.FRAME_CMD_RERANDOM_SKILL => BattleCmdReRandomSkillRun.Take(cmdData),
            _ => null,
        };
}
