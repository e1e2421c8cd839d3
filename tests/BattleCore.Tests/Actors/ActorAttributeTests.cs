/*
 * Checks how an actor's attributes are computed from base values and registered impacts, and how
 * hit points, shields and summon time depend on them. Some tests go through a player in an arena,
 * where changes pass through the actor's data and its events; others use the attribute classes
 * alone. Base data is written directly, so a refresh or a dirty mark has to follow before the new
 * value is read.
 */
using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Actors;

public class ActorAttributeTests
{
    private readonly ActorArena m_arena = new();

    /// <summary>
    /// Order of application matters, not order of registration: the absolute 2 is added first, then
    /// come the summed and the multiplied percentage, so (4 + 2) * 1.5 * 1.25 = 11.25. Adding the 2
    /// after the first percentage would give 10. The listener hears of one change although two
    /// groups were registered.
    /// </summary>
    [Fact]
    public void GroupsApplyInTheirOrderAndTellOfTheSpeedOnce()
    {
        PlayerEntity player = m_arena.AddPlayer();
        int told = 0;
        player.Event.AddEventListener(ActorEntityEventType.ActorMoveSpeedChanged, () => told++, null);
        player.ActorData.m_baseData.MoveSpeed = 4;
        Add(player, false, ActorAttrDataType.MoveSpeed, (ActorAttrAddType.SUM_PERCENT_VAL, FP.Half), (ActorAttrAddType.ABSOLUTE_VAL, 2));
        Add(player, true, ActorAttrDataType.MoveSpeed, (ActorAttrAddType.MUL_PERCENT_VAL, FP.One / 4));
        player.ActorData.RefreshAttr();
        Assert.Equal(FP.FromDecimal(11.25m), player.ActorData.AttrData.MoveSpeed);
        Assert.Equal(1, told);
    }

    /// <summary>
    /// Two entries of -0.6 would add up to -1.2, beyond a whole hundred percent. The group is left
    /// with a single entry of -0.6.
    /// </summary>
    [Fact]
    public void CastingIsNeverSpedUpByAWholeHundredPercent()
    {
        var group = new ActorAttrImpactMgr();
        FP less = -FP.FromDecimal(0.6m);
        group.AddAttrImpact(ActorAttrDataType.AttackSpeed, ActorAttrAddType.SUM_PERCENT_VAL, less);
        group.AddAttrImpact(ActorAttrDataType.AttackSpeed, ActorAttrAddType.SUM_PERCENT_VAL, less);
        Assert.Equal(less, Assert.Single(group.listEffect).Value);
    }

    /// <summary>
    /// A player with full hit points stays full in both directions: 1000 falls to 800 with the
    /// maximum and rises to 1000 with it again.
    /// </summary>
    [Fact]
    public void HitPointsFollowTheirMaximum()
    {
        PlayerEntity player = m_arena.AddPlayer();
        SetMaxHp(player, 800);
        Assert.Equal(800, player.ActorData.HP);
        SetMaxHp(player, 1000);
        Assert.Equal(1000, player.ActorData.HP);
    }

    [Fact]
    public void LostHitPointsStrengthen()
    {
        PlayerEntity player = m_arena.AddPlayer(change: param =>
        {
            param.m_baseAttrData.Damage = 1000;
            param.m_baseAttrData.HPPercentAddAtkDamage = FP.Half;
            param.m_baseAttrData.HPPercentAddDamageReduceRatio = FP.Half;
        });
        Assert.Equal((BigNumber)1000, player.ActorData.AttrData.Damage);
        player.ActorData.HP = 500;
        // Half of the hit points are missing and the factor is a half, which gives a bonus of
        // 0.25: damage 1000 * 1.25 = 1250, and the reduction ratio is 0.25 itself. Setting HP is
        // enough, no refresh is called.
        Assert.Equal((BigNumber)1250, player.ActorData.AttrData.Damage);
        Assert.Equal(FP.One / 4, player.ActorData.AttrData.BulletDamageReduceRatio);
    }

