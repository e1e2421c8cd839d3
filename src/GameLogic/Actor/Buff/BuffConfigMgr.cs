using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>A buff with its values for each stack and its looks.</summary>
public sealed class BuffConfigClient(BuffConfig buffConfig, BuffVisualConfig? visualConfig, List<BuffAttrConfig> listAttrConfig)
{
    public readonly BuffConfig buffConfig = buffConfig;
    public readonly BuffVisualConfig? visualConfig = visualConfig;
    public readonly List<BuffAttrConfig> listAttrConfig = listAttrConfig;

    /// <summary>Above the highest stack its values stay.</summary>
    public BuffAttrConfig FindAttr(int stackNum) => listAttrConfig.FindLast(row => row.StackNum <= stackNum) ?? listAttrConfig[0];
}

public sealed class BuffConfigMgr : Singleton<BuffConfigMgr>
{
    readonly Dictionary<int, BuffConfigClient> m_dictBuffConfig = [];

    public BuffConfigMgr()
    {
        var attrs = new ResDictionary<ulong, BuffAttrConfig>(row => Make64Key(row.BuffID, row.StackNum));
        foreach (var row in new ResList<BuffConfig>().RawList)
        {
            var stacks = new List<BuffAttrConfig>();
            while (attrs[Make64Key(row.BuffID, stacks.Count + 1)] is { } stack)
                stacks.Add(stack);
            // without values it cannot be explained; the others still can
            if (stacks.Count == 0)
                DLogger.Warning("Inalid buff config, no attr config, BuffID[{0}]", row.BuffID);
            else
                m_dictBuffConfig[row.BuffID] = new(row, dictBuffVisualConfig[row.BuffVisualID], stacks);
        }
    }

    public ResDictionary<int, BuffVisualConfig> dictBuffVisualConfig { get; } = new(row => row.BuffVisualID);

    public BuffConfigClient? GetBuffConfig(int buffID) => m_dictBuffConfig.GetValueOrDefault(buffID);

    public BuffVisualConfig? GetBuffVisualConfig(int buffId) => GetBuffConfig(buffId)?.visualConfig;
}
