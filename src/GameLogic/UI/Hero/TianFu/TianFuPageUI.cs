namespace GameLogic;

/// <summary>The favours in the tree, and the bag from which they are hung up.</summary>
public sealed partial class TianFuPageUI : ChildPageBase
{
    const int MostRefined = 64;

    TianFuItem[] m_places = [];

    static TianFuDataMgr Data => TianFuDataMgr.Instance;
    static TianFuNetMgr Requests => TianFuNetMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(
            ITianFuUI_Event.UpdateTianFuData,
            IActorLogicEvent_Event.OnMainPlayerLevelChange,
            IActorLogicEvent_Event.OnMainPlayerQiYuanZhenQiChange,
            IActorLogicEvent_Event.OnMainPlayerQiHunZhenQiChange
        );

    protected override void OnCreate() =>
        m_places = [
            m_place1,
            m_place2,
            m_place3,
            m_place4,
            m_place5,
            m_place6,
            m_place7,
            m_place8,
            m_place9,
            m_place10,
            m_place11,
            m_place12,
            m_place13,
        ];

    public override void Refresh()
    {
        for (int i = 0; i < m_places.Length; i++)
            m_places[i].Set((uint)i + 1);
        m_textFight.Set(Data.GetEquipFight());
        var bag = Data.GetAllBagInfos();
        m_textNone.Show(bag.Count == 0);
        m_rows.Fill(bag, (cell, info) =>
        {
            cell.Set(info);
            cell.Click(() => GameEvent.Get<ITianFuUI>().ShowTianFuTipsUI(info));
        });
        m_dot.Show(Data.GetAllEquipInfos().Exists(Data.CheckCanUpLv));
    }

    void OnClickTipBtn() => GameEvent.Get<ICommUI>().ShowPropertyDetailUI(EquipPropertyDetailUIType.tianfu, 0);

    void OnClickAllBtn()
    {
        var plan = Data.GetUpLvPlan();
        if (plan.Count == 0)
        {
            if (Data.GetAllEquipInfos().Find(info => info.LevelUp is { Exists: true, May: true }) is { } next)
                Ui.Spend(next.LevelUp.Price.Thing(), next.LevelUp.Price.Count, 0, 0, () => { });
            else
                Ui.Tip(ID_LABEL_TIANFU_MAX_LV);
            return;
        }
        var costs = plan.Select(one => one.Info.GetCurrencyType)
            .Distinct()
            .Select(money => $"{UICommonCfg.GetCurrencyName(money)} {TianFuDataMgr.CostOf(plan, money)}");
        Ui.Confirm(
            UiCaptions.Translate("一键升级，花费：|Raise all of them for ") + string.Join(UiCaptions.Translate("、|, "), costs),
            () =>
            {
                foreach (var (info, times) in plan)
                    if (info.IsSoul)
                        Requests.UpLevelQiHunReq(info.TianFuGID, times);
                    else
                        Requests.QiYuanUpLevelReq(info.TianFuGID, times);
            }
        );
    }

    void OnClickTiLianBtn() =>
        GameEvent
            .Get<ICommUI>()
            .ShowCommonChooseUI(
                new()
                {
                    m_textName = UiCaptions.Translate("提炼|Refine"),
                    m_textTip = Ui.GetText(ID_LABEL_TIANFU_SELECT_QIYUAN_TIPS),
                    m_notChooseTips = ID_LABEL_TIANFU_SELECT_QIYUAN,
                    m_ChooseType = CommonChooseType.ChooseQiYuan,
                    m_saveChoose = true,
                    OkBtnCb = qualities =>
                    {
                        var better = Data.GetBetterInfos(); // they only go one by one
                        List<uint> chosen =
                        [
                            .. Data.GetAllBagInfos()
                                .Where(info =>
                                    !info.IsSoul && qualities.Contains((int)info.QiYuanQuality) && !better.Contains(info.TianFuGID)
                                )
                                .OrderBy(info => qualities.IndexOf((int)info.QiYuanQuality))
                                .Select(info => info.TianFuGID)
                                .Take(MostRefined),
                        ];
                        if (chosen.Count > 0)
                            Requests.QiYuanTiLianReq(chosen);
                        else
                            UISys.Mgr.ShowTipMsg(UiCaptions.Translate("没有用不上的奇缘|Nothing here is useless"));
                    },
                }
            );
}

/// <summary>A place in the tree: locked, free, or somebody's favour.</summary>
public sealed partial class TianFuItem : UIWindowWidget
{
    static TianFuDataMgr Data => TianFuDataMgr.Instance;

    internal void Set(uint pos)
    {
        bool open = Data.CheckOpen(pos);
        var info = Data.GetEquipInfoByPos(pos);
        uint level = TianFuConfigMgr.Instance.GetTianFuOpenConfig(pos)?.OpenLevel ?? 0;
        if (info != null)
            m_imgBg.SetQuality("orb", info.QiYuanQuality);
        else
            m_imgBg.Set("disc");
        m_imgIcon.Show(info != null);
        if (info != null)
            m_imgIcon.Set(info.Item?.IconName ?? "");
        m_goLock.Show(!open);
        m_goCanEquip.Show(open && info == null);
        m_imgCanUp.Show(Data.CheckCanUpLv(info));
        m_textCurLv.Set(
            !open ? Ui.GetText(ID_LABEL_WING_SOUL_LV_TIP, level)
            : info != null ? $"Lv.{info.Level}"
            : ""
        );
        Click(() =>
        {
            if (info != null)
                GameEvent.Get<ITianFuUI>().ShowTianFuTipsUI(info);
            else if (!Ui.Refuse(!open, ID_LABEL_TIANFU_ITEM_LOCK_TIP, level))
                GameEvent.Get<ITianFuUI>().ShowTianFuSelectEquipUI(pos);
        });
    }
}

/// <summary>A favour in a list.</summary>
public sealed partial class TianFuBagItem : UIWindowWidget
{
    internal void Set(TianFuInfo info)
    {
        m_imgQuality.Set(UICommonCfg.GetItemQualityImgName(info.QiYuanQuality));
        m_imgIcon.Set(info.Item?.IconName ?? "");
        m_textLv.Set($"Lv.{info.Level}");
        m_goRare.Show(info.IsSoul);
    }
}
