namespace GameLogic;

/// <summary>Something that grows step by step: where it stands, what it gives now and after the next step, and what that costs.</summary>
public abstract partial class GrowthPage : ChildPageBase
{
    const int MostForms = 7;

    protected GrowthWindow Window => (GrowthWindow)OwnerWindow!;

    /// <param name="note">A second line beside the title.</param>
    /// <param name="most">Stars in all; 0: it has none.</param>
    protected void Draw(string title, string note, IReadOnlyList<ResAttrImpactData>? now, IReadOnlyList<ResAttrImpactData>? next, int stars = 0, int most = 0)
    {
        m_growth.m_textStage.Set(title);
        m_growth.m_textExtra.Set(note);
        m_growth.m_stars.Show(most > 0);
        if (most > 0) m_growth.m_stars.SetStar(stars, most, 1);
        m_growth.m_stats.FillAttrs(now, next);
    }

    /// <summary>The forms that it takes one after the other, or those that one can choose from. Of a long row those round the chosen one are seen.</summary>
    protected void DrawForms(IEnumerable<FormView> all)
    {
        var forms = all.ToList();
        int from = Math.Clamp(forms.FindIndex(form => form.Chosen) - MostForms / 2, 0, Math.Max(0, forms.Count - MostForms));
        m_growth.m_forms.Fill(forms.Skip(from).Take(MostForms), (cell, form) => cell.Set(form));
    }

    protected void DrawStep(Step step, Action<Action> ask, Action why, string verb = "升级|Raise") => m_growth.m_foot.Set(step, () => ask(Window.Cheer), verb, why);

    protected void SetRule(TextDefine rule)
    {
        m_growth.m_btnRule.Show(rule != 0);
        m_growth.m_btnRule.Click(() => Ui.ShowRule(rule));
    }
}
