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

    static State Current => PerRole<State>.Now;

    /// <summary>Coins that the player holds.</summary>
    public uint OwnMoneyCnt => Current.Coins;

    /// <summary>Coins left over buy nothing when the nights are over.</summary>
    public bool HasCoins => Current.Coins > 0 && Game.IsOpen(ActivityType.ACTIVITY_TYPE_ASTROLOGY_ACT);
    public uint DrawnTimes => Current.DrawnTimes;
    public uint ChargeDiamond => Current.Bought;
    public uint ConsumeDiamond => Current.Paid;
    public uint Credit => Current.Credit;

    // ---- news
    public void Update(CSNotifyAstrologyActCfg push)
    {
        Current.Cfg = push;
        Windows.UpdateActCfg();
    }

    public void Update(CSNotifyAstrologyActData push)
    {
        Current.Coins = (uint)Math.Max(0, push.MoneyCnt);
        Current.DrawnTimes = push.DrawnTimes;
        Current.Bought = push.ChargeDiamond;
        Current.Paid = push.ConsumeDiamond;
        Current.Credit = push.Credit;
        Game.Me?.UpdateAstroCredit(Credit);
        if (push.IsTotal == 1)
        {
            foreach (var taken in (HashSet<uint>[])[Current.Charged, Current.Spent, Current.Boxes])
                taken.Clear();
            Current.Tasks.Clear();
            Current.Exchanged.Clear();
        }
        Current.Charged.UnionWith(push.RewardedChargeList.Take((int)push.RewardedChargeCnt));
        Current.Spent.UnionWith(push.RewardedConsumeList.Take((int)push.RewardedConsumeCnt));
        Current.Boxes.UnionWith(push.BoxDataList.Take((int)push.BoxDataCnt));
        foreach (var task in push.TaskList.Take((int)push.TaskCnt))
            Current.Tasks[task.TaskID] = task;
        foreach (var goods in push.CreditDataList.Take((int)push.CreditDataCnt))
            Current.Exchanged[goods.ExchangeID] = goods.ExchangeCnt;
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
            Current.Drawn.Clear();
        Current.Drawn.AddRange(push.RecordList.Take((int)push.RecordCnt));
        Windows.OnDrawnRecordUpdate();
    }

    // ---- stars
    public IEnumerable<CSAstrologyCellCfgEntry> Cells => Current.Cfg.CellCfgList.Take((int)Current.Cfg.CellCfgCnt);
    public CurrencyType CostMoneyType => (CurrencyType)Current.Cfg.MoneyType;
    public uint MultipDrawCnt => Math.Max(1, Current.Cfg.MultyDrawCnt);

    /// <summary>Newest last.</summary>
    public IReadOnlyList<CSAstrologyDrawnRecordEntry> DrawnRecordeList => Current.Drawn;
    public IEnumerable<CSAstrologyBoxCfgEntry> Boxes => Current.Cfg.BoxCfgList.Take((int)Current.Cfg.BoxCfgCnt);

    public bool IsRewardedBoxEntry(uint times) => Current.Boxes.Contains(times);

    // ---- what brings coins
    /// <summary>When the diamonds of a new day are counted.</summary>
    public uint ZeroTime => Current.Cfg.ZeroTime;
    public IEnumerable<CSAstrologyActCumuCfgEntry> TopUps => Current.Cfg.ChargeCfgList.Take((int)Current.Cfg.ChargeCfgCnt);
    public IEnumerable<CSAstrologyActCumuCfgEntry> Spending => Current.Cfg.ConsumeCfgList.Take((int)Current.Cfg.ConsumeCfgCnt);
    public IEnumerable<CSAstrologyTaskCfgEntry> Tasks => Current.Cfg.TaskCfgList.Take((int)Current.Cfg.TaskCfgCnt);

    public bool IsRewardedRechargeEntry(uint tier) => Current.Charged.Contains(tier);

    public bool IsRewardedConsumeEntry(uint tier) => Current.Spent.Contains(tier);

    public CSAstrologyTaskDataEntry? GetAstrologyTaskDataEntry(uint task) => Current.Tasks.GetValueOrDefault(task);

    public bool CanGetRechargeAward(uint tier) => ChargeDiamond >= tier && !IsRewardedRechargeEntry(tier);

    public bool CanGetConsumeAward(uint tier) => ConsumeDiamond >= tier && !IsRewardedConsumeEntry(tier);

    public bool CanGetTaskAward(uint task) => GetAstrologyTaskDataEntry(task) is { CompleteTime: not 0, IsAward: 0 };

    // ---- what starlight buys
    public IEnumerable<CSAstrologyCreditCfgEntry> Goods => Current.Cfg.CreditCfgList.Take((int)Current.Cfg.CreditCfgCnt);

    public uint Left(CSAstrologyCreditCfgEntry goods) =>
        goods.LimitCnt - Math.Min(goods.LimitCnt, Current.Exchanged.GetValueOrDefault(goods.ExchangeID));

    public bool CheckCanExchangeSingle(CSAstrologyCreditCfgEntry goods) => Credit >= goods.Credit && Left(goods) > 0;

    // ---- red dots
    public bool CheckHasCanGetAwardRechargeDangci() => TopUps.Any(tier => CanGetRechargeAward(tier.DangCi));

    public bool CheckHasCanGetAwardConsumeDangci() => Spending.Any(tier => CanGetConsumeAward(tier.DangCi));

    public bool CheckHasCanGetAwardTask() => Tasks.Any(task => CanGetTaskAward(task.TaskID));

    public bool CheckBoxes() => Boxes.Any(box => DrawnTimes >= box.DrawTimes && !IsRewardedBoxEntry(box.DrawTimes));

    public bool CheckCanExchange() => Goods.Any(CheckCanExchangeSingle);
}
