namespace GameLogic;

/// <summary>The urns as the server tells them: what can be won, how full each is, and how the last rounds went.</summary>
public sealed class SnatchTreasureDataMgr : DataCenterModule<SnatchTreasureDataMgr>
{
    sealed class State
    {
        public CSNotifyDuoBaoActCfg Prizes = new();
        public CSNotifyDuoBaoActData Rounds = new();
        public uint Waiting;
        public List<CsDuoBaoPlayerRecordEntry> Own = [];
        public List<CsDuoBaoRecordEntry> Winners = [];
    }

    static State Current => PerRole<State>.Now;

    static ISnatchTreasureUI Windows => GameEvent.Get<ISnatchTreasureUI>();

    /// <summary>Money, or diamonds, that one lot takes.</summary>
    public uint m_chargeToTicket => Current.Prizes.RmbToTicket;
    public uint m_consumToTicket => Current.Prizes.DiamondToTicket;

    public void OnLoginData()
    {
        if (Game.IsOpen(ActivityType.ACTIVITY_TYPE_SNATCH_TREASURE))
            SnatchTreasureNetMgr.Instance.DuoBaoActDataReq();
    }

    // ---- news
    public void UpdateActCfg(CSNotifyDuoBaoActCfg cfg)
    {
        Current.Prizes = cfg;
        Windows.OnSnatchTreasureDataChange();
    }

    public void UpdateActData(CSNotifyDuoBaoActData data)
    {
        Current.Rounds = data;
        Windows.OnSnatchTreasureDataChange();
    }

    public void UpdateActPlayerData(CSNotifyDuoBaoActPlayerData data)
    {
        Current.Waiting = data.ToFetchDuoBaoTicket;
        Windows.OnSnatchTreasureDataChange();
    }

    /// <summary>Those not drawn yet come first.</summary>
    public void UpdateActPlayerRecord(CSNotifyDuoBaoActPlayerRecord data)
    {
        Current.Own =
        [
            .. data
                .RecordList.Take((int)data.RecordCnt)
                .OrderBy(record => record.IsAward != 0 || record.IsPlayerAward != 0)
                .ThenByDescending(record => record.CellID),
        ];
        Windows.OnSnatchTreasureDataChange();
        Windows.ShowTreasureRecordUI();
    }

    public void UpdateActSvrRecord(CSNotifyDuoBaoActRecord data)
    {
        Current.Winners = [.. data.RecordList.Take((int)data.RecordCnt)];
        Windows.OnSnatchTreasureDataChange();
    }

    // ---- what there is
    public CSDuoBaoActCfgEntry? GetActCfgEntry(uint cellId) =>
        Current.Prizes.CfgList.Take((int)Current.Prizes.CfgCnt).FirstOrDefault(prize => prize.CellID == cellId);

    public CSDuoBaoActCellDataEntry? GetCurCellDataEntry(uint cellId) =>
        GetCurCellDataEntries().FirstOrDefault(cell => cell.CellID == cellId);

    public IEnumerable<CSDuoBaoActCellDataEntry> GetCurCellDataEntries() =>
        Current.Rounds.CurrCellDataList.Take((int)Current.Rounds.CurrCellDataCnt);

    /// <summary>What is drawn there once this prize has had its rounds.</summary>
    public CSBootyAwardItem? NextAfter(uint cellId)
    {
        int place = GetCurCellDataEntries().ToList().FindIndex(cell => cell.CellID == cellId);
        return place >= 0 && place < Current.Rounds.NextCellIdCnt
            ? GetActCfgEntry((uint)Current.Rounds.NextCellIdList[place])?.BootyList.AwardItem.FirstOrDefault()
            : null;
    }

    public IReadOnlyList<CsDuoBaoPlayerRecordEntry> GetPlayerRecordEntries() => Current.Own;

    public IReadOnlyList<CsDuoBaoRecordEntry> GetSvrRecordEntries() => Current.Winners;

    public uint GetSnatchTreasureToFetchTicket() => Current.Waiting;

    /// <summary>Which round of its turn this is, and how many follow.</summary>
    public (uint Round, uint Left) RoundOf(uint cellId, uint round)
    {
        uint all = GetActCfgEntry(cellId)?.Round is > 0 and var rounds ? rounds : Math.Max(1, round),
            now = round % all is > 0 and var rest ? rest : all;
        return (now, all - now);
    }

    /// <summary>Lots wait to be fetched.</summary>
    public bool CheckCanOperate() => Current.Waiting > 0;
}
