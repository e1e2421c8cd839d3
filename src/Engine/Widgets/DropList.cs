namespace Engine;

/// <summary>Shows its choice; a click opens one row for each option below it.</summary>
public sealed class DropList : ValueWidget<int>
{
    readonly List<Node> open = [];
    IReadOnlyList<string> options = [];
    string caption = "";
    Text? label;

    /// <summary>New ones keep index and caption.</summary>
    public IReadOnlyList<string> Options
    {
        get => options;
        set
        {
            options = value;
            Close();
        }
    }
    public string Caption
    {
        get => caption;
        set
        {
            caption = value;
            Show();
        }
    }
    public Text? Label
    {
        get => label;
        set
        {
            label = value;
            Show();
        }
    }

    /// <summary>A hidden template.</summary>
    public Node? Row { get; set; }

    public override bool Takes(PointerKind kind, Pointer p) => kind == PointerKind.Click;

    public override void On(PointerKind kind, Pointer p)
    {
        if (!Interactable)
            return;
        if (open.Count > 0)
            Close();
        else
            Open();
    }

    void Open()
    {
        for (var i = 0; i < options.Count; i++)
        {
            if (Node.Copy(Row, Row?.Parent) is not { } row)
                return;
            var index = i;
            open.Add(row);
            row.Anchored += new Vector2(0, -i * row.Size.Y);
            if (row.Below<Text>() is { } text)
                text.Content = options[i];
            row.Need<Button>().Clicked.Add(() => Choose(index));
            row.Active = true;
        }
    }

    void Choose(int index)
    {
        Close();
        caption = options[index];
        Value = index;
        Show();
    }

    void Close()
    {
        foreach (var row in open)
            Destroy(row);
        open.Clear();
    }

    private protected override void Settled(bool silent)
    {
        if (Value >= 0 && Value < options.Count)
            caption = options[Value];
    }

    private protected override void Show()
    {
        if (label != null)
            label.Content = caption;
    }

    private protected override void Switched(bool on)
    {
        if (!on)
            Close();
        base.Switched(on);
    }
}
