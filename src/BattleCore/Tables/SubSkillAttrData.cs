/*
 * Keeps attribute rows in strictly rising stack count, refusing rows that break the order, so that
 * a search from the back meets the highest reached step first.
 */
namespace BattleCore;

/// <summary>What a sub-skill adds, by rising stack count.</summary>
public sealed class SubSkillAttrData
{
    private readonly List<SubSkillAttrConfig> m_listAttr = [];

    public void AddAttrItem(SubSkillAttrConfig item)
    {
        if (m_listAttr.Count > 0 && m_listAttr[^1].StackNum >= item.StackNum)
        {
            BLogger.EditorFatal("invalid sub skill attr config, 重复SubSkillId[{0}] 叠加次数[{1}]", item.SkillID, item.StackNum);
            return;
        }
        if (m_listAttr.Count == 0 && item.StackNum > 1)
            BLogger.Warning("sub-skill {0} has no row for its first level", item.SkillID);
        m_listAttr.Add(item);
    }

    /// <summary>
    /// With rows for 1, 3 and 5 stacks, a count of 4 gives the row for 3. The loop leaves out index
    /// 0, so a count below the first row still gets that row.
    /// </summary>
    public SubSkillAttrConfig? FindMatchAttr(int stackNum)
    {
        for (int i = m_listAttr.Count - 1; i > 0; i--)
        {
            if (m_listAttr[i].StackNum <= stackNum)
                return m_listAttr[i];
        }
        return m_listAttr.Count > 0 ? m_listAttr[0] : null;
    }
}
