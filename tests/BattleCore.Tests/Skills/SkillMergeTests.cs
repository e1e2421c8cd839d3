/*
 * Checks how sub-skills change the display data of a main skill. MainWith copies bullets into a
 * main skill through CloneSkillDisp, Change describes a modification, and Merge applies it with an
 * added count and a damage ratio. Merging alters the main data in place, so repeated merges build
 * on each other and the assertions read the main skill, not the bullets first passed in.
 */
using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Skills;

public class SkillMergeTests
{
    /// <summary>
    /// The first merge adds the backward direction with one bullet at ratio 0.5. The second finds
    /// it there and raises it to two bullets at 0.5 * 0.5 = 0.25. The ratio stays with the new
    /// direction, so the forward one and the bullet as a whole keep 1.
    /// </summary>
    [Fact]
    public void DirectionsAddUpOverSubSkills()
    {
        var main = MainWith(new SkillElemBullet());
        var backward = Change(SkillBulletModifyType.AddBulletDir);
        backward.m_addBulletDir.m_bulletDir = SkillFixedBulletDir.DirBackward;
        for (int i = 0; i < 2; i++)
            Merge(main, backward, 1, FP.Half);

        var group = main.m_allElemBullet[0].m_bulletData.m_fireGroup;
        Assert.Equal([SkillFixedBulletDir.DirForward, SkillFixedBulletDir.DirBackward], group.m_fixedDir);
        Assert.Equal([1, 2], group.m_fixDirParallelBulletNum);
        Assert.Equal([FP.One, FP.Half * FP.Half], group.m_fixDirDamageRatio);
        Assert.Equal(FP.One, main.m_allElemBullet[0].m_impactData.m_damageRatio);
    }

    /// <summary>
    /// One bullet plus two makes a sequence of three, and the stop time is moved to 0.65 s for a
    /// start at 0.3 s. Unlike an added direction, a longer sequence lowers the damage ratio of the
    /// whole bullet.
    /// </summary>
    [Fact]
    public void ALongerSequenceGetsTheTimeItNeeds()
    {
        var bullet = new SkillElemBullet();
        bullet.m_triggleStart.m_eventType = SkillTriggleEvent.TimeEvent;
        bullet.m_triggleStart.m_eventTime = FP.EN1 * 3;
        bullet.m_bulletData.m_seqTimeBulletNum = 1;
        var main = MainWith(bullet);
        Merge(main, Change(SkillBulletModifyType.AddSeqBulletCount), 2, FP.Half);

        var merged = main.m_allElemBullet[0];
        Assert.Equal(3, merged.m_bulletData.m_seqTimeBulletNum);
        Assert.Equal(FP.EN1 * 6 + FP.EN2 * 5, merged.m_triggleStop.m_eventTime);
        Assert.Equal(FP.Half, merged.m_impactData.m_damageRatio);
    }

    /// <summary>
    /// The new id must not meet one in use: a highest id of 7 gives 101, while 150 is already above
    /// 100 and gives 151.
    /// </summary>
    [Theory]
    [InlineData(7, 101)]
    [InlineData(150, 151)]
    public void ABouncingBulletGetsAHitIdOfItsOwnAndAllThatAnswersTheFirst(int highestId, int expected)
    {
        var first = new SkillElemBullet();
        first.m_impactData.m_shootId = 3;
        var second = new SkillElemBullet();
        second.m_impactData.m_shootId = highestId;
        var main = MainWith(first, second);
        // This effect answers the first bullet's hits; the other one added below has no such link
        // and shows that unrelated effects are not doubled.
        var effect = new SkillElemEffect { m_isMasterElement = true, m_triggerType = SkillElemTriggerType.TriggerTypeRepeat };
        effect.m_triggleRepeat.m_eventType = SkillRepeatTriggleEvent.ShootEvent;
        effect.m_triggleRepeat.m_shootId = 3;
        main.m_allElemEffect = [effect, new SkillElemEffect { m_isMasterElement = true }];
        Merge(main, Change(SkillBulletModifyType.AddReflectTargetCount), 2, FP.One);

        Assert.Equal(3, main.m_allElemBullet.Length);
        var bouncing = main.m_allElemBullet[2];
        Assert.Equal(expected, bouncing.m_impactData.m_shootId);
        // The added bullet starts where the first one hits, so it waits for id 3 while its own
        // hits carry the new id.
        Assert.Equal(3, bouncing.m_triggleRepeat.m_shootId);
        Assert.Equal(SkillBulletHitActorType.HitReflect, bouncing.m_bulletData.m_hitActorType);
        Assert.Equal(2, bouncing.m_bulletData.m_reflectEnemyCount);
        // The effect bound to id 3 stays, and a copy bound to the new id is put at the end, so
        // hits of the bouncing bullet are answered too.
        Assert.Equal([3, 0, expected], main.m_allElemEffect.Select(e => e.m_triggleRepeat.m_shootId));
    }

