namespace BattleCore;

/// <summary>How long a step of a battle's start took; never read by the battle itself. Switched on by hand, to find what is slow.</summary>
public static class FProfiler
{
    public static bool m_enableTraceTime;
    private static string m_currTraceName = "";
    private static long m_currTraceStartTime;

    public static void BeginTraceTime(string name)
    {
        if (!m_enableTraceTime)
            return;
        m_currTraceName = name;
        m_currTraceStartTime = GetNowTick();
    }

    public static void EndTraceTime()
    {
        if (!m_enableTraceTime)
            return;
        long milliseconds = (GetNowTick() - m_currTraceStartTime) / TimeSpan.TicksPerMillisecond;
        BLogger.Info("trace[{0}] used time:{1}", m_currTraceName, milliseconds / 1000f);
    }

    public static long GetNowTick() => DateTime.UtcNow.Ticks;
}
