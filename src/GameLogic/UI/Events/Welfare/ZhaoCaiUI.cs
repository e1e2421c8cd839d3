using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Whatever is put before the cat comes back as more. Larger sums ask for a top-up first.</summary>
public sealed partial class ZhaoCaiUI() : SceneWindow(Mood.Tavern, GoldAndDiamonds)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageZhaoCaiBtn", FuncType.FUNC_TYPE_ZHAOCAIMAO, Door.Ask(IWelfareUI_Event.ShowZhaoCaiUI, true))
        {
            News = News.InRun(ActivityType.ACTIVITY_TYPE_ZHAOCAI),
            ShowIf = () => Game.IsOpen(ActivityType.ACTIVITY_TYPE_ZHAOCAI),
            Hears = [IWelfareUI_Event.RefreshZhaoCaiMaoData],
            Chimes = true,
        };

    const int Tall = 210,
        Foot = 200;

    static ZhaoCaiActDataMgr Data => ZhaoCaiActDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(
            IWelfareUI_Event.RefreshZhaoCaiMaoData,
            IWelfareUI_Event.RefreshZhaoCaiRecord,
            IActorLogicEvent_Event.OnMainPlayerCurrencyChange
        );

    protected override void OnCreate()
    {
        new Who(7021).Stand(m_cat, Tall, Foot, -180);
        m_textTime.CountDown(Game.ActivityEnd(ActivityType.ACTIVITY_TYPE_ZHAOCAI), TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Auto));
        ShopDataMgr.Instance.UpdateDataFromSrv(); // it knows what a sum is in vouchers
    }

    public override void Refresh()
    {
        if (Data.CurActData is not { } data)
            return;
        bool over = data.IsAllDangWeiFinished == 1;
        m_stakes.Fill(Data.CurActCfg, (plate, stake, i) =>
        {
            plate.Selected = !over && i == data.DangWeiFinished;
            plate.m_textSum.Set(stake.MoneyCnt);
            plate.m_textSumLit.Set(stake.MoneyCnt);
            plate.m_goDone.Show(i < data.DangWeiFinished);
        });
        m_textRange.Set(
            over
                ? Translate("猫吃饱了，下回再来|The cat is full. Come again next time")
                : $"{Ui.Number(data.MoneyCnt)}  →  {Ui.Number(Times(data.MoneyCnt, data.MinReturnMultiple))} ~ {Ui.Number(Times(data.MoneyCnt, data.MaxReturnMultiple))}"
        );
        m_textNeed.Set(
            over || data.RequiredChargeMoney == 0 ? ""
            : Data.IsUnlocked ? Translate("这一份，猫已经点头了|The cat has nodded to this one")
            : Translate(
                $"这几天再充{Ui.SumText((int)(data.RequiredChargeMoney - data.CumuMoneyNum))}，猫才点头|"
                    + $"Top up {Ui.SumText((int)(data.RequiredChargeMoney - data.CumuMoneyNum))} more, and the cat nods"
            )
        );
        m_btnBuy.Show(!over);
        m_btnBuy.SetQuiet(!Data.IsUnlocked);
        m_goOver.Show(over);
        m_imgCost.Show(Data.IsUnlocked);
        m_imgCost.Set(UICommonCfg.GetCurrencyIconName((CurrencyType)data.MoneyType));
        m_textCost.Set(Data.IsUnlocked ? Ui.GetText(ID_LABEL_ZHAOCAI_BTN_COST, data.MoneyCnt) : Ui.GetText(ID_LABEL_SECOND_CHARGE_BTN));
        m_dot.Show(Data.isNeedRedPoint());
        m_records.Fill(Data.CurActRecordList, (line, record) =>
        {
            string icon = UICommonCfg.GetCurrencyIconName((CurrencyType)record.MoneyType, isRichText: true);
            line.m_richTextContent.Set(
                ID_LABEL_ZHAOCAI_RECORD_TIP,
                Ui.SafeName(record.RoleName),
                record.MoneyCnt,
                icon,
                Times(record.MoneyCnt, record.ReturnMultiple),
                icon
            );
        });
    }

    static long Times(uint sum, float multiple) => (long)MathF.Round(sum * multiple);

    void OnClickChanceBtn() => Ui.Open<ZhaoCaiChanceUI>();

    void OnClickBuyBtn()
    {
        if (
            Ui.Refuse(!Game.IsOpen(ActivityType.ACTIVITY_TYPE_ZHAOCAI), ID_LABEL_WELFARE_ACTIVE_TIME_END) || Data.CurActData is not { } data
        )
            return;
        if (!Data.IsUnlocked)
            GameEvent.Get<IShopUI>().ShowQuickBuyUI(true);
        else if (!Ui.Lacks((CurrencyType)data.MoneyType, data.MoneyCnt))
            ZhaoCaiActNetMgr.Instance.ReqZhaoCaiActInput(Won);
    }

    void Won(CurrencyType money, uint count)
    {
        SetEffect(m_tfCheer, 0u);
        SetEffect(m_tfCheer, CommonEffectID.EffectLevelUp2);
        if (ItemConfigMgr.Instance.GetCurrencyTypeCfg(money) is { } row)
            Ui.ShowAwards(
                new() { AwardItemCnt = 1, AwardItem = [new() { AwardItemType = (int)row.BootyType, AwardItemCnt = (int)count }] }
            );
    }
}

/// <summary>How many times a stake comes back, and how often.</summary>
public sealed partial class ZhaoCaiChanceUI : PanelWindow
{
    /// <summary>Stakes with the same chances share a tab; where all do, there is none.</summary>
    readonly List<List<CSZhaoCaiActDangWeiCfg>> m_kinds =
    [
        .. ZhaoCaiActDataMgr
            .Instance.CurActCfg.GroupBy(stake =>
                string.Join(' ', stake.RatioCfgList.Select(chance => $"{chance.ReturnMultiple} {chance.ShowRate}"))
            )
            .Select(same => same.ToList()),
    ];

    protected override void OnCreate()
    {
        m_tabs.SetTabs([.. m_kinds.Select(same => string.Join(' ', same.Select(stake => stake.MoneyCnt)))], _ => RefreshLater());
        m_tabs.Root.Show(m_kinds.Count > 1);
    }

    public override void Refresh() => m_chances.Fill(m_kinds.ElementAtOrDefault(m_tabs.Chosen)?[0].RatioCfgList, (row, chance) =>
        {
            row.m_textName.Set(
                ID_LABEL_ZHAOCAI_FANLI,
                chance.ReturnMultiple.ToString("0.0", System.Globalization.CultureInfo.InvariantCulture)
            );
            row.m_textValue.Set(chance.ShowRate);
        });
}
