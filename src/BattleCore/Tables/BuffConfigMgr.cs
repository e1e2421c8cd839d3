/*
 * Joins each buff with its attribute rows and keeps the forbid rules by state ID. The constructor
 * reads the attribute rows first, keyed by buff ID and stack count, because LoadBuffs picks them
 * out of that dictionary. Callers then get a BuffConfigClient, whose FindAttr chooses the row for
 * a stack count.
 */
namespace BattleCore;

/// <summary>A buff with its rows for the stack counts 1, 2, 3 and so on.</summary>
public sealed class BuffConfigClient(BuffConfig buffConfig, List<BuffAttrConfig> listAttrConfig)
{
    public readonly BuffConfig buffConfig = buffConfig;
    public readonly List<BuffAttrConfig> listAttrConfig = listAttrConfig;

    /// <summary>
    /// Walks down from the last row and falls back to the first: with rows for 1, 2 and 3, a count
    /// of 5 gives row 3 and a count of 0 gives row 1. The list must not be empty, which LoadBuffs
    /// ensures.
    /// </summary>
    public BuffAttrConfig FindAttr(int stackNum)
    {
        for (int i = listAttrConfig.Count - 1; i > 0; i--)
        {
            if (listAttrConfig[i].StackNum <= stackNum)
                return listAttrConfig[i];
        }
        return listAttrConfig[0];
    }
}

public sealed class BuffConfigMgr : FSingleton<BuffConfigMgr>
{
    private readonly Dictionary<int, BuffConfigClient> m_dictBuffConfig = [];
    private readonly Dictionary<ulong, BuffAttrConfig> m_allBuffAttrConfig = [];
    private readonly BuffStateForbidRule?[] m_forbitRule = new BuffStateForbidRule?[(int)BuffStateID.BUFF_STATE_MAX];

    public BuffConfigMgr()
    {
        ResBinUtil.ReadResBinDict(m_allBuffAttrConfig, row => ResBinUtil.Make64Key((uint)row.BuffID, (uint)row.StackNum));
        LoadForbidRules();
        LoadBuffs();
    }

    public BuffConfigClient? GetBuffConfig(int buffID) => m_dictBuffConfig.GetValueOrDefault(buffID);

    /// <summary>
    /// Null for a state without a rule; an ID outside the array throws.
    /// </summary>
    public BuffStateForbidRule? GetBuffForbidRule(int buffStateId) => m_forbitRule[buffStateId];

    private void LoadForbidRules()
    {
        List<BuffStateForbidRule>? rows = ResBinUtil.ReadResBin<BuffStateForbidRule>();
        if (rows == null)
        {
            BLogger.Warning("Load BuffVisualProperty config failed");
            return;
        }
        foreach (BuffStateForbidRule row in rows)
        {
            if (row.StateID >= 1 && row.StateID < m_forbitRule.Length)
                m_forbitRule[row.StateID] = row;
            else
                BLogger.Warning("Invalid BuffStateId[{0}]", row.StateID);
        }
    }

    private void LoadBuffs()
    {
        foreach (BuffConfig row in ResBinUtil.ReadResBin<BuffConfig>() ?? [])
        {
            var levels = new List<BuffAttrConfig>();
            // Stack counts are probed from 1 upwards until one is missing, so rows for 1, 2 and 4
            // yield only the first two.
            while (
                m_allBuffAttrConfig.TryGetValue(ResBinUtil.Make64Key((uint)row.BuffID, (uint)levels.Count + 1), out BuffAttrConfig? level)
            )
                levels.Add(level);
            if (levels.Count == 0)
            {
                // Only this one is lost, not those behind it.
                BLogger.EditorFatal("Inalid buff config, no attr config, BuffID[{0}]", row.BuffID);
                continue;
            }
            m_dictBuffConfig[row.BuffID] = new BuffConfigClient(row, levels);
        }
    }
}
