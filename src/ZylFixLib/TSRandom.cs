namespace ZylFixLib;

/// <summary>The battle's only source of chance: MT19937. How often each operation draws is part of what keeps replays in step.</summary>
public sealed class TSRandom
{
    private const int N = 624;
    private const int M = 397;
    private const uint MATRIX_A = 0x9908B0DF;
    private const uint UPPER_MASK = 0x80000000;
    private const uint LOWER_MASK = 0x7FFFFFFF;
    private const int MAX_RAND_INT = int.MaxValue;

    private readonly uint[] mt = new uint[N];
    private int mti = N + 1;

    public TSRandom(int seed) => init_genrand((uint)seed);

    public static int MaxRandomInt => MAX_RAND_INT;

    public static TSRandom New(int seed) => new(seed);

    /// <summary>Folds the state into a hash, so that battles that drew differently differ at once.</summary>
    public ulong StateHash(ulong hash)
    {
        hash = (hash ^ (uint)mti) * 1099511628211;
        return (hash ^ mt[0]) * 1099511628211;
    }

    public void init_genrand(uint seed)
    {
        mt[0] = seed;
        for (uint i = 1; i < N; i++)
            mt[i] = 1812433253u * (mt[i - 1] ^ (mt[i - 1] >> 30)) + i;
        mti = N;
    }

    public uint genrand_int32()
    {
        if (mti >= N)
            Twist();
        uint y = mt[mti++];
        y ^= y >> 11;
        y ^= (y << 7) & 0x9D2C5680;
        y ^= (y << 15) & 0xEFC60000;
        return y ^ (y >> 18);
    }

    public int genrand_int31() => (int)(genrand_int32() >> 1);

    public int Next() => genrand_int31();

    /// <summary>From the smaller bound up to, but without, the larger; equal bounds still draw.</summary>
    public int Next(int minValue, int maxValue)
    {
        int low = Math.Min(minValue, maxValue);
        int high = Math.Max(minValue, maxValue);
        int drawn = genrand_int31();
        uint range = (uint)(high - low);
        return range == 0 ? low : low + (int)((uint)drawn % range);
    }

    public FP NextFP() => new FP(genrand_int31()) / MAX_RAND_INT;

    /// <summary>Both bounds can come up; equal bounds do not draw.</summary>
    public FP Next(FP min, FP max)
    {
        if (min == max)
            return min;
        FP low = TSMath.Min(min, max);
        FP high = TSMath.Max(min, max);
        return low + NextFP() * (high - low + FP.Precision);
    }

    public FP Next01() => Next(FP.Zero, FP.One);

    /// <summary>A point of the square around the circle.</summary>
    public TSVector2 RandomInsideCircle(FP radius)
    {
        FP x = Next(-radius, radius);
        return new TSVector2(x, Next(-radius, radius));
    }

    private void Twist()
    {
        for (int i = 0; i < N; i++)
        {
            uint y = (mt[i] & UPPER_MASK) | (mt[(i + 1) % N] & LOWER_MASK);
            mt[i] = mt[(i + M) % N] ^ (y >> 1) ^ ((y & 1) == 0 ? 0 : MATRIX_A);
        }
        mti = 0;
    }
}
