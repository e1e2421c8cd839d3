namespace Engine;

/// <summary>Waits until the next frame is due: sleeping first, then, as sleep is coarse, yielding.</summary>
sealed class Pace
{
    const double Coarse = 0.002;
    double due;

    public void Wait(int rate)
    {
        var period = 1.0 / Math.Max(1, rate);
        due += period;
        var now = Time.Live;
        if (now > due || due > now + 2 * period) due = Math.Max(now, Math.Min(due, now + period));
        while ((now = Time.Live) < due)
        {
            if (due - now > Coarse) Thread.Sleep((int)((due - now - Coarse / 2) * 1000));
            else Thread.Sleep(0);
        }
    }
}
