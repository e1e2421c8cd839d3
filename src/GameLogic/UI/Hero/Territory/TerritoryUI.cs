using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>The land of the role, or of the neighbour whom he visits.</summary>
public sealed partial class TerritoryMainUI() : SceneWindow(Mood.Jetties, GoldAndDiamonds)
{
    const float PetSize = 60;

    readonly uint[] m_models = new uint[10];
    List<TerritoryResInfo> m_shown = [];

    static TerritoryDataMgr Data => TerritoryDataMgr.Instance;
    static ITerritoryUI Door => GameEvent.Get<ITerritoryUI>();

    protected override void RegisterEvent()
    {
        RefreshOn(ITerritoryUI_Event.UpdateTerrAllData, ITerritoryUI_Event.UpdateTaskData, ITerritoryUI_Event.UpdateTerrLogData);
        On(ITerritoryUI_Event.UpdateVisitingData, Arrive);
    }

    /// <param name="effect">0: only the goods have moved.</param>
    void Arrive(uint effect)
    {
        RefreshLater();
        if (effect == 0)
            return;
        SetEffect(m_tfArrives, 0u);
        SetEffect(m_tfArrives, effect);
        RunSteps(UiMotion.Deal([.. m_slots.Select(slot => slot.Root)], 0.06f));
    }

    protected override void OnCreate() => TerritoryNetMgr.Instance.AlwaysFreshVisitTerrReq();

    protected override void OnDestroy()
    {
        if (Data.VisitingRoleId != 0)
            TerritoryNetMgr.Instance.LevelOthersTerrReq();
    }

    public override void Refresh()
    {
        bool home = Data.VisitingRoleId == 0;
        m_goOwn.Show(home);
        m_textVisit.SetOrHide(home ? null : Translate("拉上岸的，就是你的|What your pets pull up is yours"));
        if (home && TerritoryConfigMgr.Instance.GetTerrBaseCfg(Data.Level) is { } row)
        {
            m_textTerLv.Set($"Lv.{Data.Level}");
            m_textTerName.Set(row.Name);
            m_progress.SetVale(Data.Exp, row.NeedExp);
            if (row.NeedExp == 0)
                m_progress.m_textProgress.Set(Translate("已满级|Max level"));
        }
        SetTitle(
            home ? Ui.GetText(ID_LABEL_TERRITORY_SELF)
            : Data.Neighbours.Find(one => one.RoleID == Data.VisitingRoleId)?.RoleData.RoleName is { } name
                ? Ui.GetText(ID_LABEL_TERRITORY_OTHER_NAME, Ui.SafeName(name))
            : Ui.GetText(ID_LABEL_TERRITORY_OTHER)
        );
        m_textPet.Set(Translate("宠物 |Pets ") + $"{Data.GetPetCanActionCount()}/{Data.GetPetMaxCount()}");
        m_textAction.Set(
            Translate("行动 |Moves ") + $"{Math.Max(0, Data.GetMaxActionCount() - (int)Data.MoveCnt)}/{Data.GetMaxActionCount()}"
        );
        if (Data.CheckResRewardRed())
            TerritoryNetMgr.Instance.GetResRewardReq();
        m_shown = home ? Data.Own : Data.Visited;
        m_slots.Fill(m_shown, Draw);
        m_ways.Fill(
            [
                home
                    ? new Way("cycle", Translate("换物资|New goods"), AskFresh)
                    : new("home", Translate("回家|Home"), TerritoryNetMgr.Instance.LevelOthersTerrReq),
                new("globe", Translate("邻居|Neighbours"), Door.ShowTerrLookOtherUI),
                new("pet", Translate("宠物|Pets"), Door.ShowTerrPetUI),
                new("daily-tasks", Translate("事项|Today"), Door.ShowDailyTaskUI, Data.CheckTaskRed()),
                new("chat", Translate("来客|Callers"), Door.ShowTerrLogUI, Data.CheckTerrLogRed()),
                new Way("quest", Translate("规则|Rules"), Door.ShowTerrTipUI),
            ],
            (entrance, way) => entrance.Set(way)
        );
    }

