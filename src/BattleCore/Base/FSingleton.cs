namespace BattleCore;

/// <summary>One instance for the life of the process, made on first use. Battles on several threads share it.</summary>
public class FSingleton<T>
    where T : class, new()
{
    private static T? sInstance;

    public static T Instance => sInstance ??= new T();

    /// <summary>The next use makes a new one.</summary>
    public static void ForgetInstance() => sInstance = null;
}
