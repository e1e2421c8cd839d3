using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class SnatchTreasureUIController : UiController
{
    public override void RegUIMessage()
    {
        On(ISnatchTreasureUI_Event.ShowSnatchTreasureUI, func => Ui.Open<SnatchTreasureUI>(w => w.Init(func)));
        On(ISnatchTreasureUI_Event.ShowTreasureResultUI, res => Ui.Open<TreasureResultUI>(w => w.Init(res)));
        On(ISnatchTreasureUI_Event.ShowTreasureRecordUI, () => Ui.Open<TreasureRecordUI>());
    }
}

/// <summary>Somebody shakes an urn as soon as it is full of lots. One can watch it fill, and help.</summary>
public sealed partial class SnatchTreasureUI() : SceneWindow(Mood.Urns, GoldAndDiamonds)
{
    /// <param name="kind">Two entrances share one activity, whose entry names the one that shows.</param>
    internal static LevelPageButton EntranceOf(string name, FuncType func, SnatchTreasureUrn kind) =>
        new(name, func, Door.Ask(ISnatchTreasureUI_Event.ShowSnatchTreasureUI, func))
        {
            ShowIf = () =>
                ActivityDataMgr.Instance.GetDelayActivityEntry((int)Type)?.ActivityTypeParam == (int)kind
                || Game.IsOpen(Type) && ActivityDataMgr.Instance.GetActivityEntry(Type)?.ActivityTypeParam == (int)kind,
            RedIf = () => SnatchTreasureDataMgr.Instance.CheckCanOperate(),
            Hears = [ISnatchTreasureUI_Event.OnSnatchTreasureDataChange],
            Chimes = true,
        };

    const ActivityType Type = ActivityType.ACTIVITY_TYPE_SNATCH_TREASURE;
    static readonly Who s_keeper = new(5843);

    FuncType m_funcType = FuncType.FUNC_CHAREG_SNATCH_TREASURE;
    uint m_chosen;

    static SnatchTreasureDataMgr Data => SnatchTreasureDataMgr.Instance;
    static SnatchTreasureNetMgr Requests => SnatchTreasureNetMgr.Instance;

    /// <summary>While it is looked at, the other urn may take its place.</summary>
    bool IsCharge =>
        ActivityDataMgr.Instance.GetActivityEntry(Type) is { } run
            ? run.ActivityTypeParam == (int)SnatchTreasureUrn.Jade
            : m_funcType == FuncType.FUNC_CHAREG_SNATCH_TREASURE;

    protected override void RegisterEvent()
    {
        RefreshOn(
            ISnatchTreasureUI_Event.OnSnatchTreasureDataChange,
            IActorLogicEvent_Event.OnMainPlayerCurrencyChange,
            IShopLogicEvent_Event.OnShopDataChange
        );
        On(ISnatchTreasureUI_Event.ShowTreasureResultUI, _ =>
            Tween.Run(m_imgUrn.Node, 0.6f, t => m_imgUrn.Node.LocalEuler = new(0, 0, 6 * (1 - t) * MathF.Sin(t * 30))).Real()
        );
    }

    internal void Init(FuncType funcType)
    {
        m_funcType = funcType;
        RefreshLater();
    }

    /// <summary>Others have put in lots meanwhile.</summary>
    protected override void OnFirstVisible() => Requests.DuoBaoActDataReq();

    protected override void OnCreate()
    {
        ShopDataMgr.Instance.UpdateDataFromSrv(); // it knows what a sum is in vouchers
        SetEffect(m_tfRays, Mood.Rays);
        s_keeper.Stand(m_keeper, 122, 112, Who.ToTheRight);
        m_rules.Set(
            new("quest", Translate("规则|Rules"), () =>
                Ui.ShowRule(IsCharge ? ID_LABEL_SNATCH_TREASURE_CONSUM_RULE : ID_LABEL_SNATCH_TREASURE_CHARGE_RULE)
            )
        );
        m_records.Set(new("scroll", Translate("瓮簿|Records"), () =>
            {
                Requests.DuoBaoActRecordReq();
                Requests.DuoBaoActPlayerRecordReq();
            }));
        m_shop.Set(Way.To(ExchangeShopType.EXCHANGE_SHOP_SNATCH_TREASURE, "item_240262"));
        m_textSay.Set(Translate("满了我就摇。没满，谁说都不摇。|I shake it when it is full. Not before, whoever asks."));
        m_textTime.CountDownToClosing(Type);
    }

