using System.Diagnostics;
using ZylFixLib;

/// <summary>The battle's numbers, each beside the plain operation that it needs at least.</summary>
static class NumbersBench
{
    const int Count = 1024;

    static readonly FP[] s_a = new FP[Count];
    static readonly FP[] s_b = new FP[Count];
    static long s_sink;

    public static void Run(Action<string> print)
    {
        Fix64LutData.LoadLut(Fix64LutBuilder.Build());
        var random = new Random(3);
        for (int i = 0; i < Count; i++)
        {
            s_a[i] = FP.FromRaw(random.NextInt64(1L << 28, 1L << 40));
            s_b[i] = FP.FromRaw(random.NextInt64(1L << 28, 1L << 38));
        }

        print($"{"fixed-point", -14} {"ours", 9} {"at least", 10}");
        Row(print, "multiply", Multiply, Product128, "one 128-bit product and its shift");
        Row(print, "divide", Divide, Quotient64, "two 64-bit divisions");
        Row(print, "root", Root, RootOfDouble, "one hardware root");
        Row(print, "sine", Sine, LookUp, "one remainder and one look into the table");
    }

    static void Row(Action<string> print, string name, Action ours, Action least, string what)
    {
        double best = double.MaxValue,
            bestLeast = double.MaxValue;
        for (var warm = Stopwatch.StartNew(); warm.ElapsedMilliseconds < 500; )
        {
            ours();
            least();
        }
        for (int round = 0; round < 300; round++)
        {
            best = Math.Min(best, Time(ours));
            bestLeast = Math.Min(bestLeast, Time(least));
        }
        Figures.Note(name, best, "ns");
        print($"{name, -14} {best, 7:0.00}ns {bestLeast, 8:0.00}ns  {what}");
    }

    static double Time(Action work)
    {
        long start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalNanoseconds / Count;
    }

    static void Multiply()
    {
        FP sum = 0;
        for (int i = 0; i < Count; i++)
            sum += s_a[i] * s_b[i];
        s_sink = sum.RawValue;
    }

    static void Product128()
    {
        long sum = 0;
        for (int i = 0; i < Count; i++)
        {
            long high = Math.BigMul(s_a[i].RawValue, s_b[i].RawValue, out long low);
            sum += high << 32 | (long)((ulong)low >> 32);
        }
        s_sink = sum;
    }

    static void Divide()
    {
        FP sum = 0;
        for (int i = 0; i < Count; i++)
            sum += s_a[i] / s_b[i];
        s_sink = sum.RawValue;
    }

    static void Quotient64()
    {
        ulong sum = 0;
        for (int i = 0; i < Count; i++)
        {
            ulong a = (ulong)s_a[i].RawValue,
                b = (ulong)s_b[i].RawValue;
            sum += a / b + (a << 20) / b;
        }
        s_sink = (long)sum;
    }

    static void Root()
    {
        FP sum = 0;
        for (int i = 0; i < Count; i++)
            sum += FP.Sqrt(s_a[i]);
        s_sink = sum.RawValue;
    }

    static void RootOfDouble()
    {
        long sum = 0;
        for (int i = 0; i < Count; i++)
            sum += (long)Math.Sqrt(s_a[i].RawValue);
        s_sink = sum;
    }

    static void Sine()
    {
        FP sum = 0;
        for (int i = 0; i < Count; i++)
            sum += FP.Sin(s_a[i]);
        s_sink = sum.RawValue;
    }

    static void LookUp()
    {
        long sum = 0;
        long[] table = Fix64LutData.SinLut;
        for (int i = 0; i < Count; i++)
            sum += table[(int)(s_a[i].RawValue % FP.L_PI_OVER_2 >> 15)];
        s_sink = sum;
    }
}
