namespace GameLogic;

/// <summary>Something that grows step by step: where it stands, what it gives now and after the next step, and what that costs.</summary>
public abstract partial class GrowthPage : ChildPageBase
{
    protected GrowthWindow Window => (GrowthWindow)OwnerWindow!;

    /// <param name="note">A second line beside the title.</param>
    /// <param name="most">Stars in all; 0: it has none.</param>
    /// <param name="line">What it can do besides.</param>
    protected void Draw(
        string title,
        string note,
        IReadOnlyList<ResAttrImpactData>? now,
        IReadOnlyList<ResAttrImpactData>? next,
        int stars = 0,
        int most = 0,
        string line = ""
    )
    {
        m_growth.m_textStage.Set(title);
        m_growth.m_textExtra.Set(note);
        m_growth.m_textLine.SetOrHide(line == "" ? null : line);
        m_growth.m_stars.Show(most > 0);
        if (most > 0)
            m_growth.m_stars.SetStar(stars, most, 1);
        m_growth.m_stats.FillAttrs(now, next);
    }

    /// <summary>As <see cref="GrowthFoot"/> has it; after success the figure shows off.</summary>
    protected void DrawStep(
        Step step,
        Action<Action> ask,
        string why = "",
        string verb = "升级|Raise",
        string? end = null,
        Action? lacks = null
    ) => m_growth.m_foot.Set(step, () => ask(Window.Cheer), verb, why, end, lacks);

    protected void SetRule(TextDefine rule)
    {
        m_growth.m_btnRule.Show(rule != 0);
        m_growth.m_btnRule.Click(() => Ui.ShowRule(rule));
    }
}
