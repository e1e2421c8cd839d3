using static GameLogic.UiCaptions;
using static ResDef.MHZBFuncID;

namespace GameLogic;

/// <summary>A guard, or an elf beside him.</summary>
public sealed partial class MHZBSquadItem : UIWindowWidget
{
    static MHZBConfigMgr Tables => MHZBConfigMgr.Instance;

    internal static string Name(int unit) => Tables.GetGuardBeastCfg(unit)?.Name ?? Tables.GetGenieConfig(unit)?.Name ?? "";

    /// <param name="unit">0: nobody.</param>
    public void SetValue(int unit, bool chosen = false, bool locked = false, bool inUse = false, bool red = false, Action? click = null)
    {
        void Tell() => Ui.Open<MHZBItemDetailUI>(window => window.Init(unit));
        m_cell.Set(
            new(
                unit == 0 ? "plus" : Tables.GetUnitIconName(unit),
                unit == 0 ? ColorQuality.COLOR_BAI : (ColorQuality)Tables.GetQuality(unit),
                chosen,
                locked,
                inUse,
                red,
                click ?? Tell
            )
        );
        m_cell.Hold(held =>
        {
            if (held && unit != 0)
                Tell();
        });
        m_textName.Set(Name(unit));
    }
}

/// <summary>What there is to know of one of them.</summary>
public sealed partial class MHZBItemDetailUI : PanelWindow
{
    public void Init(int unit)
    {
        var beast = MHZBConfigMgr.Instance.GetGuardBeastCfg(unit);
        SetTitle(MHZBSquadItem.Name(unit));
        m_cell.Set(new(MHZBConfigMgr.Instance.GetUnitIconName(unit), (ColorQuality)MHZBConfigMgr.Instance.GetQuality(unit)));
        m_textDec.Set(beast?.GuardBeastDesc ?? MHZBConfigMgr.Instance.GetGenieConfig(unit)?.UnitDesc ?? "");
        m_textUnlockCondition.SetOrHide(
            MHZBDataMgr.Instance.IsUnLock(unit) ? null
            : beast != null ? Ui.GetText(ID_LABEL_MHZB_UNLOCK_BEAST_TIP, beast.Param1 - 1)
            : Ui.GetText(ID_LABEL_MHZB_UNLOCK_GENIE_TIP)
        );
    }
}

/// <summary>An island from close up: whose it is, what it brings, and who guards it.</summary>
public sealed partial class MHZBLineupUI : PanelWindow
{
    LordInfoData? m_lord;

    static MHZBDataMgr Data => MHZBDataMgr.Instance;

    protected override void RegisterEvent()
    {
        On(IMHZBUI_Event.UpdateMHZBMatchPlayerListData, () =>
        {
            // islands change hands
            var now = m_lord is { IsSelf: true }
                ? Data.GetMyLordInfoData()
                : Data.MHZBMatchPlayerList.FirstOrDefault(lord => lord.Rank == m_lord?.Rank);
            if (now != null)
                Init(now);
            else
                Close();
        });
        On(IMHZBUI_Event.ShowRankingChangeUI, (_, _, _, _) => Close());
        On(IMHZBUI_Event.UpdateMHZBRedPoint, ShowDot);
    }

    public void Init(LordInfoData lord)
    {
        m_lord = lord;
        m_imgIsland.Set(MHZBConfigMgr.Instance.GetIslandIconNmae(lord.Rank));
        m_head.Show(!lord.IsRobot);
        if (!lord.IsRobot)
            m_head.SetValue(lord.ShowData, true);
        m_head.LeadTo(lord.ShowData.RoleID);
        m_textRank.Set(MHZBDataMgr.RankText(lord.Rank));
        m_textName.Set(Ui.SafeName(lord.RoleName));
        m_textFight.Set($"{Ui.GetText(ID_LABEL_MHZB_RANK_VALUE)} {TextConfigMgr.Instance.GetThousandFormatStr(lord.FightVal)}");
        m_textHangUpSpeed.Set(MHZBDataMgr.IncomeText(lord.Rank));
        m_squad.Fill(lord.Squad.Where(unit => unit != 0), (cell, unit) => cell.SetValue(unit));
        m_btnModify.Show(lord.IsSelf);
        ShowDot();
        m_btnSaoDang.Show(lord is { IsSelf: false, IsSweep: true });
        m_btnFight.Show(lord is { IsSelf: false, IsSweep: false, BattleType: not MHZBBattleType.None });
    }

    void ShowDot() => m_dot.Show(Data.CheckHaveNewUnit() || Data.CheckHaveCanFightUnit());

    void OnClickModifyBtn() => GameEvent.Get<IMHZBUI>().ShowMHZBChangeSquadUI();

    void OnClickSaoDangBtn() => ArenaChallenge.Begin(m_lord!);

    void OnClickFightBtn() => ArenaChallenge.Begin(m_lord!);
}

/// <summary>Who guards the player's own island. Nothing is changed before it is saved.</summary>
public sealed partial class MHZBChangeSquadUI : PanelWindow
{
    const int Nobody = 0;

    static MHZBDataMgr Data => MHZBDataMgr.Instance;
    static MHZBConfigMgr Tables => MHZBConfigMgr.Instance;

    int m_beast,
        m_tab;
    SortedDictionary<int, int> m_slots = [];

    protected override void RegisterEvent() => On(IMHZBUI_Event.OnUnLockSlot, slot =>
        {
            m_slots.TryAdd(slot, Nobody);
            RefreshLater();
        });

