using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>A light runs round the drawers of a cabinet and pulls one open; the best prize lies behind the door in their middle.</summary>
public sealed partial class XianJunBaoKuUI() : SceneWindow(Mood.Vault, GoldAndDiamonds)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageXianJunBaoKuBtn", FuncType.FUNC_TYPE_XIANJUNBAOKU, Door.To<XianJunBaoKuUI>())
        {
            ShowIf = () => Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_XIANJUN_ACT),
            RedIf = () => XianJunBaoKuDataMgr.Instance.IsFreeTurn() || XianJunBaoKuDataMgr.Instance.HasCumuAwardCanTake(),
            Hears = [IWelfareUI_Event.OnXianJunBaoKuActDataChange],
            Chimes = true,
        };

    const ActivityType Type = ActivityType.ACTIVITY_TYPE_XIANJUN_ACT;
    const int Side = 4,
        Laps = 3;
    const float Apart = 135,
        Open = 0.7f,
        NextNews = 4;

    bool m_asks;

    static XianJunBaoKuDataMgr Data => XianJunBaoKuDataMgr.Instance;
    static XianJunBaoKuNetMgr Requests => XianJunBaoKuNetMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(
            IWelfareUI_Event.OnXianJunBaoKuActDataChange,
            IWelfareUI_Event.OnXianJunBaoKuActCfgChange,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerCurrencyChange
        );
        On(IWelfareUI_Event.OnXianJunBaoKuTurnResult, Turn);
        On(IWelfareUI_Event.ShowXianJunBaoKuRuleUI, () => Ui.Open<XianJunBaoKuRuleUI>());
    }

    protected override void OnCreate()
    {
        SetEffect(m_tfGlow, Mood.Rays);
        m_foot.Remember(Type);
        m_rules.Set(new("quest", Translate("规则|Rules"), () => GameEvent.Get<IWelfareUI>().ShowXianJunBaoKuRuleUI()));
        m_shop.Set(Way.To(ExchangeShopType.EXCHANGE_SHOP_XIANJUN_ACT, "item_240402"));
    }

    protected override void OnFirstVisible() => RunSteps(TellNews());

    /// <summary>Who has won something great, one after the other.</summary>
    IEnumerable<float> TellNews()
    {
        for (int i = 0; ; i++)
        {
            var won = Data.GetRecordList().Where(record => record.Name != "" && record.AwardList.AwardItemCnt > 0).ToList();
            m_textRecord.Set(
                won.Count == 0
                    ? Translate("抽屉都关着|All drawers are closed")
                    : Ui.GetText(
                        ID_LABEL_XIANJUNBAOKU_BIG_AWARD_RECORD_TEXT,
                        Ui.SafeName(won[i % won.Count].Name),
                        BootyHelper.GetBaseShowData(won[i % won.Count].AwardList.AwardItem[0])!.ItemName
                    )
            );
            yield return NextNews;
        }
    }

    public override void Refresh()
    {
        if (Data.Cells.Count == 0)
            return;
        m_drawers.Fill(Data.Cells, (drawer, cell, i) =>
        {
            var (x, y) = PlaceOf(i);
            drawer.Root.MoveTo(x * Apart, y * Apart);
            drawer.Set(cell);
        });
        if (Data.Cells.FirstOrDefault(cell => cell.CellType == (uint)PrizeGrade.Best)?.BootyList.AwardItem is [var grand, ..])
        {
            var shown = BootyHelper.GetBaseShowData(grand)!;
            m_imgGrand.Set(shown.Icon);
            m_imgGrand.Click(() => Ui.ShowItem(grand));
            m_foot.Promise(
                Translate(
                    $"再拉{Data.GuaranteedCnt - Data.XianYunValue}次，必得{shown.ItemName}|"
                        + $"The {shown.ItemName} comes within {Data.GuaranteedCnt - Data.XianYunValue} draws"
                )
            );
        }
        m_textXianYunValue.Set($"{Ui.GetText(ID_LABEL_XIANJUNBAOKU_XIANYUN_TEXT)} {Data.XianYunValue}");
        m_imgJewel.Fill = Ui.Ratio(Data.XianYunValue, Data.GuaranteedCnt);
        m_textCumuTip.Set(ID_LABEL_XIANJUNBAOKU_WEEK_CUMU_TEXT, Data.TotalTurnCnt);
        m_textTime.CountDown(Data.NextWeekTime, TimeLeft.In(ID_LABEL_XIANJUNBAOKU_CUMU_CLEAR_TIME_TEXT, TimeLeft.Chinese));
        m_steps.Set(
            [
                .. Data.Boxes.Select(box => new StepBox(
                    box.CumuCnt,
                    box.BootyList,
                    Data.CheckCumuAwardIsTake(box.CumuCnt),
                    () => Requests.ReqGetXianJunActBoxAward(box.CumuCnt),
                    box.Icon
                )),
            ],
            Data.TotalTurnCnt
        );
        long free = Data.LastFreeTime + (long)Data.FreeInterval;
        m_foot.Set(
            new(Data.CostItemId, Data.CostMoneyType, Data.OneCostMoneyCnt, Data.MultipCostMoneyCnt, Data.MultipTurnCnt),
            "拉{0}次|Draw x{0}",
            free < Game.ActivityEnd(Type) ? free : null,
            Ask
        );
    }

    /// <summary>From the middle of the cabinet, clockwise from the upper left.</summary>
    static (float X, float Y) PlaceOf(int i)
    {
        const float half = (Side - 1) / 2f;
        int side = i / (Side - 1) % Side,
            at = i % (Side - 1);
        return side switch
        {
            0 => (at - half, half),
            1 => (half, half - at),
            2 => (half - at, -half),
            _ => (-half, at - half),
        };
    }

    /// <summary>After a free draw the next one, which costs diamonds, asks first; once a day is enough.</summary>
    void Ask(uint draws)
    {
        if (Ui.Refuse(!Game.IsOpen(Type), ID_LABEL_WELFARE_ACTIVE_TIME_END))
            return;
        var all = ClientSaveData.Instance.GetSaveData<ActivitySaveData>();
        var saved = all[Type.ToString()];
        int now = (int)TimeUtil.GetServerSeconds();
        bool free = draws == 1 && Data.IsFreeTurn();
        if (free)
            m_asks = !TimeUtil.IsToday(saved.ShowTipTime);
        if (!m_asks || draws != 1 || free || Game.Have(Data.CostItemId) > 0)
            Requests.ReqXianJunActTurn(draws);
        else
            Ui.Confirm(Translate($"花{Data.OneCostMoneyCnt}钻石再拉一次？|Draw once more for {Data.OneCostMoneyCnt} diamonds?"), () =>
            {
                (saved.ShowTipTime, m_asks) = (now, false);
                all.Save();
                Requests.ReqXianJunActTurn(draws);
            });
    }

    void Turn(CSXianJunActTurnRes res)
    {
        uint[] hits = [.. res.HitCellList.HitCellID.Take((int)res.HitCellList.HitCellCnt)];
        int first = Math.Max(0, Data.Cells.ToList().FindIndex(cell => cell.CellID == hits.FirstOrDefault()));
        m_foot.Play(Search(first, hits), () =>
        {
            foreach (var drawer in m_drawers)
                drawer.Close();
            m_foot.ShowPrizes(res.BootyAwardList, (uint)hits.Length);
        });
    }

    IEnumerable<float> Search(int first, uint[] hits)
    {
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundZhuangPan);
        foreach (float wait in Wheel.Turn(m_drawers.Count, Laps, first, i => m_drawers.Chosen = i))
            yield return wait;
        foreach (var drawer in m_drawers)
            if (hits.Contains(drawer.Id))
                drawer.PullOut();
        yield return Open;
    }
}