    void Draw(TerrSlot slot, TerritoryResInfo goods, int i)
    {
        slot.m_goMove.Show(goods.IsSeen);
        slot.m_away.Show(false);
        if (!goods.IsSeen || goods.Row is not { } row)
            return;
        slot.m_imgOrb.SetQuality("orb", (ColorQuality)row.Level);
        slot.m_imgRes.Set(row.SupplyIcon);
        slot.m_textResLv.Set($"Lv.{row.Level}");
        slot.m_imgUp.Show(goods.Speed > 0);
        slot.m_imgDown.Show(goods.Speed < 0);
        slot.m_goTime.Show(goods.FinTime > 0);
        slot.m_textTime.CountDown(
            goods.FinTime > 0 ? goods.FinTime : null,
            TimeLeft.Hours,
            TerritoryNetMgr.Instance.AlwaysFreshVisitTerrReq
        );
        if (goods.RobPetList.Count > 0)
        {
            slot.m_away.Show(true);
            slot.m_away.SetValue(goods.RobRoleData);
            slot.m_away.LeadTo(goods.RobRoleId);
        }
        Stand(slot.m_own, 2 * i, goods.MyPetList.FirstOrDefault(), goods.Speed != 0);
        Stand(slot.m_rival, 2 * i + 1, goods.RobPetList.FirstOrDefault(), goods.Speed != 0);
        slot.Click(() => Door.ShowTerritoryPetDispatchUI(goods));
    }

    void Stand(UIActorWidget figure, int place, CSTerritorySupplyPetEntry? pet, bool walks)
    {
        uint model =
            pet == null || PetConfigMgr.Instance.GetPetBaseConfig(pet.PetID) is not { } row ? 0
            : pet.IsVaried != 0 ? row.VariationModelID
            : row.ModelID;
        figure.Show(model != 0);
        if (pet != null && model != 0 && m_models[place] != model)
        {
            m_models[place] = model;
            figure.UpdateMonsterModel(model);
            figure.ChangeScale(
                (ModelConfigMgr.Instance.GetModelConfig(model)?.UIScale ?? 1)
                    * (TerritoryConfigMgr.Instance.GetTerrPetCfg(pet.PetID, pet.Quality, pet.Prefix)?.modelScale ?? 1)
                    * PetSize
            );
            figure.ChangeLocalPos(new(0, 0, 100));
            figure.ChangeRota(4, -152, 0);
        }
        if (model != 0)
            figure.SetBool(AnimatorParamDefine.Moving, walks);
    }

    /// <summary>They creep along while one looks.</summary>
    protected override void OnUpdate()
    {
        for (int i = 0; i < m_slots.Count && i < m_shown.Count; i++)
            m_slots[i].m_goMove.MoveTo(0, Math.Clamp(m_shown[i].PosRatio, -TerritoryResInfo.MapHalfHeight, TerritoryResInfo.MapHalfHeight));
    }

    /// <summary>To the best that nobody of his pulls yet.</summary>
    void OnClickBestBtn()
    {
        var free = m_shown.Where(goods =>
            goods.IsSeen && (goods.IsPlayerTerr ? goods.MyPetList : goods.RobPetList).Count == 0 && Data.RoomAt(goods) > 0
        );
        if (free.MaxBy(goods => goods.Row!.Level) is { } best)
            Door.ShowTerritoryPetDispatchUI(best);
        else
            Ui.Tip(ID_LABEL_TERRITORY_PET_OUT_LIMIT);
    }

    static void AskFresh()
    {
        if (!Data.Own.Exists(goods => goods.MyPetList.Count == 0 && goods.RobPetList.Count == 0))
            UISys.Mgr.ShowTipMsg(Translate("每样物资旁边都有宠物|There are pets beside all of them"));
        else if (Data.CanAction())
            Door.ShowTerrFreshResUI();
        else
            Ui.Confirm(Ui.GetText(ID_LABEL_TERRITORY_IS_REFRESH), Door.ShowTerrFreshResUI);
    }
}

