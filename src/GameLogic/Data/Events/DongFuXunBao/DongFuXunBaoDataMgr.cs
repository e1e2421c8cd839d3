namespace GameLogic;

/// <summary>The caves as the server tells them: what can lie in one, what the player digs for, and which cells are open.</summary>
public sealed class DongFuXunBaoDataMgr : DataCenterModule<DongFuXunBaoDataMgr>
{
    CSNotifyCaveTreasureCfg m_cfg = new();
    CSNotifyCaveTreasureData m_data = new();

    public override void OnRoleLogout() => (m_data, LastFinalPoolId) = (new(), 0);

    public void UpdataDongFuXunBaoCfg(CSNotifyCaveTreasureCfg push) => m_cfg = push;

    public void UpdataDongFuXunBaoData(CSNotifyCaveTreasureData push)
    {
        m_data = push;
        GameEvent.Get<IDongFuXunBaoUI>().DongFuXunBaoDataChange();
    }

    // ---- what there is
    /// <summary>What a cell is dug with, and how many it takes.</summary>
    public uint ItemID => m_cfg.ItemID;
    public uint ItemCnt => m_cfg.ItemCnt;

    public IEnumerable<CSCaveTreasurePoolCfgEntry> GetCurrPoolListCfg() => m_cfg.PoolCfgList.Take((int)m_cfg.PoolCfgCnt);

    public IEnumerable<CSCaveTreasurePoolCfgEntry> GetFinalPrizeCfgListCfg() => m_cfg.FinalPrizeCfgList.Take((int)m_cfg.FinalPrizeCfgCnt);

    public IEnumerable<CSCaveTreasureGiftCfgEntry> GetBuyGiftListCfg() => m_cfg.GiftCfgList.Take((int)m_cfg.GiftCfgCnt);

    public IEnumerable<CSCaveTreasureTaskCfgEntry> GetTaskListCfg() => m_cfg.TaskCfgList.Take((int)m_cfg.TaskCfgCnt);

    public IEnumerable<CSCaveTreasureOpenCntCfgEntry> GetTimesGiftListCfg() => m_cfg.OpenCntCfgList.Take((int)m_cfg.OpenCntCfgCnt);

    /// <summary>One of them hides the treasure.</summary>
    public int CellCount => (int)m_cfg.PoolCfgCnt + 1;

    // ---- the present cave
    public uint CurrTurningTimes => m_data.Round;
    public uint OpenGiftTimes => m_data.OpenCnt;

    /// <summary>What the player digs for; 0: he has not said.</summary>
    public uint CurFinalPoolID => m_data.FinalPoolID;

    /// <summary>What he dug for before he chose anew.</summary>
    public uint LastFinalPoolId { get; set; }
    public IEnumerable<CSCaveTreasurePoolDataEntry> PoolDataList => m_data.PoolDataList.Take((int)m_data.PoolDataCnt);

    /// <summary>The way down is open.</summary>
    public bool IsOpenFinalAward => PoolDataList.Any(cell => cell.IsFianlPrize != 0);

    public CSCaveTreasurePoolCfgEntry? GetCaveTreasurePoolCfgEntryByPoolID(uint poolId) =>
        GetFinalPrizeCfgListCfg().FirstOrDefault(prize => prize.PoolID == poolId);

    public CSBootyAwardItem? GetCSBootyAwardByPoolID() => First(GetCaveTreasurePoolCfgEntryByPoolID(CurFinalPoolID));

    public CSCaveTreasurePoolDataEntry? GetCell(int cell) => PoolDataList.FirstOrDefault(entry => entry.CellID == cell);

    public CSBootyAwardItem? GetAwardOf(CSCaveTreasurePoolDataEntry cell) =>
        First(
            cell.IsFianlPrize != 0
                ? GetCaveTreasurePoolCfgEntryByPoolID(cell.PoolID)
                : GetCurrPoolListCfg().FirstOrDefault(entry => entry.PoolID == cell.PoolID)
        );

    static CSBootyAwardItem? First(CSCaveTreasurePoolCfgEntry? entry) => entry?.BootyAwardList.AwardItem.FirstOrDefault();

    /// <summary>Nothing of a cave can be had any more once its treasure is found.</summary>
    public bool IsRewardReceived(uint poolId) => IsOpenFinalAward || PoolDataList.Any(cell => cell.PoolID == poolId);

    // ---- gifts
    public uint Bought(uint gift) =>
        m_data.GiftDataList.Take((int)m_data.GiftDataCnt).FirstOrDefault(entry => entry.GiftID == gift)?.BuyCnt ?? 0;

    public CSCaveTreasureTaskDataEntry? GetTaskDataById(uint id) =>
        m_data.TaskDataList.Take((int)m_data.TaskDataCnt).FirstOrDefault(entry => entry.TaskID == id);

    public bool CanTake(CSCaveTreasureTaskCfgEntry task) =>
        task.BuyCurType == 0 && GetTaskDataById(task.TaskID) is { HaveDrawn: 0 } state && state.Progress >= task.MaxProgress;

    public bool IsReceived(uint count) => m_data.OpenCntDataList.Take((int)m_data.OpenCntDataCnt).Contains(count);

    public bool CouldReceive() => GetTimesGiftListCfg().Any(gift => gift.OpenCnt <= OpenGiftTimes && !IsReceived(gift.OpenCnt));

    public bool CanTakeTask() => GetTaskListCfg().Any(CanTake);

    public bool HasFreeGift() =>
        Game.IsOpen(ActivityType.ACTIVITY_TYPE_CAVE_TREASURE)
        && GetBuyGiftListCfg().Any(gift => gift.SalePrice == 0 && Bought(gift.GiftID) < gift.LimitCnt);

    public bool RefreshRedPoint() => CouldReceive() || CanTakeTask();
}
