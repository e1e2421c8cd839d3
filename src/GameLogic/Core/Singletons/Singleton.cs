namespace GameLogic;

/// <summary>The one instance of a manager, made when it is first used.</summary>
public class Singleton<T>
    where T : class, new()
{
    static T? sInstance;

    public static T Instance => sInstance ??= new T();
}
