namespace Engine;

public record struct EditEnd(string Text, bool ByEnter);

/// <summary>One line or many, typed by the player. Only finished characters of an input method arrive.</summary>
public sealed class TextField : ValueWidget<string>
{
    const float RepeatAfter = 0.4f,
        RepeatEvery = 0.04f,
        Blink = 0.5f;
    static readonly Key[] repeating = [Key.Backspace, Key.Delete, Key.Left, Key.Right];

    Text? label,
        hint;
    Image? caret;
    Text? ruler;
    int at,
        mark;
    double nextRepeat,
        placed;
    Vector2 placedFor;
    bool password;

    public TextField() => SetSilently("");

    internal static TextField? Focused { get; set; }

    /// <summary>0: none.</summary>
    public int Limit { get; set; }
    public bool Password
    {
        get => password;
        set
        {
            password = value;
            Show();
        }
    }
    public bool MultiLine { get; set; }
    public Text? Label
    {
        get => label;
        set
        {
            label = value;
            Show();
        }
    }

    /// <summary>Seen while the field is empty.</summary>
    public Text? Hint
    {
        get => hint;
        set
        {
            hint = value;
            Show();
        }
    }

    /// <summary>Only the player ends an edit; code does not.</summary>
    public Signal<EditEnd> Ended { get; } = new();

    string Shown => password ? new('•', Value.Length) : Value;
    int From => Math.Min(at, mark);
    int To => Math.Max(at, mark);

    public void Focus(bool selectAll = true)
    {
        if (!Running || !Interactable)
            return;
        if (!ReferenceEquals(Focused, this))
            Focused?.Blur();
        Focused = this;
        (mark, at) = (selectAll ? 0 : Value.Length, Value.Length);
        Show();
    }

    public override bool Takes(PointerKind kind, Pointer p) => kind == PointerKind.Click;

    public override void On(PointerKind kind, Pointer p)
    {
        Focus(selectAll: false);
        if (label != null && !MultiLine && p.In(label.Node) is { } touched)
            Go(Nearest(touched.X - label.Node.Rect.X));
    }

    internal void Blur(bool byEnter = false)
    {
        if (!ReferenceEquals(Focused, this))
            return;
        Focused = null;
        Show();
        Ended.Raise(new(Value, byEnter));
    }

    internal void Edit()
    {
        if (Input.Typed.Length > 0)
            Insert(Input.Typed);
        foreach (var key in repeating)
            if (Repeats(key))
                Press(key);
        if (!ReferenceEquals(Focused, this))
            return;
        if (Input.PressedRaw(Key.Home))
            Go(0);
        if (Input.PressedRaw(Key.End))
            Go(Value.Length);
        if (Input.HeldRaw(Key.Control))
            Command();
        if (Input.PressedRaw(Key.Escape))
            Blur();
        else if (Input.PressedRaw(Key.Enter))
        {
            if (MultiLine)
                Insert("\n");
            else
                Blur(byEnter: true);
        }
        BlinkCaret();
    }

    bool Repeats(Key key)
    {
        if (!Input.HeldRaw(key))
            return false;
        if (Input.PressedRaw(key))
        {
            nextRepeat = Time.Real + RepeatAfter;
            return true;
        }
        if (Time.Real < nextRepeat)
            return false;
        nextRepeat = Time.Real + RepeatEvery;
        return true;
    }

    void Press(Key key)
    {
        if (key == Key.Left)
            Go(From == To ? Step(-1) : From);
        else if (key == Key.Right)
            Go(From == To ? Step(1) : To);
        else
        {
            if (From == To)
                mark = Step(key == Key.Backspace ? -1 : 1);
            Insert("");
        }
    }

    /// <summary>Never between the two halves of one character.</summary>
    int Step(int by)
    {
        var to = Math.Clamp(at + by, 0, Value.Length);
        return to > 0 && to < Value.Length && char.IsLowSurrogate(Value[to]) ? to + by : to;
    }

    void Command()
    {
        var selected = password ? "" : Value[From..To];
        if (Input.PressedRaw(Key.A))
            (mark, at) = (0, Value.Length);
        if ((Input.PressedRaw(Key.C) || Input.PressedRaw(Key.X)) && selected.Length > 0)
            Device.Clipboard = selected;
        if (Input.PressedRaw(Key.X) && selected.Length > 0)
            Insert("");
        if (Input.PressedRaw(Key.V))
            Insert(Device.Clipboard);
    }

