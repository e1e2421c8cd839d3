namespace GameLogic;

/// <summary>The task that leads a new player on: how far he is, what it brings, and the way there.</summary>
public sealed partial class GuideTaskUI() : StallWindow(Mood.Bamboo, new(5811))
{
    /// <summary>Their first pieces lie in a letter, and without them there is nothing to do.</summary>
    static readonly FuncType[] s_comesByLetter =
    [
        FuncType.FUNC_TYPE_EQUIP,
        FuncType.FUNC_TYPE_PET,
        FuncType.FUNC_TYPE_BIANSHEN,
        FuncType.FUNC_TYPE_HORSE,
        FuncType.FUNC_TYPE_WUXUE,
    ];

    static BeginnerGuideDataMgr Tasks => BeginnerGuideDataMgr.Instance;
    static CSNewGuidTaskCfgEntry? Task => Tasks.GetCurGuideTaskData is { } now ? Tasks.GetTaskInfoById(now.TaskID) : null;

    public override Button? MainButton => m_btnReceive.Node.Active ? m_btnReceive : m_btnGoToTask;

    protected override void RegisterEvent()
    {
        RefreshOn(IGuideTaskUI_Event.RefreshGuideTaskData);
        On(IGuideTaskUI_Event.HideGuideTaskBtn, done =>
        {
            if (done)
                Close();
        });
    }

    public override void Refresh()
    {
        if (Tasks.GetCurGuideTaskData is not { } now || Task is not { } task)
            return;
        bool ready = Tasks.CheckTaskAwardIsHave();
        Say(
            UiCaptions.Translate(
                ready
                    ? "灯亮了一格。\n拿着，别谢我。|One more lamp is lit.\nTake it. No thanks needed."
                    : "路是一步一步的。\n先走这一步。|A road is made of steps.\nThis one first."
            )
        );
        m_textTaskTitle.Set(task.TaskName);
        m_textTaskDes.Set($"{task.TaskDesc}  {now.CurProgress}/{task.ProgressMax}");
        m_imgProgress.Fill = Ui.Ratio(now.CurProgress, task.ProgressMax);
        m_rewards.FillAwards(task.BootyAwardList);
        m_btnReceive.Show(ready);
        m_dot.Show(ready);
        m_btnGoToTask.Show(!ready);
    }

    void OnClickReceiveBtn()
    {
        if (!Ui.Refuse(!Tasks.CheckTaskAwardIsHave(), ID_LABEL_GUIDE_TASK_NO_FINISH_TIP) && Tasks.GetCurGuideTaskData is { } now)
            BeginnerGuideNetMgr.Instance.NewGuideTaskRewardReq(now.TaskID);
    }

    void OnClickGoToTaskBtn()
    {
        var way = ItemConfigMgr.Instance.GetGetGoodsWayConfig((uint)(Task?.TaskJump ?? 0));
        if (way != null && !Game.IsOpen((FuncType)way.FuncID, tip: true))
            return;
        Close();
        if (way != null && s_comesByLetter.Contains((FuncType)way.FuncID) && MailDataMgr.Instance.HasGifts)
            Ui.Open<MailUI>();
        else if (way != null)
            UIJumpMsg.Instance.JumpUI(way.ParameterList);
    }
}
