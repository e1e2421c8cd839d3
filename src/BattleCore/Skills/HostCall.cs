namespace BattleCore;

/// <summary>Calls into the presentation. What it throws is reported and never reaches the battle.</summary>
internal static class HostCall
{
    public static void Guard(string format, uint skillId, Action? call)
    {
        try
        {
            call?.Invoke();
        }
        catch (Exception e)
        {
            Report(format, skillId, e);
        }
    }

    public static void Guard<T>(string format, uint skillId, Action<T>? call, T arg)
    {
        try
        {
            call?.Invoke(arg);
        }
        catch (Exception e)
        {
            Report(format, skillId, e);
        }
    }

    public static void Guard<T1, T2>(string format, uint skillId, Action<T1, T2>? call, T1 arg1, T2 arg2)
    {
        try
        {
            call?.Invoke(arg1, arg2);
        }
        catch (Exception e)
        {
            Report(format, skillId, e);
        }
    }

    public static void Guard<T1, T2, T3>(string format, uint skillId, Action<T1, T2, T3>? call, T1 arg1, T2 arg2, T3 arg3)
    {
        try
        {
            call?.Invoke(arg1, arg2, arg3);
        }
        catch (Exception e)
        {
            Report(format, skillId, e);
        }
    }

    public static void Guard<T1, T2, T3, T4>(string format, uint skillId, Action<T1, T2, T3, T4>? call, T1 arg1, T2 arg2, T3 arg3, T4 arg4)
    {
        try
        {
            call?.Invoke(arg1, arg2, arg3, arg4);
        }
        catch (Exception e)
        {
            Report(format, skillId, e);
        }
    }

    private static void Report(string format, uint skillId, Exception e)
    {
        string title = string.Format(format, skillId);
        string text = e.ToString();
        BattleContext.Driver.ReportException(title, text);
        BLogger.Warning("{0}||{1}", title, text);
    }
}
