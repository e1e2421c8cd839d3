using BattleCore;
using ContentBuilder.Core;
using ContentBuilder.Levels;
using ContentBuilder.Skills;
using ContentBuilder.Tables;
using ZylFixLib;

namespace ContentBuilder.Tests;

/// <summary>The authored stages, compiled and fought by a plain hero who walks up and lets his blade do the rest.</summary>
public sealed class ChapterTests : IDisposable
{
    const uint ReedBlade = 110001;
    const uint TenMinutes = 18000;

    readonly string m_content = Directory.CreateTempSubdirectory("chapters").FullName;

    public ChapterTests()
    {
        var log = new StringWriter();
        Assert.True(new Build(new Sources(Root()), m_content, log).Run([new TableRoom(), new SkillRoom(), new LevelRoom()]), log.ToString());
        new BattleFileDriver(m_content).Register();
    }

    public void Dispose() => Directory.Delete(m_content, true);

    [Fact]
    public void TheFirstChapterCanBeWonAndGoesTheSameWayTwice()
    {
        for (int stage = 1; stage <= 3; stage++)
        {
            var (won, state, hp) = Fight(stage);
            Assert.True(won, $"stage {stage} does not end");
            Assert.True(hp > 0, $"the hero dies in stage {stage}");
            Assert.Equal(state, Fight(stage).state);
        }
    }

    [Theory]
    [InlineData("101@4,17 1x", "'1x' is not monster@column,row")]
    [InlineData("101@11,17", "lies outside a map of 11 by 24")]
    [InlineData("999@4,17", "there is no monster 999")]
    [InlineData("", "nobody waits here")]
    public void AFaultInAStageNamesItsLine(string wave, string message)
    {
        string root = Path.Combine(m_content, "source");
        foreach (string file in new[] { "levels/walls.csv", "tables/levels/MapConfig.csv", "tables/figures/MonsterCfg.csv" })
        {
            string to = Path.Combine(root, "content", file);
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            File.Copy(Path.Combine(Root(), "content", file), to);
        }
        File.WriteAllText(Path.Combine(root, "content/levels/stages.csv"), $"MapID,LevelID,Wave1\n1101,101,\"{wave}\"\n");
        var log = new StringWriter();
        Assert.False(new Build(new Sources(root), Path.Combine(m_content, "out"), log).Run([new LevelRoom()]));
        Assert.Contains("content/levels/stages.csv(2): error: ", log.ToString());
        Assert.Contains(message, log.ToString());
    }

    static (bool won, ulong state, BigNumber hp) Fight(int stage)
    {
        var walk = BattleScript.Parse("1-240 move 90");
        using var battle = BattleRunner.Start(BattleStage.Find(1, stage, BattleStage.MakeHero(ReedBlade, 1000, 100))!, 1)!;
        while (battle.Frame < TenMinutes && !battle.IsFinished)
        {
            walk.Feed(battle.Input!, battle.Frame + 1);
            battle.RunFrame();
        }
        return (battle.IsFinished, battle.Hash, battle.Battle.GetCurrSnap().m_playerData[0].m_HP);
    }

    static string Root()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Game.slnx"))) folder = folder.Parent!;
        return folder.FullName;
    }
}
