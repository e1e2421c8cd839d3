namespace GameLogic;

/// <summary>What a new player is to do next, and how far he is.</summary>
sealed partial class MainLvPageGuideTaskBtn : UIWindowWidget
{
    static readonly Door s_window = Door.To<GuideTaskUI>();

    static readonly News s_news = new(() => Tasks.IsTodayFirstClick(), () => BeginnerGuideNetMgr.Instance.NewGuideTaskClickReq(1));

    static BeginnerGuideDataMgr Tasks => BeginnerGuideDataMgr.Instance;

    protected override void RegisterEvent()
    {
        On(IGuideTaskUI_Event.RefreshGuideTaskData, Check);
        On(IGuideTaskUI_Event.RefreshRed, Check);
        On(IGuideTaskUI_Event.HideGuideTaskBtn, isHide => Root.Show(!isHide));
    }

    protected override void OnCreate() => Root.Click(OnClick);

    public void Check()
    {
        bool open =
            s_window.Exists()
            && Game.IsOpen(FuncType.FUNC_TYPE_NEW_GUIDE_TASK)
            && Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_NEW_GUIDE_TASK);
        var task = Tasks.GetCurGuideTaskData;
        var cfg = task == null ? null : Tasks.GetTaskInfoById(task.TaskID);
        Root.Show(open && cfg != null);
        if (cfg == null)
            return;
        m_textTaskDes.Set(cfg.TaskName);
        string done = task!.CompleteTime != 0 ? $"{task.CurProgress}" : $"<color=#fb5156>{task.CurProgress}</color>";
        m_textTaskProgress.Set($"{done}/{cfg.ProgressMax}");
        m_dot.Show(Tasks.CheckTaskAwardIsHave(), s_news);
    }

    static void OnClick()
    {
        if (s_news.IsNew())
            s_news.Look();
        s_window.Open();
    }
}
