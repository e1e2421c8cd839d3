namespace BattleCore;

/// <summary>What a sub-skill does to the main skill. Read in place, never copied.</summary>
public abstract class SkillSubElemData : SkillBaseElemData
{
    public override void Clone(DDataPropertyBase src) => throw new NotImplementedException();
}

/// <summary>A change that a sub-skill makes to the bullets of the main skill.</summary>
public class SkillSubElemBullet : SkillSubElemData
{
    public SkillBulletModifyType m_changeType;
    public SkillModifyAddBulletDir m_addBulletDir = new();
    public SkillModifyAddBulletEffect m_addBulletEffect = new();
    public SkillModifyAddBulletReflectTarget m_addBulletReflectTarget = new();
}

public enum SkillBulletModifyType
{
    AddBulletDir,
    AddBulletHitScene,
    HitThrough,
    AddReflectTargetCount,
    AddSeqBulletCount,
    AddBulletEffect,
    AddBulletObstacle,
}

public abstract class DSubDataPropertyBase : DDataPropertyBase
{
    public override void Clone(DDataPropertyBase src) => throw new NotImplementedException();
}

public class SkillModifyAddBulletDir : DSubDataPropertyBase
{
    public SkillFixedBulletDir m_bulletDir;
}

public class SkillModifyAddBulletEffect : DSubDataPropertyBase
{
    public string m_prefabPath = "";
    public FP m_scale = 1;
}

public class SkillModifyAddBulletReflectTarget : DSubDataPropertyBase
{
    public FP m_reflectDistance = -1;
}
