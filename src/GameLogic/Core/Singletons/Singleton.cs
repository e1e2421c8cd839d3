namespace GameLogic;

/// <summary>The one instance of a manager, made when it is first used.</summary>
public class Singleton<T>
    where T : class, new()
{
    static T? sInstance;

    public static T Instance => sInstance ??= new T();

    /// <summary>The next use makes a new one. What holds tables can be forgotten, what holds a state cannot.</summary>
    public static void ForgetInstance() => sInstance = null;
}
