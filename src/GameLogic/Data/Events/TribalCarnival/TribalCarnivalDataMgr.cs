namespace GameLogic;

/// <summary>
/// The tribal carnival as the server tells it: days, packs, the drum
/// with its tickets and tasks, and the stall that takes rattles.
/// </summary>
public sealed class TribalCarnivalDataMgr : Singleton<TribalCarnivalDataMgr>
{
    /// <summary>What <see cref="GetLoginStateByDay"/> says of a day; the first three come from the server.</summary>
    public const int Missed = (int)TribalCarnivalLoginStatus.Missed,
        Ready = (int)TribalCarnivalLoginStatus.Ready,
        Taken = (int)TribalCarnivalLoginStatus.Taken,
        Later = -1,
        Unknown = -2;

    sealed class State
    {
        public CSNotifyTribalCarnivalCfg Cfg = new()
        {
            LoginCfg = new(),
            GiftCfg = new(),
            LotteryCfg = new(),
            ExchangeBootyCfg = new(),
        };
        public CSTCLotteryData? Lottery;
        public int Score;
        public bool GiftRed;
        public readonly Dictionary<int, CSTCLoginEntry> Days = [];
        public readonly Dictionary<int, CSTCGiftEntry> Gifts = [];
        public readonly Dictionary<int, CSTCMilestoneEntry> Milestones = [];
        public readonly Dictionary<int, CSTCTaskEntry> Tasks = [];
        public readonly Dictionary<int, int> Exchanged = [];
    }

    static State Current => PerRole<State>.Now;
    static ITribalCarnivalUI Windows => GameEvent.Get<ITribalCarnivalUI>();

    // ---- news
    public void UpdateTribalCarnivalCfg(CSNotifyTribalCarnivalCfg push)
    {
        var old = Current.Cfg;
        Current.Cfg = push;
        push.LoginCfg ??= old.LoginCfg;
        push.GiftCfg ??= old.GiftCfg;
        push.LotteryCfg ??= old.LotteryCfg;
        push.ExchangeBootyCfg ??= old.ExchangeBootyCfg;
        Windows.OnTribalCarnivalLoginDataChanged();
        Windows.OnTribalCarnivalGiftDataChanged();
        Windows.OnTribalCarnivalLotteryCfgChanged();
        Windows.OnTribalCarnivalExchangeInfoChanged();
    }

    public void UpdateTribalCarnivalData(CSNotifyTribalCarnivalData push)
    {
        bool all = push.bIsAll == 1;
        Current.GiftRed = push.bGfitRed == 1;
        if (push.LoginData is { } login)
        {
            Merge(Current.Days, login.LoginSignList.Take(login.LoginSignCnt), day => day.LoginDay, all);
            Windows.OnTribalCarnivalLoginDataChanged();
        }
        if (push.GiftData is { } gifts)
        {
            Merge(Current.Gifts, gifts.GiftList.Take(gifts.GiftCnt), gift => gift.GiftID, all);
            Windows.OnTribalCarnivalGiftDataChanged();
        }
        if (push.LotteryData is { } lottery)
        {
            Current.Lottery = lottery;
            Game.Me?.UpdateTribalCarnivalLottery((uint)lottery.LotteryTicket);
            Merge(Current.Milestones, lottery.MilestoneList.Take(lottery.MilestoneCnt), box => box.Milestone, all);
            Merge(Current.Tasks, lottery.TaskList.Take(lottery.TaskCnt), task => task.TaskID, all);
            Windows.OnTribalCarnivalLotteryDataChanged();
        }
        if (push.ExchangeBootyData is { } exchange)
        {
            Current.Score = exchange.ExchangeScore;
            Game.Me?.UpdateTribalCarnivalScore((uint)exchange.ExchangeScore);
            if (all)
                Current.Exchanged.Clear();
            foreach (var entry in exchange.ExchangeBootyList.Take(exchange.ExchangeBootyCnt))
                Current.Exchanged[entry.BootyID] = entry.ExchangeCnt;
            Windows.OnTribalCarnivalExchangeInfoChanged();
        }
    }

    static void Merge<T>(Dictionary<int, T> held, IEnumerable<T> news, Func<T, int> key, bool all)
    {
        if (all)
            held.Clear();
        foreach (var one in news)
            held[key(one)] = one;
    }

    public int GetParamCfgByFundID(TribalCarnivalParam id) =>
        Current.Cfg.ParamList.Take(Current.Cfg.ParamCnt).FirstOrDefault(row => row.FuncID == (int)id)?.FuncValue ?? int.MaxValue;

    // ---- days
    /// <summary>Day 0 is none.</summary>
    public IEnumerable<CSTCLoginCfgEntry> Days =>
        Current.Cfg.LoginCfg.LoginDayList.Take(Current.Cfg.LoginCfg.LoginDayCnt).Where(day => day.LoginDays > 0);

    /// <summary>The last one that the server has told of.</summary>
    public int ActLoginCurrentDay =>
        Days.Where(day => Current.Days.ContainsKey(day.LoginDays)).Select(day => day.LoginDays).DefaultIfEmpty().Max();

    public int GetLoginStateByDay(int day) =>
        Current.Days.TryGetValue(day, out var state)
            ? state.Status
            : day.CompareTo(ActLoginCurrentDay) switch
            {
                < 0 => Missed,
                0 => Unknown,
                _ => Later,
            };

