namespace GameLogic;

/// <summary>Made when first used; it starts, and is called, from the next frame on.</summary>
public abstract class BehaviourSingleton<T> : BaseBehaviourSingleton
    where T : BehaviourSingleton<T>, new()
{
    static T? sInstance;

    public static T Instance
    {
        get
        {
            if (sInstance != null)
                return sInstance;
            sInstance = new T();
            sInstance.Awake();
            BehaviourSingleSystem.Instance.RegSingleton(sInstance);
            return sInstance;
        }
    }
}
