namespace LocalServer.Players;

static class Lot
{
    /// <summary>One of them: the heavier, the likelier.</summary>
    public static T Draw<T>(List<T> from, Func<T, uint> weight, Random? random = null)
    {
        long at = (random ?? Random.Shared).NextInt64(Math.Max(1, from.Sum(one => weight(one))));
        return from.Find(one => (at -= weight(one)) < 0) ?? from[0];
    }

    /// <summary>Some of them, none twice.</summary>
    public static List<T> Draw<T>(IEnumerable<T> from, int count, Func<T, uint> weight, Random? random = null)
    {
        List<T> left = [.. from], drawn = [];
        while (drawn.Count < count && left.Count > 0)
        {
            drawn.Add(Draw(left, weight, random));
            left.Remove(drawn[^1]);
        }
        return drawn;
    }
}
