using System.Text;
using BattleCore;
using ContentBuilder.Core;
using ContentBuilder.Skills;
using ZylFixLib;

namespace ContentBuilder.Tests;

public sealed class SkillTests : FolderTest
{
    const string Animation = """ "m_allElemAnimation":[{"m_animatorId":1,"m_animatorTime":{"m_durTime":0.5}}] """;

    [Fact]
    public void WhatIsWrittenIsWhatWasMeant()
    {
        var source = Source(
            $$"""
            { "m_skillDispId": 7, "mainAttack": true, "m_skillDispData": { {{Animation}},
              "m_allElemBullet": [{ "m_triggleStart": { "m_eventType": "TimeEvent", "m_eventTime": 0.1 },
                "m_bulletData": { "m_position": { "m_posOffset": { "x": 0.5, "z": -1.25 } }, "m_fireGroup": { "m_groupType": "DirFixed", "m_fixedDir": ["DirBackward"] } } }] } }
            """
        );
        new SkillChecker(source).Check();
        Assert.Empty(source.Faults);

        var read = SkillDispReader.Read(Encoding.UTF8.GetBytes(SkillWriter.Write(source.Id, source.Data)), out int id)!;
        Assert.Equal(7, id);
        Assert.Equal(FP.EN1, read.m_allElemBullet[0].m_triggleStart.m_eventTime);
        Assert.Equal(new TSVector(FP.Half, FP.Zero, -(FP.One + FP.Half / 2)), read.m_allElemBullet[0].m_bulletData.m_position.m_posOffset);
        Assert.Equal([SkillFixedBulletDir.DirBackward], read.m_allElemBullet[0].m_bulletData.m_fireGroup.m_fixedDir);
        Assert.Equal(FP.Half, read.m_allElemAnimation[0].m_animatorTime!.m_durTime);
    }

    [Fact]
    public void BrokenJsonNamesOneLine()
    {
        var fault = Assert.Single(Source("{\n\"m_skillDispId\": 7,\n\"mainAttack\" }").Faults);
        Assert.Equal(3, fault.Line);
        Assert.DoesNotContain("LineNumber", fault.Message);
    }

    [Theory]
    [InlineData("\"m_allElemBullet\":[{}]", "never starts")]
    [InlineData(
        "\"m_allElemBullet\":[{\"m_triggleStart\":{\"m_eventType\":\"TimeEvent\"},\"m_bulletData\":{\"m_initMoveSpeed\":0}}]",
        "without speed"
    )]
    [InlineData(
        "\"m_allElemBullet\":[{\"m_triggleStart\":{\"m_eventType\":\"TimeEvent\"},\"m_bulletData\":{\"m_seqTimeBulletNum\":2}}]",
        "sequence of volleys"
    )]
    [InlineData(
        "\"m_allElemBullet\":[{\"m_triggerType\":\"TriggerTypeRepeat\",\"m_triggleRepeat\":{\"m_eventType\":\"HitSceneEvent\"}}]",
        "its own hits"
    )]
    [InlineData(
        "\"m_allElemBullet\":[{\"m_triggerType\":\"TriggerTypeRepeat\",\"m_triggleRepeat\":{\"m_eventType\":\"PlaySkill\"}}]",
        "never fires"
    )]
    [InlineData(
        "\"m_allRuleEvent\":[{\"m_triggerType\":\"TriggerGlobalRepeat\",\"m_triggleRepeat\":{\"m_eventType\":\"ShootEvent\",\"m_needAssignType\":true}}]",
        "only kills know"
    )]
    [InlineData("\"m_allElemShootPoint\":[{\"m_triggleStart\":{\"m_eventType\":\"TimeEvent\"}}]", "area bound to the skill")]
    [InlineData(
        "\"m_allElemShootPoint\":[{\"m_triggleStart\":{\"m_eventType\":\"TimeEvent\"},\"m_shootPointLife\":{\"m_lifeType\":\"LifeSepearte\",\"m_lifeTime\":1},\"m_impactData\":{\"m_damageIndex\":2}}]",
        "damage rows"
    )]
    [InlineData(
        "\"m_allElemShootPoint\":[{\"m_triggleStart\":{\"m_eventType\":\"TimeEvent\"},\"m_shootPointLife\":{\"m_lifeType\":\"LifeSepearte\",\"m_lifeTime\":1},\"m_impactData\":{\"m_damageRatio\":0.5}}]",
        "second damage row"
    )]
    [InlineData(
        "\"m_allElemEffect\":[{\"m_triggleStart\":{\"m_eventType\":\"TimeEvent\"},\"m_triggleStop\":{\"m_eventType\":\"TimeEvent\",\"m_eventTime\":1},\"m_effectInfo\":{\"m_prefabPath\":\"a\"}}]",
        "m_dummyParam"
    )]
    [InlineData(
        "\"m_allRuleEvent\":[{\"m_triggleStart\":{\"m_eventType\":\"TimeEvent\"},\"m_eventType\":\"RuleSelfTrigger\",\"m_selfTriggerEvent\":{\"m_loopType\":\"Loop\"}}]",
        "clock of its own"
    )]
    [InlineData("\"m_allElemBullet\":[{\"m_bulletdata\":{}}]", "there is no field m_bulletdata")]
    [InlineData("\"m_allElemBullet\":[{\"m_triggerType\":\"Sometimes\"}]", "m_triggerType needs TriggerTypeRange")]
    public void FaultsAreFoundWithTheirLine(string elements, string expected)
    {
        var source = Source($"{{ \"m_skillDispId\": 7, \"m_skillDispData\": {{ {Animation},\n\n{elements} }} }}");
        if (source.Faults.Count == 0)
            new SkillChecker(source).Check();
        var fault = Assert.Single(source.Faults, f => f.Message.Contains(expected));
        Assert.Equal(3, fault.Line);
    }

