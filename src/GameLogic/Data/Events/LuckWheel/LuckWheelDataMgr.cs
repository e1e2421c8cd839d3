using static net.TurnTableType;

namespace GameLogic;

/// <summary>The wheels as the server tells them: their cells, prices, boxes, and how often each was turned.</summary>
public sealed class LuckWheelDataMgr : BaseLogicSys<LuckWheelDataMgr>
{
    const int MostAwards = 20;
    const int Charge = (int)TURN_TABLE_TYPE_CHARGE;

    sealed class State
    {
        public readonly Dictionary<int, CSTurnTableParamCfgEntry> Prices = [];
        public readonly Dictionary<int, CSTurnTableEntry> Turns = [];
        public readonly Dictionary<int, List<CSTurnTableCellEntry>> Cells = [];
        public readonly Dictionary<int, List<CSTurnTableBoxBootyCfgEntry>> Boxes = [];
        public readonly Dictionary<int, List<uint>> Taken = [];
        public readonly Dictionary<int, List<CSBootyAwardItem>> Won = [];
        public CSGetNotifyChargeTurnTableCfg? Tiers;
        public uint Bought;
        public bool Skips;
    }

    static State Current => PerRole<State>.Now;

    static ILuckWheelUI Windows => GameEvent.Get<ILuckWheelUI>();

    /// <summary>The player does not want to see them turn.</summary>
    public bool JumpAnimation
    {
        get => Current.Skips;
        private set => Current.Skips = value;
    }

    // ---- news
    public void HandTurnTableParamCfg(CSNotifyTurnTableParamCfg push)
    {
        Current.Prices.Clear();
        foreach (var price in push.TurnTableParamCfgList.Take((int)push.TurnTableTypeCnt))
            Current.Prices[(int)price.TurnTableType] = price;
        Windows.ReFreshTableCellData();
    }

    public void HandTurnTableCellList(CSNotifyTurnTableCellCfg push)
    {
        Sort(Current.Cells, push.TurnTableCellList.Take((int)push.CellCnt), cell => cell.TurnTableType);
        Windows.ReFreshTableCellData();
    }

    public void HandTurnTableBoxList(CSNotifyTurnTableBoxCfg push)
    {
        Sort(Current.Boxes, push.TurnTableBoxBootyCfgList.Take((int)push.TurnTableBoxBootyCfgCnt), box => box.TurnTableType);
        Windows.ReFreshBoxData();
    }

    static void Sort<T>(Dictionary<int, List<T>> lists, IEnumerable<T> all, Func<T, uint> wheel)
    {
        lists.Clear();
        foreach (var same in all.GroupBy(wheel))
            lists[(int)same.Key] = [.. same];
    }

    public void HandTurnTableData(CSNotifyTurnTableTurnData push)
    {
        JumpAnimation = push.IsJumpAnimation == 1;
        if (push.Total == 1)
            Current.Turns.Clear();
        foreach (var turns in push.TurnTableList.Take((int)push.TurnTableTypeCnt))
            Current.Turns[(int)turns.TurnTableType] = turns;
        Windows.ReFreshTableCellData();
    }

    public void HandTurnTableBoxAwardData(CSNotifyTurnTableAwardData push)
    {
        if (push.Total == 1)
            Current.Taken.Clear();
        foreach (var wheel in push.TurnTableAwardList.Take((int)push.TurnTableTypeCnt))
            Current.Taken[(int)wheel.TurnTableType] =
            [
                .. Current.Taken.GetValueOrDefault((int)wheel.TurnTableType, []).Union(wheel.AwardBoxList.Take((int)wheel.AwardBoxCnt)),
            ];
        Windows.ReFreshBoxData();
    }

    public void HandChargeTurnTableCfg(CSGetNotifyChargeTurnTableCfg push)
    {
        Current.Tiers = push;
        Windows.ReFreshTableCellData();
    }

    public void HandTurnTableBuyDiamond(CSNotifyTurnTableBuyDiamond push)
    {
        Current.Bought = push.ActBuyDiamond;
        Windows.ReFreshTableCellData();
    }

    /// <summary>What was won last comes first.</summary>
    public void UpdataAward(CSTurntableTurnRes reply)
    {
        int type = (int)reply.TurnTableType;
        Current.Won[type] =
        [
            .. reply
                .BootyAwardList.AwardItem.Take(reply.BootyAwardList.AwardItemCnt)
                .Reverse()
                .Concat(Current.Won.GetValueOrDefault(type, []))
                .Take(MostAwards),
        ];
    }

