namespace GameLogic;

/// <summary>Four nights at the telescope, as the server tells them: stars, coins, what brings them, and what starlight buys.</summary>
public sealed class AstrologyActData
{
    static IAstrologyActUI Windows => GameEvent.Get<IAstrologyActUI>();

    sealed class State
    {
        public readonly HashSet<uint> Charged = [],
            Spent = [],
            Boxes = [];
        public readonly Dictionary<uint, CSAstrologyTaskDataEntry> Tasks = [];
        public readonly Dictionary<uint, uint> Exchanged = [];
        public readonly List<CSAstrologyDrawnRecordEntry> Drawn = [];
        public CSNotifyAstrologyActCfg Cfg = new();
        public uint Coins,
            DrawnTimes,
            Bought,
            Paid,
            Credit;
    }

    static State S => PerRole<State>.Now;

    /// <summary>Coins that the player holds.</summary>
    public uint OwnMoneyCnt => S.Coins;

    /// <summary>Coins left over buy nothing when the nights are over.</summary>
    public bool HasCoins => S.Coins > 0 && Ui.IsOpen(ActivityType.ACTIVITY_TYPE_ASTROLOGY_ACT);
    public uint DrawnTimes => S.DrawnTimes;
    public uint ChargeDiamond => S.Bought;
    public uint ConsumeDiamond => S.Paid;
    public uint Credit => S.Credit;

    // ---- news
    public void Update(CSNotifyAstrologyActCfg push)
    {
        S.Cfg = push;
        Windows.UpdateActCfg();
    }

    public void Update(CSNotifyAstrologyActData push)
    {
        S.Coins = (uint)Math.Max(0, push.MoneyCnt);
        S.DrawnTimes = push.DrawnTimes;
        S.Bought = push.ChargeDiamond;
        S.Paid = push.ConsumeDiamond;
        S.Credit = push.Credit;
        Ui.Me?.UpdateAstroCredit(Credit);
        if (push.IsTotal == 1)
        {
            foreach (var taken in (HashSet<uint>[])[S.Charged, S.Spent, S.Boxes])
                taken.Clear();
            S.Tasks.Clear();
            S.Exchanged.Clear();
        }
        S.Charged.UnionWith(push.RewardedChargeList.Take((int)push.RewardedChargeCnt));
        S.Spent.UnionWith(push.RewardedConsumeList.Take((int)push.RewardedConsumeCnt));
        S.Boxes.UnionWith(push.BoxDataList.Take((int)push.BoxDataCnt));
        foreach (var task in push.TaskList.Take((int)push.TaskCnt))
            S.Tasks[task.TaskID] = task;
        foreach (var goods in push.CreditDataList.Take((int)push.CreditDataCnt))
            S.Exchanged[goods.ExchangeID] = goods.ExchangeCnt;
        if (push.IsTotal == 1)
        {
            Windows.UpdateActData();
            return;
        }
        if (push.RewardedChargeCnt > 0)
            Windows.OnRechargeDataUpdate();
        if (push.RewardedConsumeCnt > 0)
            Windows.OnConsumeDataUpdate();
        if (push.TaskCnt > 0)
            Windows.OnTaskDataUpdate();
        if (push.BoxDataCnt > 0)
            Windows.OnBoxDataUpdate();
        if (push.CreditDataCnt > 0)
            Windows.OnExchangeDataUpdate();
        Windows.OnCountDataUpdate();
    }

    public void Update(CSNotifyAstrologyActDrawnRecord push)
    {
        if (push.IsTotal == 1)
            S.Drawn.Clear();
        S.Drawn.AddRange(push.RecordList.Take((int)push.RecordCnt));
        Windows.OnDrawnRecordUpdate();
    }

    // ---- stars
    public IEnumerable<CSAstrologyCellCfgEntry> Cells => S.Cfg.CellCfgList.Take((int)S.Cfg.CellCfgCnt);
    public CurrencyType CostMoneyType => (CurrencyType)S.Cfg.MoneyType;
    public uint MultipDrawCnt => Math.Max(1, S.Cfg.MultyDrawCnt);

    /// <summary>Newest last.</summary>
    public IReadOnlyList<CSAstrologyDrawnRecordEntry> DrawnRecordeList => S.Drawn;
    public IEnumerable<CSAstrologyBoxCfgEntry> Boxes => S.Cfg.BoxCfgList.Take((int)S.Cfg.BoxCfgCnt);

    public bool IsRewardedBoxEntry(uint times) => S.Boxes.Contains(times);

    // ---- what brings coins
    /// <summary>When the diamonds of a new day are counted.</summary>
    public uint ZeroTime => S.Cfg.ZeroTime;
    public IEnumerable<CSAstrologyActCumuCfgEntry> TopUps => S.Cfg.ChargeCfgList.Take((int)S.Cfg.ChargeCfgCnt);
    public IEnumerable<CSAstrologyActCumuCfgEntry> Spending => S.Cfg.ConsumeCfgList.Take((int)S.Cfg.ConsumeCfgCnt);
    public IEnumerable<CSAstrologyTaskCfgEntry> Tasks => S.Cfg.TaskCfgList.Take((int)S.Cfg.TaskCfgCnt);

    public bool IsRewardedRechargeEntry(uint tier) => S.Charged.Contains(tier);

    public bool IsRewardedConsumeEntry(uint tier) => S.Spent.Contains(tier);

    public CSAstrologyTaskDataEntry? GetAstrologyTaskDataEntry(uint task) => S.Tasks.GetValueOrDefault(task);

    public bool CanGetRechargeAward(uint tier) => ChargeDiamond >= tier && !IsRewardedRechargeEntry(tier);

    public bool CanGetConsumeAward(uint tier) => ConsumeDiamond >= tier && !IsRewardedConsumeEntry(tier);

    public bool CanGetTaskAward(uint task) => GetAstrologyTaskDataEntry(task) is { CompleteTime: not 0, IsAward: 0 };

    // ---- what starlight buys
    public IEnumerable<CSAstrologyCreditCfgEntry> Goods => S.Cfg.CreditCfgList.Take((int)S.Cfg.CreditCfgCnt);

    public uint Left(CSAstrologyCreditCfgEntry goods) =>
        goods.LimitCnt - Math.Min(goods.LimitCnt, S.Exchanged.GetValueOrDefault(goods.ExchangeID));

    public bool CheckCanExchangeSingle(CSAstrologyCreditCfgEntry goods) => Credit >= goods.Credit && Left(goods) > 0;

    // ---- red dots
    public bool CheckHasCanGetAwardRechargeDangci() => TopUps.Any(tier => CanGetRechargeAward(tier.DangCi));

    public bool CheckHasCanGetAwardConsumeDangci() => Spending.Any(tier => CanGetConsumeAward(tier.DangCi));

    public bool CheckHasCanGetAwardTask() => Tasks.Any(task => CanGetTaskAward(task.TaskID));

    public bool CheckCanExchange() => Goods.Any(CheckCanExchangeSingle);
}
