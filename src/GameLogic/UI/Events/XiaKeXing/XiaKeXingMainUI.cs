namespace GameLogic;

public sealed class XiaKeXingUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IXiaKeXingUI_Event.ShowXiaKeXingMainUI, () => Ui.Open<XiaKeXingMainUI>());
        On(IXiaKeXingUI_Event.ShowBuyXiaKeLingUI, () => Ui.Open<BuyXiaKeLingUI>());
    }
}

/// <summary>Each chapter won lights a little of the road; the nearest stars stand lowest.</summary>
public sealed partial class XiaKeXingMainUI() : SceneWindow(Mood.Sky)
{
    internal static LevelPageButton Entrance =>
        new("MainLvXiaKeXingBtn", FuncType.FUNC_TYPE_XIA_KE_XING, Door.Ask(IXiaKeXingUI_Event.ShowXiaKeXingMainUI))
        {
            ShowIf = () =>
                XiaKeXingDataMgr.Instance.IsXiaKeXingOpen()
                && !WelfareDataMgr.Instance.IsShieldCharge
                && DataCenterSys.Instance.DirMgr.GetWorldInfo(DataCenterSys.Instance.DirMgr.LoginWorldId)?.IsNotCanShowShop != true,
            RedIf = () => XiaKeXingDataMgr.Instance.GetFristCanGet() != -1,
            Hears = [IXiaKeXingLogic_Event.OnXiaKeXingDataChange],
            GoldName = true,
        };

    /// <summary>Rows below the one that matters.</summary>
    const int Below = 3;

    uint m_seen;

    static XiaKeXingDataMgr Data => XiaKeXingDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(IXiaKeXingLogic_Event.OnXiaKeXingDataChange, IShopLogicEvent_Event.OnShopDataChange);

    protected override void OnCreate()
    {
        ShopDataMgr.Instance.UpdateDataFromSrv();
        m_textTimeLeft.CountDownAgain(() => Data.GetEndTime(), TimeLeft.Auto);
    }

    public override void Refresh()
    {
        var data = Data.Data;
        PassBar.Draw(data.Road, data.Level, data.Exp, m_textLevel, m_textProgress, m_imgProgress);
        int last = (int)data.Road.Last;
        m_stars.Fill(data.Road.Levels.Reverse(), (star, level) => star.Set(Data, level));
        uint first = data.FirstToTake is > 0 and var waits ? waits : data.Level;
        if (first != m_seen)
            m_stars.ScrollTo(Math.Max(0, last - (int)first - Below));
        m_seen = first;
        m_btnGetAll.Show(data.FirstToTake > 0);
        m_btnXiaKeLing.Show(!data.IsBuy);
        m_btnHeld.Show(data.IsBuy);
        m_textToken.Set(ID_LABLE_WARTOKEN_BTN_UNLOCK, Ui.PriceText(Data.Goods, 0));
    }

    void OnClickRuleBtn() => Ui.ShowRule(ID_LABEL_XIAKEXING_TIME_RULE);

    void OnClickXiaKeLingBtn() => GameEvent.Get<IXiaKeXingUI>().ShowBuyXiaKeLingUI();

    void OnClickHeldBtn() => GameEvent.Get<IXiaKeXingUI>().ShowBuyXiaKeLingUI();

    void OnClickGetAllBtn() => Data.TakeAll();
}

/// <summary>A star, and what lies on either side of it.</summary>
public sealed partial class StarStep : UIWindowWidget
{
    const float Wide = 92,
        Bend = 0.72f,
        High = 112;

    static float At(uint level) => Wide * MathF.Sin(level * Bend);

    internal void Set(IPass pass, PassLevel level)
    {
        bool lit = level.Level <= pass.Data.Level;
        m_goAt.MoveTo(At(level.Level), 0);
        m_imgStar.Set(lit ? "road-star-lit" : "road-star");
        m_textLevel.Set(level.Level);
        m_free.Set(pass, level.Level, level.Free.AwardItem[0], more: false);
        m_more.Set(pass, level.Level, level.More.AwardItem[0], more: true);
        // towards the star above
        float aside = At(level.Level + 1) - At(level.Level);
        Image[] sparks = [m_imgSpark1, m_imgSpark2, m_imgSpark3];
        for (int i = 0; i < sparks.Length; i++)
        {
            float way = (i + 1.6f) / (sparks.Length + 2.2f);
            sparks[i].Show(level.Level < pass.Data.Road.Last);
            sparks[i].Set(level.Level < pass.Data.Level ? "road-star-lit" : "road-star");
            sparks[i].MoveTo(aside * way, High * way - (46 + 12 * i));
        }
    }
}

/// <summary>What the token grants, and its price.</summary>
public sealed partial class BuyXiaKeLingUI : PanelWindow
{
    static XiaKeXingDataMgr Data => XiaKeXingDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(IXiaKeXingLogic_Event.OnXiaKeXingDataChange, IShopLogicEvent_Event.OnShopDataChange);

    protected override void OnCreate() => ShopDataMgr.Instance.UpdateDataFromSrv();

    public override void Refresh()
    {
        var goods = ShopDataMgr.Instance.GetGoodInfo(Data.Goods);
        m_textDesc.Set(goods?.Desc ?? "");
        m_rows.Fill(XiaKeXingCfgMgr.Instance.GetAllPrivilegeCfgs().OrderBy(row => row.sortId), (row, privilege) =>
            row.Set(privilege.Icon, privilege.Desc)
        );
        m_first.FillAwards(Data.Data.Road.Levels.FirstOrDefault()?.More);
        m_btnBuy.Show(!Data.HaveBuyXiaKeLing() && goods != null);
        m_goHad.Show(Data.HaveBuyXiaKeLing());
        m_textCost.Set(Ui.PriceText(Data.Goods, 0));
    }

    void OnClickBuyBtn() => ShopNetMsgMgr.Instance.ChargeCheckReq(Data.Goods, true);
}
