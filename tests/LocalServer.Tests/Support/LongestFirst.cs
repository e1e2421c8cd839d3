using Xunit.Abstractions;

[assembly: TestCollectionOrderer("LocalServer.Tests.LongestFirst", "LocalServer.Tests")]

namespace LocalServer.Tests;

/// <summary>Classes run side by side. These take longest: begun last, they would keep all others waiting.</summary>
public sealed class LongestFirst : ITestCollectionOrderer
{
    static readonly string[] s_longest = [nameof(BalanceTests), nameof(BoundaryTests), nameof(EventSumTests), nameof(StrengthTests)];

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> collections) =>
        collections.OrderByDescending(one => s_longest.Any(name => one.DisplayName.EndsWith("." + name)));
}
