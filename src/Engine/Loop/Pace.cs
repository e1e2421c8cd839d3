namespace Engine;

/// <summary>When the next frame is due.</summary>
sealed class Pace
{
    const double Coarse = 0.002;
    readonly AutoResetEvent hurry = new(false);
    readonly List<double> moments = [];
    double due;

    /// <summary>From any thread: the next frame begins now.</summary>
    public void Hurry() => hurry.Set();

    /// <summary>A frame begins at this moment, whether one is due or not.</summary>
    public void At(double moment) => moments.Add(moment);

    /// <summary>Puts the clock forward to it.</summary>
    public void Skip(int rate)
    {
        Next(rate);
        Time.Skip(Math.Max(0, due - Time.Live));
    }

    /// <summary>Sleeps first, then, as sleep is coarse, yields.</summary>
    public void Wait(int rate)
    {
        Next(rate);
        while (due - Time.Live is > 0 and var left)
        {
            if (hurry.WaitOne(left > Coarse ? (int)((left - Coarse / 2) * 1000) : 0))
                due = Time.Live;
            else if (left <= Coarse)
                Thread.Sleep(0);
        }
    }

    void Next(int rate)
    {
        var (now, period) = (Time.Live, 1.0 / Math.Max(1, rate));
        due += period;
        if (now > due || due > now + 2 * period)
            due = Math.Max(now, Math.Min(due, now + period));
        moments.RemoveAll(static moment => moment <= Time.Real);
        foreach (var moment in moments)
            due = Math.Min(due, moment);
    }
}
