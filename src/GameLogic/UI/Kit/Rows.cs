using System.Collections;

namespace GameLogic;

interface IRows
{
    void Over(UIWindowBase owner, Node node);

    /// <summary>Its owner has been refreshed.</summary>
    void Follow();
}

/// <summary>A row that is larger while few stand beside it.</summary>
interface IAmongOthers
{
    /// <summary>Before it is drawn.</summary>
    /// <param name="snug">Its page ends with the last row, and has room left while there are few.</param>
    void Count(int rows, bool snug);
}

static class FewRows
{
    /// <summary>One or two fill a panel of this height, and what they show grows with them.</summary>
    public static void Share(this UIWindowWidget row, int rows, int usual, Node content, int room = 342, float most = 1.4f)
    {
        const int gap = 6;
        int high = Math.Clamp((room + gap) / Math.Max(1, rows) - gap, usual, usual * 8 / 5);
        row.Root.Need<UiBox>().SetHeight(high);
        content.Need<UiBox>().SetScale(Math.Clamp((float)high / usual, 1, most));
    }
}

/// <summary>Any number of equal widgets. Where the .ui file says `list`, only those in view exist.</summary>
public sealed class Rows<T> : IRows, IEnumerable<T>
    where T : UIWindowWidget, new()
{
    readonly List<T> m_rows = []; // by index; empty in a list
    readonly Dictionary<Node, Line> m_lines = []; // of a list
    readonly List<T> m_broken = [];
    UIWindowBase m_owner = null!;
    RecyclingList? m_list;
    Node? m_template;
    Action<T, int>? m_fill;
    Action<int>? m_onChoose;
    Action<T, int>? m_follow;
    int m_count,
        m_chosen = -1,
        m_perLine = 1;

    /// <summary>What scrolls as one: a row, or the cells of a grid that stand side by side.</summary>
    sealed record Line(ListRow Row, T[] Cells)
    {
        public int First = -1;
    }

    public Node Root { get; private set; } = null!;
    public int Count => m_count;
    public T this[int i] => m_rows[i];

    public IEnumerator<T> GetEnumerator() => m_rows.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void IRows.Over(UIWindowBase owner, Node node)
    {
        (m_owner, Root, m_list) = (owner, node, node.Get<RecyclingList>());
        if (m_list != null && node.Get<UiBox>()!.Style is { Flow: "g" } style)
            m_perLine = style.PerRow;
    }

    public void Fill<D>(IEnumerable<D>? items, Action<T, D> fill) => Fill(items, (row, item, _) => fill(row, item));

    /// <summary>As many rows as items; the data may change while it is shown.</summary>
    public void Fill<D>(IEnumerable<D>? items, Action<T, D, int> fill)
    {
        D[] all = items?.ToArray() ?? [];
        Fill(all.Length, (row, i) => fill(row, all[i], i));
    }

    /// <summary>A bag: whole lines of places, and so many at least. Those that are free do nothing.</summary>
    public void FillPlaces<D>(IReadOnlyList<D> items, Action<T, D, int> fill, Action<T> free, int leastLines = 6) =>
        Fill(Math.Max(leastLines, (items.Count + m_perLine - 1) / m_perLine) * m_perLine, (cell, i) =>
        {
            if (i < items.Count)
                fill(cell, items[i], i);
            else
            {
                cell.Selected = false;
                cell.Click(null);
                cell.Hold(_ => { });
                free(cell);
            }
        });

    public void Fill(int count, Action<T, int> fill)
    {
        m_count = Math.Max(0, count);
        m_fill = fill;
        if (m_chosen >= m_count)
            m_chosen = -1;
        Root.Above<UiSection>()?.Count(Root, m_count);
        if (m_list != null)
            FillList();
        else
        {
            m_owner.AdjustIconNum(m_rows, m_count, Root);
            for (int i = 0; i < m_rows.Count; i++)
                Draw(m_rows[i], i);
        }
    }

    /// <summary>A row that raises is missing, with whatever stood in its place before; all others are there.</summary>
    void Draw(T row, int i)
    {
        if (m_broken.Remove(row))
            row.Show(true);
        row.Selected = i == m_chosen;
        if (m_onChoose != null)
            row.Click(() => Choose(i));
        if (m_list != null)
            (row as IAmongOthers)?.Count(m_count, m_list.Stretches);
        try
        {
            m_fill!(row, i);
        }
        catch (Exception e)
        {
            Log.Fault(e, $"row {i} of {m_owner.name}.{Root.Name}");
            row.Show(false);
            m_broken.Add(row);
        }
    }

    void Choose(int i)
    {
        Chosen = i;
        m_onChoose?.Invoke(i);
    }

    /// <summary>-1: none.</summary>
    public int Chosen
    {
        get => m_chosen;
        set
        {
            m_chosen = value;
            ForEach((row, i) => row.Selected = i == value);
        }
    }

    /// <summary>A tap selects the row, then calls this.</summary>
    public void OnChoose(Action<int> chosen)
    {
        m_onChoose = chosen;
        ForEach((row, i) => row.Click(() => Choose(i)));
    }

    /// <summary>What each row shows besides is asked now, and again with each refresh of the window.</summary>
    public void Follow(Action<T, int>? draw)
    {
        m_follow = draw;
        Renew();
    }

    void IRows.Follow() => Renew();

    void Renew()
    {
        if (m_follow != null)
            ForEach(m_follow);
    }

    void ForEach(Action<T, int> action)
    {
        if (m_list == null)
            for (int i = 0; i < m_rows.Count; i++)
                action(m_rows[i], i);
        else
            foreach (var line in m_lines.Values)
                for (int i = 0; i < m_perLine && line.Row.Index >= 0 && line.First + i < m_count; i++)
                    action(line.Cells[i], line.First + i);
    }

    /// <summary>Nothing lies below what is seen.</summary>
    public bool IsAtEnd => m_list?.IsAtEnd ?? true;

    public void ScrollTo(int index) => m_list?.ScrollTo(index / m_perLine);

    // ---- lists: the engine asks for what comes into view
    void FillList()
    {
        int lines = (m_count + m_perLine - 1) / m_perLine;
        if (m_template != null)
            m_list!.SetCount(lines, toStart: false);
        else
        {
            m_template = MakeTemplate();
            m_list!.Stretches = Root.Get<UiBox>()!.MayStretch;
            m_list!.Init(lines, Ask, Root.Get<UiBox>()!.Style.Flow == "h" ? ListFlow.Right : ListFlow.Down);
        }
    }

    Node MakeTemplate()
    {
        var style = Root.Get<UiBox>()!.Style;
        return UiBuilder.Line(Root, UiTemplates.PathOf<T>(), m_perLine, style.Gap, across: style.Flow == "h");
    }

    ListRow? Ask(int index)
    {
        if (m_list!.Take(m_template!) is not { } row)
            return null;
        if (!m_lines.TryGetValue(row.Node, out var line))
            m_lines.Add(row.Node, line = new(row, [.. row.Node.Children.Select(cell => m_owner.CreateWidget<T>(cell)!)]));
        line.First = index * m_perLine;
        for (int i = 0; i < m_perLine; i++)
        {
            bool used = line.First + i < m_count;
            line.Cells[i].Show(used);
            if (used)
                Draw(line.Cells[i], line.First + i);
        }
        return row;
    }
}
