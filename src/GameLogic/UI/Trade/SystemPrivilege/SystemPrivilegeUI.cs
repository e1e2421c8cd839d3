using static ResDef.PrivilegeLevelType;

namespace GameLogic;

public sealed class SystemPrivilegeController : UiController
{
    public override void RegUIMessage()
    {
        On(ISystemPrivilegeUI_Event.ShowSystemPrivilegeUI, func => Ui.Open<SystemPrivilegeUI>(w => w.InitUI(func)));
        On(ISystemPrivilegeUI_Event.ShowSystemPrivilegeBuyUI, (func, level) => Ui.Open<SystemPrivilegeBuyUI>(w => w.InitUI(func, level)));
    }
}

/// <summary>The tasks of both cards; once he has one, only of that.</summary>
public sealed partial class SystemPrivilegeUI : PanelWindow
{
    internal static readonly PrivilegeLevelType[] Levels = [PRIVILEGE_LEVEL_NORMAL, PRIVILEGE_LEVEL_ADVANCE];

    internal static string NameOf(PrivilegeLevelType level) =>
        Ui.GetText(level == PRIVILEGE_LEVEL_ADVANCE ? ID_LABEL_SYSTEM_PRIVILEGE_ADVANCE : ID_LABEL_SYSTEM_PRIVILEGE_NORMAL);

    FuncType m_func;
    PrivilegeLevelType m_level;

    static SystemPrivilegeDataMgr Data => SystemPrivilegeDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(IBraveRoadUI_Event.BraveRoadTaskDataUpdate, ISystemPrivilegeUI_Event.UpdateSysPrivilegeData);

    public void InitUI(FuncType func)
    {
        ShopDataMgr.Instance.UpdateDataFromSrv();
        (m_func, m_level) = (func, PRIVILEGE_LEVEL_NORMAL);
        SetTitle(
            FuncOpenCfgMgr
                .Instance.GetFuncOpenCfg(
                    (uint)(
                        func switch
                        {
                            FuncType.FUNC_TYPE_HUNT => FuncType.FUNC_TYPE_SYS_PRIVILEGE_CARD_HUNT,
                            FuncType.FUNC_TYPE_WING => FuncType.FUNC_TYPE_SYS_PRIVILEGE_CARD_FASHION,
                            _ => FuncType.FUNC_TYPE_SYS_PRIVILEGE_CARD_HORSE,
                        }
                    )
                )
                ?.FuncName
                ?? ""
        );
        RefreshLater();
    }

    public override void Refresh()
    {
        var bought = Data.IsBuyPrivilegeLevel(m_func);
        if (bought != 0)
            m_level = bought;
        PrivilegeLevelType[] shown = bought != 0 ? [bought] : Levels;
        m_tabs.SetTabs([.. shown.Select(NameOf)], tab =>
        {
            m_level = shown[tab];
            RefreshLater();
        });
        m_btnUnlock.Show(bought == 0);
        var tasks = Data.TasksOf(m_func, m_level);
        m_textTip.Set(
            $"{(bought == 0 ? Ui.GetText(ID_LABEL_SYSTEM_PRIVILEGE_TIPS) : "")}   "
                + $"{tasks.FirstOrDefault()?.Desc} {tasks.Select(task => StateOf(task)?.CurProgress ?? 0).DefaultIfEmpty().Max()}"
        );
        m_rows.Fill(tasks, (row, task) =>
            row.DrawOnPaper(
                $"{task.MaxProgress}",
                task.TaskAward.BootyList,
                StateOf(task) is { HaveDrawn: not 0 },
                StateOf(task) is { CompleteTime: not 0 },
                () => Take(task),
                calls: bought != 0
            )
        );
    }

    static CSTaskEntry? StateOf(CSTaskConfigEntry task) =>
        ActivityTaskDataMgr.Instance.GetActivityTaskDataByTypeAndId(task.TaskType, task.TaskID);

    void Take(CSTaskConfigEntry task)
    {
        if (!ActivityTaskDataMgr.Instance.CheckTaskComplete(task.TaskType, task.TaskID))
            return;
        if (Ui.Refuse(Data.IsBuyPrivilegeLevel(m_func) == 0, ID_LABEL_SYSTEM_PRIVILEGE_ACTIVATE_CAN_GET))
            OnClickUnlockBtn();
        else
            ActivityTaskNetMgr.Instance.GetTaskRewardReq(task.TaskType, (uint)task.TaskID);
    }

    void OnClickUnlockBtn() => GameEvent.Get<ISystemPrivilegeUI>().ShowSystemPrivilegeBuyUI(m_func, m_level);
}

/// <summary>Sells one of the two cards, and goes once he has it.</summary>
public sealed partial class SystemPrivilegeBuyUI : PanelWindow
{
    FuncType m_func;
    PrivilegeLevelType m_level;

    static SystemPrivilegeDataMgr Data => SystemPrivilegeDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(
            IBraveRoadUI_Event.BraveRoadTaskDataUpdate,
            ISystemPrivilegeUI_Event.UpdateSysPrivilegeData,
            IShopLogicEvent_Event.OnShopDataChange
        );

    public void InitUI(FuncType func, PrivilegeLevelType level)
    {
        (m_func, m_level) = (func, level);
        m_tabs.Chosen = Array.IndexOf(SystemPrivilegeUI.Levels, level);
        RefreshLater();
    }

    public override void Refresh()
    {
        if (Data.IsBuyPrivilegeLevel(m_func) != 0)
        {
            Close();
            return;
        }
        m_tabs.SetTabs([.. SystemPrivilegeUI.Levels.Select(SystemPrivilegeUI.NameOf)], tab =>
        {
            m_level = SystemPrivilegeUI.Levels[tab];
            RefreshLater();
        });
        var (all, now) = Data.GetBootyAward(m_func, m_level);
        m_all.FillAwards(all);
        m_goNow.Show(now.AwardItemCnt > 0);
        m_now.FillAwards(now);
        var goods = ShopDataMgr.Instance.GetGoodInfo(Goods);
        m_btnBuy.Show(goods != null);
        if (goods != null)
            m_btnBuy.SetLabel(Ui.PriceText(Goods, (uint)goods.Price));
    }

    uint Goods => (uint)(Data.GetSysPrivilegeCfg(m_func, m_level)?.PrivilegeCardGoodsID ?? 0);

    void OnClickBuyBtn()
    {
        string name = SystemPrivilegeUI.NameOf(m_level);
        var question = new ButtonTipTitleConfirmUIParam { m_content = Ui.GetText(ID_LABEL_SYSTEM_PRIVILEGE_UNLOCK_TIPS, name, name) };
        question.SetClickAction(1, () => ShopNetMsgMgr.Instance.ChargeCheckReq(Goods, true, asked: true));
        question.m_arrBtnName[0] = Ui.GetText(ID_LABEL_SYSTEM_PRIVILEGE_OFF_ACTIVATE);
        question.m_arrBtnName[1] = Ui.GetText(ID_LABEL_SYSTEM_PRIVILEGE_ON_ACTIVATE);
        GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(question);
    }
}