/// <summary>Pets are chosen for some goods; none calls them all back.</summary>
public sealed partial class TerritoryPetDispatchUI : PanelWindow
{
    readonly HashSet<uint> m_chosen = [];
    TerritoryResInfo? m_res;

    static TerritoryDataMgr Data => TerritoryDataMgr.Instance;

    protected override void RegisterEvent()
    {
        On(ITerritoryUI_Event.UpdateTerrAllData, Follow);
        On(ITerritoryUI_Event.UpdateVisitingData, _ => Follow());
    }

    /// <summary>Where these have lain, others may lie by now: nobody is sent to them by mistake.</summary>
    void Follow()
    {
        if (m_res == null)
            return;
        m_res = Data.Find(m_res);
        if (m_res == null)
            Dismiss();
        else
            RefreshLater();
    }

    public void Init(TerritoryResInfo res)
    {
        m_res = res;
        m_chosen.Clear();
        m_chosen.UnionWith(Data.PetsOut.Where(pet => TerritoryDataMgr.IsAt(pet, res)).Select(pet => pet.PetGID));
        RefreshLater();
    }

    public override void Refresh()
    {
        if (m_res is not { } res)
            return;
        var pets = Data.GetCurResCanSendPetList(res);
        m_goods.Fill(BootyConfigMgr.Instance.GetBootyConfigByBootyID((int)(res.Row?.BootyID ?? 0)) ?? [], (cell, row) =>
        {
            cell.InitItem((uint)BootyHelper.GetBaseShowData(row).ItemId, row.ItemCnt, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            cell.Click(() => Ui.ShowItem((uint)BootyHelper.GetBaseShowData(row).ItemId));
        });
        if (res.IsPlayerTerr)
            m_owner.SetSelf(res.MyPetList);
        else
            m_owner.Set(res.SelfRoleData, res.MyPetList);
        if (!res.IsPlayerTerr && (res.RobPetList.Count == 0 || ActorHelper.IsSelfRoleId(res.RobRoleId)))
            m_rival.SetSelf(res.RobPetList);
        else
            m_rival.Set(res.RobPetList.Count > 0 ? res.RobRoleData : null, res.RobPetList);
        m_imgLeft.Show(res.Speed < 0);
        m_imgRight.Show(res.Speed > 0);
        m_textTime.Set("");
        m_textTime.CountDown(res.FinTime > 0 ? res.FinTime : null, TimeLeft.Hours);
        m_textRoom.Set(Translate("派出 |Sent ") + $"{m_chosen.Count}/{Data.RoomAt(res)}");
        m_textNone.Show(pets.Count == 0);
        m_pets.Fill(pets, (cell, pet) =>
        {
            var pull = TerritoryConfigMgr.Instance.GetTerrPetCfg(pet.PetID, pet.PetQuality, pet.PetPrefix);
            cell.m_cell.Set(
                PetUI.View(pet, m_chosen.Contains(pet.PetGID), () => Toggle(pet.PetGID)) with
                {
                    Line = Game.Me!.PetData.GetPetPrefixName((PrefixType)pet.PetPrefix),
                }
            );
            cell.m_textName.Set(pet.Name);
            cell.m_textName.SetQuality((ColorQuality)pet.PetQuality);
            cell.m_textLine.Set((pet.IsVaried ? pull?.VariedSpeedDesc : pull?.SpeedDesc) ?? "");
        });
    }

    void Toggle(uint pet)
    {
        if (!m_chosen.Remove(pet))
        {
            if (
                Ui.Refuse(m_chosen.Count >= m_res!.Row?.PetNumLimit, ID_LABEL_TERRITORY_GOODS_PET_OUT_LIMIT)
                || Ui.Refuse(m_chosen.Count >= Data.RoomAt(m_res), ID_LABEL_TERRITORY_PET_OUT_LIMIT)
            )
                return;
            m_chosen.Add(pet);
        }
        RefreshLater();
    }

    void OnClickSendBtn()
    {
        TerritoryNetMgr.Instance.SendPetsReq(m_res!, m_chosen);
        Dismiss();
    }
}

/// <summary>One of the two who pull.</summary>
public sealed partial class TerrSide : UIWindowWidget
{
    public void SetSelf(IReadOnlyList<CSTerritorySupplyPetEntry> pets)
    {
        m_head.SetSelfValue();
        Draw(Game.Me?.roleName ?? "", pets);
    }

