namespace GameLogic;

/// <summary>One of several that can be chosen.</summary>
/// <param name="View">Its tap chooses.</param>
public sealed record FormChoice(FormView View, string Name, string Line);

/// <summary>One of several pets, spirits or others is chosen.</summary>
public sealed partial class FormPickUI : PanelWindow
{
    public void Init(IReadOnlyList<FormChoice> all)
    {
        m_textNone.Show(all.Count == 0);
        m_all.Fill(all, (cell, choice) =>
        {
            cell.m_cell.Set(choice.View with { Choose = () =>
            {
                choice.View.Choose?.Invoke();
                Dismiss();
            } });
            cell.m_textName.Set(choice.Name);
            cell.m_textName.SetQuality(choice.View.Quality);
            cell.m_textLine.Set(choice.Line);
        });
    }
}

/// <param name="Full">Why it cannot be learnt now; null: it can.</param>
public sealed record SkillChoice(string Icon, ColorQuality Quality, string Name, string Desc, Action Learn, TextDefine? Full = null);

/// <summary>A skill is chosen for a free place.</summary>
public sealed partial class SkillPickUI : PanelWindow
{
    public void Init(IReadOnlyList<SkillChoice> all)
    {
        m_textNone.Show(all.Count == 0);
        m_all.Fill(all, (row, skill) =>
        {
            row.m_cell.Set(new(skill.Icon, skill.Quality));
            row.m_textName.Set(skill.Name);
            row.m_textName.SetQuality(skill.Quality);
            row.m_textDesc.Set(skill.Desc);
            row.m_btnLearn.Gray(skill.Full != null);
            row.m_btnLearn.Click(() =>
            {
                if (Ui.Refuse(skill.Full != null, skill.Full ?? 0)) return;
                skill.Learn();
                Dismiss();
            });
        });
    }
}
