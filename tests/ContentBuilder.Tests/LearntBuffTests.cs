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
