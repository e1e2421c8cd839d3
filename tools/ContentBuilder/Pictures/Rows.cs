namespace ContentBuilder.Pictures;

/// <summary>Rows of a picture, side by side where there are enough pixels to be worth it.</summary>
static class Rows
{
    const int Worthwhile = 300_000;

    public static void Each(int count, int length, Action<int> row)
    {
        if ((long)count * length >= Worthwhile)
            Parallel.For(0, count, row);
        else
            for (int i = 0; i < count; i++)
                row(i);
    }
}
