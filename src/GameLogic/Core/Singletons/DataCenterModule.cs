namespace GameLogic;

public class DataCenterModule<T> : IDataCenterModule
    where T : class, new()
{
    static T? instance;

    public static T Instance => instance ??= new T();

    public virtual void Init() { }

    public virtual void OnRoleLogout() { }

    public virtual void OnUpdate() { }
}