public sealed partial class VaultDrawer : UIWindowWidget
{
    const float Pulled = 1.12f;

    public uint Id { get; private set; }

    internal void Set(CSXianJunActCfgEntry cell)
    {
        Id = cell.CellID;
        if (cell.BootyList.AwardItem is not [var award, ..])
            return;
        var shown = BootyHelper.GetBaseShowData(award)!;
        m_imgIcon.Set(shown.Icon);
        m_textNum.SetOrHide(shown.Num > 1 ? ItemCard.Count(shown) : null);
        Click(() => Ui.ShowItem(award));
    }

    internal void PullOut()
    {
        m_imgDrawer.Set("vault-drawer-open");
        Tween.Run(Root, 0.2f, t => Root.LocalScale = new(float.Lerp(1, Pulled, t), float.Lerp(1, Pulled, t), 1)).Real();
    }

    internal void Close()
    {
        m_imgDrawer.Set("vault-drawer");
        Root.LocalScale = Vector3.One;
        Selected = false;
    }
}

/// <summary>What lies in the drawers, told by whoever counts them.</summary>
public sealed class XianJunBaoKuRuleUI() : ChancesWindow(Mood.Vault, new(5843))
{
    protected override void OnCreate()
    {
        Say(Translate("里面有什么，我背得出来。|I know by heart what is in there."));
        Draw(XianJunBaoKuDataMgr.Instance.Cells.Select(cell => (cell.BootyList, cell.ShowRate)));
        Tell(("", Ui.GetText(ID_LABEL_XIANJUNBAOKU_UI_HELP_CONTENT)));
    }
}
