namespace GameLogic;

/// <summary>Under a column of entrances that goes on: a press shows the next ones, and the dot tells that something calls there.</summary>
sealed partial class MoreBelow : UIWindowWidget
{
    /// <summary>So little may lie below the edge without a word.</summary>
    const float Rest = 30;

    ScrollView m_column = null!;
    MainLevelPageBtnBase[] m_entrances = [];

    protected override void OnCreate() => m_imgArrow.Node.LocalEuler = new(0, 0, -90);

    public void Watch(ScrollView column, IEnumerable<MainLevelPageBtnBase> entrances)
    {
        (m_column, m_entrances) = (column, [.. entrances]);
        column.Scrolled.Add(_ => Check());
        Click(() =>
        {
            column.Stop();
            column.Offset = new(0, Math.Min(column.Offset.Y + column.Node.Rect.H, column.Range.Y));
            Check();
        });
    }

    public void Check()
    {
        Root.Show(m_column.Range.Y - m_column.Offset.Y > Rest);
        bool calls = false;
        foreach (var entrance in m_entrances)
            calls |= entrance.Root.Active && entrance.m_dot.Calls && m_column.Node.ToLocal(entrance.Root.Position).Y < m_column.Node.Rect.Y;
        m_dot.Show(calls);
    }
}
