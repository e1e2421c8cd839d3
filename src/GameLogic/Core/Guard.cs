namespace GameLogic;

/// <summary>
/// The boundary around every call into a system, a module, a timer or a handler: what it raises is logged and
/// costs that one call, nothing else.
/// </summary>
public static class Guard
{
    public static void Call(Action action, string where)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Log.Fault(e, where);
        }
    }

    public static void Call<T>(T target, Action<T> action)
        where T : notnull
    {
        try
        {
            action(target);
        }
        catch (Exception e)
        {
            Log.Fault(e, target.GetType().Name);
        }
    }

    /// <summary>A routine that raises ends, and `failed` clears up after it.</summary>
    public static System.Collections.IEnumerator Steps(System.Collections.IEnumerator routine, string where, Action failed)
    {
        while (true)
        {
            try
            {
                if (!routine.MoveNext())
                    yield break;
            }
            catch (Exception e)
            {
                Log.Fault(e, where);
                failed();
                yield break;
            }
            yield return routine.Current;
        }
    }

    /// <summary>False also when the call raises.</summary>
    public static bool Call<T>(T target, Func<T, bool> action)
        where T : notnull
    {
        try
        {
            return action(target);
        }
        catch (Exception e)
        {
            Log.Fault(e, target.GetType().Name);
            return false;
        }
    }
}
