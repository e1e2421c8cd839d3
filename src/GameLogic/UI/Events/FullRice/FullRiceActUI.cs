using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Riceball cooks. Whoever sits down three times gets the great bowl.</summary>
public sealed partial class FullRiceActUI() : SceneWindow(Mood.Kitchen)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageFullRiceActBtn", FuncType.FUNC_TYPE_RICE_FULL_ACT, Door.To<FullRiceActUI>())
        {
            News = News.Daily(FuncType.FUNC_TYPE_RICE_FULL_ACT),
            ShowIf = () =>
                Game.IsOpen(ActivityType.ACTIVITY_TYPE_RICE_FULL_ACT)
                || Game.Lingers(ActivityType.ACTIVITY_TYPE_RICE_FULL_ACT) && WelfareDataMgr.Instance.FullRiceActData.CheckGetAwardRed(),
            RedIf = () => WelfareDataMgr.Instance.FullRiceActData.CheckGetAwardRed(),
            Hears = [IFullRiceUI_Event.UpdateActCfg, IFullRiceUI_Event.UpdateActData],
        };

    const ActivityType Type = ActivityType.ACTIVITY_TYPE_RICE_FULL_ACT;
    const uint Riceball = 5833,
        Meals = 3;

    static FullRiceActData Data => WelfareDataMgr.Instance.FullRiceActData;
    static WelfareNetMgr Requests => WelfareNetMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IFullRiceUI_Event.UpdateActCfg, IFullRiceUI_Event.UpdateActData);

    protected override void OnCreate()
    {
        new Who(Riceball).Stand(m_keeper, 122, 126, -205);
        m_textHello.Set(Translate("先吃，吃饱了再说话|Eat first. Talk when you are full"));
        m_textLeftTime.CountDown(Type, TimeLeft.In(ID_LABEL_COMM_ACT_LEFT_TIME, TimeLeft.Chinese));
    }

    public override void Refresh()
    {
        m_textCurDay.Set(Translate($"第 {Data.CurDay}/{Meals} 顿|Meal {Data.CurDay} of {Meals}"));
        m_days.Fill((int)Meals, (column, i) => column.RefreshItem((uint)i + 1));
        m_rows.Fill(Data.RowBoxes, (pot, box) => pot.RefreshItem(box));
        m_textTotalSlotCnt.SetNeed(Data.TotalFinCell, FullRiceActData.AllCells);
        var bowl = Data.GetBigAwardCellCfg();
        m_textBig.Set(
            bowl?.BootyList.AwardItem.FirstOrDefault() is { } award && BootyHelper.GetBaseShowData(award) is { } what
                ? $"{what.ItemName} x{what.Num}"
                : ""
        );
        m_textTotalChargeCnt.Set(
            Data.TotalCharge < bowl?.NeedCharge ? ID_LABEL_FULLRICE_ACT_TOTAL_CHARGE : ID_LABEL_FULLRICE_ACT_TOTAL_CHARGE_ALL,
            Data.TotalCharge,
            bowl?.NeedCharge ?? 0
        );
        m_goReceived.Show(Data.IsGetBigAward);
        m_goBigReady.Show(Data.CheckCanGetBigAward());
        m_goBigAwardRed.Show(Data.CheckCanGetBigAward());
    }

    void OnClickBigAwardBtn()
    {
        if (Data.GetBigAwardCellCfg() is not { } bowl)
            return;
        if (Data.CheckCanGetBigAward())
            Requests.RiceFullActCellReq(bowl.CellID);
        else
            Ui.Open<AwardTipUI>(tip => tip.Init(bowl.BootyList));
    }

    void OnClickRuleBtn() => Ui.ShowRule(ID_LABEL_FULLRICE_ACT_RULT);

    void OnClickChargeBtn() => GameEvent.Get<IShopUI>().ShowQuickBuyUI(true);
}

public sealed partial class FullRiceDayItem : UIWindowWidget
{
    static FullRiceActData Data => WelfareDataMgr.Instance.FullRiceActData;

    internal void RefreshItem(uint day)
    {
        m_textDayNo.Set(
            Translate(
                day switch
                {
                    1 => "早饭|Breakfast",
                    2 => "午饭|Noon",
                    _ => "晚饭|Supper",
                }
            )
        );
        m_cells.Fill(Data.GetDayBaseCfgList(day), (cell, entry) => cell.Init(entry));
        m_slot.Show(Data.GetOneDaySlotTaskCfg(day) != null);
        if (Data.GetOneDaySlotTaskCfg(day) is { } pot)
            m_slot.RefreshItem(pot);
    }
}

/// <summary>A steamer: it opens once enough was topped up at its meal.</summary>
public sealed partial class FullRiceCellItem : UIWindowWidget
{
    static FullRiceActData Data => WelfareDataMgr.Instance.FullRiceActData;

    internal void Init(CSRiceFullBaseCfgEntry entry)
    {
        if (entry.BootyList.AwardItem.FirstOrDefault() is not { } award || BootyHelper.GetBaseShowData(award) is not { } what)
            return;
        bool taken = Data.CheckOneDayCellIsRewarded(entry.Day, entry.CellID),
            ready = Data.CanTake(entry);
        uint charge = Data.DayCharge(entry.Day);
        m_imgItem.Set(what.Icon);
        m_imgItem.Node.Need<Group>().Alpha = taken ? 0.35f : 1;
        m_textNum.SetOrHide(what.Num > 1 && !taken ? ItemCard.Count(what) : null);
        m_goReady.Show(ready);
        m_goRed.Show(ready);
        m_goReceived.Show(taken);
        m_goLock.Show(Data.CurDay < entry.Day);
        m_textProgress.Set($"{Math.Min(charge, entry.NeedCharge)}/{entry.NeedCharge}");
        m_textProgress.SetGood(charge >= entry.NeedCharge);
        Click(() =>
        {
            if (ready)
                WelfareNetMgr.Instance.RiceFullActCellReq(entry.CellID);
            else
                Ui.ShowItem(award);
        });
    }
}

/// <summary>A pot for three steamers in line.</summary>
public sealed partial class FullRiceTaskItem : UIWindowWidget
{
    static FullRiceActData Data => WelfareDataMgr.Instance.FullRiceActData;

    internal void RefreshItem(CSRiceFullCumuCellCfgEntry box)
    {
        bool ready = Data.CanTake(box),
            taken = Data.IsTaken(box);
        m_imgBox.Set(box.BoxIcon);
        m_imgBox.Gray(taken);
        m_goLit.Show(ready);
        m_goRedPoint.Show(ready);
        m_goGetReward.Show(taken);
        m_textProgress.SetNeed(Math.Min(Data.Progress(box), FullRiceActData.InLine), FullRiceActData.InLine);
        Click(() =>
        {
            if (ready)
                WelfareNetMgr.Instance.RiceFullActCumuBoxReq(box.NOID);
            else
                Ui.Open<AwardTipUI>(tip => tip.Init(box.BootyList));
        });
    }
}
