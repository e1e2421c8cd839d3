namespace GameLogic;

/// <summary>Prices that change with each purchase; beyond the last step the last price holds.</summary>
public sealed class LadderPriceCfgMgr : Singleton<LadderPriceCfgMgr>
{
    readonly ResDictionary2<int, int, LadderPriceConfig> m_dicLadderPriceCfg = new(row => row.PriceID, row => row.Num);
    readonly Dictionary<int, int> m_dicMaxNum = [];

    public LadderPriceCfgMgr()
    {
        foreach (var row in m_dicLadderPriceCfg.RawList)
            m_dicMaxNum[row.PriceID] = Math.Max(row.Num, m_dicMaxNum.GetValueOrDefault(row.PriceID, int.MinValue));
    }

    public LadderPriceConfig? GetLadderPriceCfg(int id, int num) =>
        m_dicLadderPriceCfg[id, Math.Min(num, m_dicMaxNum.GetValueOrDefault(id, num))];

    /// <summary>The free steps of a ladder; null without any prices.</summary>
    public List<LadderPriceConfig>? GetLadderPriceConfigList(int priceID) =>
        m_dicLadderPriceCfg.RawList is { Count: > 0 } all ? all.FindAll(row => row.PriceID == priceID && row.CurrencyNum <= 0) : null;
}
