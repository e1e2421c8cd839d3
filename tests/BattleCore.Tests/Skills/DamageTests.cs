/*
 * Checks how a hit's damage is worked out and then taken from an actor's life, using one attacker
 * and one target three units away. Tests set attributes on Source, Target or m_row and then go one
 * of two ways: Hit works out an amount through CalWeaponDamage, while Impact sends a ready amount
 * to the target through SendSkillImpacted, which changes its life. Both leave their outcome in the
 * shared m_info, which the assertions read. xUnit builds a new instance for each test, so changed
 * attributes do not reach the next one. AssertDraws depends on the seed set in the constructor.
 */
using BattleCore.Tests.Base;
using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Skills;

public class DamageTests : IDisposable
{
    /// <summary>
    /// FP keeps 32 fractional bits, so this raw value is 858993459 / 2^32, a hair under 0.2.
    /// </summary>
    private static readonly FP Fifth = FP.FromRaw(858993459);

    private readonly Arena m_arena = new((Arena.MainSkill, Arena.Cast(FP.One)));
    private readonly MonsterEntity m_source;
    private readonly MonsterEntity m_target;
    private readonly DamageInfo m_info = new();
    private readonly SkillAttrDamageData m_row = new() { AttrType = (int)SkillAttrDamageType.ATTR_TYPE_DMG_WEAPON, Param1 = FP.One };

    public DamageTests()
    {
        m_source = m_arena.Add(ActorEntitySide.SideAtk, 0, 0);
        m_target = m_arena.Add(ActorEntitySide.SideDef, 0, 3);
        Source.Damage = 1000;
        // Seeded after both actors are in, so draws made while adding them cannot shift the counts
        // in AssertDraws.
        m_arena.Context.random = TSRandom.New(5);
    }

    private ActorAttrData Source => m_source.ActorData.AttrData;
    private ActorAttrData Target => m_target.ActorData.AttrData;

    public void Dispose() => m_arena.Dispose();

    /// <summary>
    /// The first hit is 1000 * 1.5 = 1500, less the flat 100 and a fifth (300), which gives 1100.
    /// Piercing of 0.3 against a ratio of 0.2 stops at zero instead of turning into a bonus, and
    /// the flat part stays: 1500 - 100 = 1400.
    /// </summary>
    [Fact]
    public void DefenceIsPiercedButNeverHelps()
    {
        Target.BulletDamageReduce = 100;
        Target.BulletDamageReduceRatio = Fifth;
        Assert.Equal(1100, Hit(FP.One + FP.Half));
        Source.HurtThroughRatio = FP.EN1 * 3;
        Assert.Equal(1400, Hit(FP.One + FP.Half));
        AssertDraws(2 * 8);
    }

    /// <summary>
    /// With a certain dodge the first draw settles the hit, so one number is used instead of the
    /// eight of a full hit.
    /// </summary>
    [Fact]
    public void ADodgeEndsTheDrawsAtOnce()
    {
        Target.DodgeRatio = 1;
        Assert.Equal(0, Hit(FP.One));
        Assert.True(m_info.isMiss);
        AssertDraws(1);
    }

    /// <summary>
    /// The amount comes from the life left, not from the attack of 1000: 200 in the current bar
    /// plus two full bars of 1000 make 2200.
    /// </summary>
    [Fact]
    public void AHeadShotTakesAllBars()
    {
        Source.HeadShotRatio = 1;
        m_target.ActorData.HpCount = 3;
        m_target.ActorData.HP = 200;
        Assert.Equal(2200, Hit(FP.One));
        Assert.True(m_info.isDead);
        AssertDraws(6);
    }

    [Fact]
    public void AnAttackBelowNothingShowsAZero()
    {
        Source.Damage = -5;
        Assert.Equal(0, Hit(FP.One));
        Assert.True(m_info.isShowZero);
    }

    /// <summary>
    /// One plus the ratio is cut down to a whole factor: 1.5 becomes 1 and gives 1000, 2.5 becomes
    /// 2 and gives 2000. The ratios are passed as raw longs because attribute arguments must be
    /// constants.
    /// </summary>
    [Theory]
    [InlineData(FP.L_HALF, 1000)]
    [InlineData(FP.L_ONE + FP.L_HALF, 2000)]
    public void OnlyWholeMultiplesOfHurtCount(long hurtAddRatio, long expected)
    {
        Target.HurtAddRatio = FP.FromRaw(hurtAddRatio);
        Assert.Equal(expected, Hit(FP.One));
    }

