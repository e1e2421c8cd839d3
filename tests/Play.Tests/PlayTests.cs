using Xunit;

namespace Play.Tests;

/// <summary>Plays the scripts in tests/Play in the real program. Pictures lie in artifacts/play.</summary>
[TestCaseOrderer("Play.Tests.Selection", "Play.Tests")]
public sealed class PlayTests(Lanes lanes) : IClassFixture<Lanes>
{
    public static TheoryData<string> Scripts() => [.. Script.All()];

    [Theory]
    [MemberData(nameof(Scripts))]
    public async Task The_real_program_plays(string script)
    {
        if (await lanes.End(script) is { } problem)
            Assert.Fail(problem);
    }
}
