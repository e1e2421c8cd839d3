namespace Engine;

public enum ListFlow
{
    Down,
    Up,
    Right,
    Left,
}

/// <summary>Beside a `ScrollView`: only the rows in sight exist. The first missing row ends the list.</summary>
public sealed class RecyclingList : Component
{
    const float Ahead = 300,
        Behind = 400,
        Guess = 20;
    const int MostRounds = 50;

    readonly Dictionary<Node, Queue<ListRow>> spare = [];
    readonly SortedDictionary<int, ListRow> built = [];
    readonly List<float> sizes = [];
    readonly List<float> starts = [0];
    readonly List<int> gone = [];
    Func<int, ListRow?>? ask;
    ScrollView? view;
    ListFlow flow;
    int count,
        end,
        measured;
    float typical = Guess,
        filledAt = float.NaN,
        filledFor,
        measuredFor,
        told;
    bool filling;

    public IReadOnlyList<Node> Templates { get; set; } = [];

    /// <summary>Whatever holds it is as long as its rows are.</summary>
    public bool Stretches { get; set; }

    /// <summary>Of all rows.</summary>
    public float Length => Start(Known);

    bool Vertical => flow is ListFlow.Down or ListFlow.Up;

    /// <summary>Rows run against the axis: downward or to the left, beginning at the high edge.</summary>
    bool Backward => flow is ListFlow.Down or ListFlow.Left;
    float Edge => Backward ? 1 : 0;

    /// <summary>Of unknown length: as many as were seen so far.</summary>
    int Known => Math.Min(end, count == int.MaxValue ? sizes.Count : count);

    public ListRow? Take(Node template)
    {
        if (template == null || View?.Content is not { } content)
            return null;
        if (spare.TryGetValue(template, out var rows))
            while (rows.TryDequeue(out var row))
            {
                if (row == null)
                    continue;
                row.Node.Active = true;
                return row;
            }
        if (Node.Copy(template, content) is not { } copy)
            return null;
        var made = copy.Need<ListRow>();
        made.Template = template;
        copy.Active = true;
        return made;
    }

    public ListRow? Take(string templateName)
    {
        foreach (var template in Templates)
            if (template != null && template.Name == templateName)
                return Take(template);
        return null;
    }

    /// <summary>count int.MaxValue: unknown. Asks for the rows in sight inside this call.</summary>
    public void Init(int count, Func<int, ListRow?> row, ListFlow flow = ListFlow.Down)
    {
        ReleaseAll();
        (ask, this.flow) = (row, flow);
        foreach (var template in Templates)
            if (template is { Alive: true, Live: true })
                template.Active = false;
        if (View is { Content: { } content } scroll)
        {
            content.AnchorLow = Node.With(content.AnchorLow, Vertical, Edge);
            content.AnchorHigh = Node.With(content.AnchorHigh, Vertical, Edge);
            content.Pivot = Node.With(content.Pivot, Vertical, Edge);
            (scroll.FromBottom, scroll.FromRight) = (flow == ListFlow.Up, flow == ListFlow.Left);
        }
        SetCount(count, toStart: true);
    }

    public void SetCount(int count, bool toStart)
    {
        this.count = Math.Max(0, count);
        Forget();
        if (toStart)
        {
            View?.Stop();
            Offset = 0;
        }
        Refresh();
    }

    /// <summary>Asks again for every row in sight, also when there is none yet.</summary>
    public void Refresh()
    {
        if (ask is null || View is null)
            return;
        end = int.MaxValue;
        ReleaseAll();
        Fill(stay: true);
    }

    /// <summary>A row changed its size after it was given.</summary>
    public void Resized(int index)
    {
        if (!built.TryGetValue(index, out var row))
            return;
        Measure(index, row);
        Arrange();
        Fill();
    }

    public void ScrollTo(int index, float offset = 0)
    {
        if (index < 0 || ask is null || View is not { } scroll)
            return;
        scroll.Stop();
        if (count != int.MaxValue)
            index = Math.Min(index, Math.Max(0, Known - 1));
        Offset = Start(index) + offset;
        Fill();
        Offset = Start(index) + offset;
        Fill(stay: true);
    }

    /// <summary>The last row is in sight, or nearly so.</summary>
    public bool IsAtEnd => Offset >= Furthest - typical;

    public ListRow? Built(int index) => built.GetValueOrDefault(index);

    ScrollView? View => view ??= Node.Get<ScrollView>();
    float Window => View is { } scroll ? Along(scroll.Window.Size) : 0;
    float Across
    {
        get
        {
            if (View is { } scroll)
                return Vertical ? scroll.Window.Size.X : scroll.Window.Size.Y;
            return 0;
        }
    }

    float Along(Vector2 v) => Vertical ? v.Y : v.X;

    float Furthest => MathF.Max(0, Start(Known) - Window);

    /// <summary>How far the view stands from the first row.</summary>
    float Offset
    {
        get
        {
            if (View?.Content is not { } content)
                return 0;
            var at = Along(content.Anchored);
            return Backward ? at : -at;
        }
        set
        {
            if (View?.Content is { } content)
                content.Anchored = Node.With(content.Anchored, Vertical, Backward ? value : -value);
        }
    }

    float SizeOf(int index) => index < sizes.Count && sizes[index] >= 0 ? sizes[index] : typical;

