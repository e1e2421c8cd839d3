namespace GameLogic;

/// <summary>Below the tree: lots are drawn, and people come by.</summary>
public sealed partial class QiYuanPageUI : ChildPageBase
{
    const int OrdinaryPlaces = 5;

    /// <summary>How much of the thread burns when the player has come to each lantern.</summary>
    static readonly float[] s_thread = [0, 0, 0.25f, 0.5f, 0.75f, 1];

    static readonly Color s_enough = UICommonCfg.ParseColor("f4ecd8"),
        s_short = UICommonCfg.ParseColor("ff9484");

    QiYuanCollectItem[] m_places = [];
    TianFuInfo? m_shown;

    static TianFuDataMgr Data => TianFuDataMgr.Instance;
    static int Many => ParamConfigMgr.Instance.GetIntParam(FuncIdDef.TianFuMultipCnt);

    protected override void RegisterEvent() =>
        RefreshOn(
            ITianFuUI_Event.UpdateTianFuData,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerDiamondChange
        );

    protected override void OnCreate()
    {
        m_places = [m_place1, m_place2, m_place3, m_place4, m_place5, m_place6, m_place7];
        (m_imgThread.Kind, m_imgThread.Way) = (ImageKind.Filled, FillWay.Right);
    }

    public override void Refresh()
    {
        if (Data.GetCollectData() is not { } at)
            return;
        for (int i = 0; i < m_places.Length; i++)
            m_places[i]
                .Set(
                    i < OrdinaryPlaces ? at.CurQiYuanPos > i : at.CurBDiamondQiYuanPos == i + 1,
                    (i < OrdinaryPlaces ? at.CurQiYuanPos : at.CurBDiamondQiYuanPos) == i + 1
                );
        m_imgThread.Fill = s_thread[Math.Clamp((int)at.CurQiYuanPos, 0, OrdinaryPlaces)];
        m_imgRedThread.Show(at.CurBDiamondQiYuanPos == m_places.Length);
        m_textQuality.Set(
            Data.CurChooseQuality == 0
                ? UiCaptions.Translate("自动提炼：关|Refine at once: none")
                : UiCaptions.Translate("自动提炼：|Refine: ")
                    + Ui.GetText(ID_LABEL_EQUIP_DOWN, UICommonCfg.GetColorName(Data.CurChooseQuality))
        );
        DrawCosts();
        var met = Data.GetRecordBagInfos();
        if (m_shown == null || !met.Contains(m_shown) || met[0] != m_newest)
            m_shown = met.FirstOrDefault();
        m_newest = met.FirstOrDefault();
        m_textNone.Show(met.Count == 0);
        m_rows.Fill(met, (cell, info) =>
        {
            cell.Set(info);
            cell.Click(() =>
            {
                m_shown = info;
                DrawShown();
            });
        });
        DrawShown();
    }

    TianFuInfo? m_newest;

    void DrawShown()
    {
        m_textElemName.Set(m_shown?.Item?.ItemName ?? "");
        if (m_shown != null)
            m_textElemName.SetQuality(m_shown.QiYuanQuality);
        m_textElemLv.Set(m_shown == null ? "" : Ui.GetText(ID_LABEL_WING_SOUL_LV_TIP, m_shown.Level));
        m_textElemDesc.Set(m_shown?.Item?.GoodsConfig?.Desc ?? "");
    }