    /// <param name="who">null: nobody wants it.</param>
    public void Set(CSRoleTerritoryShowData? who, IReadOnlyList<CSTerritorySupplyPetEntry> pets)
    {
        m_head.Show(who != null);
        if (who != null)
            m_head.SetValue(who);
        Draw(who == null ? Translate("没有人来抢|Nobody else") : Ui.SafeName(who.RoleName), pets);
    }

    void Draw(string name, IReadOnlyList<CSTerritorySupplyPetEntry> pets)
    {
        m_textName.FitMin = Ui.SmallestName;
        m_textName.Set(name);
        var first = pets.MaxBy(pet => (pet.Quality, pet.Prefix));
        m_textPet.SetOrHide(
            first == null
                ? null
                : Ui.GetText(
                    ID_LABEL_PET_PET_NAME,
                    Game.Me!.PetData.GetPetPrefixName((PrefixType)first.Prefix),
                    PetConfigMgr.Instance.GetPetBaseConfig(first.PetID)?.PetName ?? ""
                )
        );
        m_textPet.SetQuality((ColorQuality)(first?.Quality ?? 1));
        m_textCount.SetOrHide(pets.Count == 0 ? null : Translate($"{pets.Count} 只宠物|Pets: {pets.Count}"));
    }
}

/// <summary>Who is out, at what and for how long; then who could go.</summary>
public sealed partial class TerritoryPetInfoUI : PanelWindow
{
    protected override void RegisterEvent() => RefreshOn(ITerritoryUI_Event.UpdateTerrAllData);

    public override void Refresh()
    {
        var data = TerritoryDataMgr.Instance;
        var pets = data.GetCanSendTerrPetList();
        m_textNone.Show(pets.Count == 0);
        m_pets.Fill(pets, (cell, pet) =>
        {
            var goods = data.WhereIs(pet.PetGID) is { } place
                ? data.Own.Concat(data.Robbed).FirstOrDefault(goods => TerritoryDataMgr.IsAt(place, goods))
                : null;
            cell.m_cell.Set(
                PetUI.View(
                    pet,
                    goods != null,
                    goods == null ? null : () => GameEvent.Get<ITerritoryUI>().ShowTerritoryPetDispatchUI(goods)
                ) with
                {
                    Line = Game.Me!.PetData.GetPetPrefixName((PrefixType)pet.PetPrefix),
                }
            );
            cell.m_textName.Set(pet.Name);
            cell.m_textName.SetQuality((ColorQuality)pet.PetQuality);
            cell.m_textLine.Set(ID_LABEL_TERRITORY_PET_LEISURE);
            cell.m_textLine.CountDown(goods?.FinTime > 0 ? goods.FinTime : null, TimeLeft.Hours, () =>
                cell.m_textLine.Set(ID_LABEL_TERRITORY_PET_LEISURE)
            );
        });
    }

    void OnClickDevelopBtn() => Ui.Open<PetUI>();
}

/// <summary>Other goods: so many times for nothing, then ever dearer.</summary>
public sealed partial class TerritoryConfirmUI : PanelWindow
{
    LadderPriceConfig? m_step;

    public void InitRes()
    {
        m_textContent.Set(ID_LABEL_TERRITORY_GOODS_INFO);
        m_step = LadderPriceCfgMgr.Instance.GetLadderPriceCfg(
            (int)(TerritoryConfigMgr.Instance.GetTerrParamCfg((int)TerritoryParam.PriceID)?.FuncVal ?? 0),
            (int)TerritoryDataMgr.Instance.RefreshCnt + 1
        );
        m_cost.Show(m_step?.CurrencyNum > 0);
        m_cost.Set((CurrencyType)(m_step?.CurrencyType ?? 0), m_step?.CurrencyNum ?? 0);
        int free = LadderPriceCfgMgr.Instance.GetLadderPriceConfigList(m_step?.PriceID ?? 0)?.Count ?? 0;
        m_btnFresh.SetLabel(
            m_step?.CurrencyNum > 0
                ? Ui.GetText(ID_LABEL_TERRITORY_REFRESH)
                : $"{Ui.GetText(ID_LABEL_TERRITORY_GOODS_REFRESH_FREE)} {free - TerritoryDataMgr.Instance.RefreshCnt}/{free}"
        );
    }

