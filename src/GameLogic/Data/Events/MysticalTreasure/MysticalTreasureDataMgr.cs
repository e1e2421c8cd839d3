namespace GameLogic;

/// <summary>The orb as the server tells it: nine prizes, those found so far, and what the next search costs.</summary>
public sealed class MysticalTreasureDataMgr : BaseLogicSys<MysticalTreasureDataMgr>
{
    static IMysticalTreasureUI Windows => GameEvent.Get<IMysticalTreasureUI>();

    CSNotifyJiangHuActCfg m_cfg = new();
    CSNotifyJiangHuActData m_data = new();

    public IEnumerable<CSJiangHuActCellEntry> ConfigList => m_cfg.CellList.Take((int)m_cfg.CellCnt);
    public uint RmbToScore => m_cfg.RmbToScore;
    public uint ScoreToCompass => m_cfg.ScoreToCompass;

    /// <summary>The item that searches take.</summary>
    public uint TreasureCompass => m_cfg.TreasureCompass;
    public uint TreasureScore => m_data.TreasureScore;
    public uint PurchasedCnt => m_data.PurchasedCnt;

    public override void OnRoleLogout() => (m_cfg, m_data) = (new(), new());

    public void Update(CSNotifyJiangHuActCfg push)
    {
        m_cfg = push;
        Windows.CheckActivityOpen();
    }

    public void Update(CSNotifyJiangHuActData push)
    {
        m_data = push;
        Windows.OnTreasureDataChanged();
    }

    /// <summary>True when there is one.</summary>
    public bool IsConfigNull() => m_cfg.CellCnt > 0;

    public bool IsFound(uint cell) => m_data.BootyList.Take((int)m_data.PurchasedCnt).Any(found => found.CellID == cell);

    /// <summary>What the next search can find, and how surely. The server tells the odds of the first one.</summary>
    public IEnumerable<(CSBootyAwardList Awards, string Rate)> Odds
    {
        get
        {
            var left = ConfigList.Where(cell => !IsFound(cell.CellID)).ToList();
            float all = left.Sum(cell => RoundPrize.Percent(cell.ShowRate));
            return left.Select(cell =>
                (cell.BootyAwardList, FormattableString.Invariant($"{100 * RoundPrize.Percent(cell.ShowRate) / all:0.#}%"))
            );
        }
    }

    public bool IsAllFound => PurchasedCnt >= m_cfg.CellCnt;

    /// <summary>-1: none yet.</summary>
    public int GetAwardCellId() => PurchasedCnt == 0 ? -1 : (int)m_data.BootyList[(int)PurchasedCnt - 1].CellID;

    /// <summary>What the next search costs; null: there is none.</summary>
    public CSJiangHuActConsumeEntry? GetConsumeEntry() =>
        m_cfg.ConsumeList.Take((int)m_cfg.ConsumeCnt).FirstOrDefault(price => price.FindCnt == PurchasedCnt + 1);

    public bool CurrencyAndItemCheck() =>
        GetConsumeEntry() is { } price
        && Game.Me is { } me
        && me.GetMoney((CurrencyType)price.MoneyType) >= price.MoneyCnt
        && ActorHelper.GetItemNum(price.ItemID) >= price.ItemCnt;
}