    // ---- one wheel
    public CSTurnTableParamCfgEntry? GetCurTurnTableParamCfg(int type) => Current.Prices.GetValueOrDefault(type);

    public CSTurnTableEntry GetCurTurnTableTurnData(int type) =>
        Current.Turns.GetValueOrDefault(type) ?? new() { TurnTableType = (uint)type };

    public List<CSTurnTableCellEntry>? GetCurTableCellList(int type) => Current.Cells.GetValueOrDefault(type);

    public CSTurnTableCellEntry? GetFinalRewardEntry(int type) => GetCurTableCellList(type)?.Find(cell => cell.IsFinalReward != 0);

    public List<CSTurnTableBoxBootyCfgEntry>? GetCurBoxBootyCfgList(int type) => Current.Boxes.GetValueOrDefault(type);

    public bool GetBoxIsAward(int type, uint id) => Current.Taken.GetValueOrDefault(type)?.Contains(id) == true;

    public List<CSBootyAwardItem>? GetAwardItemsInfo(int type) => Current.Won.GetValueOrDefault(type);

    // ---- red dots: the hub asks every second
    public bool CheckBoxCanGetByType(int type)
    {
        if (
            GetCurTableCellList(type) == null
            || GetCurBoxBootyCfgList(type) is not { } boxes
            || Current.Turns.GetValueOrDefault(type) is not { } turns
        )
            return false;
        foreach (var box in boxes)
            if (box.NeedTurnCnt <= turns.TotalTurnCnt && !GetBoxIsAward(type, box.NeedTurnCnt))
                return true;
        return false;
    }

    public bool CheckBoxCanGet()
    {
        foreach (int type in Current.Prices.Keys)
            if (CheckBoxCanGetByType(type))
                return true;
        return false;
    }

    /// <summary>On the wheel of those who buy diamonds: turns are left.</summary>
    public bool IsFreeTurnWheelbyType(int type)
    {
        if (GetCurTableCellList(type) == null || GetCurTurnTableParamCfg(type) is not { } price)
            return false;
        var turns = Current.Turns.GetValueOrDefault(type);
        return type == Charge
            ? GetCurChargeWheelCount() > (turns?.TotalTurnCnt ?? 0)
            : Game.IsOpen(ActivityType.ACTIVITY_TYPE_TURNTABLE)
                && TimeUtil.GetServerSeconds() - (turns?.LastFreeTime ?? 0) >= price.FreeInterval;
    }

    public bool IsFreeTurnWheel()
    {
        foreach (int type in Current.Prices.Keys)
            if (IsFreeTurnWheelbyType(type))
                return true;
        return false;
    }

    // ---- turns that come with diamonds
    static bool Circles =>
        Current.Tiers is { CircleUnit: not 0, StartCircleBuyDiamondVal: not 0 } tiers && Current.Bought >= tiers.StartCircleBuyDiamondVal;

    /// <summary>The last step reached counts, then one turn for each round sum more.</summary>
    public uint GetCurChargeWheelCount()
    {
        if (Current.Tiers is not { } tiers)
            return 0;
        uint turns = 0;
        for (int i = 0; i < tiers.CfgCnt; i++)
        {
            var tier = tiers.ChargeTurnTableCfgList[i];
            if (tier.BuyDiamondVal <= Current.Bought)
                turns = tier.TurnCnt;
        }
        return Circles ? turns + (Current.Bought - tiers.StartCircleBuyDiamondVal) / tiers.CircleUnit : turns;
    }

    /// <summary>Until the next turn; 0 when no more will come.</summary>
    public uint NeedBuyDiamondVal()
    {
        if (Current.Tiers is not { } tiers)
            return 0;
        if (Circles)
            return tiers.CircleUnit - (Current.Bought - tiers.StartCircleBuyDiamondVal) % tiers.CircleUnit;
        return tiers
                .ChargeTurnTableCfgList.Take((int)tiers.CfgCnt)
                .FirstOrDefault(tier => tier.BuyDiamondVal > Current.Bought)
                ?.BuyDiamondVal - Current.Bought
            ?? 0;
    }
}