    void OnClickFreshBtn() => Ui.Spend(0, 0, (CurrencyType)(m_step?.CurrencyType ?? 0), m_step?.CurrencyNum ?? 0, () =>
        {
            TerritoryNetMgr.Instance.FreshTerrResReq();
            Dismiss();
        });
}

public sealed partial class TerritoryTaskUI : PanelWindow
{
    protected override void RegisterEvent() => RefreshOn(ITerritoryUI_Event.UpdateTaskData);

    public override void Refresh() => m_tasks.Fill(TerritoryConfigMgr.Instance.GetTerrTaskList(), (line, task) =>
        {
            var now = TerritoryDataMgr.Instance.GetCsTerritoryDailyTaskEntry(task.TaskID);
            bool done = now?.CompleteTime > 0;
            line.m_gifts.FillAwards(BootyConfigMgr.Instance.GetBootyConfigByBootyID((int)task.BootyID));
            line.m_textDesc.Set(task.Desc);
            line.m_textProgress.SetNeed(now?.Progress ?? 0, task.MaxProgress);
            line.m_claim.Set(
                now?.IsGetAward == 1 ? null : new(done ? ID_LABEL_ACHIEVE_GET : ID_LABEL_ACHIEVE_UNDONE, Grey: !done, Dot: done),
                () =>
                {
                    if (done)
                        TerritoryNetMgr.Instance.TerrTaskReceiveReq(task.TaskID);
                }
            );
        });
}

/// <summary>Who came for goods, and who got them.</summary>
public sealed partial class TerritoryLogUI : PanelWindow
{
    protected override void OnCreate() => TerritoryDataMgr.Instance.ReadLog();

    public override void Refresh()
    {
        var log = TerritoryDataMgr.Instance.Log;
        m_textNone.Show(log.Count == 0);
        m_log.Fill(log, (line, entry) =>
        {
            line.m_head.SetValue(entry.RobRoleData);
            line.m_head.LeadTo(entry.RobRoleID);
            line.m_textWhat.Set(
                entry.Type == (int)TerritoryLogType.Taken ? ID_LABEL_TERRITORY_LOG_ROBBED : ID_LABEL_TERRITORY_LOG_BE_ROBBING,
                Ui.SafeName(entry.RobRoleData.RoleName),
                TerritoryConfigMgr.Instance.GetTerrSupplyBaseCfg(entry.SupplyID)?.Level ?? 0
            );
            line.m_textWhen.Set(Ago(TimeUtil.GetServerSeconds() - entry.RecordTime));
            line.m_btnLook.Show(entry.RobRoleID != 0);
            line.m_btnLook.Click(() =>
            {
                TerritoryNetMgr.Instance.VisitTerrReq(entry.RobRoleID);
                Dismiss();
            });
        });
    }

    static string Ago(long seconds) =>
        seconds switch
        {
            <= 60 => Ui.GetText(ID_LABEL_MHZB_JUST_NOW),
            <= 3600 => Ui.GetText(ID_LABEL_MHZB_MINUTES_BEFORE, seconds / 60),
            _ => Ui.GetText(ID_LABEL_MHZB_HOURS_BEFORE, seconds / 3600),
        };
}

public sealed partial class TerritoryLookOtherUI : PanelWindow
{
    protected override void RegisterEvent() => RefreshOn(ITerritoryUI_Event.UpdateTerrAllData);

    protected override void OnCreate() => TerritoryNetMgr.Instance.AlwaysFreshVisitTerrReq();