    [Fact]
    public void AMainAttackMustNotUseWhatItsCopiesLose()
    {
        string text =
            "{ \"m_skillDispId\": 7, \"mainAttack\": true, \"m_skillDispData\": { \"m_allElemAnimation\":[{\"m_needAimToTargetDir\":false,\"m_animatorTime\":{\"m_durTime\":1}}] } }";
        var source = Source(text);
        new SkillChecker(source).Check();
        Assert.Contains("m_needAimToTargetDir is lost", Assert.Single(source.Faults).Message);
    }

    [Fact]
    public void WhatASkillNamesMustBeThere()
    {
        Write("content/effects/all.txt", "effect Effect/Ground/swing   // a log\n glow");
        Write("content/tables/own.csv", "[BuffConfig]\nBuffID,Name\n5..6,calm\n[MonsterCfg]\nMonsterID\n7\n");
        Write(
            "content/skills/7.json",
            "\"m_prefabPath\": \"Effect/Ground/swing\",\n\"m_buffId\": 6, \"m_npcResID\": 7,\n\"m_buffId\": 7, \"m_prefabPath\": \"\""
        );
        var check = new SkillRoom().Jobs(new(Folder)).First();
        var fault = Assert.Single(Assert.Throws<ContentFaults>(() => check.Make(null!)).Faults);
        Assert.Equal((3, "there is no buffId 7"), (fault.Line, fault.Message));
    }

    /// <summary>Who stands beside a red circle is safe.</summary>
    [Theory]
    [InlineData(6, 2, false)]
    [InlineData(4, 2, true)]
    public void ARedCircleIsAsWideAsWhatHitsThere(int circle, int radius, bool isFault)
    {
        Write("content/effects/all.txt", $"effect Effect/Ground/warn\ndanger #ff2a1a size=1,{circle} life=1");
        Write(
            "content/skills/7.json",
            $$"""
            { "m_skillDispId": 7, "m_skillDispData": { "m_allElemEffect": [{ "m_effectInfo": { "m_prefabPath": "Effect/Ground/warn" } }],
            "m_allElemShootPoint": [{ "m_shootTestParam": { "m_range": { "m_radiusOut": {{radius}} } } }] } }
            """
        );
        var check = new SkillRoom().Jobs(new(Folder)).First(job => job.Name == "Skills marks");
        if (isFault)
            Assert.Equal(2, Assert.Single(Assert.Throws<ContentFaults>(() => check.Make(null!)).Faults).Line);
        else
            check.Make(null!);
    }

    void Write(string path, string text)
    {
        path = Path.Combine(Folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    static SkillSource Source(string text) => new("content/skills/7.json", Encoding.UTF8.GetBytes(text));
}