    /// <summary>
    /// Elements with index -1 are left out of the merge, and those that come in are not marked as
    /// master elements. The main skill's rotation gives way to the one of the sub-skill.
    /// </summary>
    [Fact]
    public void PreviewElementsAndTheMainSkillsTurnsStayOut()
    {
        var stored = new SkillDispData { m_allElemBullet = [new SkillElemBullet()], m_allElemRotate = [new SkillElemRotate()] };
        var main = new SkillDispData();
        SkillDispMerge.CloneSkillDisp(main, stored, "Effect/blade", "Effect/spark");
        var sub = new SkillDispData
        {
            m_allElemBullet = [new SkillElemBullet { m_elemIndex = 0 }, new SkillElemBullet { m_elemIndex = -1 }],
            m_allElemRotate = [new SkillElemRotate { m_mode = SkillElemRotateMode.ModeCurve }],
        };
        SkillDispMerge.MergeSkillDisp(main, sub);

        Assert.Equal([true, false], main.m_allElemBullet.Select(b => b.m_isMasterElement));
        Assert.Equal("Effect/blade", main.m_allElemBullet[0].m_bulletData.m_bulletEffect.m_prefabPath);
        // The path is written into the copy; the stored data must stay unchanged for its next use.
        Assert.Equal("", stored.m_allElemBullet[0].m_bulletData.m_bulletEffect.m_prefabPath);
        Assert.Equal(SkillElemRotateMode.ModeCurve, Assert.Single(main.m_allElemRotate).m_mode);
    }

    /// <summary>
    /// There are four places and the first is taken by "a". Three of the five merges fill the rest,
    /// and the last two change nothing.
    /// </summary>
    [Fact]
    public void AnAddedVisualTakesTheFirstFreePlace()
    {
        var bullet = new SkillElemBullet();
        bullet.m_bulletData.m_bulletEffect.m_prefabPath = "a";
        var main = MainWith(bullet);
        var add = Change(SkillBulletModifyType.AddBulletEffect);
        add.m_addBulletEffect.m_prefabPath = "b";
        for (int i = 0; i < 5; i++)
            Merge(main, add, 0, FP.One);

        var data = main.m_allElemBullet[0].m_bulletData;
        Assert.Equal(
            "abbb",
            data.m_bulletEffect.m_prefabPath
                + data.m_bulletEffect2.m_prefabPath
                + data.m_bulletEffect3.m_prefabPath
                + data.m_bulletEffect4.m_prefabPath
        );
    }

    /// <summary>
    /// Going through CloneSkillDisp marks the bullets as master elements and gives main its own
    /// copies. The null paths leave the effects of the bullets as they are.
    /// </summary>
    private static SkillDispData MainWith(params SkillElemBullet[] bullets)
    {
        var main = new SkillDispData();
        SkillDispMerge.CloneSkillDisp(main, new SkillDispData { m_allElemBullet = bullets }, null, null);
        return main;
    }

    private static SkillSubElemBullet Change(SkillBulletModifyType type) => new() { m_changeType = type };

    /// <summary>
    /// Wraps the change in a sub-skill of its own and keeps FiveEleDamageRatio at 1, so ratio is
    /// the one damage factor a test varies.
    /// </summary>
    private static void Merge(SkillDispData main, SkillSubElemBullet change, int addCount, FP ratio) =>
        SkillDispMerge.MergeDispData(
            main,
            new SubSkillAttrConfig
            {
                AddCount = addCount,
                DamageRatio = ratio,
                FiveEleDamageRatio = FP.One,
            },
            new SkillDispData { m_allSubElemBullet = [change] }
        );
}
