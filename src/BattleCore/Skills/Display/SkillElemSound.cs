namespace BattleCore;

public class SkillElemSound : SkillElemData
{
    public SkillElemSoundConfig m_audioConfig = new();
}

public class SkillElemSoundConfig : DDataPropertyBase
{
    public int m_soundResId;

    [Copied(CopyRule.Skip)]
    public SkillSoundPosType m_posType;
}

public enum SkillSoundPosType
{
    SoundCaster,
    SoundTarget,
    SoundHitPos,
}