    public int GetCurrentGotLoginDay() => Days.Count(day => GetLoginStateByDay(day.LoginDays) is not (Later or Unknown));

    public bool CheckSevenLoginRedPoint() => Days.Any(day => GetLoginStateByDay(day.LoginDays) == Ready);

    /// <summary>It can still be made up for.</summary>
    internal static readonly News MissedDay = News.Daily(FuncType.FUNC_TYPE_TRIBAL_CARNIVAL, () =>
        Instance.Days.Any(day => Instance.GetLoginStateByDay(day.LoginDays) == Missed)
    );

    // ---- packs
    public IEnumerable<CSTCGiftCfgEntry> Gifts => Current.Cfg.GiftCfg.GiftList.Take(Current.Cfg.GiftCfg.GiftCnt);

    public CSTCGiftEntry? GetGiftEntry(int gift) => Current.Gifts.GetValueOrDefault(gift);

    public int Left(CSTCGiftCfgEntry gift) => gift.LimitBuyCnt - Math.Min(gift.LimitBuyCnt, GetGiftEntry(gift.GiftID)?.BuyCnt ?? 0);

    public CSTCGiftBootyCfgEntry? GetTribalCarnivalGiftBootyData(int box) =>
        Current.Cfg.GiftCfg.BootyBoxList.Take(Current.Cfg.GiftCfg.BootyBoxCnt).FirstOrDefault(row => row.BootyBoxID == box);

    public IEnumerable<CSTCGiftBootyCfgEntry> BoxesOf(CSTCGiftCfgEntry gift) =>
        gift.BootyBoxList.Take(gift.BootyBoxCnt).Select(GetTribalCarnivalGiftBootyData).OfType<CSTCGiftBootyCfgEntry>();

    /// <summary>What is in a box: its only content, or what the player has picked. Null: nothing yet.</summary>
    public CSBootyAwardItem? GetContent(CSTCGiftCfgEntry gift, CSTCGiftBootyCfgEntry box) =>
        (
            box.BootyBoxType != (int)ItemBoxType.Chosen ? box.BootyList.FirstOrDefault()?.BootyAwardList
            : GetGiftEntry(gift.GiftID) is { } own
                ? own.BootyBoxList.Take(own.BootyBoxCnt).FirstOrDefault(entry => entry.BootyBoxID == box.BootyBoxID)?.BootyList
            : null
        )
            is { AwardItemCnt: > 0 } awards
            ? awards.AwardItem[0]
            : null;

    internal static readonly News Packs = new(
        () => Current.GiftRed,
        () =>
        {
            Current.GiftRed = false;
            TribalCarnivalNetMgr.Instance.SendTribalCarnivalGiftClickReq();
        }
    );

    // ---- the drum
    public IEnumerable<CSTCLotteryCfgEntry> Prizes => Current.Cfg.LotteryCfg.GridList.Take(Current.Cfg.LotteryCfg.GridCnt);
    public IEnumerable<CSTCMilestoneCfgEntry> Milestones => Current.Cfg.LotteryCfg.MilestoneList.Take(Current.Cfg.LotteryCfg.MilestoneCnt);
    public CSTCLotteryData? LotteryData => Current.Lottery;

    public bool IsMilestoneAwardGotten(int milestone) => Current.Milestones.GetValueOrDefault(milestone)?.HaveReceive == 1;

    public CSTCTaskEntry GetTaskDataByTaskId(int task) => Current.Tasks.GetValueOrDefault(task) ?? new();

    static bool CanTake(CSTCTaskEntry task) => task is { CompleteTime: > 0, HaveReceive: 0 };

    public bool CheckTaskRedPoint() => Current.Tasks.Values.Any(CanTake);

    public bool HaveLotteryRed() =>
        Current.Lottery is { } data
        && (
            data.LotteryTicket > 0
            || CheckTaskRedPoint()
            || Milestones.Any(box => data.AllLotteryCnt >= box.Milestone && !IsMilestoneAwardGotten(box.Milestone))
        );

    /// <summary>What can be taken comes first, what was taken last.</summary>
    public IEnumerable<CSTCTaskCfgEntry> Tasks =>
        Current
            .Cfg.LotteryCfg.TaskList.Take(Current.Cfg.LotteryCfg.TaskCnt)
            .OrderBy(task => GetTaskDataByTaskId(task.TaskID).HaveReceive)
            .ThenBy(task => !CanTake(GetTaskDataByTaskId(task.TaskID)))
            .ThenBy(task => task.SortNO);

    // ---- the stall
    public IEnumerable<CSTCExchangeAwardCfgEntry> Goods =>
        Current.Cfg.ExchangeBootyCfg.AwardList.Take(Current.Cfg.ExchangeBootyCfg.AwardCnt);
    public int ExchangeScore => Current.Score;

    public int GetTCExchangeCntByRwardID(int goods) => Current.Exchanged.GetValueOrDefault(goods);

    public bool HaveExchangeReward() =>
        Goods.Any(goods => goods.NeedScore <= Current.Score && GetTCExchangeCntByRwardID(goods.BootyID) < goods.ExchangeCnt);
}