    /// <summary>
    /// Results are cut, not rounded: 1001 * 1.5 = 1501.5 becomes 1501, and 10 + 2.9 becomes 12. The
    /// largest of the four fields is compared because only the one under test was set.
    /// </summary>
    [Theory]
    [InlineData(ActorAttrDataType.MaxHp, ActorAttrAddType.SUM_PERCENT_VAL, 0.5, 1001, 1501)]
    [InlineData(ActorAttrDataType.MaxMp, ActorAttrAddType.ABSOLUTE_VAL, 2.9, 10, 12)]
    [InlineData(ActorAttrDataType.HpCount, ActorAttrAddType.MUL_PERCENT_VAL, 0.5, 3, 4)]
    [InlineData(ActorAttrDataType.Damage, ActorAttrAddType.SUM_PERCENT_VAL, 0.5, 999, 1498)]
    public void WholeNumbersLoseTheirFractions(ActorAttrDataType type, ActorAttrAddType addType, double value, int before, int after)
    {
        var attr = new ActorAttrData();
        attr.SetAttr(type, before);
        attr.AddAttrElem((uint)type, FP.FromDecimal((decimal)value), addType);
        long[] all = [attr.MaxHP, attr.MaxMP, attr.MaxHpCount, attr.Damage];
        Assert.Equal(after, all.Max());
    }

    /// <summary>
    /// FiveEleAtk writes the five element attacks. HolyElement writes the sky, terra, ocean and
    /// chaos attacks but leaves the field of its own name at 1. The types 22 and 500 change none of
    /// the fields read here and do not throw.
    /// </summary>
    [Fact]
    public void SomeTypesStandForSeveralFields()
    {
        var attr = new ActorAttrData { HolyElement = 1 };
        attr.SetAttr(ActorAttrDataType.FiveEleAtk, 3);
        attr.SetAttr(ActorAttrDataType.HolyElement, 5);
        attr.SetAttr((ActorAttrDataType)22, 9);
        attr.SetAttr(500u, 9);
        Assert.Equal([3, 3, 3, 3, 3], new[] { attr.MetalAtk, attr.WoodAtk, attr.WaterAtk, attr.FireAtk, attr.EarthAtk });
        Assert.Equal([5, 5, 5, 5, 1], new[] { attr.SkyAtk, attr.TerraAtk, attr.OceanAtk, attr.ChaosAtk, attr.HolyElement });

        attr.SkyToughnessNum = 5;
        var copy = new ActorAttrData { SkyToughnessNum = 3 };
        // Set copies the attack values but leaves the toughness number of the receiver, so 3 stays
        // while 5 arrives.
        copy.Set(attr);
        Assert.Equal([3, 5], new[] { copy.SkyToughnessNum, copy.SkyAtk });
    }

    [Fact]
    public void TheNewShieldHasALimitAndTellsTheTotal()
    {
        PlayerEntity player = m_arena.AddPlayer(change: param => param.m_baseAttrData.ShieldUpLimit = FP.FromDecimal(1.9m));
        player.ActorData.Shield = 30;
        var totals = new List<(int, int)>();
        player.Event.AddEventListener<int, int>(ActorEntityEventType.ActorShiledChanged, (old, now) => totals.Add((old, now)), null);
        player.ActorData.ShieldNew = 5000;
        // Of the 5000 only 1000 remain, the whole part of the limit 1.9 times the maximum of 1000.
        // The event reports the sum of both shields, hence 30 before and 1030 after.
        Assert.Equal((30, 1030), Assert.Single(totals));
        player.ActorData.Shield = -3;
        Assert.Equal(0, player.ActorData.Shield);
    }

    /// <summary>
    /// The summon is set at time 10 with 5 of its 30 already used. Ten later, 15 are used and 15
    /// are left. The clock is set by hand because Step would overwrite it.
    /// </summary>
    [Fact]
    public void ARunningSummonGoesOn()
    {
        PlayerEntity player = m_arena.AddPlayer();
        m_arena.Context.time = 10;
        player.ActorData.SetSummonTime(5, 30);
        m_arena.Context.time = 20;
        Assert.Equal(
            [15, 15, 30],
            new[] { (int)player.ActorData.GetSummonLeftTime(), player.ActorData.GetSummonUseTime(), player.ActorData.GetSummonFightTime() }
        );
    }

    private static void SetMaxHp(PlayerEntity player, int maxHp)
    {
        player.ActorData.m_baseData.MaxHP = maxHp;
        // The base value was changed behind the actor's back, so it has to be marked before the
        // attributes are computed anew.
        player.ActorData.MarkBaseImpactDirty();
    }

    /// <summary>
    /// Puts the impacts into one group and registers it either as a lasting or as a runtime group,
    /// which are separate calls on the actor's data.
    /// </summary>
    private static void Add(PlayerEntity player, bool runtime, ActorAttrDataType type, params (ActorAttrAddType Type, FP Value)[] impacts)
    {
        var group = new ActorAttrImpactMgr();
        foreach ((ActorAttrAddType addType, FP value) in impacts)
            group.AddAttrImpact(type, addType, value);
        if (runtime)
            player.ActorData.RegRuntimgAttrImpact(group);
        else
            player.ActorData.RegAttrImpact(group);
    }
}