    [Fact]
    public void ElementRowsTakeTheirAmountFromTheirParameters()
    {
        m_row.AttrType = (int)SkillAttrDamageType.ATTR_TYPE_FOUR_ELEMENT_DMG;
        m_row.Param2 = 33;
        m_row.Param3 = 60;
        // The weapon damage of 1000 plays no part here; Param2 alone gives the 33, which is also
        // booked in the first element slot.
        Assert.Equal(33, Hit(FP.One));
        Assert.Equal([33, 0, 0, 0], m_info.elemDamage);

        m_row.AttrType = (int)SkillAttrDamageType.ATTR_TYPE_FIVE_DMG_ATK;
        m_row.Param2 = 10;
        m_row.Param3 = (int)ActorAttrDataType.FiveEleDef;
        Assert.Equal(50, Hit(FP.One));
    }

    /// <summary>
    /// CalcBuffDamage returns its result through the ref argument, where a negative amount is a
    /// heal. At 900 of 1000 life a heal of 300 shrinks to -100. A burn of 50 against a reduction of
    /// 80 ends at 0, since -30 would heal.
    /// </summary>
    [Fact]
    public void BuffTicksHealWhatIsMissingAndNeverHealByDefence()
    {
        m_target.ActorData.HP = 900;
        long heal = 300;
        m_arena.Context.damageHelper.CalcBuffDamage(m_target, SkillImpactType.ADD_HP, ref heal);
        Assert.Equal(-100, heal);

        Target.BulletDamageReduce = 80;
        long burn = 50;
        m_arena.Context.damageHelper.CalcBuffDamage(m_target, SkillImpactType.HIT_NO_IMPACT, ref burn);
        Assert.Equal(0, burn);
    }

    /// <summary>
    /// Starting with three bars and 100 left in the current one, 350 empties that bar and takes 250
    /// from the next, leaving 750. Exactly 100 moves on to a full bar. 2500 is more than the 2100
    /// there is, so 2100 is reported and the actor dies.
    /// </summary>
    [Theory]
    [InlineData(350, 350, 2, 750)]
    [InlineData(100, 100, 2, 1000)]
    [InlineData(2500, 2100, 0, 0)]
    public void DamageGoesThroughTheBars(long damage, long reported, int bars, long left)
    {
        m_target.ActorData.HpCount = 3;
        m_target.ActorData.HP = 100;
        Impact(damage);
        Assert.Equal((reported, bars, left), (m_info.damage, m_target.ActorData.HpCount, m_target.ActorData.HP));
        Assert.Equal(bars == 0, m_info.isDead);
        Assert.Equal(bars == 0, m_target.IsDied);
    }

    /// <summary>
    /// The hit of 180 meets only 120 life, which is handed out in slot order: 50 in full, then 70
    /// of the 100, then nothing. A slot left with nothing also loses its flag.
    /// </summary>
    [Fact]
    public void ElementsShareWhatWasReallyTaken()
    {
        m_target.ActorData.HP = 120;
        m_info.Reset();
        m_info.isHaveElemDamage = true;
        for (int i = 0; i < 3; i++)
            m_info.isHaveElemDamageType[i] = true;
        m_info.elemDamage[0] = 50;
        m_info.elemDamage[1] = 100;
        m_info.elemDamage[2] = 30;
        // Resetting here would wipe the element amounts just filled in.
        Impact(180, reset: false);
        Assert.Equal([50, 70, 0, 0], m_info.elemDamage);
        Assert.Equal([true, true, false, false], m_info.isHaveElemDamageType);
    }

    /// <summary>
    /// Life rises by the 100 that was missing, yet m_info.damage keeps the full -500. Damage
    /// differs: there the reported amount is cut to what was taken.
    /// </summary>
    [Fact]
    public void AHealStopsAtTheMaximumAndReportsWhatWasGiven()
    {
        m_target.ActorData.HP = 900;
        Impact(-500);
        Assert.Equal((1000, -500), (m_target.ActorData.HP, m_info.damage));
    }

