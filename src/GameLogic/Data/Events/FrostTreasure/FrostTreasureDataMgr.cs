namespace GameLogic;

/// <summary>The walk round the frozen lake as the server tells it: the board, laps, the shop's floors, gifts and tasks.</summary>
public sealed class FrostTreasureDataMgr : BaseLogicSys<FrostTreasureDataMgr>
{
    const int DailyTasks = (int)ActivityTaskType.FrostTreasureDaily,
        WholeTasks = (int)ActivityTaskType.FrostTreasure;
    public const int MostDice = 5;

    CSSendJHEachBootyCfg m_eachBootyCfg = new();
    CSJiangHuChessboardData m_board = new();
    CSBootyAwardList? m_awardData;
    CSNotifyEachAwardData m_eachAwards = new();
    CSNotifyJHSingleChargeData m_charges = new();
    readonly Dictionary<int, float> m_params = [];
    readonly Dictionary<int, CSJHFoolsUnlockEntry> m_floors = [];
    readonly Dictionary<int, int> m_bought = [];
    readonly HashSet<int> m_extraTaken = [];
    ILookup<int, CSJHExchangeShopCommodityCfg> m_goods = Array.Empty<CSJHExchangeShopCommodityCfg>().ToLookup(goods => goods.floos);

    static IFrostTreasureUI Windows => GameEvent.Get<IFrostTreasureUI>();

    public IReadOnlyList<CSJHSingleChargeConfigEntry> ChargeCfgList { get; private set; } = [];
    public int AdventureReel { get; private set; }

    /// <summary>The player does not want to watch the way.</summary>
    public bool IsJumpAni { get; set; }

    /// <summary>He rolls as many dice at once as he can.</summary>
    public bool IsFiveDice { get; set; }

    public override void OnRoleLogout()
    {
        m_board = new();
        m_eachAwards = new();
        m_charges = new();
        m_awardData = null;
        AdventureReel = 0;
        (IsJumpAni, IsFiveDice) = (false, false);
        m_bought.Clear();
        m_extraTaken.Clear();
    }

    // ---- news
    public void OnNotifyAdventureData(CSJiangHuChessboardData push)
    {
        m_board = push;
        Windows.OnUpdateChessBoardData();
    }

    public void OnNotifyEachBootyCfg(CSSendJHEachBootyCfg push) => m_eachBootyCfg = push;

    public void OnNotifyShopCfg(CSSendJHExchangeShopCfg push) =>
        m_goods = push.CommodityData.Take(push.CommodityCnt).ToLookup(goods => goods.floos);

    public void OnNotifyChargeCfg(CSNotifyJHSingleChargeConfig push) => ChargeCfgList = [.. push.CfgList.Take(push.CfgCnt)];

    public void OnNotifyShopUnlockCfg(CSSendJHExchangeShopUnlockCfg push)
    {
        m_floors.Clear();
        foreach (var floor in push.FoolsUnlockData.Take(push.FoolsCnt))
            m_floors[floor.floos] = floor;
    }

    public void OnNotifyAdventureParamCfg(CSSendJiangHuAdventureParamCfg push)
    {
        foreach (var param in push.ParamData.Take(push.ParamCnt))
            m_params[param.FuncVal] = param.FuncParam;
    }

    public void OnNotifyAdventureShopData(CSJiangHuExchangeShopData push)
    {
        if (push.bIsAll == 1)
        {
            m_bought.Clear();
            m_extraTaken.Clear();
        }
        foreach (var goods in push.CommodityData.Take((int)push.CommodityCnt))
            m_bought[goods.ExchangeID] = goods.BuyCnt;
        foreach (var floor in push.UnlockFloosData.Take((int)push.CurUnlockFloos))
            if (floor.IsGetExtraAward != 0)
                m_extraTaken.Add(floor.Floos);
        Windows.OnUpdateShopData();
    }

    public void OnNotifyAdventureRoundAwardData(CSNotifyEachAwardData push)
    {
        m_eachAwards = push;
        Windows.OnUpdateEachRoundData();
    }

    public void OnNotifyChargeData(CSNotifyJHSingleChargeData push)
    {
        m_charges = push;
        Windows.OnUpdateChargeData();
    }

    public void OnUpdateReelNum(CSNotifyJHGreatAdventureReel push)
    {
        AdventureReel = push.GreatAdventureReel;
        Windows.OnMainPlayerAdventureReelChange();
    }

    public void OnCacheDiceData(CSDiceRollRes reply)
    {
        m_awardData = reply.BootyList;
        Windows.OnAdventureMove([.. reply.DiceValList.Take(reply.RollCnt).Select(die => die.RollVal)]);
    }

