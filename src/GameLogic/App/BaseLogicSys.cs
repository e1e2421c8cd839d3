namespace GameLogic;

/// <summary>A system with one lazily made instance and operations that do nothing until they are overridden.</summary>
public abstract class BaseLogicSys<T> : ILogicSys
    where T : BaseLogicSys<T>, new()
{
    static T? sInstance;

    public static bool HasInstance => sInstance != null;
    public static T Instance => sInstance ??= new T();

    public virtual void OnRoleLogout() { }

    public virtual bool OnInit() => true;

    public virtual void OnStart() { }

    public virtual void OnUpdate() { }

    public virtual void OnFixedUpdate() { }

    public virtual void OnLateUpdate() { }

    public virtual void OnDestroy() { }
}
