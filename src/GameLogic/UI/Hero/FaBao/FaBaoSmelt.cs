using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Four measures fill in the fire; when they are full, the treasure breaks through.</summary>
public sealed class FaBaoSmeltPageUI() : MeasuresPage("用光灯芯灰|Use all the ash")
{
    static FaBaoNetMgr Requests => FaBaoNetMgr.Instance;

    FaBaoInfo Info => ((FaBaoUI)OwnerWindow!).Chosen;

    protected override void RegisterEvent() => On(IFaBaoUI_Event.ShowBreakEffect, Flash);

    public override void Refresh()
    {
        var info = Info;
        var changed = info.TakeChanges();
        Draw(
            info.FaBaoName,
            $"{Translate("境界|Breakthrough")} {info.m_faBaoBreakLevel}",
            info.Measures.Select(measure => new Measure(
                measure.Row.DataType,
                measure.Row.AddType,
                measure.Now,
                measure.Most,
                Ui.Ratio(measure.Now - measure.Row.Value, measure.Row.MaxValue),
                changed.Contains(measure.Row.DataType)
            ))
        );
        bool full = info.IsQuenchMax();
        if (full)
            DrawStep(
                info.Breaking,
                () => Requests.FaBaoQuenchBreakReq(info.m_faBaoType),
                "突破|Break through",
                Ui.GetText(ID_LABEL_FABAO_FETTER_SMELT_TIP)
            );
        else
            DrawStep(
                info.Smelting,
                () => Requests.FaBaoQuenchReq(info.m_faBaoType, 1),
                "淬炼|Temper",
                Ui.GetText(ID_LABEL_FABAO_NOT_ACTIVE_TIP),
                mayAll: true
            );
    }

    protected override void TakeAll()
    {
        var (info, price) = (Info, Info.Smelting.Price);
        if (!Ui.Refuse(!info.IsActive, ID_LABEL_FABAO_NOT_ACTIVE_TIP) && price.Count > 0 && !Ui.Lacks(price.Item, price.Count))
            Requests.FaBaoQuenchReq(info.m_faBaoType, (int)(Game.Have(price.Item) / price.Count));
    }
}

/// <summary>Its eyes open, wider each time; a failure makes the next try likelier.</summary>
public sealed partial class FaBaoWakeUpPageUI : ChildPageBase
{
    const float Sure = 10000;

    int m_material;

    static FaBaoNetMgr Requests => FaBaoNetMgr.Instance;

    protected override void RegisterEvent() => On(IFaBaoUI_Event.ShowWakeSkillResultEffect, success =>
        {
            if (success)
                ((GrowthWindow)OwnerWindow!).Cheer();
            else
                UISys.Mgr.ShowTipMsg(Translate("它眨了眨眼，又睡着了|It blinked, and fell asleep again"));
        });

