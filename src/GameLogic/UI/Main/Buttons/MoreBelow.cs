namespace GameLogic;

/// <summary>Under a column of entrances that goes on: a press shows the next ones, and the dot tells that something calls there.</summary>
sealed partial class MoreBelow : UIWindowWidget
{
    /// <summary>So little may lie below the edge without a word.</summary>
    const float Rest = 30;

    /// <summary>From one entrance to the next, and how far the last one may reach beyond the column's own room.</summary>
    const float Pitch = 94,
        Gap = 6,
        Reach = 16;

    float m_room,
        m_below;

    ScrollView m_column = null!;
    MainLevelPageBtnBase[] m_entrances = [];

    protected override void OnCreate() => m_imgArrow.Node.LocalEuler = new(0, 0, -90);

    public void Watch(ScrollView column, IEnumerable<MainLevelPageBtnBase> entrances)
    {
        (m_column, m_entrances) = (column, [.. entrances]);
        column.Step = Pitch;
        column.Scrolled.Add(_ => Check());
        Click(() =>
        {
            column.Stop();
            column.Offset = new(0, Math.Min(column.Offset.Y + Whole(column.Node.Rect.H) * Pitch, column.Range.Y));
            Check();
        });
    }

    static int Whole(float height) => Math.Max(1, (int)((height + Gap) / Pitch));

    /// <summary>No entrance is cut in two: the column is as high as some whole ones.</summary>
    void Fit()
    {
        var below = Root.Parent!;
        float room = m_column.Node.Rect.H + below.Rect.H;
        if (room == m_room || m_column.Node.Rect.H <= 0)
            return;
        m_room = room;
        if (m_below == 0)
            m_below = below.Rect.H;
        below.Need<UiBox>().SetHeight((int)(room - Whole(room - m_below + Reach) * Pitch + Gap));
    }

    public void Check()
    {
        Fit();
        Root.Show(m_column.Range.Y - m_column.Offset.Y > Rest);
        bool calls = false;
        foreach (var entrance in m_entrances)
            calls |= entrance.Root.Active && entrance.m_dot.Calls && m_column.Node.ToLocal(entrance.Root.Position).Y < m_column.Node.Rect.Y;
        m_dot.Show(calls);
    }
}
