/*
 * Checks how stored skill data is read and how it is copied. Read passes JSON text as UTF-8 bytes
 * to SkillDispReader, which fills objects by field name and drops what it cannot accept. Copy
 * calls Clone on a new object, so a field that Clone passes over shows the default of its type.
 * The tests pin down both which values survive and which do not.
 */
using System.Text;
using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Skills;

public class SkillDispTests
{
    /// <summary>
    /// An unknown field such as "newer" is skipped with all it contains. Fixed-point numbers are
    /// stored raw, so 2147483648 is 0.5 and -1 is the smallest step below zero; the missing y stays
    /// zero. Enums are stored as numbers.
    /// </summary>
    [Fact]
    public void StoredFormIsReadByFieldNames()
    {
        var data = Read(
            """
            {"m_skillDispId":1101,"m_skillDispData":{"newer":[1,{"a":2}],
             "m_allElemBullet":[{"m_triggerType":1,"m_bulletData":{"m_initMoveSpeed":{"_serializedValue":2147483648},
               "m_position":{"m_posOffset":{"x":{"_serializedValue":4294967296},"z":{"_serializedValue":-1}}},
               "m_fireGroup":{"m_fixedDir":[1,2],"m_fixDirParallelBulletNum":[3]}}}],
             "m_allElemAnimation":[{"m_animatorTime":{}}]}}
            """,
            out int id
        );

        Assert.Equal(1101, id);
        var bullet = Assert.Single(data!.m_allElemBullet);
        Assert.Equal(SkillElemTriggerType.TriggerTypeRepeat, bullet.m_triggerType);
        Assert.Equal(FP.Half, bullet.m_bulletData.m_initMoveSpeed);
        Assert.Equal(new TSVector(FP.One, FP.Zero, FP.FromRaw(-1)), bullet.m_bulletData.m_position.m_posOffset);
        Assert.Equal([SkillFixedBulletDir.DirBackward, SkillFixedBulletDir.DirLeftRight], bullet.m_bulletData.m_fireGroup.m_fixedDir);
        // Fields that are absent keep their defaults: the damage ratio stays 1, and a missing list
        // is empty instead of null.
        Assert.Equal(FP.One, bullet.m_impactData.m_damageRatio);
        Assert.NotNull(data.m_allElemAnimation[0].m_animatorTime);
        Assert.Empty(data.m_allElemBuff);
    }

    /// <summary>
    /// The cases are an undefined enum number, an enum given by name, a bare number where a raw
    /// value object is stored, a list in place of an object, and a number in place of the element.
    /// The loss is limited to that element: its neighbour and the later buff list are still read.
    /// </summary>
    [Theory]
    [InlineData("""{"m_triggerType":9}""")]
    [InlineData("""{"m_bulletData":{"m_bulletType":"RayBullet"}}""")]
    [InlineData("""{"m_bulletData":{"m_shootRange":5}}""")]
    [InlineData("""{"m_impactData":[]}""")]
    [InlineData("7")]
    public void AnElementWithAnImpossibleValueIsLeftOut(string element)
    {
        var data = Read(
            $$$"""{"m_skillDispId":1,"m_skillDispData":{"m_allElemBullet":[{{{element}}},{"m_impactData":{"m_shootId":5}}],"m_allElemBuff":[{"m_buffId":3}]}}""",
            out _
        );

        Assert.Equal(5, Assert.Single(data!.m_allElemBullet).m_impactData.m_shootId);
        Assert.Equal(3, Assert.Single(data.m_allElemBuff).m_buffId);
    }

    /// <summary>
    /// A fault in the file as a whole, be it empty, of the wrong root type or cut short, gives null
    /// instead of partial data.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("[]")]
    [InlineData("""{"m_skillDispId":1,"m_skillDispData":{"m_allElem""")]
    public void BrokenFilesAreNoDisplayData(string text) => Assert.Null(Read(text, out _));

    /// <summary>
    /// Fields set to unusual values show which ones Clone carries over. Code that copies data
    /// relies on these gaps, so a field added to Clone changes the results here.
    /// </summary>
    [Fact]
    public void CopiesLeaveBehindWhatTheyAlwaysDid()
    {
        var impact = Copy(
            new SkillImpactData
            {
                m_damageIndex = 2,
                m_impcatMinInteravl = FP.Half,
                m_shootId = 7,
            }
        );
        // Of the three values set, only the id 7 arrives; the index falls back to 0 and the
        // interval to 0.1.
        Assert.Equal((0, FP.EN1, 7), (impact.m_damageIndex, impact.m_impcatMinInteravl, impact.m_shootId));

        var animation = new SkillElemAnimation
        {
            m_prepareAnim = true,
            m_needAimToTargetDir = false,
            m_animatorTime = new SkillAnimationTime(),
        };
        var animationCopy = Copy(animation);
        Assert.False(animationCopy.m_prepareAnim);
        Assert.True(animationCopy.m_needAimToTargetDir);
        // The animation time is shared by both objects, so a change through one is seen by the
        // other.
        Assert.Same(animation.m_animatorTime, animationCopy.m_animatorTime);

        var area = new SkillElemShootPoint
        {
            m_rotateParamLifes = [new(), new(), new()],
            m_disableImpact = true,
            m_hitDestroy = true,
        };
        var areaCopy = Copy(area);
        // Here the array is a new one with equal elements, and the position is a separate object,
        // so replacing an entry in the copy leaves the source alone.
        Assert.NotSame(area.m_rotateParamLifes, areaCopy.m_rotateParamLifes);
        Assert.Equal(area.m_rotateParamLifes, areaCopy.m_rotateParamLifes);
        Assert.NotSame(area.m_position, areaCopy.m_position);
        Assert.False(areaCopy.m_disableImpact);
        Assert.True(areaCopy.m_hitDestroy);

        // The lists that go with the directions are brought to the same length of three: missing
        // ratios become 1 and missing bullet numbers 0.
        var group = Copy(new SkillBulletGroup { m_fixedDir = new SkillFixedBulletDir[3], m_fixDirDamageRatio = [FP.Half] });
        Assert.Equal([FP.Half, FP.One, FP.One], group.m_fixDirDamageRatio);
        Assert.Equal([0, 0, 0], group.m_fixDirParallelBulletNum);
    }

    private static SkillDispData? Read(string text, out int id) => SkillDispReader.Read(Encoding.UTF8.GetBytes(text), out id);

    private static T Copy<T>(T source)
        where T : DDataPropertyBase, new()
    {
        // Clone is called on the receiving object and takes the source as its argument.
        var copy = new T();
        copy.Clone(source);
        return copy;
    }
}
