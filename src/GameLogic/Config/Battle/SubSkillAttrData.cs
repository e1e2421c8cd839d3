namespace GameLogic;

/// <summary>What a sub-skill does at each number of stacks, rising.</summary>
public sealed class SubSkillAttrData
{
    public readonly List<SubSkillAttrConfig> m_listAttr = [];

    public void AddAttrItem(SubSkillAttrConfig item)
    {
        if (m_listAttr.Count == 0 || m_listAttr[^1].StackNum < item.StackNum)
            m_listAttr.Add(item);
        else
            DLogger.EditorFatal("invalid sub skill attr config, 重复SubSkillId[{0}] 叠加次数[{1}]", item.SkillID, item.StackNum);
    }
}
