namespace GameLogic;

/// <summary>A tab page where somebody sells things for as long as an activity lasts.</summary>
/// <param name="hello">In both languages.</param>
public abstract partial class StallPage(ActivityType activity, TextDefine rule, Who who, string hello) : ChildPageBase
{
    const float Tall = 92,
        Foot = 96;

    protected override void OnCreate()
    {
        who.Stand(m_keeper, Tall, Foot, Who.ToTheRight);
        m_textHello.Set(UiCaptions.Translate(hello));
        m_textLeftTime.CountDown(activity, TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Chinese));
    }

    void OnClickRuleBtn() => Ui.ShowRule(rule);
}
