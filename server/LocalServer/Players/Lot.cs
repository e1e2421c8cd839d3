namespace LocalServer.Players;

static class Lot
{
    /// <summary>One of them: the heavier, the likelier.</summary>
    public static T Draw<T>(List<T> from, Func<T, uint> weight)
    {
        long at = Random.Shared.NextInt64(Math.Max(1, from.Sum(one => weight(one))));
        return from.Find(one => (at -= weight(one)) < 0) ?? from[0];
    }
}