    public override void Refresh()
    {
        var info = ((FaBaoUI)OwnerWindow!).Chosen;
        var (skill, row) = (info.WakeUpSkillBaseCfg, info.GetWakeUpCfg);
        m_textSkillName.Set($"{skill?.Name} {(info.IsWakeUpSkill ? $"Lv.{info.WakeUpSkillLevel}" : "")}");
        string now = skill?.Desc ?? "",
            next = SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(info.GetNextWakeUpCfg?.SkillID ?? 0)?.Desc ?? now;
        m_textDesc.Set(now == next || !info.IsWakeUpSkill ? now : $"{now} → {next}");
        uint needed = info.IsWakeUpSkill ? row?.FaBaoTemperLevel ?? 0 : info.WakeBase?.FaBaoTemperLevel ?? 0;
        m_attrs.FillAttrs(info.IsWakeUpSkill ? row?.AttrList : null, info.IsFullyWoken ? null : info.GetNextWakeUpCfg?.AttrList);

        var materials = row?.ConsumeList.Where(material => material.ItemID != 0).ToArray() ?? [];
        m_material = Math.Clamp(m_material, 0, Math.Max(0, materials.Length - 1));
        m_goRate.Show(info.IsWakeUpSkill && !info.IsFullyWoken);
        m_materials.Fill(materials, (cell, material, i) =>
        {
            cell.m_cell.InitItem(material.ItemID, (int)material.Count, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            cell.Selected = i == m_material;
            cell.m_cell.Click(() => Choose(i));
        });
        float rate = Math.Min(1, ((materials.ElementAtOrDefault(m_material)?.SuccessRate ?? 0) + info.WakeUpValue) / Sure);
        m_imgRate.Fill = rate;
        m_textRate.Set(FormattableString.Invariant($"{Translate("成功率|Chance")} {rate * 100:G7}%"));
        string why = Ui.GetText(ID_LABEL_FABAO_WAKE_ACTIVE_NOT_TIP, needed);
        if (info.IsWakeUpSkill)
            m_foot.Set(
                info.WakingFurther(m_material),
                () => Requests.FaBaoWakeSkillLvUpReq(info.m_faBaoType, (uint)m_material, 1),
                "唤醒|Wake further",
                why
            );
        else
            m_foot.Set(
                info.Waking,
                () => Requests.FaBaoWakeSkillActiveReq(info.m_faBaoType),
                "睁眼|Wake it",
                why,
                info.IsActive ? null : Ui.GetText(ID_LABEL_FABAO_NOT_ACTIVE_TIP)
            );
        m_btnAll.Show(info.WakingFurther(m_material) is { Exists: true, May: true });
    }

    /// <summary>As many tries as the material allows; the first success ends them.</summary>
    void OnClickAllBtn()
    {
        var info = ((FaBaoUI)OwnerWindow!).Chosen;
        var step = info.WakingFurther(m_material);
        var price = step.Price;
        if (!Ui.Refuse(!step.May, ID_LABEL_FABAO_WAKE_ACTIVE_NOT_TIP, info.GetWakeUpCfg?.FaBaoTemperLevel ?? 0))
            Ui.Spend(price.Item, price.Count, price.Money, price.Sum, () =>
                Requests.FaBaoWakeSkillLvUpReq(info.m_faBaoType, (uint)m_material, (uint)(Game.Have(price.Item) / price.Count))
            );
    }

    void OnClickPreLookBtn()
    {
        var info = ((FaBaoUI)OwnerWindow!).Chosen;
        if (!Ui.Refuse(info.WakeBase is not { IsOpenSkill: not 0 }, ID_LABEL_FABAO_NOT_OPEN_WAKE_SKILL))
            Ui.Open<FaBaoWakeUpSkillDesUI>(window => window.Init(info));
    }

    void Choose(int material)
    {
        m_material = material;
        RefreshLater();
    }
}

/// <summary>All levels of an awakening, from the one that it has reached.</summary>
public sealed partial class FaBaoWakeUpSkillDesUI : PanelWindow
{
    public void Init(FaBaoInfo info)
    {
        m_textSkillName.Set(info.WakeUpSkillBaseCfg?.Name ?? "");
        m_levels.Fill(info.WakeLevels, (row, level) =>
        {
            row.Selected = info.WakeUpSkillLevel == level.WakeUpSkillLevel;
            row.m_textLevel.Set($"Lv.{level.WakeUpSkillLevel}");
            row.m_textSkillDes.Set(SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(level.SkillID)?.Desc ?? "");
            row.m_textAttrs.Set(Ui.AttrWords(level.AttrList));
        });
        m_levels.ScrollTo((int)Math.Max(1, info.WakeUpSkillLevel) - 1);
    }
}

/// <summary>Woken skills help in a fight, even of treasures that stay at home.</summary>
public sealed partial class FaBaoSkillCarryPageUI : ChildPageBase
{
    static FaBaoData Mine => Game.Me!.FaBaoData;
    static FaBaoNetMgr Requests => FaBaoNetMgr.Instance;

