namespace GameLogic;

/// <summary>One favour, what it gives now and after the next level, and what can be done with it.</summary>
public sealed partial class TianFuTipsUI : PanelWindow
{
    const string RefineOnce = "QiYuanTiLian";

    uint m_gid;

    static TianFuDataMgr Data => TianFuDataMgr.Instance;
    static TianFuNetMgr Requests => TianFuNetMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            ITianFuUI_Event.UpdateTianFuData,
            IActorLogicEvent_Event.OnMainPlayerQiYuanZhenQiChange,
            IActorLogicEvent_Event.OnMainPlayerQiHunZhenQiChange
        );

    public void Init(TianFuInfo info)
    {
        m_gid = info.TianFuGID;
        RefreshLater();
    }

    public override void Refresh()
    {
        if (Data.GetTianFuInfo(m_gid) is not { } info)
            return;
        bool hangs = info.EquipPos != 0;
        SetTitle(info.Item?.ItemName ?? "");
        m_cell.Set(info);
        m_textType.Set(ID_LABEL_EQUIP_PRO_TYPE, TianFuInfo.GetTianFuTypeName(info.DataType));
        m_textLevel.Set(Ui.GetText(ID_LABEL_TIANFU_LEVEL) + info.Level);
        m_textFight.Set(Ui.GetText(ID_LABEL_TIANFU_FIGHT) + (int)info.GetFight);
        m_textDes.Set(info.Item?.GoodsConfig?.Desc ?? "");
        m_attrs.FillAttrs(info.GetAttrs(info.Level), info.LevelUp.Exists ? info.GetAttrs(info.Level + 1) : null);
        m_textMost.SetOrHide(
            info.IsSoul || !info.LevelUp.Exists
                ? null
                : UiCaptions.Translate($"{info.MaxLv}级时：|At level {info.MaxLv}: ") + Ui.AttrWords(info.GetAttrs(info.MaxLv))
        );
        m_textNext.SetOrHide(
            hangs || !info.LevelUp.Exists
                ? null
                : UiCaptions.Translate("升到下一级要 |The next level takes ")
                    + $"{info.GetUpLevelNeedNum} {UICommonCfg.GetCurrencyName(info.GetCurrencyType)}"
        );
        m_adds.Fill(info.QiHunEntry is { } soul ? soul.AddQiYuanAttrList.Take(soul.AddQiYuanAttrCnt) : [], (row, add) =>
        {
            row.m_textDes.Set(ID_LABEL_TIANFU_PRO_UP, TianFuInfo.GetQiYuanName(add.QiYuanType), Math.Round(add.AddAttrRate * 100));
            row.m_textDes.SetQuality((ColorQuality)add.Quality);
        });
        bool ends = hangs && !info.LevelUp.Exists;
        m_textName.Set(
            ends ? Ui.GetText(ID_LABEL_TIANFU_MAX_LIMIT_LV)
            : hangs ? UiCaptions.Translate("升级需要|The next level takes")
            : Ui.GetText(ID_LABEL_TIANFU_TILIAN_GET)
        );
        m_imgIcon.Show(!ends);
        m_imgIcon.Set(UICommonCfg.GetCurrencyIconName(info.GetCurrencyType));
        m_textValue.Show(!ends);
        if (hangs)
            m_textValue.SetNeed(Game.Me?.GetMoney(info.GetCurrencyType) ?? 0, info.GetUpLevelNeedNum);
        else
            m_textValue.Set(info.GetTiLianGetNum);
        m_btnTiLian.Show(!hangs);
        m_btnWear.Show(!hangs);
        m_btnUnWear.Show(hangs);
        m_btnLevelUp.Show(hangs && info.LevelUp.Exists);
    }

    void OnClickWearBtn()
    {
        if (Data.GetTianFuInfo(m_gid) is not { } info)
            return;
        if (info.IsSoul)
            Requests.WearQiHunReq(1, m_gid);
        else if (
            !Ui.Refuse(Data.GetRemainPosList().Count == 0, ID_LABEL_TIANFU_MAX_POS)
            && !Ui.Refuse(info.IsMaxEquipNum, ID_LABEL_TIANFU_MAX_NUM)
        )
            Requests.WearQiYuanReq(Data.GetRemainPosList()[0], m_gid);
        Dismiss();
    }

    void OnClickTiLianBtn()
    {
        if (Data.GetTianFuInfo(m_gid) is not { } info)
            return;
        Ui.Confirm(
            Ui.GetText(ID_LABEL_TIANFU_SURE_TILIAN, info.Item?.ItemName ?? ""),
            () =>
            {
                if (info.IsSoul)
                    Requests.QiHunTiLianReq([info.TianFuGID]);
                else
                    Requests.QiYuanTiLianReq([info.TianFuGID]);
                GameEvent.Get<ITianFuUI>().CloseTianFuTipsUI();
            },
            RefineOnce
        );
    }

    void OnClickLevelUpBtn()
    {
        if (Data.GetTianFuInfo(m_gid) is not { } info || Ui.Refuse(!info.LevelUp.May, ID_LABEL_TIANFU_MAX_LV))
            return;
        Ui.Spend(info.LevelUp.Price.Thing(), info.LevelUp.Price.Count, 0, 0, () =>
        {
            if (info.IsSoul)
                Requests.UpLevelQiHunReq(m_gid, 1);
            else
                Requests.QiYuanUpLevelReq(m_gid, 1);
        });
    }

    void OnClickUnWearBtn()
    {
        if (Data.GetTianFuInfo(m_gid) is not { } info)
            return;
        if (info.IsSoul)
            Requests.UnWearQiHunReq(info.EquipPos, m_gid);
        else
            Requests.UnWearQiYuanReq(m_gid);
        Dismiss();
    }
}

/// <summary>What fits into a free place; a tap hangs it up.</summary>
public sealed partial class TianFuSelectEquipUI : PanelWindow
{
    const uint SoulPos = 1;

    uint m_curPos;

    protected override void RegisterEvent() => RefreshOn(ITianFuUI_Event.UpdateTianFuData);

    public void Init(uint pos)
    {
        m_curPos = pos;
        RefreshLater();
    }

    public override void Refresh()
    {
        SetTitle(Ui.GetText(m_curPos == SoulPos ? ID_LABEL_TIANFU_SELECT_UI_TITLE_QIHUN : ID_LABEL_TIANFU_SELECT_UI_TITLE_QIYUAN));
        var fit = TianFuDataMgr.Instance.GetAllBagInfos().FindAll(info => info.IsSoul == (m_curPos == SoulPos) && !info.IsMaxEquipNum);
        m_goEmpty.Show(fit.Count == 0);
        m_fit.Fill(fit, (cell, info) =>
        {
            cell.Set(info);
            cell.Click(() =>
            {
                if (info.IsSoul)
                    TianFuNetMgr.Instance.WearQiHunReq(SoulPos, info.TianFuGID);
                else
                    TianFuNetMgr.Instance.WearQiYuanReq(m_curPos, info.TianFuGID);
                Dismiss();
            });
        });
    }
}