    public override void Refresh()
    {
        SetTitle(Translate(IsCharge ? "青瓮|The Jade Urn" : "紫瓮|The Violet Urn"));
        m_imgUrn.Set(IsCharge ? "great-urn" : "great-urn-violet");
        var cells = Data.GetCurCellDataEntries().ToList();
        if (Data.GetCurCellDataEntry(m_chosen) == null)
            m_chosen = cells.FirstOrDefault()?.CellID ?? 0;
        m_urns.Fill(cells, (cell, entry) => cell.Set(entry, entry.CellID == m_chosen, () =>
            {
                m_chosen = entry.CellID;
                RefreshLater();
            }));
        var me = Game.Me!;
        m_textHave.Set(me.DuoBaoTicket);
        m_textCoins.Set(me.DuoBaoPoint);
        string price = Ui.SumText((int)Data.m_chargeToTicket);
        m_textTips.Set(
            IsCharge
                ? Ui.GetText(ID_LABEL_SNATCH_TREASURE_CHARGE_TIPS, price)
                : Ui.GetText(ID_LABEL_SNATCH_TREASURE_CONSUM_TIPS, Data.m_consumToTicket)
        );
        uint waiting = Data.GetSnatchTreasureToFetchTicket();
        m_textGet.Set(waiting > 0 ? Translate($"领签 {waiting}|Fetch {waiting} lots") : Translate("得签|Get lots"));
        m_dot.Show(waiting > 0);
        if (
            Data.GetCurCellDataEntry(m_chosen) is { } chosen
            && Data.GetActCfgEntry(m_chosen) is { BootyList.AwardItem: [var award, ..] } prize
        )
            Draw(chosen, prize, award);
    }

    void Draw(CSDuoBaoActCellDataEntry round, CSDuoBaoActCfgEntry prize, CSBootyAwardItem award)
    {
        var shown = BootyHelper.GetBaseShowData(award)!;
        m_prize.Set(shown);
        m_prize.Click(() => Ui.ShowItem(award));
        m_textPrize.Set($"{shown.ItemName} x{ItemCard.Count(shown)}");
        var (now, left) = Data.RoundOf(round.CellID, round.CurrRound);
        m_textRemainRound.Set(ID_LABEL_SNATCH_TREASURE_CUR_ROUND, now, left);
        m_textNext.SetOrHide(
            Data.NextAfter(round.CellID) is { } after && BootyHelper.GetBaseShowData(after) is { } next
                ? Translate($"下一件：{next.ItemName} x{ItemCard.Count(next)}|Next: {next.ItemName} x{ItemCard.Count(next)}")
                : null
        );
        m_slider.SetVale(round.TicketNum, prize.TotalTicketNum);
        m_textHasBuyNum.Set(
            Translate(
                $"你投了 {round.PlayerTicketNum} 支，最多 {prize.MaxTicketNum}|Yours: {round.PlayerTicketNum} of at most {prize.MaxTicketNum}"
            )
        );
        bool waits = round.NextRoundTime > TimeUtil.GetServerSeconds();
        m_goOpen.Show(!waits);
        m_goWaits.Show(waits);
        string winner = Ui.SafeName(TextConfigMgr.Instance.SetPlayerNameFormat(round.RoleName, (uint)round.WorldID));
        m_textWinner.Set(Translate($"{winner} 抽中了|It went to {winner}"));
        m_textNextRound.CountDown(
            waits ? round.NextRoundTime : null,
            TimeLeft.In(ID_LABEL_SNATCH_TREASURE_NEXT_ROUND_TIME, TimeLeft.Auto),
            Requests.DuoBaoActDataReq
        );
        var (least, most) = Limits(round, prize);
        m_count.Set(least, most, m_count.Value);
    }

    /// <summary>What the player may put in now, and has; the least even if he has nothing.</summary>
    static (int Least, int Most) Limits(CSDuoBaoActCellDataEntry round, CSDuoBaoActCfgEntry prize)
    {
        long least = round.PlayerTicketNum >= prize.MinTicketNum ? 1 : prize.MinTicketNum;
        long most = Math.Min((long)prize.MaxTicketNum - round.PlayerTicketNum, (long)prize.TotalTicketNum - round.TicketNum);
        return ((int)least, (int)Math.Max(least, Math.Min(most, Game.Me!.DuoBaoTicket)));
    }

    void OnClickEnterBtn()
    {
        if (Data.GetCurCellDataEntry(m_chosen) is not { } round || Data.GetActCfgEntry(m_chosen) is not { } prize)
            return;
        if (
            Ui.Refuse(
                round.PlayerTicketNum >= prize.MaxTicketNum || round.TicketNum >= prize.TotalTicketNum,
                ID_LABEL_SNATCH_TREASURE_MAX_BUY_NUM
            )
        )
            return;
        if (!Ui.Lacks(CurrencyType.CURRENCY_DUOBAO_TICKET, m_count.Value))
            Requests.DuoBaoActInputReq(m_chosen, (uint)m_count.Value);
    }

    /// <summary>Without lots that wait it leads to where they come from.</summary>
    void OnClickGetBtn()
    {
        if (Data.CheckCanOperate())
            Requests.DuoBaoActFetchTicketReq();
        else if (IsCharge)
            GameEvent.Get<IShopUI>().ShowQuickBuyUI(true);
        else
            GameEvent.Get<IShopUI>().ShowShopUI();
    }
}

