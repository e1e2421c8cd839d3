namespace GameLogic;

static class ListOrder
{
    /// <summary>In place. Equal ones keep their places, so that nothing jumps at the next look.</summary>
    public static void SortBy<T, K>(this List<T> list, Func<T, K> key, IComparer<K>? order = null)
    {
        T[] sorted = [.. list.OrderBy(key, order)];
        list.Clear();
        list.AddRange(sorted);
    }
}
