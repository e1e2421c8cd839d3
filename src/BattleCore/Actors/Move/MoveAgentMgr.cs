/*
 * Keeps the agents grouped by battle side, so that a search can skip a whole side with one filter
 * test. MoveAgent enters and leaves through AddAgent and RmvAgent, and its push and flock scan
 * walks AllLists in order, which makes the order of adding part of the battle's result.
 */
using System.Runtime.InteropServices;

namespace BattleCore;

public sealed class MoveAgentList(ActorEntitySide battleSide)
{
    public readonly ActorEntitySide m_battleSide = battleSide;
    public readonly List<MoveAgent> m_listAgent = [];
}

/// <summary>The agents of a battle by side, sides in the order of their first agent.</summary>
public sealed class MoveAgentMgr : BattleSystem
{
    private readonly List<MoveAgentList> m_listAgent = [];

    /// <summary>
    /// A view of the list's own storage: do not add a side while it is in use.
    /// </summary>
    internal ReadOnlySpan<MoveAgentList> AllLists => CollectionsMarshal.AsSpan(m_listAgent);

    public override void OnDestroy() => m_listAgent.Clear();

    public void AddAgent(MoveAgent agent)
    {
        MoveAgentList? list = FindListBySide(agent.m_battleSide);
        if (list == null)
            m_listAgent.Add(list = new MoveAgentList(agent.m_battleSide));
        list.m_listAgent.Add(agent);
    }

    /// <summary>
    /// The side's list stays when it runs empty, so the side keeps its place in the order.
    /// </summary>
    public void RmvAgent(MoveAgent agent) => FindListBySide(agent.m_battleSide)?.m_listAgent.Remove(agent);

    public MoveAgentList? FindListBySide(ActorEntitySide side)
    {
        foreach (MoveAgentList list in m_listAgent)
        {
            if (list.m_battleSide == side)
                return list;
        }
        return null;
    }

    public void FindList(ActorEntitySideFilter filter, FMultiList<MoveAgent> result)
    {
        result.Clear();
        foreach (MoveAgentList list in m_listAgent)
        {
            if (filter.IsMatch(list.m_battleSide))
                result.AddList(list.m_listAgent);
        }
    }

    public void GetAgentListBySide(ActorEntitySideFilter filter, FMultiList<MoveAgent> result) => FindList(filter, result);
}
