namespace GameLogic;

/// <summary>A body whose veins light up one after the other, and the strokes that open them.</summary>
public sealed partial class JingMaiUI() : SceneWindow(Mood.Meridians, GoldAndDiamonds)
{
    const uint Flow = 202601;

    Image[] m_lines = [];
    JingMaiItem[] m_points = [];

    static JingMaiSys Data => JingMaiSys.Instance;
    static JingMaiCfgMgr Tables => JingMaiCfgMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(
            IJingMaiUI_Event.RefreshJingMaiData,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerCurrencyChange,
            IActorLogicEvent_Event.OnMainPlayerLevelChange
        );

    protected override void OnCreate()
    {
        m_lines = [m_line1, m_line2, m_line3, m_line4, m_line5, m_line6];
        m_points = [m_point1, m_point2, m_point3, m_point4, m_point5, m_point6];
        foreach (var line in m_lines)
            (line.Kind, line.Way) = (ImageKind.Filled, line == m_line1 ? FillWay.Right : FillWay.Up);
        SetEffect(m_tfFlow, Flow);
    }

    public override void Refresh()
    {
        DrawBody();
        DrawCurrent();
    }

    void DrawBody()
    {
        var own = Data.GetJingMaiList();
        var all = Tables.GetJingMaiBaseCfg();
        for (int i = 0; i < m_points.Length; i++)
        {
            m_points[i].Show(i < all.Count);
            if (i < all.Count)
                m_points[i].Set(all[i], own.ElementAtOrDefault(i), isCurrent: i == own.Count - 1);
            m_lines[i].Fill = own.ElementAtOrDefault(i) is not { } vein
                ? 0
                : Ui.Ratio(vein.JingMaiLv, Tables.GetJingMaiMaxLevelCfg(vein.JingMaiID)?.JingMaiLv ?? vein.JingMaiLv);
        }
    }

    void DrawCurrent()
    {
        var cur = Data.GetCurJingMai();
        if (Tables.GetJingMaiLevelCfgById(cur.JingMaiID, cur.JingMaiLv) is not { } row)
            return;
        bool full = row.LvFull == 1;
        m_textName.Set(row.Name);
        DrawTitle(Data.GetCurChengHao());
        m_progress.Show(!full);
        m_progress.SetVale(cur.JingMaiExp, row.FullExp);

        CSJingMaiEntry next = full
            ? new() { JingMaiID = cur.JingMaiID + 1, JingMaiLv = 1 }
            : new()
            {
                JingMaiID = cur.JingMaiID,
                JingMaiLv = cur.JingMaiLv + 1,
                JingMaiExtraLv = cur.JingMaiExtraLv,
            };
        bool any = Tables.GetJingMaiLevelCfgById(next.JingMaiID, next.JingMaiLv) != null;
        m_stats.FillAttrs(Data.GetSumAttr(cur), any ? Data.GetSumAttr(next) : null);

        var (one, many) = (Data.Temper(1), Data.Temper(Data.Strokes));
        m_textFull.SetOrHide(
            !full ? null
            : one.Exists ? UiCaptions.Translate("此脉已通，再推一把就是下一条|Full: one more push opens the next")
            : UiCaptions.Translate("六脉皆通，再无可推|All six veins are open: there is nothing left to push")
        );
        m_goNeed.Show(one.Exists);
        m_textAutoPractive.Set(
            Data.Strokes < JingMaiSys.Many
                ? UiCaptions.Translate("打通此层|To next level")
                : Ui.GetText(ID_LABEL_JINGMAI_MULTIP_CUITI_TIP, JingMaiSys.Many)
        );
        m_textCostName.Set(UICommonCfg.GetCurrencyName(CurrencyType.CURRENCY_MAILUO));
        m_imgCost.Set(UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_MAILUO));
        m_textCostValue.Set(
            Data.CurMaiLuo >= one.Price.Count ? ID_LABEL_JINGMAI_UI_CURRENCY_ENOUGH_TIP : ID_LABEL_JINGMAI_UI_CURRENCY_UNENOUGH_TIP,
            Data.CurMaiLuo,
            one.Price.Count
        );
        m_btnCuiTiOne.Show(one.Exists);
        m_btnCuiTiTen.Show(one.Exists && !full); // the next vein is opened at one go
        m_imgCostOne.Set(UICommonCfg.GetCurrencyIconName(one.Price.Money));
        m_imgCostTen.Set(UICommonCfg.GetCurrencyIconName(one.Price.Money));
        m_textCostOne.Set(one.Price.Sum);
        m_textCostTen.Set(many.Price.Sum);
        m_imgPulseOne.Set(UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_MAILUO));
        m_imgPulseTen.Set(UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_MAILUO));
        m_textPulseOne.Set(one.Price.Count);
        m_textPulseTen.Set(many.Price.Count);
        m_dot.Show(Data.CheckJingMaiIsCanUpMulity());
    }

    void DrawTitle(JingMaiChengHaoConfig? title)
    {
        m_textLevel.Set(title == null ? "" : Ui.Quoted(title.ChengHaoName));
        if (title != null)
            JingMaiScorePage.Paint(m_textLevel, title);
    }

    void OnClickRuleBtn() => GameEvent.Get<IJingMaiUI>().ShowJingMaiRule();

    void OnClickCuiTiOneBtn() => Temper(1);

    void OnClickCuiTiTenBtn() => Temper(Data.Strokes);

    void Temper(uint times)
    {
        var step = Data.Temper(times);
        if (
            Ui.Refuse(
                !step.May,
                ID_LABEL_WUXUE_NEED_ROLE_LV,
                Tables.GetJingMaiLevelCfgById(Data.GetCurJingMai().JingMaiID, Data.GetCurJingMai().JingMaiLv)?.MinPlayerLevel ?? 0
            )
        )
            return;
        Ui.Spend(step.Price.Thing(), step.Price.Count, step.Price.Money, step.Price.Sum, () =>
            JingMaiNetMgr.Instance.SendJingMaiLvUpReq(times, Cheer)
        );
    }

    void Cheer()
    {
        m_points.ElementAtOrDefault(Data.GetJingMaiList().Count - 1)?.Cheer();
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundMeridianUp);
    }
}

