namespace Engine;

public record struct EditEnd(string Text, bool ByEnter);

/// <summary>One line or many, typed by the player. Only finished characters of an input method arrive.</summary>
public sealed class TextField : ValueWidget<string>
{
    const float RepeatAfter = 0.4f,
        RepeatEvery = 0.04f,
        Blink = 0.5f,
        CaretWidth = 2,
        DoubleClick = 0.4f,
        Near = 8;
    static readonly Key[] repeating = [Key.Backspace, Key.Delete, Key.Left, Key.Right, Key.Up, Key.Down];

    Text? label,
        hint;
    readonly List<Image> carets = [];
    int at,
        mark,
        pressed;
    double nextRepeat,
        placed,
        clicked = double.NegativeInfinity;
    Vector2 placedFor,
        clickedAt;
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
            label?.Node.Need<ClipArea>();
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

    public override bool Takes(PointerKind kind, Pointer p) =>
        kind is PointerKind.Down or PointerKind.Click || kind is PointerKind.DragStart or PointerKind.Drag && Value != "";

    /// <summary>A click sets the cursor, two select everything, and a drag selects what it passes.</summary>
    public override void On(PointerKind kind, Pointer p)
    {
        var touched = Nearest(p);
        if (kind == PointerKind.Down)
        {
            pressed = touched;
            return;
        }
        var again = kind == PointerKind.Click && Time.Real - clicked < DoubleClick && Vector2.Distance(p.Position, clickedAt) < Near;
        (clicked, clickedAt) = (kind == PointerKind.Click ? Time.Real : double.NegativeInfinity, p.Position);
        if (kind != PointerKind.Drag)
            Focus(again);
        if (again || !ReferenceEquals(Focused, this))
            return;
        at = touched;
        if (kind == PointerKind.DragStart)
            mark = pressed;
        else if (kind == PointerKind.Click && !Input.HeldRaw(Key.Shift))
            mark = at;
        Show();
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
        if (Input.PressedRaw(Key.Tab) && Next() is { } next)
            next.Focus();
        else if (Input.PressedRaw(Key.Escape))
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

    /// <summary>The one after this on the same canvas, after the last one the first.</summary>
    TextField? Next()
    {
        TextField[] all = [.. Node.Above<Canvas>()?.Node.AllBelow<TextField>(hidden: false).Where(f => f.Running && f.Interactable) ?? []];
        return all.Length > 1 ? all[(Array.IndexOf(all, this) + 1) % all.Length] : null;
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
        var selects = From != To && !Input.HeldRaw(Key.Shift);
        if (key == Key.Left)
            Go(selects ? From : Step(-1));
        else if (key == Key.Right)
            Go(selects ? To : Step(1));
        else if (key is Key.Up or Key.Down)
        {
            if (MultiLine && label?.Cursors() is { } cursors)
                Go(Nearest(cursors, cursors[at].Center + new Vector2(0, cursors[at].H * (key == Key.Up ? 1 : -1))));
        }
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
        {
            (mark, at) = (0, Value.Length);
            Show();
        }
        if ((Input.PressedRaw(Key.C) || Input.PressedRaw(Key.X)) && selected.Length > 0)
            Device.Clipboard = selected;
        if (Input.PressedRaw(Key.X) && selected.Length > 0)
            Insert("");
        if (Input.PressedRaw(Key.V) && Device.Clipboard is { Length: > 0 } pasted)
            Insert(pasted);
    }

    void Go(int to)
    {
        (at, mark) = (to, Input.HeldRaw(Key.Shift) ? mark : to);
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
            (label.Rich, label.Wrap, label.Content) = (false, MultiLine, Shown);
        if (MultiLine)
            foreach (var text in new[] { label, hint })
                text?.Align = (Align)((int)text.Align % 3);
        if (hint != null)
            hint.Enabled = Value.Length == 0;
        if (ReferenceEquals(Focused, this))
            PlaceCaret();
        else
        {
            foreach (var caret in carets)
                caret.Enabled = false;
            if (label != null)
                label.Scrolled = default;
        }
    }

    /// <summary>A plate over each line of what is selected, or a stroke beside the letter that comes next.</summary>
    void PlaceCaret()
    {
        if (label == null)
            return;
        var cursors = Follow(label);
        var used = 0;
        for (var i = From; i <= To; i++)
        {
            var start = i;
            while (i < To && cursors[i + 1].Y == cursors[i].Y)
                i++;
            var place = cursors[start];
            Place(Caret(label, used++), place with { W = From == To ? CaretWidth : cursors[i].X - place.X }, label);
        }
        for (; used < carets.Count; used++)
            carets[used].Enabled = false;
        (placed, placedFor) = (Time.Real, label.Node.Size);
    }

    /// <summary>A text larger than its place moves, so that the cursor stays in sight, and leaves no room free behind its end.</summary>
    Rect[] Follow(Text label)
    {
        var (cursors, room) = (label.Cursors(), label.Node.Rect);
        if (room.W <= 0)
            return cursors;
        var (cursor, last, moved) = (cursors[at], cursors[^1], label.Scrolled);
        var right = room.Right - CaretWidth;
        moved.X += MathF.Max(0, room.X - cursor.X) - MathF.Max(0, cursor.X - right);
        moved.Y += MathF.Max(0, room.Y - cursor.Y) - MathF.Max(0, cursor.Top - room.Top);
        if (moved.X < 0 && !MultiLine)
            moved.X = MathF.Min(0, MathF.Max(moved.X, label.Scrolled.X + right - last.X));
        if (moved == label.Scrolled)
            return cursors;
        label.Scrolled = moved;
        return label.Cursors();
    }

    Image Caret(Text label, int index)
    {
        if (index == carets.Count)
        {
            carets.Add(new Node("caret", label.Node).Add<Image>());
            carets[index].CatchesTouches = false;
        }
        return carets[index];
    }

    void Place(Image caret, Rect place, Text label)
    {
        var corner = new Vector2(0, 1);
        (caret.Node.AnchorLow, caret.Node.AnchorHigh, caret.Node.Pivot) = (corner, corner, new(0, 0.5f));
        caret.Node.ExtraSize = place.Size;
        caret.Node.Anchored = new(place.X - label.Node.Rect.X, place.Y + place.H / 2 - label.Node.Rect.Top);
        caret.Color = label.Color with { A = From == To ? 1 : 0.25f };
        caret.Enabled = true;
    }

    int Nearest(Pointer p) =>
        label != null && p.In(label.Node) is { } touched ? Nearest(label.Cursors(), new(touched.X, touched.Y)) : Value.Length;

    /// <summary>In the nearest line the nearest gap between two letters.</summary>
    int Nearest(Rect[] cursors, Vector2 to)
    {
        var best = 0;
        for (var i = 1; i < cursors.Length; i++)
            if ((i == Value.Length || !char.IsLowSurrogate(Value[i])) && Far(i).CompareTo(Far(best)) < 0)
                best = i;
        return best;

        (float Down, float Across) Far(int i) => (MathF.Abs(cursors[i].Center.Y - to.Y), MathF.Abs(cursors[i].X - to.X));
    }

    void BlinkCaret()
    {
        if (label != null && label.Node.Size != placedFor)
            PlaceCaret();
        if (carets.Count > 0 && ReferenceEquals(Focused, this) && From == To)
            carets[0].Enabled = (Time.Real - placed) % (2 * Blink) < Blink;
    }

    private protected override void Switched(bool on)
    {
        if (!on && ReferenceEquals(Focused, this))
            Focused = null;
        base.Switched(on);
    }
}