    public override void Refresh() => m_rows.Fill(TerritoryDataMgr.Instance.Neighbours, (line, one) =>
        {
            var there = one
                .SupplyList.Take(one.SupplyCnt)
                .Where(goods => (TerritorySupplyState)goods.State is TerritorySupplyState.Waits or TerritorySupplyState.Moves)
                .ToList();
            bool Mine(CSTerritoryVisitSupplyEntry goods) => TerritoryDataMgr.Instance.IsRobbing(one.RoleID, goods.SupplyID);
            line.m_head.SetValue(one.RoleData);
            line.m_head.LeadTo(one.RoleID);
            line.m_textName.Set(Ui.SafeName(one.RoleData.RoleName));
            line.m_textState.Set(
                there.Count == 0 ? Translate("空的|Nothing there")
                : there.Exists(Mine) ? Ui.GetText(ID_LABEL_TERRITORY_BE_ROBBING)
                : there.Exists(goods => goods.RobPetCnt == 0) ? Ui.GetText(ID_LABEL_TERRITORY_LOOTABLE)
                : Ui.GetText(ID_LABEL_CHOOSE_BOX_DES_COLOR, "b5332b", Ui.GetText(ID_LABEL_TERRITORY_CANNOT_ROT))
            );
            line.m_goods.Fill(there, (cell, goods) =>
            {
                cell.m_imgBusy.Show(goods.RobPetCnt > 0);
                cell.m_imgBusy.Set(Mine(goods) ? "pet" : "battle");
                var row = TerritoryConfigMgr.Instance.GetTerrSupplyBaseCfg(goods.SupplyID);
                cell.m_imgOrb.SetQuality("orb", (ColorQuality)(row?.Level ?? 1));
                cell.m_imgRes.Set(row?.SupplyIcon ?? "");
                if (BootyConfigMgr.Instance.GetBootyConfigByBootyID((int)(row?.BootyID ?? 0)) is [var first, ..])
                    cell.Click(() => EquipItem.ClickItemFunc(first, null, 0, true, false));
            });
            line.m_btnLook.Click(() =>
            {
                TerritoryNetMgr.Instance.VisitTerrReq(one.RoleID);
                Dismiss();
            });
        });

    void OnClickFreshBtn()
    {
        int wait = TerritoryDataMgr.Instance.CheckCanClick();
        if (wait > 0)
            UISys.Mgr.ShowTipMsg(Translate($"{wait}秒后才有新邻居|New neighbours in {wait} s"));
        else
            TerritoryNetMgr.Instance.FreshVisitTerrReq();
    }
}

public sealed class TerrUIController : UiController
{
    public override void RegUIMessage()
    {
        On(ITerritoryUI_Event.ShowTerrMainUI, () => Ui.Open<TerritoryMainUI>(wait: true));
        On(ITerritoryUI_Event.ShowTerritoryPetDispatchUI, goods => Ui.Open<TerritoryPetDispatchUI>(window => window.Init(goods)));
        On(ITerritoryUI_Event.CloseTerrPetDispatchUI, Ui.Close<TerritoryPetDispatchUI>);
        On(ITerritoryUI_Event.ShowTerrPetUI, () => Ui.Open<TerritoryPetInfoUI>());
        On(ITerritoryUI_Event.ShowTerrFreshResUI, () => Ui.Open<TerritoryConfirmUI>(window => window.InitRes()));
        On(ITerritoryUI_Event.ShowDailyTaskUI, () => Ui.Open<TerritoryTaskUI>());
        On(ITerritoryUI_Event.ShowTerrLogUI, () => Ui.Open<TerritoryLogUI>());
        On(ITerritoryUI_Event.CloseTerrLogUI, Ui.Close<TerritoryLogUI>);
        On(ITerritoryUI_Event.ShowTerrLookOtherUI, () => Ui.Open<TerritoryLookOtherUI>());
        On(ITerritoryUI_Event.CloseTerrLookOtherUI, Ui.Close<TerritoryLookOtherUI>);
        On(ITerritoryUI_Event.ShowTerrTipUI, () => Ui.ShowRule(ID_LABEL_TERRITORY_ACTIVE_RULE));
    }
}
