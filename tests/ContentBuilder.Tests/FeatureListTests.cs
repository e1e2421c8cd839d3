using ContentBuilder.Core;
using ContentBuilder.Tables;

namespace ContentBuilder.Tests;

public sealed class FeatureListTests
{
    [Fact]
    public void TheListOfAllFeaturesIsWhatTheCodeAndTheTablesSay()
    {
        var sources = new Sources(BattleContent.Root());
        Assert.True(
            FeatureList.Of(sources) == sources.Text(FeatureList.Path),
            $"{FeatureList.Path} is out of date: tools/feature list writes it anew"
        );
    }
}
