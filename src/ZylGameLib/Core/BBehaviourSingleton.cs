namespace ZylGameLib;

/// <summary>A manager that the engine calls each frame. It hangs on an object of its own that survives scene loads.</summary>
public abstract class BBehaviourSingleton<T> : Component
    where T : BBehaviourSingleton<T>, new()
{
    static bool sHaveInstanced;
    static T? sInstance;

    public static bool HasInstance => sInstance != null;

    /// <summary>Made once: after its object is destroyed the answer stays that dead object.</summary>
    public static T Instance
    {
        get
        {
            if (sInstance != null || sHaveInstanced)
                return sInstance!;
            var root = UBehhaviourRoot.GetRootGo();
            string name = "_" + typeof(T).FullName;
            var node = root.Find(name);
            sInstance = node != null ? node.Need<T>() : new Node(name, root).Add<T>();
            sHaveInstanced = true;
            return sInstance;
        }
    }
}

/// <summary>The object below which all such managers live.</summary>
public static class UBehhaviourRoot
{
    static Node? m_goRootTrans;

    public static Node GetRootGo()
    {
        if (m_goRootTrans == null)
            m_goRootTrans = new Node("__instset_root") { Keep = true };
        return m_goRootTrans;
    }
}

/// <summary>Host for coroutines without an owner.</summary>
public sealed class GlobalCoroutine : BBehaviourSingleton<GlobalCoroutine>;
