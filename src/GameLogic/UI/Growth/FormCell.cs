namespace GameLogic;

/// <summary>One of the forms above a page of growth.</summary>
/// <param name="Picture">Its figure's head.</param>
/// <param name="Locked">It is not owned yet.</param>
/// <param name="Line">A word at its foot.</param>
/// <param name="Kept">It cannot be given away.</param>
/// <param name="Tells">A long press says more about it.</param>
public sealed record FormView(
    string Picture,
    ColorQuality Quality,
    bool Chosen = false,
    bool Locked = false,
    bool InUse = false,
    bool Red = false,
    Action? Choose = null,
    string Line = "",
    bool Kept = false,
    Action? Tells = null
)
{
    /// <summary>Not looked at yet.</summary>
    internal News? News { get; init; }
}

public sealed partial class FormCell : UIWindowWidget
{
    public void Set(FormView form)
    {
        m_imgQuality.Set(UICommonCfg.GetItemQualityImgName(form.Quality));
        m_imgFigure.Set(form.Picture);
        m_goLocked.Show(form.Locked);
        m_goInUse.Show(form.InUse);
        m_goKept.Show(form.Kept);
        m_goLine.Show(form.Line != "");
        m_textLine.Set(form.Line);
        m_dot.Show(form.Red, form.News);
        Selected = form.Chosen;
        this.Click(form.Choose);
        if (form.Tells is { } tells)
            Hold(held =>
            {
                if (held)
                    tells();
            });
    }
}

/// <summary>The forms that somebody takes one after the other, or those that one can choose from. A long row turns by pages.</summary>
public sealed partial class FormStrip : UIWindowWidget
{
    const int Most = 7,
        PerPage = 6;

    List<FormView> m_all = [];
    int m_first,
        m_chosen = -1;

    /// <summary>It begins where the chosen one is. An empty row takes no room.</summary>
    public void Set(IEnumerable<FormView> all)
    {
        m_all = [.. all];
        Show(m_all.Count > 0);
        int chosen = m_all.FindIndex(form => form.Chosen);
        if (chosen != m_chosen && (chosen < m_first || chosen >= m_first + PerPage))
            m_first = chosen - PerPage / 2;
        m_chosen = chosen;
        TurnBy(0);
    }

    void TurnBy(int by)
    {
        bool isLong = m_all.Count > Most;
        int shown = isLong ? PerPage : Most;
        m_first = Math.Clamp(m_first + by, 0, Math.Max(0, m_all.Count - shown));
        m_forms.Fill(m_all.Skip(m_first).Take(shown), (cell, form) => cell.Set(form));
        Arrow(m_btnBefore, m_imgBefore, m_dotBefore, m_all.Take(m_first));
        Arrow(m_btnAfter, m_imgAfter, m_dotAfter, m_all.Skip(m_first + shown));

        void Arrow(Button button, Image arrow, RedDot dot, IEnumerable<FormView> hidden)
        {
            button.Show(isLong);
            arrow.Gray(!hidden.Any());
            dot.Show(hidden.Any(form => form.Red), new(() => hidden.Any(form => form.News?.IsNew() == true), () => { }));
        }
    }

    void OnClickBeforeBtn() => TurnBy(-PerPage);

    void OnClickAfterBtn() => TurnBy(PerPage);
}
