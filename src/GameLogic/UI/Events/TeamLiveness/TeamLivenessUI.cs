using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Company pays for a few days, and keeps warm.</summary>
public sealed partial class TeamLivenessUI() : SceneWindow(Mood.Camp)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageTeamLivenessBtn", FuncType.FUNC_TYPE_GROUP_ACTIVE_ACT, Door.Ask(IWelfareUI_Event.ShowTeamLivenessUI))
        {
            News = News.InRun(ActivityType.ACTIVITY_TYPE_GROUP_ACTIVE),
            ShowIf = () => Game.IsOpen(ActivityType.ACTIVITY_TYPE_GROUP_ACTIVE),
            RedIf = () => BraveRoadDataMgr.Instance.CanGetTeamActiveTaskAward(),
            Hears = [IWelfareUI_Event.SpecialSaleDataChange, IBraveRoadUI_Event.BraveRoadTaskDataUpdate, ICommUI_Event.UpdateRedData],
            Chimes = true,
        };

    const ActivityType Type = ActivityType.ACTIVITY_TYPE_GROUP_ACTIVE;
    const uint Boatasker = 5812,
        Snowtread = 5832;
    const float Tall = 92,
        Foot = 96;

    static BraveRoadDataMgr Data => BraveRoadDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IBraveRoadUI_Event.BraveDataUpdate, IBraveRoadUI_Event.BraveRoadTaskDataUpdate);

    protected override void OnCreate()
    {
        new Who(Boatasker).Stand(m_left, Tall, Foot, -215);
        new Who(Snowtread).Stand(m_right, Tall, Foot, -145);
        new Who().Stand(m_me, Tall, Foot, -180);
        SetEffect(m_tfSparks, Mood.Sparks);
        m_textHello.Set(Translate("坐近点，火不收钱|Sit closer. The fire is free"));
        m_textTime.CountDown(Game.ActivityEnd(Type), TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Chinese));
    }

    public override void Refresh()
    {
        var tasks = Data.GetTeamActiveTaskCfgList() ?? [];
        m_textCount.Set(tasks.Select(task => Data.GetTeamActiveTaskEntry((uint)task.TaskID)?.CurProgress ?? 0).DefaultIfEmpty().Max());
        m_rows.Fill(tasks, (row, task) => row.Draw(task));
    }

    void OnClickRuleBtn() => Ui.ShowRule(ID_LABEL_TEAMLIVENESS_RULE);

    void OnClickInviteBtn() => GameEvent.Get<ITeamUI>().ShowInviteTeammateUI(ChapterType.CHAPTER_TYPE_NORMAL);
}