    void Go(int to)
    {
        (at, mark) = (to, to);
        Show();
    }

    void Insert(string text)
    {
        text = string.Concat(text.Where(c => c == '\n' ? MultiLine : !char.IsControl(c)));
        var (before, after) = (Value[..From], Value[To..]);
        if (Limit > 0)
            text = text[..Math.Clamp(Limit - before.Length - after.Length, 0, text.Length)];
        if (text.Length > 0 && char.IsHighSurrogate(text[^1]))
            text = text[..^1];
        at = mark = before.Length + text.Length;
        Value = before + text + after;
        Show();
    }

    private protected override string Allowed(string wanted)
    {
        wanted ??= "";
        return Limit > 0 && wanted.Length > Limit ? wanted[..Limit] : wanted;
    }

    private protected override void Settled(bool silent)
    {
        at = Math.Min(at, Value.Length);
        mark = Math.Min(mark, Value.Length);
    }

    private protected override void Show()
    {
        if (label != null)
            (label.Rich, label.Content) = (false, Shown);
        if (hint != null)
            hint.Enabled = Value.Length == 0;
        if (ReferenceEquals(Focused, this))
            PlaceCaret();
        else if (caret != null)
            caret.Enabled = false;
    }

    /// <summary>A line over what is selected, or beside the letter that comes next.</summary>
    void PlaceCaret()
    {
        if (label == null)
            return;
        if (caret == null)
        {
            caret = new Node("caret", label.Node).Add<Image>();
            caret.CatchesTouches = false;
        }
        var rows = Shown.AsSpan(0, at).Count('\n');
        var (from, to) = (Before(From), Before(To));
        var selects = to > from && From != To;
        var height = label.Size * 1.2f;
        var down = (int)label.Align / 3 / 2f;
        var lines = Shown.AsSpan().Count('\n') + 1;
        var top = (label.Node.Size.Y - lines * height) * down + (rows + 0.5f) * height;
        var corner = new Vector2(0, 1);
        (caret.Node.AnchorLow, caret.Node.AnchorHigh, caret.Node.Pivot) = (corner, corner, new(0, 0.5f));
        (caret.Node.ExtraSize, caret.Node.Anchored) = (new(selects ? to - from : 2, height), new(MathF.Min(from, label.Node.Size.X), -top));
        caret.Color = label.Color with { A = selects ? 0.25f : 1 };
        caret.Enabled = true;
        (placed, placedFor) = (Time.Real, label.Node.Size);
    }

    /// <summary>
    /// Where the letter of this index begins, from the label's left; measured by a label of the same make that nobody sees.
    /// </summary>
    float Before(int index)
    {
        ruler ??= Template.Build(() => Node.Copy(label!.Node)!.Get<Text>()!);
        ruler.Rich = false;
        ruler.Content = Shown;
        var start = (label!.Node.Size.X - ruler.PreferredWidth) * ((int)label.Align % 3 / 2f);
        ruler.Content = Shown[(Shown.LastIndexOf('\n', Math.Max(0, index - 1), Math.Max(0, index)) + 1)..index];
        return start + ruler.PreferredWidth;
    }

    int Nearest(float x)
    {
        var (low, high) = (0, Value.Length);
        while (low < high)
        {
            var middle = (low + high) / 2;
            if ((Before(middle) + Before(middle + 1)) / 2 < x)
                low = middle + 1;
            else
                high = middle;
        }
        return low > 0 && low < Value.Length && char.IsLowSurrogate(Value[low]) ? low + 1 : low;
    }

    void BlinkCaret()
    {
        if (label != null && label.Node.Size != placedFor)
            PlaceCaret();
        if (caret != null && ReferenceEquals(Focused, this))
            caret.Enabled = From != To || (Time.Real - placed) % (2 * Blink) < Blink;
    }

    private protected override void Switched(bool on)
    {
        if (!on && ReferenceEquals(Focused, this))
            Focused = null;
        base.Switched(on);
    }
}
