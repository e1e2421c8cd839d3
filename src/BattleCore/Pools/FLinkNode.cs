/*
 * Carries the links that FLinkList threads through its elements, so a node can sit in only one
 * list at a time.
 */
namespace BattleCore;

public class FLinkNode<T>
    where T : FLinkNode<T>
{
    /// <summary>
    /// Maintained by FLinkList, whose Remove sets both links to null. Its Clear drops only head and
    /// tail, leaving these as they were.
    /// </summary>
    public T? m_next;
    public T? m_prev;
}
