namespace GameLogic;

/// <summary>The layered wheel: its prizes, its rules, and how far the player is.</summary>
public sealed class AdvancedTreasureDataMgr : BaseLogicSys<AdvancedTreasureDataMgr>
{
    const uint POOL_ID = 1,
        FreeInterval = 104;

    sealed class State
    {
        public CSNotifyAdvancedTreasurePoolCfg Pool = new();
        public CSNotifyAdvancedTreasureAcc Boxes = new();
        public CSNotifyAdvancedTreasureOptCfg Options = new();
        public CSNotifyAdvancedTreasureActData Progress = new();
        public Dictionary<uint, int> Params = [];
        public Dictionary<uint, CSAdvancedTreasureOptEntry> OptionById = [];
        public Dictionary<uint, CSAdvancedTreasureAccAwardCfg> BoxByCount = [];
        public CSAdvancedTreasureHitList? Hits;
        public CSBootyAwardList? Awards;
        public bool IsFindingAward,
            IsTurning,
            IsJumpAnim;
        public uint LastLayer,
            NextWeekTime;
    }

    static State S => PerRole<State>.Now;

    public CSNotifyAdvancedTreasurePoolCfg AdTreasurePoolCfg => S.Pool;
    public CSNotifyAdvancedTreasureAcc AdTreasureAccAwdCfg => S.Boxes;
    public CSNotifyAdvancedTreasureOptCfg AdTreasureOptCfg => S.Options;
    public CSNotifyAdvancedTreasureActData AdTreasureActData => S.Progress;

    /// <summary>Of the last draw.</summary>
    public CSBootyAwardList? AwardList => S.Awards;

    /// <summary>By the number of draws that earns them.</summary>
    public Dictionary<uint, CSAdvancedTreasureAccAwardCfg> GetAccAwardCfgDic => S.BoxByCount;
    public Dictionary<uint, CSAdvancedTreasureOptEntry> GetOptEntryDic => S.OptionById;

    /// <summary>A draw has hit, and the wheel has not started yet.</summary>
    public bool IsFindingAward
    {
        get => S.IsFindingAward;
        set => S.IsFindingAward = value;
    }
    public bool IsTurning
    {
        get => S.IsTurning;
        set => S.IsTurning = value;
    }
    public bool IsJumpAnim
    {
        get => S.IsJumpAnim;
        set => S.IsJumpAnim = value;
    }
    public uint LastLayer
    {
        get => S.LastLayer;
        set => S.LastLayer = value;
    }
    public uint NextWeekTime
    {
        get => S.NextWeekTime;
        set => S.NextWeekTime = value;
    }

    // ---- what the server tells

    public void UpdateAdTreasurePoolCfg(CSNotifyAdvancedTreasurePoolCfg cfg) => S.Pool = cfg;

    public void UpdateAdTreasureActData(CSNotifyAdvancedTreasureActData data)
    {
        S.Progress = data;
        Changed();
    }

    public void UpdateAdTreasureParamCfg(CSNotifyAdvancedTreasureParam cfg)
    {
        S.Params.Clear();
        foreach (var param in cfg.ParamList.Take(cfg.ParamCnt))
            S.Params[param.FuncID] = param.FuncValue;
        S.NextWeekTime = cfg.NextWeekTime;
        Changed();
    }

    public void UpdateAdTreasureOptCfg(CSNotifyAdvancedTreasureOptCfg cfg)
    {
        S.Options = cfg;
        S.OptionById.Clear();
        foreach (var option in cfg.CfgList.Take(cfg.CfgCnt).Where(pool => pool.PoolID == POOL_ID).SelectMany(pool => pool.AwardList))
            S.OptionById.TryAdd(option.AwardID, option);
    }

    public void UpdateAdTreasureAccCfg(CSNotifyAdvancedTreasureAcc cfg)
    {
        S.Boxes = cfg;
        S.BoxByCount.Clear();
        foreach (var box in cfg.CfgList.Take(cfg.CfgCnt))
            S.BoxByCount.TryAdd(box.TotalLotteryCnt, box);
        Changed();
    }

    /// <summary>A draw that hits nothing leaves the last one standing.</summary>
    public void UpdateBootyAward(CSAdvancedTreasureLotteryRes draw)
    {
        if (draw.HitList.HitGridCnt != 0)
            (S.Hits, S.Awards) = (draw.HitList, draw.BootyAwardList);
    }

    static void Changed() => GameEvent.Get<IAdvancedTreasureUI>().UpdateAdTData();

    // ---- questions

    /// <param name="funcId">101 currency, 102 price, 103 price of five, 104 seconds between free draws, 105 ticket item.</param>
    public int GetAdTreasureFuncValue(uint funcId) => S.Params.GetValueOrDefault(funcId);

    /// <summary>The ring of one layer; null while no prize is known at all.</summary>
    public List<CSAdvancedTreasurePoolCfgEntry>? GetOneLayerCfg(uint layerIdx) =>
        S.Pool.CfgCnt == 0 ? null : [.. S.Pool.CfgList.Take(S.Pool.CfgCnt).Where(slot => slot.Rank == layerIdx)];

    /// <summary>How many draws the last one was.</summary>
    public uint HitCount => S.Hits?.HitGridCnt ?? 0;

    public CSBootyAwardItem? PrizeLeadingUp(int layer) =>
        GetOneLayerCfg((uint)layer)?.Find(slot => slot.IsEnterNext != 0)?.BootyAwardList.AwardItem.FirstOrDefault();

    /// <summary>Where on the ring the last draw hit: on the cell that leads up, else first. -1: nowhere.</summary>
    public int GetAwardTargetID(uint layer)
    {
        if (S.Hits is not { HitGridCnt: > 0 } hits || GetOneLayerCfg(layer) is not { } ring)
            return -1;
        var all = hits.HitGridList.Take((int)hits.HitGridCnt);
        return ring.FindIndex(slot => slot.IsEnterNext != 0 && all.Contains(slot.AwardNO)) is >= 0 and var up
            ? up
            : ring.FindIndex(slot => slot.AwardNO == hits.HitGridList[0]);
    }

    public uint GetAwardIDByItemId(int awardItemId) =>
        S.OptionById.Values.FirstOrDefault(option =>
            option.BootyAwardList is { AwardItemCnt: > 0 } awards && awards.AwardItem[0].AwardItemID == awardItemId
        )?.AwardID
        ?? 0;

    public bool CheckAccAwardIsTook(uint accCnt) =>
        S.Progress.LotteryDrawAwardList.Take(S.Progress.LotteryDrawAwardCnt).Contains((int)accCnt);

    public bool CheckCanFreeTurn() => S.Progress.LastFreeTime + (long)GetAdTreasureFuncValue(FreeInterval) <= TimeUtil.GetServerSeconds();

    public bool CheckHaveCanTakeBox() => S.BoxByCount.Keys.Any(count => count <= S.Progress.LotteryCnt && !CheckAccAwardIsTook(count));
}