/// <summary>A point of the body, as far as its vein has come.</summary>
public sealed partial class JingMaiItem : UIWindowWidget
{
    const uint Hit = 202602;

    internal enum JingMaiState
    {
        eNormol,
        eActived,
        eExtra1,
        eExtra2,
    }

    /// <param name="own">null: it is not reached yet.</param>
    internal void Set(JingMaiBaseConfig vein, CSJingMaiEntry? own, bool isCurrent)
    {
        var state = StateOf(own);
        m_imgState.Set(GetStateImg(state));
        m_textStateName.Set(vein.Name);
        m_textStateName.Color = UICommonCfg.ParseColor(
            state switch
            {
                JingMaiState.eActived => "FFFFFF",
                JingMaiState.eExtra1 => "F89308",
                JingMaiState.eExtra2 => "FF5F45",
                _ => "CFDFD3",
            }
        );
        m_dot.Show(Game.Can(JingMaiSys.Instance.Extra(vein.ID)));
        Selected = isCurrent;
        Click(() => GameEvent.Get<IJingMaiUI>().ShowJingMaiDetail(vein.ID));
    }

    /// <summary>A stroke has landed.</summary>
    internal void Cheer()
    {
        SetEffect(m_tfHit, 0u);
        SetEffect(m_tfHit, Hit);
    }

    static JingMaiState StateOf(CSJingMaiEntry? own)
    {
        if (own == null)
            return JingMaiState.eNormol;
        if (JingMaiCfgMgr.Instance.GetJingMaiExtraLevelCfgById(own.JingMaiID, own.JingMaiExtraLv) is not { } extra)
            return JingMaiState.eActived;
        if (extra.ExtraLvFull == 1)
            return JingMaiState.eExtra2;
        return JingMaiState.eExtra1;
    }

    static string GetStateImg(JingMaiState state) =>
        state switch
        {
            JingMaiState.eActived => "lt_bk_xuewei02",
            JingMaiState.eExtra1 => "lt_bk_xuewei03",
            JingMaiState.eExtra2 => "lt_bk_xuewei04",
            _ => "lt_bk_xuewei",
        };
}
