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
        var idle = ResBinUtil.ReadResBin<RandomSkillLibraryConfig>()!.FindAll(row => row.Type == (byte)ResDef.RandomSkillType.BuffIDType
            && BuffConfigMgr.Instance.GetBuffConfig((int)row.BuffID)!.FindAttr(1).AttrData.Any(change => change.DataType != 0) && With(row.ID) == plain);
        Assert.Equal(s_ofTheRealm, idle.Select(row => row.ID));
    }

    /// <summary>All his attributes.</summary>
    static string With(uint? skill)
    {
        var hero = BattleStage.MakeHero(110001, 100000, 10000);
        if (skill is { } learnt) hero.AddSkill(learnt);
        using var battle = BattleRunner.Start(BattleStage.Find(1, 1, hero)!, 1)!;
        battle.RunFrame();
        var now = battle.Battle.Context.actorMgr.GetPlayerEntityList()[0].ActorData.AttrData;
        return string.Join(' ', typeof(ActorAttrData).GetProperties().Select(field => field.GetValue(now)).Append(now.MaxHP).Append(now.Damage));
    }
}