    /// <summary>
    /// Covering 2 units in 0.5 s needs a top speed of 8, reached after 0.2 s, hence the 40 a
    /// second. With 30 frames a second the first step is 40 / 30 / 30. The target starts at x = 0,
    /// so positions are distances.
    /// </summary>
    [Fact]
    public void AKnockBackGathersSpeedAndLosesItAgain()
    {
        m_arena.Run(10);
        var impact = new SkillImpactData
        {
            m_ImpactType = SkillImpactType.HIT_BACKOFF,
            m_backOffDist = 2,
            m_backOffTime = FP.Half,
            m_backAccTime = Fifth,
        };
        m_info.Reset();
        m_info.damage = 1;
        m_info.impactDir = TSVector.right;
        ActorEntityEventHelper.SendSkillImpacted(m_target, m_source, m_info, impact, null);
        var positions = new List<FP>();
        for (int i = 0; i < 17; i++)
        {
            m_arena.Step();
            positions.Add(m_target.Position.x);
        }
        // The speed rises by 40 a second for 0.2 s, then falls to nothing.
        Assert.Equal(40f / 900, (float)positions[0], 5);
        Assert.Equal(5 * 40f / 900, (float)(positions[4] - positions[3]), 5);
        Assert.True(positions[5] - positions[4] < positions[4] - positions[3]);
        // The push lasts 15 frames, so the last two of the 17 samples must be equal.
        Assert.Equal(positions[^2], positions[^1]);
    }

    /// <summary>
    /// Tests come every 0.5 s, so 31 frames hold two of them. Two monsters stand one unit away and
    /// a third stands at three, but each test yields a single hit. The 11 names the monster at x =
    /// 1, as the others deal 10.
    /// </summary>
    [Fact]
    public void OfAllWhoTouchAnActorOneHurtsHimAtEachTest()
    {
        m_arena.Host.SetParam(FuncIdDef.CheckMonsterColliderDurTime, FP.Half);
        m_source.AddCmpt<ColliderDamageCmpt>();
        var hits = new List<(int, long)>();
        BulletTests.Record(m_source, 0, hits);
        foreach (var (x, z) in new[] { (1, 0), (0, 1), (0, 3) })
        {
            var monster = m_arena.Add(ActorEntitySide.SideDef, x, z);
            monster.ConfigData.m_hasColliderDamage = true;
            monster.ConfigData.m_colliderDamageAttr = m_row;
            monster.ActorData.AttrData.Damage = 10 + x;
            // Raised to a height of 5, the monsters still count as touching.
            monster.Position = new TSVector(x, 5, z);
        }
        m_arena.Run(31);
        Assert.Equal([(0, 11), (0, 11)], hits);
    }

    [Fact]
    public void AMissingDamageRowDoesNothingAndTheBattleGoesOn()
    {
        var helper = m_arena.Context.damageHelper;
        Assert.Same(helper.RowOf([m_row], 0, 1), m_row);
        // Index 5 lies outside the one-row list; the result is passed on to show that
        // CalWeaponDamage returns normally with it.
        var none = helper.RowOf([m_row], 5, 1);
        m_arena.Context.damageHelper.CalWeaponDamage(HitOf(), m_info, FP.One, none, FP.One);
        Assert.Equal(0, m_info.damage);
    }

    private HitInfo HitOf() =>
        new()
        {
            skillID = Arena.MainSkill,
            sourceActor = m_source,
            targetActor = m_target,
            hitType = SkillHitDamageType.Bullet,
        };

    /// <summary>
    /// Returns the amount from m_info, whose other fields stay readable for the caller until the
    /// next call.
    /// </summary>
    private long Hit(FP ratio)
    {
        m_arena.Context.damageHelper.CalWeaponDamage(HitOf(), m_info, ratio, m_row, FP.One);
        return m_info.damage;
    }

    private void Impact(long damage, bool reset = true)
    {
        if (reset)
            m_info.Reset();
        m_info.damage = damage;
        ActorEntityEventHelper.SendSkillImpacted(m_target, m_source, m_info, new SkillImpactData(), null);
    }

    /// <summary>
    /// Compares the next number of a fresh generator, moved on by count, with the next one of the
    /// arena. This check itself uses up a draw of the arena, so it belongs at the end of a test.
    /// </summary>
    private void AssertDraws(int count)
    {
        var expected = TSRandom.New(5);
        for (int i = 0; i < count; i++)
            expected.Next01();
        Assert.Equal(expected.Next01(), m_arena.Context.random.Next01());
    }
}
