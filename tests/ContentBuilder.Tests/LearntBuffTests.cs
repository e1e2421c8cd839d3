using BattleCore;

namespace ContentBuilder.Tests;

[Collection(nameof(BattleContent))]
public class LearntBuffTests(BattleContent content)
{
    /// <summary>What is picked up in the secret realm and works only there.</summary>
    static readonly uint[] s_ofTheRealm = [8932, 8933];

    [Fact]
    public void EveryBuffThatAHeroLearnsOrBringsChangesHimInAChapter()
    {
        Assert.True(Directory.Exists(content.Folder));
        string plain = With(null);
        var idle = ResBinUtil
            .ReadResBin<RandomSkillLibraryConfig>()!
            .FindAll(row =>
                row.Type == (byte)ResDef.RandomSkillType.BuffIDType
                && BuffConfigMgr.Instance.GetBuffConfig((int)row.BuffID)!.FindAttr(1).AttrData.Any(change => change.DataType != 0)
                && With(row.ID) == plain
            );
        Assert.Equal(s_ofTheRealm, idle.Select(row => row.ID));
    }

    /// <summary>It repeats its hero's blows with nothing but an attack of its own: a quicker pace, say, would change nothing.</summary>
    [Fact]
    public void EverySkillOfASpiritMakesItsBlowsHarder()
    {
        Assert.True(Directory.Exists(content.Folder));
        double plain = Blow(0, 1);
        var idle = ResBinUtil
            .ReadResBin<SpiritSkillLvUpConfig>()!
            .GroupBy(row => row.SkillID)
            .Select(skill => skill.MaxBy(row => row.SkillLv)!)
            .Where(row => Blow(row.SkillID, row.SkillLv) < plain * 1.03);
        Assert.Empty(idle.Select(row => row.SkillID));
    }

    /// <summary>What one of a spirit's hits does, taken over many.</summary>
    static double Blow(uint skill, uint level)
    {
        const int blows = 2000;
        var hero = BattleStage.MakeHero(110001, 100000, 10000);
        hero.ShadowData.IsWear = true;
        hero.ShadowData.CurShadowEntry.m_attrData.Damage = 1000;
        hero.ShadowData.SkillList.Add(new() { SkillID = skill, SkillLevel = level });
        using var battle = BattleRunner.Start(BattleStage.Find(1, 1, hero)!, 1)!;
        battle.RunFrame();
        var context = battle.Battle.Context;
        var player = (PlayerEntity)context.actorMgr.GetPlayerEntityList()[0];
        var (hit, damage) = (new HitInfo(), new DamageInfo());
        hit.Set(0, player.GetShadowPlayerByIdx(0), player, SkillHitDamageType.Bullet);
        double sum = 0;
        for (int i = 0; i < blows; i++)
        {
            context.damageHelper.CalWeaponDamage(
                hit,
                damage,
                1,
                new SkillAttrDamageData { AttrType = (int)SkillAttrDamageType.ATTR_TYPE_DMG_WEAPON, Param1 = 1 },
                1
            );
            sum += damage.damage;
        }
        return sum / blows;
    }

    [Theory]
    [InlineData(100, 0, 1000)]
    [InlineData(0, 1, 1)]
    [InlineData(0, 0, 0)]
    public void AShieldAndASpareLifeHold(int shield, int lives, int left)
    {
        var hero = BattleStage.MakeHero(110001, 1000, 100);
        (hero.Shield, hero.NoDeathCount) = (shield, lives);
        using var battle = BattleRunner.Start(BattleStage.Find(1, 1, hero, 1)!, 1)!;
        battle.RunTo(60);
        var actor = battle.Battle.Context.actorMgr.GetPlayerEntityList()[0];
        ActorEntityEventHelper.SendSkillImpacted(
            actor,
            null,
            new DamageInfo { damage = shield > 0 ? shield : 5000 },
            new SkillImpactData { m_ImpactType = SkillImpactType.HIT_NO_IMPACT },
            null
        );
        Assert.Equal((left, 0, 0), ((int)actor.ActorData.HP, actor.ActorData.Shield, actor.ActorData.NoDeathCount));
    }

    /// <summary>All his attributes.</summary>
    static string With(uint? skill)
    {
        var hero = BattleStage.MakeHero(110001, 100000, 10000);
        if (skill is { } learnt)
            hero.AddSkill(learnt);
        using var battle = BattleRunner.Start(BattleStage.Find(1, 1, hero)!, 1)!;
        battle.RunFrame();
        var now = battle.Battle.Context.actorMgr.GetPlayerEntityList()[0].ActorData.AttrData;
        return string.Join(
            ' ',
            typeof(ActorAttrData).GetProperties().Select(field => field.GetValue(now)).Append(now.MaxHP).Append(now.Damage)
        );
    }
}
