namespace BattleCore;

public class SkillElemLineEffect : SkillElemData
{
    [Copied(CopyRule.Skip)]
    public SkillEffectInfo m_effectInfo = new();

    [Copied(CopyRule.Skip)]
    public FP m_rotateDegree;
    public SkillDummyParam m_dummyParam = new();
    public bool m_checkRaycast;
    public int m_maxCheckReflectCount = 1;
    public FP m_maxDistance;

    [Copied(CopyRule.Share)]
    public SkillBulletHitLayerMask m_raycastMask = new();
}