    public override void Refresh()
    {
        var places = FaBaoConfigMgr.Instance.GetFaBaoWakeUpSkillSlotCfg();
        m_places.Fill(places, (disc, place) =>
        {
            var (inside, open) = (Mine.GetFaBaoInfo(Mine.InSlot(place.SlotID)), Mine.IsSlotOpen(place));
            disc.m_imgFrame.Set(UICommonCfg.GetSkillQualityImgName(inside?.FaBaoQuality ?? ColorQuality.COLOR_BAI));
            disc.m_imgIcon.Set(inside?.WakeUpSkillBaseCfg?.BuffIcon ?? "plus");
            disc.m_goLocked.Show(!open);
            disc.m_textLevel.Set(
                inside != null ? $"Lv.{inside.WakeUpSkillLevel}"
                : open ? ""
                : $"{Mine.GetCountWakeUpFaBao()}/{place.FullWakeUpCount}"
            );
            disc.m_dot.Show(open && inside == null && Mine.CheckWakeSkillCanEquip());
            disc.Click(() =>
            {
                if (!Ui.Refuse(!open, ID_LABEL_FABAO_WAKE_UP_ALL_UNLOCK, place.FullWakeUpCount))
                    Choose(place.SlotID);
            });
        });
        FaBaoInfo[] all =
        [
            .. Mine.GetFaBaoInfos()
                .Where(info => info.WakeBase is { IsOpenSkill: not 0 } && info.WakeUpSkillBaseCfg != null)
                .OrderBy(info => (!info.IsWakeUpSkill, info.WakeSlot == 0, -(int)info.FaBaoQuality, info.m_faBaoType)),
        ];
        m_textWakeAllTip.SetOrHide(
            places.Find(place => !Mine.IsSlotOpen(place)) is { } locked
                ? Ui.GetText(ID_LABEL_FABAO_WAKE_UP_ALL_UNLOCK_NEXT, Mine.GetCountWakeUpFaBao(), locked.FullWakeUpCount)
                : null
        );
        m_woken.Fill(all, (row, info) =>
        {
            row.m_imgIcon.Set(info.WakeUpSkillBaseCfg!.BuffIcon);
            row.m_goLocked.Show(!info.IsWakeUpSkill);
            row.m_btnPlace.Show(info.IsWakeUpSkill);
            row.m_textSkill.Set(
                $"{info.WakeUpSkillBaseCfg.Name} {(
                    info.IsWakeUpSkill ? $"Lv.{info.WakeUpSkillLevel}"
                    : info.IsActive ? Translate("· 还睡着|· still asleep")
                    : Translate("· 尚未激活|· not active yet"))}"
            );
            row.m_textDesc.Set(info.WakeUpSkillBaseCfg.Desc);
            row.m_btnPlace.SetLabel(Translate(info.WakeSlot != 0 ? "放下|Put away" : "携带|Carry"));
            row.m_btnPlace.Click(() => Carry(info));
        });
    }

    /// <summary>Any of the woken ones, in place of whoever is there.</summary>
    static void Choose(uint place) =>
        Ui.Open<SkillPickUI>(window =>
            window.Init(
                [
                    .. Mine.GetFaBaoInfos()
                        .Where(info => info.IsWakeUpSkill && info.WakeSlot != place && info.WakeUpSkillBaseCfg != null)
                        .Select(info => new SkillChoice(
                            info.WakeUpSkillBaseCfg!.BuffIcon,
                            info.FaBaoQuality,
                            $"{info.WakeUpSkillBaseCfg.Name} Lv.{info.WakeUpSkillLevel}",
                            info.WakeUpSkillBaseCfg.Desc,
                            () => Requests.FaBaoWakeSkillPlaceReq(info.m_faBaoType, place)
                        )),
                ],
                "携带|Carry"
            )
        );

    /// <summary>Into the first free place. Who wants to change one taps it.</summary>
    static void Carry(FaBaoInfo info)
    {
        if (info.WakeSlot != 0)
            Requests.FaBaoWakeSkillUnPlaceReq(info.WakeSlot);
        else if (
            FaBaoConfigMgr.Instance.GetFaBaoWakeUpSkillSlotCfg().Find(place => Mine.IsSlotOpen(place) && Mine.InSlot(place.SlotID) == 0) is
            { } free
        )
            Requests.FaBaoWakeSkillPlaceReq(info.m_faBaoType, free.SlotID);
        else
            UISys.Mgr.ShowTipMsg(Translate("没有空位了，点上面的位置来换|No free place: tap one above to change it"));
    }
}