    // ---- the board
    public IReadOnlyList<CSChessboardGridEntry> Fields => [.. m_board.ChessboardData.Take(m_board.ChessboardGridCnt)];
    public int CurStep => (int)m_board.CurStep;
    public int TotalRound => (int)m_board.TotalRound;
    public uint Die => (uint)GetParamValue(FrostTreasureParam.Die);
    public float StepSeconds => GetParamValue(FrostTreasureParam.StepSeconds);

    float GetParamValue(FrostTreasureParam key) => m_params.GetValueOrDefault((int)key);

    /// <summary>As many as the next throw takes; 0: there are none.</summary>
    public int DiceToRoll => (int)Math.Min(IsFiveDice ? MostDice : 1, Game.Have(Die));

    public IEnumerable<CSJHEachBootyEntry> Laps => m_eachBootyCfg.EachBootyData.Take(m_eachBootyCfg.EachBootyCnt);

    /// <summary>The next one to reach.</summary>
    public CSJHEachBootyEntry? GetCurrentRoundAward() => Laps.FirstOrDefault(lap => lap.CompleteCnt > TotalRound);

    public bool IsLapTaken(int lap) =>
        m_eachAwards.EachAwardData.Take((int)m_eachAwards.EachAwardCnt).Any(entry => entry.Each == lap && entry.IsGet == 1);

    /// <summary>Once for each throw.</summary>
    public void ShowAward()
    {
        var won = m_awardData;
        m_awardData = null;
        Ui.ShowAwards(won);
    }

    // ---- the shop
    public IEnumerable<CSJHExchangeShopCommodityCfg> GetShopBuyItemsByFloor(int floor) => m_goods[floor];

    public IEnumerable<int> Floors => m_floors.Keys.Order();

    public CSJHFoolsUnlockEntry? GetFloorUnlockCfg(int floor) => m_floors.GetValueOrDefault(floor);

    public int Left(CSJHExchangeShopCommodityCfg goods) => Math.Max(0, goods.LimitBuyCnt - m_bought.GetValueOrDefault(goods.ExchangeID));

    public int GetFloorBuyCnt(int floor) => m_goods[floor].Sum(goods => m_bought.GetValueOrDefault(goods.ExchangeID));

    public bool CheckFloorIsUnlock(int floor) =>
        floor == 1 || GetFloorUnlockCfg(floor) is { } row && GetFloorBuyCnt(floor - 1) >= row.UnlockCurFoolsBuyCnt;

    public bool CheckExtraCanGet(int floor) =>
        GetFloorUnlockCfg(floor) is { } row && CheckFloorIsUnlock(floor) && GetFloorBuyCnt(floor) >= row.ExtraBootyNeedBuyCnt;

    public bool IsExtraItemAwarded(int floor) => m_extraTaken.Contains(floor);

    public bool CanTakeExtra(int floor) => CheckExtraCanGet(floor) && !IsExtraItemAwarded(floor);

    // ---- gifts and tasks
    public CSJHSingleChargeGoodEntry? GetChargeDataById(int id) =>
        m_charges.GoodsList.Take(m_charges.GoodCnt).FirstOrDefault(gift => gift.GoodID == id);

    public bool CanTake(CSJHSingleChargeConfigEntry gift) =>
        GetChargeDataById(gift.GoodID) is { } state && state.AwardTimes < state.ChargeTimes;

    public IReadOnlyList<CSTaskConfigEntry> GetAdventureDailyTaskCfg() =>
        ActivityTaskDataMgr.Instance.GetActivityTaskCfgByType(DailyTasks, true) ?? [];

    public IReadOnlyList<CSTaskConfigEntry> GetAdventureActivityTaskCfg() =>
        ActivityTaskDataMgr.Instance.GetActivityTaskCfgByType(WholeTasks, true) ?? [];

    // ---- red dots
    public bool IsHaveDiceCntRedPoint() => Die != 0 && Game.Have(Die) > 0;

    public bool IsHaveDiceAwardRedPoint() => Laps.Any(lap => lap.CompleteCnt <= TotalRound && !IsLapTaken(lap.CompleteCnt));

    public bool IsHaveChessRedPoint() => IsHaveDiceCntRedPoint() || IsHaveDiceAwardRedPoint();

    public bool IsHaveShopRedPoint() => Floors.Any(CanTakeExtra);

    public bool IsHaveTaskRedPoint() =>
        GetAdventureDailyTaskCfg()
            .Concat(GetAdventureActivityTaskCfg())
            .Any(task => ActivityTaskDataMgr.Instance.CheckTaskComplete(task.TaskType, task.TaskID));

    public bool IsHaveGiftRedPoint() => ChargeCfgList.Any(CanTake);
}
