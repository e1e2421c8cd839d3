namespace ResDef;

/// <summary>What passes grant: a little more of something, or the same for less. Counted in parts of ten thousand.</summary>
public static class PassGrants
{
    public const uint Whole = 10000;

    /// <summary>So much more of what one gains anyway; half a thing counts as a whole one, or single ones would bring no more.</summary>
    public static int Gain(int count, uint grant) => (int)((count * (long)(Whole + grant) + Whole / 2) / Whole);

    /// <summary>What is left of a price.</summary>
    public static float Share(uint grant) => Math.Max(0, 1 - grant / (float)Whole);
}
