namespace Engine;

/// <summary>When the next frame is due.</summary>
sealed class Pace
{
    const double Coarse = 0.002;
    double due;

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
        double now;
        while ((now = Time.Live) < due)
        {
            if (due - now > Coarse)
                Thread.Sleep((int)((due - now - Coarse / 2) * 1000));
            else
                Thread.Sleep(0);
        }
    }

    void Next(int rate)
    {
        var (now, period) = (Time.Live, 1.0 / Math.Max(1, rate));
        due += period;
        if (now > due || due > now + 2 * period)
            due = Math.Max(now, Math.Min(due, now + period));
    }
}