    /// <summary>Where a row begins; rows never seen count with the usual size.</summary>
    float Start(int index)
    {
        while (starts.Count <= Math.Min(index, sizes.Count))
            starts.Add(starts[^1] + SizeOf(starts.Count - 1));
        return index < starts.Count ? starts[index] : starts[^1] + (index - starts.Count + 1) * typical;
    }

    int At(float offset)
    {
        if (offset <= 0)
            return 0;
        Start(sizes.Count);
        if (offset >= starts[^1])
            return starts.Count - 1 + (int)((offset - starts[^1]) / MathF.Max(1, typical));
        var found = starts.BinarySearch(offset);
        return found >= 0 ? found : ~found - 1;
    }

    void Forget()
    {
        sizes.Clear();
        Stale(0);
        measured = 0;
    }

    void Stale(int from)
    {
        if (from + 1 < starts.Count)
            starts.RemoveRange(from + 1, starts.Count - from - 1);
    }

    void Measure(int index, ListRow row)
    {
        Layout.Now(row.Node);
        var size = MathF.Max(1, Along(row.Node.Size));
        while (sizes.Count <= index)
            sizes.Add(-1);
        if (sizes[index] == size)
            return;
        var first = measured == 0;
        if (sizes[index] < 0)
            measured++;
        var before = Start(index + 1);
        sizes[index] = size;
        if (first)
            typical = size;
        Stale(first ? 0 : index);
        if (!first && before <= Offset)
            Offset += Start(index + 1) - before;
    }

    /// <summary>stay: the view must not stand beyond the last row, as it may while a finger pulls it there.</summary>
    void Fill(bool stay = false)
    {
        if (filling || ask is null || View?.Content is null)
            return;
        filling = true;
        try
        {
            Build();
            for (var round = 0; stay && Offset > Furthest + 0.5f && round < MostRounds; round++)
            {
                Offset = Furthest;
                Build();
            }
        }
        finally
        {
            filling = false;
        }
        Arrange();
    }

    void Build()
    {
        ReleaseFar();
        for (var i = At(Offset - Ahead); i < Math.Min(count, end) && Start(i) < Offset + Window + Ahead; i++)
        {
            if (built.ContainsKey(i))
                continue;
            if (Ask(i) is not { } row)
            {
                end = built.Count == 0 ? FindEnd(i) : i;
                ReleaseFar();
                return;
            }
            row.Index = i;
            built.Add(i, row);
            Measure(i, row);
        }
    }

    /// <summary>The list shrank to somewhere above the view: halves the way until the last row is found.</summary>
    int FindEnd(int missing)
    {
        var there = -1;
        while (missing - there > 1)
        {
            var middle = (there + missing) / 2;
            if (Ask(middle) is { } row)
            {
                Spare(row);
                there = middle;
            }
            else
                missing = middle;
        }
        return missing;
    }

    ListRow? Ask(int index)
    {
        try
        {
            var row = ask!(index);
            return row == null ? null : row;
        }
        catch (Exception e)
        {
            Log.Fault(e, $"row {index} of '{Node.Path}'");
            return null;
        }
    }

    void Arrange()
    {
        if (View?.Content is not { } content)
            return;
        content.ExtraSize = Node.With(content.ExtraSize, Vertical, Length);
        if (Stretches && told != Length)
        {
            told = Length;
            Layout.Changed(Node);
        }
        foreach (var (index, row) in built)
        {
            var node = row.Node;
            if (node == null)
                continue;
            var size = SizeOf(index);
            var at = Start(index);
            var pivot = Along(node.Pivot);
            node.AnchorLow = Node.With(node.AnchorLow, Vertical, Edge);
            node.AnchorHigh = Node.With(node.AnchorHigh, Vertical, Edge);
            node.ExtraSize = Node.With(node.ExtraSize, Vertical, size);
            node.Anchored = Node.With(node.Anchored, Vertical, Backward ? -(at + size * (1 - pivot)) : at + size * pivot);
        }
    }

    void ReleaseFar()
    {
        gone.Clear();
        foreach (var (index, _) in built)
            if (index >= end || Start(index + 1) < Offset - Behind || Start(index) > Offset + Window + Behind)
                gone.Add(index);
        foreach (var index in gone)
            Release(index);
    }

    void ReleaseAll()
    {
        gone.Clear();
        gone.AddRange(built.Keys);
        foreach (var index in gone)
            Release(index);
    }

    void Release(int index)
    {
        if (built.Remove(index, out var row) && row != null)
            Spare(row);
    }

    void Spare(ListRow row)
    {
        row.Index = -1;
        row.Node.Active = false;
        if (row.Template is not { } template)
            return;
        if (!spare.TryGetValue(template, out var rows))
            spare.Add(template, rows = new());
        rows.Enqueue(row);
    }

    protected override void OnLate()
    {
        if (ask is null)
            return;
        if (Across != measuredFor) // words break elsewhere, so every row has another height
        {
            measuredFor = Across;
            Forget();
            Refresh();
        }
        if (Offset == filledAt && Window == filledFor)
            return;
        (filledAt, filledFor) = (Offset, Window);
        Fill();
    }
}

public sealed class ListRow : Component
{
    internal Node? Template;
    public int Index { get; internal set; } = -1;
}
