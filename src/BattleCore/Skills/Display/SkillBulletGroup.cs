/*
 * Describes the directions of one volley and keeps the lists per direction in step when it is
 * copied. Clone lets the base class copy the plain fields, then sets the skipped arrays itself:
 * m_fixedDir gives the length, and Fitted cuts or fills the others to it. In a copy with fixed
 * directions an index therefore means the same direction in each list.
 */
namespace BattleCore;

/// <summary>The directions of one volley: an even fan, or fixed directions with factors of their own.</summary>
public class SkillBulletGroup : DDataPropertyBase
{
    public SkillBulletFireGroupType m_groupType;

    [Copied(CopyRule.Skip)]
    public SkillFixedBulletDir[] m_fixedDir = [];

    [Copied(CopyRule.Skip)]
    public FP[] m_fixDirDamageRatio = [];

    [Copied(CopyRule.Skip)]
    public FP[] m_fixDirFiveEleDamageRatio = [];

    [Copied(CopyRule.Skip)]
    public int[] m_fixDirParallelBulletNum = [];
    public int m_autoDegreeCount = 1;
    public FP m_autoDegreeDelta;
    public int m_autoParallelBulletCount = 1;
    public FP m_degreeRandomDeltaMin;
    public FP m_degreeRandomDeltaMax;
    public FP m_fireOffset;
    public bool m_needSeqFire;

    public override void Clone(DDataPropertyBase src)
    {
        base.Clone(src);
        var from = (SkillBulletGroup)src;
        int count = from.m_fixedDir.Length;
        m_fixedDir = [.. from.m_fixedDir];
        // With three directions and a single ratio of 2 the copy holds 2, 1, 1; a fourth ratio
        // would be cut off.
        m_fixDirDamageRatio = Fitted(from.m_fixDirDamageRatio, count, FP.One);
        m_fixDirFiveEleDamageRatio = Fitted(from.m_fixDirFiveEleDamageRatio, count, FP.One);
        // Without fixed directions this record keeps its own numbers, unlike the ratios, which
        // become empty.
        if (count > 0)
            m_fixDirParallelBulletNum = Fitted(from.m_fixDirParallelBulletNum, count, 0);
    }

    private static T[] Fitted<T>(T[] src, int count, T missing)
    {
        var result = new T[count];
        for (int i = 0; i < count; i++)
            result[i] = i < src.Length ? src[i] : missing;
        return result;
    }
}

public enum SkillBulletFireGroupType
{
    DirAuto,
    DirFixed,
}

/// <summary>
/// The stored number is the position, not the angle: DirForward5 happens to be 5, but DirForward10
/// is 6 and DirForwardMinus5 is 14.
/// </summary>
public enum SkillFixedBulletDir
{
    DirForward,
    DirBackward,
    DirLeftRight,
    DirForwardLeftRight,
    DirBackLeftRight,
    DirForward5,
    DirForward10,
    DirForward15,
    DirForward20,
    DirForward25,
    DirForward30,
    DirForward35,
    DirForward40,
    DirForward45,
    DirForwardMinus5,
    DirForwardMinus10,
    DirForwardMinus15,
    DirForwardMinus20,
    DirForwardMinus25,
    DirForwardMinus30,
    DirForwardMinus35,
    DirForwardMinus40,
    DirForwardMinus45,
    DirMax,
}