public sealed partial class UrnCell : UIWindowWidget
{
    internal void Set(CSDuoBaoActCellDataEntry round, bool chosen, Action choose)
    {
        Selected = chosen;
        if (SnatchTreasureDataMgr.Instance.GetActCfgEntry(round.CellID) is not { BootyList.AwardItem: [var award, ..] } prize)
            return;
        m_prize.Set(BootyHelper.GetBaseShowData(award)!);
        m_imgFill.Fill = Ui.Ratio(round.TicketNum, prize.TotalTicketNum);
        m_goMine.Show(round.PlayerTicketNum > 0);
        Root.Need<Group>().Alpha = round.AwardTime == 0 ? 1 : 0.5f; // drawn: it waits for its next round
        Click(choose);
    }
}

/// <summary>The numbers of lots that have just gone in, or of an older round.</summary>
public sealed partial class TreasureResultUI() : StallWindow(Mood.Urns)
{
    public void Init(CSDuoBaoActInputRes res)
    {
        m_textGetScore.Set(ID_LABEL_SNATCH_TREASURE_GET_SCORE, res.DuoBaoPoint);
        Fill(res.RandNumList.Take((int)res.RandNumCnt), 0);
    }

    public void Init(CsDuoBaoPlayerRecordEntry entry)
    {
        m_textGetScore.Set(
            entry.IsAward == 0
                ? Translate("还没开瓮|Not drawn yet")
                : Translate($"抽出了 {entry.AwardNum} 号|Number {entry.AwardNum} was drawn")
        );
        Fill(entry.RandNumList.Take((int)entry.RandNumCnt), entry.AwardNum);
    }

    void Fill(IEnumerable<int> numbers, uint drawn) => m_numbers.Fill(numbers.Order(), (cell, number) =>
        {
            cell.m_textNum.Set(number);
            cell.m_textWon.Set(number);
            cell.Selected = number == drawn;
        });
}

public sealed partial class UrnNumber : UIWindowWidget;

/// <summary>The player's lots, and all winners.</summary>
public sealed partial class TreasureRecordUI() : StallWindow(Mood.Urns)
{
    bool m_others;

    static SnatchTreasureDataMgr Data => SnatchTreasureDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(ISnatchTreasureUI_Event.OnSnatchTreasureDataChange);

    protected override void OnCreate() =>
        m_tabs.SetTabs([Ui.GetText(ID_LABEL_SNATCH_TREASURE_MY_TREASURE), Translate("所有人|Everybody")], tab =>
        {
            m_others = tab == 1;
            RefreshLater();
        });

    public override void Refresh()
    {
        if (m_others)
            m_rows.Fill(Data.GetSvrRecordEntries(), (row, record) => row.Set(record));
        else
            m_rows.Fill(Data.GetPlayerRecordEntries(), (row, record) => row.Set(record));
        m_textNone.Show(m_rows.Count == 0);
        m_textNone.Set(
            m_others ? Translate("还没有开过瓮|No urn has been drawn yet") : Translate("你还没投过签|You have put in no lots yet")
        );
    }
}

public sealed partial class UrnRecord : UIWindowWidget
{
    CsDuoBaoPlayerRecordEntry m_record = new();

    void OnClickMyNumBtn() => Ui.Open<TreasureResultUI>(w => w.Init(m_record));

    internal void Set(CsDuoBaoPlayerRecordEntry record)
    {
        Draw(record.CellID, record.Round);
        Selected = record.IsPlayerAward != 0;
        uint all = SnatchTreasureDataMgr.Instance.GetActCfgEntry(record.CellID)?.TotalTicketNum ?? 1;
        m_textRoundNum.Set(
            record.IsPlayerAward != 0 ? Ui.GetText(ID_LABEL_SNATCH_TREASURE_GET_AWARD)
            : record.IsAward != 0 ? Ui.GetText(ID_LABEL_SNATCH_TREASURE_HAS_OPEN_AWARD)
            : Ui.GetText(ID_LABEL_SNATCH_TREASURE_SLIDER, record.TotalTicketNum, all)
        );
        m_btnMyNum.Show(true);
        m_record = record;
        m_textPrizeNum.Show(false);
    }

    internal void Set(CsDuoBaoRecordEntry record)
    {
        Draw(record.CellID, record.Round);
        Selected = record.AwardRoleID == Game.Me?.roleid;
        m_textRoundNum.Set(Ui.SafeName(TextConfigMgr.Instance.SetPlayerNameFormat(record.AwardRoleName, (uint)record.AwardWorldID)));
        m_btnMyNum.Show(false);
        m_textPrizeNum.Show(true);
        m_textPrizeNum.Set(record.AwardNum);
    }

    void Draw(uint cell, uint round)
    {
        var (now, left) = SnatchTreasureDataMgr.Instance.RoundOf(cell, round);
        m_textRound.Set(ID_LABEL_SNATCH_TREASURE_CUR_ROUND, now, left);
        if (SnatchTreasureDataMgr.Instance.GetActCfgEntry(cell) is not { BootyList.AwardItem: [var award, ..] })
            return;
        m_prize.Set(BootyHelper.GetBaseShowData(award)!);
        m_prize.Click(() => Ui.ShowItem(award));
    }
}
