namespace GameLogic;

/// <summary>The layered wheel: its prizes, its rules, and how far the player is.</summary>
public sealed class AdvancedTreasureDataMgr : BaseLogicSys<AdvancedTreasureDataMgr>
{
    const uint POOL_ID = 1;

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

    static State Current => PerRole<State>.Now;

    public CSNotifyAdvancedTreasurePoolCfg AdTreasurePoolCfg => Current.Pool;
    public CSNotifyAdvancedTreasureAcc AdTreasureAccAwdCfg => Current.Boxes;
    public CSNotifyAdvancedTreasureOptCfg AdTreasureOptCfg => Current.Options;
    public CSNotifyAdvancedTreasureActData AdTreasureActData => Current.Progress;

    /// <summary>Of the last draw.</summary>
    public CSBootyAwardList? AwardList => Current.Awards;

    /// <summary>By the number of draws that earns them.</summary>
    public Dictionary<uint, CSAdvancedTreasureAccAwardCfg> GetAccAwardCfgDic => Current.BoxByCount;
    public Dictionary<uint, CSAdvancedTreasureOptEntry> GetOptEntryDic => Current.OptionById;

    /// <summary>A draw has hit, and the wheel has not started yet.</summary>
    public bool IsFindingAward
    {
        get => Current.IsFindingAward;
        set => Current.IsFindingAward = value;
    }
    public bool IsTurning
    {
        get => Current.IsTurning;
        set => Current.IsTurning = value;
    }
    public bool IsJumpAnim
    {
        get => Current.IsJumpAnim;
        set => Current.IsJumpAnim = value;
    }
    public uint LastLayer
    {
        get => Current.LastLayer;
        set => Current.LastLayer = value;
    }
    public uint NextWeekTime
    {
        get => Current.NextWeekTime;
        set => Current.NextWeekTime = value;
    }

    // ---- what the server tells

    public void UpdateAdTreasurePoolCfg(CSNotifyAdvancedTreasurePoolCfg cfg) => Current.Pool = cfg;

    public void UpdateAdTreasureActData(CSNotifyAdvancedTreasureActData data)
    {
        Current.Progress = data;
        Changed();
    }

    public void UpdateAdTreasureParamCfg(CSNotifyAdvancedTreasureParam cfg)
    {
        Current.Params.Clear();
        foreach (var param in cfg.ParamList.Take(cfg.ParamCnt))
            Current.Params[param.FuncID] = param.FuncValue;
        Current.NextWeekTime = cfg.NextWeekTime;
        Changed();
    }

    public void UpdateAdTreasureOptCfg(CSNotifyAdvancedTreasureOptCfg cfg)
    {
        Current.Options = cfg;
        Current.OptionById.Clear();
        foreach (var option in cfg.CfgList.Take(cfg.CfgCnt).Where(pool => pool.PoolID == POOL_ID).SelectMany(pool => pool.AwardList))
            Current.OptionById.TryAdd(option.AwardID, option);
    }

    public void UpdateAdTreasureAccCfg(CSNotifyAdvancedTreasureAcc cfg)
    {
        Current.Boxes = cfg;
        Current.BoxByCount.Clear();
        foreach (var box in cfg.CfgList.Take(cfg.CfgCnt))
            Current.BoxByCount.TryAdd(box.TotalLotteryCnt, box);
        Changed();
    }

    /// <summary>A draw that hits nothing leaves the last one standing.</summary>
    public void UpdateBootyAward(CSAdvancedTreasureLotteryRes draw)
    {
        if (draw.HitList.HitGridCnt != 0)
            (Current.Hits, Current.Awards) = (draw.HitList, draw.BootyAwardList);
    }

    static void Changed() => GameEvent.Get<IAdvancedTreasureUI>().UpdateAdTData();

    // ---- questions

    /// <param name="funcId">101 currency, 102 price, 103 price of five, 104 seconds between free draws, 105 ticket item.</param>
    public int GetAdTreasureFuncValue(uint funcId) => Current.Params.GetValueOrDefault(funcId);

    /// <summary>The ring of one layer; null while no prize is known at all.</summary>
    public List<CSAdvancedTreasurePoolCfgEntry>? GetOneLayerCfg(uint layerIdx) =>
        Current.Pool.CfgCnt == 0 ? null : [.. Current.Pool.CfgList.Take(Current.Pool.CfgCnt).Where(slot => slot.Rank == layerIdx)];

    /// <summary>How many draws the last one was.</summary>
    public uint HitCount => Current.Hits?.HitGridCnt ?? 0;

    public CSBootyAwardItem? PrizeLeadingUp(int layer) =>
        GetOneLayerCfg((uint)layer)?.Find(slot => slot.IsEnterNext != 0)?.BootyAwardList.AwardItem.FirstOrDefault();

    /// <summary>Where on the ring the last draw hit: on the cell that leads up, else first. -1: nowhere.</summary>
    public int GetAwardTargetID(uint layer)
    {
        if (Current.Hits is not { HitGridCnt: > 0 } hits || GetOneLayerCfg(layer) is not { } ring)
            return -1;
        var all = hits.HitGridList.Take((int)hits.HitGridCnt);
        return ring.FindIndex(slot => slot.IsEnterNext != 0 && all.Contains(slot.AwardNO)) is >= 0 and var up
            ? up
            : ring.FindIndex(slot => slot.AwardNO == hits.HitGridList[0]);
    }

    public uint GetAwardIDByItemId(int awardItemId) =>
        Current
            .OptionById.Values.FirstOrDefault(option =>
                option.BootyAwardList is { AwardItemCnt: > 0 } awards && awards.AwardItem[0].AwardItemID == awardItemId
            )
            ?.AwardID
        ?? 0;

    public bool CheckAccAwardIsTook(uint accCnt) =>
        Current.Progress.LotteryDrawAwardList.Take(Current.Progress.LotteryDrawAwardCnt).Contains((int)accCnt);

    public bool CheckCanFreeTurn() =>
        Current.Progress.LastFreeTime + (long)GetAdTreasureFuncValue((uint)AdvancedTreasureParam.FreeInterval)
        <= TimeUtil.GetServerSeconds();

    public bool CheckHaveCanTakeBox() =>
        Current.BoxByCount.Keys.Any(count => count <= Current.Progress.LotteryCnt && !CheckAccAwardIsTook(count));
}
