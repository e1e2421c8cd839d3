namespace BattleCore;

public sealed partial class BattleFrameCmd
{
    public void CopyTo(BattleFrameCmd other)
    {
        other.Type = Type;
        Data.CopyTo(Type, other.Data);
    }

    public bool SameAs(BattleFrameCmd other) => Type == other.Type && Data.SameAs(Type, other.Data);
}

public sealed partial class BattleFrameData
{
    /// <summary>Copies the member for the given type; the others stay as they are, kept for the next use.</summary>
    public void CopyTo(int select, BattleFrameData other)
    {
        other.create(select);
        switch ((FrameCmdType)select)
        {
            case FrameCmdType.FRAME_CMD_MOVE:
                other.Move!.MoveDegree = Move!.MoveDegree;
                break;
            case FrameCmdType.FRAME_CMD_GM:
                other.Gm!.GmString = Gm!.GmString;
                break;
            case FrameCmdType.FRAME_CMD_RELIVE:
                other.Relive!.ReliveType = Relive!.ReliveType;
                break;
            case FrameCmdType.FRAME_CMD_SKILL:
                other.Skill!.SkillID = Skill!.SkillID;
                break;
            case FrameCmdType.FRAME_CMD_STOP_MOVE:
                other.StopMove!.Reserve = StopMove!.Reserve;
                break;
            case FrameCmdType.FRAME_CMD_SET_WORLDBOSS_HP:
                other.SetWorldBossHP!.CurrHP = SetWorldBossHP!.CurrHP;
                other.SetWorldBossHP.CurrHPCount = SetWorldBossHP.CurrHPCount;
                break;
            case FrameCmdType.FRAME_CMD_SELECT_RANDOM_SKILL:
                other.SelectRandomSkill!.EventGID = SelectRandomSkill!.EventGID;
                other.SelectRandomSkill.SkillID = SelectRandomSkill.SkillID;
                break;
            case FrameCmdType.FRAME_CMD_BIANSHEN_START:
                other.BianShen!.BianShenType = BianShen!.BianShenType;
                break;
            case FrameCmdType.FRAME_CMD_YUANSHEN_SKILL:
                other.YuanShenSkill!.Reserve = YuanShenSkill!.Reserve;
                break;
            case FrameCmdType.FRAME_CMD_SUMMON_PET:
                other.SummonPet!.Reserve = SummonPet!.Reserve;
                break;
            case FrameCmdType.FRAME_CMD_RERANDOM_SKILL:
                other.ReRandomSkill!.EventGID = ReRandomSkill!.EventGID;
                break;
        }
    }

    public bool SameAs(int select, BattleFrameData other)
    {
        switch ((FrameCmdType)select)
        {
            case FrameCmdType.FRAME_CMD_MOVE:
                return Move!.MoveDegree == other.Move!.MoveDegree;
            case FrameCmdType.FRAME_CMD_GM:
                return string.Equals(Gm!.GmString, other.Gm!.GmString, StringComparison.Ordinal);
            case FrameCmdType.FRAME_CMD_RELIVE:
                return Relive!.ReliveType == other.Relive!.ReliveType;
            case FrameCmdType.FRAME_CMD_SKILL:
                return Skill!.SkillID == other.Skill!.SkillID;
            case FrameCmdType.FRAME_CMD_SET_WORLDBOSS_HP:
                return SetWorldBossHP!.CurrHP == other.SetWorldBossHP!.CurrHP
                    && SetWorldBossHP.CurrHPCount == other.SetWorldBossHP.CurrHPCount;
            case FrameCmdType.FRAME_CMD_SELECT_RANDOM_SKILL:
                return SelectRandomSkill!.EventGID == other.SelectRandomSkill!.EventGID
                    && SelectRandomSkill.SkillID == other.SelectRandomSkill.SkillID;
            case FrameCmdType.FRAME_CMD_BIANSHEN_START:
                return BianShen!.BianShenType == other.BianShen!.BianShenType;
            case FrameCmdType.FRAME_CMD_YUANSHEN_SKILL:
            case FrameCmdType.FRAME_CMD_SUMMON_PET:
                return true;
            case FrameCmdType.FRAME_CMD_RERANDOM_SKILL:
                return ReRandomSkill!.EventGID == other.ReRandomSkill!.EventGID;
            default:
                BLogger.EditorAssert(false, "not support cmd: {0}", select);
                return false;
        }
    }
}