    void DrawCosts()
    {
        if (Data.GetCollectConfig(lucky: true) is { } high)
        {
            bool paid = PaysWithLots(high);
            m_imgHighLvCost.Set(
                paid
                    ? ItemConfigDataMgr.Instance.GetItemConfig(high.NeedItemID)?.IconName ?? ""
                    : UICommonCfg.GetCurrencyIconName((CurrencyType)high.NeedMoneyType)
            );
            m_textHighLvCost.Set(paid ? $"{Game.Have(high.NeedItemID)}/{high.NeedItemCnt}" : Ui.Number(high.NeedMoneyCnt));
            m_textHighLvCost.Color = paid || Game.Me?.GetMoney((CurrencyType)high.NeedMoneyType) >= high.NeedMoneyCnt ? s_enough : s_short;
        }
        if (Data.GetCollectConfig(lucky: false) is not { } row)
            return;
        string icon = ItemConfigDataMgr.Instance.GetItemConfig(row.NeedItemID)?.IconName ?? "";
        m_imgOneCost.Set(icon);
        m_imgTenCost.Set(icon);
        m_textOneCost.SetNeed(Game.Have(row.NeedItemID), row.NeedItemCnt);
        long draws = Draws(row);
        m_textTen.Set(UiCaptions.Translate($"结缘{draws}次|Draw {draws}"));
        m_textTenCost.SetNeed(Game.Have(row.NeedItemID), row.NeedItemCnt * draws);
        m_dot.Show(Data.CheckQiYuanPageRed());
    }

    static bool PaysWithLots(QiYuanCollectConfig row) => row.NeedItemID != 0 && Game.Have(row.NeedItemID) >= row.NeedItemCnt;

    static void Ask(bool lucky) => TianFuNetMgr.Instance.QiYuanCollectReq(Data.CurChooseQuality != 0, lucky, (uint)Data.CurChooseQuality);

    void OnClickQualityBtn()
    {
        Data.CurChooseQuality = Data.CurChooseQuality >= ColorQuality.COLOR_HONG ? 0 : Data.CurChooseQuality + 1;
        RefreshLater();
    }

    void OnClickOneBtn() => Draw(_ => 1);

    void OnClickTenBtn() => Draw(Draws);

    /// <summary>Many at once: as often as there are lots, and once at least.</summary>
    static long Draws(QiYuanCollectConfig row) => Math.Clamp(Game.Have(row.NeedItemID) / Math.Max(1, row.NeedItemCnt), 1, Many);

    static void Draw(Func<QiYuanCollectConfig, long> draws)
    {
        if (Ui.Refuse(Data.IsBagFull(), ID_LABEL_EQUIP_BAG_FULL) || Data.GetCollectConfig(lucky: false) is not { } row)
            return;
        long times = draws(row);
        Ui.Spend(row.NeedItemID, row.NeedItemCnt * times, 0, 0, () =>
        {
            for (long i = 0; i < times; i++)
                Ask(lucky: false);
        });
    }

    void OnClickHighLvBtn()
    {
        if (Ui.Refuse(Data.IsBagFull(), ID_LABEL_EQUIP_BAG_FULL) || Data.GetCollectConfig(lucky: true) is not { } row)
            return;
        if (PaysWithLots(row))
            Ask(lucky: true);
        else if (!Ui.Lacks((CurrencyType)row.NeedMoneyType, row.NeedMoneyCnt))
            Ui.Confirm(
                Ui.GetText(
                    ID_LABEL_QIYUAN_HIGH_COLLECT_TIP_CONTENT,
                    row.NeedMoneyCnt,
                    UICommonCfg.GetCurrencyIconName((CurrencyType)row.NeedMoneyType, isRichText: true)
                ),
                () => Ask(lucky: true),
                "QiYuanCollectReq"
            );
    }
}

/// <summary>A lantern where somebody may pass; it burns once the player has come that far.</summary>
public sealed partial class QiYuanCollectItem : UIWindowWidget
{
    const uint Waits = 202401,
        Met = 202402;

    bool m_isHere;

    internal void Set(bool lit, bool here)
    {
        m_imgSelect.Show(lit);
        m_imgDefault.Show(!lit);
        m_imgDefault.Gray(!lit);
        SetEffect(m_rectEff, here ? Waits : 0u);
        if (here && !m_isHere)
            SetEffect(m_tfHit, Met);
        m_isHere = here;
    }
}
