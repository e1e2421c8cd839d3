/*
 * Starts routines on a CoroutineBehaviour and returns a handle that StopCoroutine takes to end
 * them early. A routine bound to a node runs on that node's behaviour, a global one on a shared
 * behaviour. Both ways meet in the overload that calls Routine.Start and fills the handle.
 */
using System.Collections;

namespace GameLogic;

/// <summary>The handle of a running routine.</summary>
public sealed class GameCoroutine
{
    public string m_name = "";
    internal Routine? m_cort;
    internal CoroutineBehaviour? m_bindBehaviour;
}

/// <summary>Starts routines on an object, with which they end, or on one object that lives as long as the game.</summary>
public sealed class CoroutineMgr : Singleton<CoroutineMgr>
{
    CoroutineBehaviour? m_behaviour;

    public GameCoroutine? StartCoroutine(string name, IEnumerator routine, Node? bindGo)
    {
        if (bindGo != null)
            return StartCoroutine(GetDefaultBehaviour(bindGo), name, routine);
        // In editor mode this can throw; otherwise the caller gets null and the routine has not
        // started.
        DLogger.EditorFatal("StartCoroutine {0} failed, BindGo is null", name);
        return null;
    }

    public GameCoroutine StartGlobalCoroutine(string name, IEnumerator routine) => StartCoroutine(GetDefaultBehaviour(null), name, routine);

    public GameCoroutine StartCoroutine(CoroutineBehaviour behaviour, string name, IEnumerator routine) =>
        new()
        {
            m_name = name,
            m_bindBehaviour = behaviour,
            m_cort = Routine.Start(behaviour, routine),
        };

    public CoroutineBehaviour GetDefaultBehaviour(Node? bindGo)
    {
        if (bindGo != null)
            return bindGo.Need<CoroutineBehaviour>();
        // Made at the first global start and then reused.
        if (m_behaviour == null)
            m_behaviour = new Node("CoroutineMgr") { Keep = true }.Add<CoroutineBehaviour>();
        return m_behaviour;
    }

    public void StopCoroutine(GameCoroutine cort)
    {
        // Clearing both fields makes a second stop of the same handle do nothing, and the handle
        // no longer holds the behaviour.
        cort.m_cort?.Stop();
        cort.m_cort = null;
        cort.m_bindBehaviour = null;
    }
}
