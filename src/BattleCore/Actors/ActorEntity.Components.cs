namespace BattleCore;

public abstract partial class ActorEntity
{
    private readonly List<ActorEntityCmpt> m_listCmpt = [];

    /// <summary>By the class that was asked for when the component was added; no base class finds it.</summary>
    private readonly Dictionary<Type, ActorEntityCmpt> m_mapCmpt = [];

    /// <summary>The one component of this class, made when it is not there. Null only for an actor that is going.</summary>
    public T? AddCmpt<T>()
        where T : ActorEntityCmpt, new()
    {
        if (IsDestroyed || m_isDestroyAlling)
        {
            BLogger.EditorFatal("Actor is destoryed, cant add component: {0}, IsDestrying[{1}]", typeof(T).FullName, m_isDestroyAlling);
            return null;
        }
        if (GetCmpt<T>() is { } present)
            return present;
        var cmpt = new T();
        if (AddCmpt_Imp(cmpt))
            return cmpt;
        BLogger.EditorWarning("AddComponent failed, Component name: {0}", typeof(T).FullName);
        cmpt.Destroy();
        return null;
    }

    public T? GetCmpt<T>()
        where T : ActorEntityCmpt => m_mapCmpt.GetValueOrDefault(typeof(T)) as T;

    /// <summary>Only a mark: components stay, and run, until their actor goes.</summary>
    public void FreeCmpt(ActorEntityCmpt cmpt) => cmpt.m_destroy = true;

    /// <summary>Components that others add meanwhile run in the same frame.</summary>
    public void CallFixedUpdate(FP deltaTime)
    {
        if (IsDestroyed || m_isDestroyAlling)
            return;
        for (int i = 0; i < m_listCmpt.Count; i++)
            m_listCmpt[i].CallFixedUpdate(deltaTime);
    }

    public void BeforeDestroyAllCmpt()
    {
        for (int i = m_listCmpt.Count - 1; i >= 0; i--)
            m_listCmpt[i].Destroy();
    }

    public void DestroyAllCmpt()
    {
        for (int i = m_listCmpt.Count - 1; i >= 0; i--)
            m_listCmpt[i].m_destroy = true;
        m_listCmpt.Clear();
        m_mapCmpt.Clear();
    }

    private bool AddCmpt_Imp<T>(T cmpt)
        where T : ActorEntityCmpt
    {
        if (!cmpt.BeforeAddToActor(this))
            return false;
        m_listCmpt.Add(cmpt);
        m_mapCmpt[typeof(T)] = cmpt;
        if (visual != null)
            cmpt.OnVisualReady();
        return true;
    }
}
