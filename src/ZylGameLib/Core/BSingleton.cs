namespace ZylGameLib;

/// <summary>A plain manager, made at its first use.</summary>
public abstract class BSingleton<T>
    where T : BSingleton<T>, new()
{
    static T? sInstance;
    public static T Instance => sInstance ??= new T();
}
