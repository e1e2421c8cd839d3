/*
 * Holds one player's commands for one frame and compares them with another record's, the move
 * apart from the rest.
 */
namespace BattleCore;

/// <summary>What one player did in one frame.</summary>
public sealed class InputCmdFrameData
{
    public uint m_frameId;
    public BattleFrameCmd? m_moveCmd;
    public readonly List<BattleFrameCmd> m_listOtherCmd = [];

    public bool SameAs(InputCmdFrameData other)
    {
        if (m_frameId != other.m_frameId || m_listOtherCmd.Count != other.m_listOtherCmd.Count)
            return false;
        if (m_moveCmd == null || other.m_moveCmd == null)
        {
            // Both null counts as equal and falls through to the list; one null means a
            // difference.
            if (m_moveCmd != other.m_moveCmd)
                return false;
        }
        else if (!m_moveCmd.SameAs(other.m_moveCmd))
        {
            return false;
        }
        // The order counts: the same commands in another order are not equal.
        for (int i = 0; i < m_listOtherCmd.Count; i++)
        {
            if (!m_listOtherCmd[i].SameAs(other.m_listOtherCmd[i]))
                return false;
        }
        return true;
    }
}
