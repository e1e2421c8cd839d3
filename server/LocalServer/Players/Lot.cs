namespace LocalServer.Players;

static class Lot
{
    /// <summary>One of them: the heavier, the likelier.</summary>
    public static T Draw<T>(List<T> from, Func<T, uint> weight, Random? random = null)
    {
        long at = (random ?? Random.Shared).NextInt64(Math.Max(1, from.Sum(one => weight(one))));
        return from.Find(one => (at -= weight(one)) < 0) ?? from[0];
    }

    /// <summary>One of them; a prize at the latest with the draw of that number since the last prize.</summary>
    public static T Draw<T>(
        List<T> from,
        Func<T, uint> weight,
        Func<T, bool> isPrize,
        int sure,
        Tally counts,
        string what,
        Random? random = null
    )
    {
        counts.Add(what);
        var drawn =
            counts.Ever(what) >= sure && from.FindAll(one => isPrize(one)) is { Count: > 0 } prizes
                ? Draw(prizes, weight, random)
                : Draw(from, weight, random);
        if (isPrize(drawn))
            counts.Forget(what);
        return drawn;
    }

    /// <summary>Some of them, none twice.</summary>
    public static List<T> Draw<T>(IEnumerable<T> from, int count, Func<T, uint> weight, Random? random = null)
    {
        List<T> left = [.. from],
            drawn = [];
        while (drawn.Count < count && left.Count > 0)
        {
            drawn.Add(Draw(left, weight, random));
            left.Remove(drawn[^1]);
        }
        return drawn;
    }
}
