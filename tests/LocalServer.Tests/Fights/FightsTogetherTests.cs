using BattleRun;

namespace LocalServer.Tests;

/// <summary>The server judges the fights of many players at once: none waits for another, so none may change another.</summary>
public class FightsTogetherTests
{
    [Fact]
    public void Fights_go_the_same_way_alone_and_together()
    {
        const int copies = 3,
            difficulties = 3;
        new BattleCore.BattleFileDriver(World.Content).Register();
        StageEnd[] Fight(int chapter) =>
            [.. Verdict.Fight(chapter, 1 + chapter % difficulties, seed: chapter, reaction: 9, judges: null, only: 1 + chapter % 5)];

        var together = new StageEnd[copies * Verdict.Chapters][];
        Parallel.For(0, together.Length, i => together[i] = Fight(1 + i / copies));
        Assert.All(together.Index(), fight => Assert.Equal(Fight(1 + fight.Index / copies), fight.Item));
    }
}