    protected override void OnCreate()
    {
        (m_beast, m_slots) = (Data.GuardBeastID, Data.GetMySlotDatas());
        m_tabs.SetTabs(
            [Translate("守卫|Guards"), Translate("精灵|Elves")],
            tab =>
            {
                m_tab = tab;
                RefreshLater();
            },
            tab => Units(tab).Any(Data.CheckIsNewUnit)
        );
    }

    public override void Refresh()
    {
        m_textTips.Set(
            string.Format(
                Translate("今日已调整{0}/{1}次|Changed {0}/{1} times today"),
                Data.TotalChangeSquadCnt,
                Tables.GetIntParam(MHZB_PARAM_DAILY_CHANGE_BATTLE_LIST_CNT)
            )
        );
        (int Slot, int Unit, bool Open)[] squad =
        [
            (0, m_beast, true),
            .. Tables
                .GetAllGenieSlotCfg()
                .OrderBy(row => row.SortID)
                .Select(row => ((int)row.SlotID, m_slots.GetValueOrDefault((int)row.SlotID), m_slots.ContainsKey((int)row.SlotID))),
        ];
        m_squad.Fill(squad, (cell, place) =>
            cell.SetValue(
                place.Unit,
                locked: !place.Open,
                red: place is { Open: true, Unit: Nobody }
                    && Units(place.Slot == 0 ? 0 : 1).Any(unit => Data.IsUnLock(unit) && !IsIn(unit)),
                click: () => ClickPlace(place.Slot, place.Open)
            )
        );
        m_units.Fill(Units(m_tab), (cell, unit) =>
            cell.SetValue(unit, locked: !Data.IsUnLock(unit), inUse: IsIn(unit), red: Data.CheckIsNewUnit(unit), click: () =>
                ClickUnit(unit)
            )
        );
    }

    static IEnumerable<int> Units(int tab) =>
        tab == 0
            ? Tables.GetAllGuardBeastCfg().Select(row => (int)row.GuardBeastID)
            : Tables.GetAllMHZBGenieCfg().Select(row => (int)row.UnitID).OrderByDescending(Data.IsUnLock);

    bool IsIn(int unit) => unit == m_beast || m_slots.ContainsValue(unit);

    void ClickPlace(int slot, bool open)
    {
        if (!open)
            AskForPlace(Tables.GetAllGenieSlotCfg().First(row => row.SlotID == slot));
        else if (slot != 0 && m_slots[slot] != Nobody)
            m_slots[slot] = Nobody;
        else
            m_tabs.Chosen = m_tab = slot == 0 ? 0 : 1;
        RefreshLater();
    }

    void ClickUnit(int unit)
    {
        bool isBeast = Tables.GetGuardBeastCfg(unit) != null;
        Data.RemoveNewUnit(unit);
        if (!Data.IsUnLock(unit))
            Ui.Open<MHZBItemDetailUI>(window => window.Init(unit));
        else if (Ui.Refuse(IsIn(unit), isBeast ? ID_LABEL_MHZB_GUARDBEAST_INBATTLE : ID_LABEL_MHZB_GENIE_INBATTLE))
            return;
        else if (isBeast)
            m_beast = unit;
        else if (m_slots.Count > 0)
            m_slots[m_slots.FirstOrDefault(slot => slot.Value == Nobody, m_slots.Last()).Key] = unit;
        RefreshLater();
    }

    /// <summary>Some open by themselves, and most can be bought.</summary>
    static void AskForPlace(MHZBGenieSlotConfig row)
    {
        string needs = (MHZBUnlockType)row.UnlockType switch
        {
            MHZBUnlockType.ByLevel => string.Format(Translate("{0}级|level {0}"), row.UnlockParam1),
            MHZBUnlockType.ByRank => string.Format(Translate("第{0}名|rank {0}"), row.UnlockParam1),
            _ => "",
        };
        var (money, price) =
            row.ForceUnlockCurrencyType != 0 ? ((CurrencyType)row.ForceUnlockCurrencyType, row.ForceUnlockCurrencyNum)
            : row.UnlockType == (byte)MHZBUnlockType.ByPaying ? ((CurrencyType)row.UnlockParam1, row.UnlockParam2)
            : (0, 0);
        string asks = needs == "" ? "" : Ui.GetText(ID_LABEL_MHZB_UNLOCK_SLOT_PART1, needs);
        if (price == 0)
            UISys.Mgr.ShowTipMsg(asks);
        else
            Ui.Confirm(
                asks
                    + (asks == "" ? "" : Ui.GetText(ID_LABEL_MHZB_UNLOCK_SLOT_PART2))
                    + Ui.GetText(ID_LABEL_MHZB_UNLOCK_SLOT_PART3, price, UICommonCfg.GetCurrencyIconName(money, isRichText: true)),
                () =>
                {
                    if (!Ui.Lacks(money, price))
                        MHZBNetMgr.Instance.MHZBUnlockSlotReq((int)row.SlotID);
                }
            );
    }

    void OnClickQuicklySquadBtn()
    {
        m_beast = Data.GetDefaultGuardBeastID();
        var best = Data.GetDefaultSlotDatas();
        foreach (int slot in m_slots.Keys.ToArray())
            m_slots[slot] = best.GetValueOrDefault(slot);
        RefreshLater();
    }

    void OnClickSaveSquadBtn() =>
        Ui.Confirm(Ui.GetText(ID_LABEL_MHZB_CONFIRM_FOR_SAVE_SQUAD, Data.TotalChangeSquadCnt), () =>
            MHZBNetMgr.Instance.MHZBSetBattleListReq(m_beast, m_slots, Close)
        );
}
