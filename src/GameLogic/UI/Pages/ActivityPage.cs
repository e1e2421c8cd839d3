namespace GameLogic;

/// <summary>A tab page of a timed activity: its place and name, countdown, rule button; below, on glass, what it gives.</summary>
/// <param name="who">null: the player.</param>
public abstract partial class ActivityPage(ActivityType activity, TextDefine rule, Func<long, string> format, Mood mood, Who? who = null)
    : ChildPageBase
{
    const int Head = 296,
        Tall = 128;

    protected virtual long? End => Game.EndOrOver(activity);
    protected virtual Who Who => who ?? new();

    /// <summary>The line below the name.</summary>
    protected virtual string Sub => "";

    /// <summary>Half of what a screen is longer than usual goes to the picture.</summary>
    static float More => Math.Max(0, UISys.Design.X * UISys.ScreenHeight / UISys.ScreenWidth - UISys.Design.Y) / 2;

    protected override void OnCreate()
    {
        m_goHead.Get<UiBox>()!.SetHeight((int)(Head + More));
        m_imgActive.Set(mood.Place);
        if (mood.Room)
            m_imgActive.Node.LocalScale = new(-1, 1, 1); // who stands there stands in its window, and the words before the wall
        Drift(m_tfAir, mood.Air);
        Who.Stand(m_figure, Tall * (1 + 0.5f * More / Head), Head / 2 - 12, Who.ToTheLeft);
        m_textTitle.Set(Caption);
        m_textSub.Set(Sub);
        ShowEnd();
        m_btnViewRule.Show(rule != 0);
    }

    /// <summary>Again where the next day or round has another one.</summary>
    protected void ShowEnd()
    {
        m_textTime.Node.Parent?.Show(End != null);
        m_textTime.CountDownAgain(() => End, TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, format));
    }

    void OnClickViewRuleBtn() => Ui.ShowRule(rule);
}
