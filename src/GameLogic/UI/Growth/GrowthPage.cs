namespace GameLogic;

/// <summary>Something that grows step by step: where it stands, what it gives now and after the next step, and what that costs.</summary>
public abstract partial class GrowthPage : ChildPageBase
{
    const int MostForms = 7,
        FormsPerPage = 6;

    List<FormView> m_forms = [];
    int m_first,
        m_chosen = -1;

    protected GrowthWindow Window => (GrowthWindow)OwnerWindow!;

    /// <param name="note">A second line beside the title.</param>
    /// <param name="most">Stars in all; 0: it has none.</param>
    protected void Draw(
        string title,
        string note,
        IReadOnlyList<ResAttrImpactData>? now,
        IReadOnlyList<ResAttrImpactData>? next,
        int stars = 0,
        int most = 0
    )
    {
        m_growth.m_textStage.Set(title);
        m_growth.m_textExtra.Set(note);
        m_growth.m_stars.Show(most > 0);
        if (most > 0)
            m_growth.m_stars.SetStar(stars, most, 1);
        m_growth.m_stats.FillAttrs(now, next);
    }

    /// <summary>The forms that it takes one after the other, or those that one can choose from. A long row turns by pages, and begins where the chosen one is.</summary>
    protected void DrawForms(IEnumerable<FormView> all)
    {
        m_forms = [.. all];
        int chosen = m_forms.FindIndex(form => form.Chosen);
        if (chosen != m_chosen && (chosen < m_first || chosen >= m_first + FormsPerPage))
            m_first = chosen - FormsPerPage / 2;
        m_chosen = chosen;
        TurnForms(0);
    }

    void TurnForms(int by)
    {
        bool isLong = m_forms.Count > MostForms;
        int shown = isLong ? FormsPerPage : MostForms;
        m_first = Math.Clamp(m_first + by, 0, Math.Max(0, m_forms.Count - shown));
        m_growth.m_forms.Fill(m_forms.Skip(m_first).Take(shown), (cell, form) => cell.Set(form));
        Turn(m_growth.m_btnBefore, m_growth.m_imgBefore, m_growth.m_dotBefore, -FormsPerPage, m_forms.Take(m_first));
        Turn(m_growth.m_btnAfter, m_growth.m_imgAfter, m_growth.m_dotAfter, FormsPerPage, m_forms.Skip(m_first + shown));

        void Turn(Button button, Image arrow, RedDot dot, int way, IEnumerable<FormView> hidden)
        {
            button.Show(isLong);
            arrow.Gray(!hidden.Any());
            dot.Show(hidden.Any(form => form.Red));
            button.Click(() => TurnForms(way));
        }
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
