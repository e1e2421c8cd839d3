namespace GameLogic;

/// <summary>The entrances of a table side by side, those that are open. More than fit turn by pages.</summary>
sealed partial class EntranceStrip : UIWindowWidget
{
    /// <summary>English names are so long that they would read as one.</summary>
    const int EnglishNames = 13;

    readonly List<MainLevelPageBtnBase> m_all = [];

    List<MainLevelPageBtnBase> Open => m_all.FindAll(entrance => entrance.Root.Active);

    public void Set(IEnumerable<LevelPageButton> rows)
    {
        foreach (var row in rows)
        {
            if (row.Make(this, m_scroll.Content!) is not { } entrance)
                continue;
            entrance.Init(row);
            if (ClientTables.Instance.English)
                entrance.m_textName.FitMax = EnglishNames;
            m_all.Add(entrance);
        }
        m_scroll.Scrolled.Add(_ => ShowArrows());
        On(IFuncOpenLogic_Event.OnFuncOpenDataChange, _ => RefreshLater());
        Refresh();
    }

    public override void Refresh()
    {
        foreach (var entrance in m_all)
            entrance.Check();
        Root.Show(Open.Count > 0);
        ShowArrows();
    }

    float Gap => m_scroll.Content!.Get<UiBox>()!.Style.Gap;
    float Wide => m_all[0].Root.Rect.W + Gap;
    int PerPage => Math.Max(1, (int)((m_scroll.Node.Rect.W + Gap) / Wide));
    int First => (int)MathF.Round(m_scroll.Offset.X / Wide);

    void ShowArrows()
    {
        if (m_all.Count == 0)
            return;
        var open = Open;
        bool turns = open.Count > PerPage;
        m_btnLeft.Show(turns);
        m_btnRight.Show(turns);
        m_imgLeft.Gray(First == 0);
        m_imgRight.Gray(First + PerPage >= open.Count);
        m_dotLeft.Show(open.Take(First).Any(entrance => entrance.m_dot.Calls));
        m_dotRight.Show(open.Skip(First + PerPage).Any(entrance => entrance.m_dot.Calls));
    }

    void OnClickLeftBtn() => Turn(-PerPage);

    void OnClickRightBtn() => Turn(PerPage);

    void Turn(int by)
    {
        m_scroll.Stop();
        m_scroll.Offset = new(Math.Clamp((First + by) * Wide, 0, m_scroll.Range.X), 0);
    }
}
