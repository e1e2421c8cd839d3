namespace GameLogic;

/// <summary>A tab page of a timed activity: banner, countdown, rule button.</summary>
public abstract partial class ActivityPage(ActivityType activity, TextDefine rule, Func<long, string> format) : ChildPageBase
{
    protected virtual long? End => Ui.ActivityEnd(activity);

    protected override void OnCreate()
    {
        m_textTime.CountDown(End, TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, format));
        m_btnViewRule.Show(rule != 0);
    }

    void OnClickViewRuleBtn() => Ui.ShowRule(rule);
}
