using System.Runtime.InteropServices;

namespace Engine;

public enum LayoutKind
{
    Row,
    Column,
    Grid,
}

/// <summary>Places the shown children in child order. Disabled it leaves them where they are.</summary>
public sealed class LayoutGroup : Component, IPlaces
{
    struct Cellmate
    {
        public Node Node;
        public Vector2 Size,
            Stretch;
        public FitSize? Fit;
    }

    readonly List<Cellmate> mates = [];
    LayoutKind kind;
    Vector4 padding;
    Vector2 spacing,
        cell = new(100);
    Align align;
    int columns;

    public LayoutKind Kind
    {
        get => kind;
        set
        {
            kind = value;
            Changed();
        }
    }

    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 Padding
    {
        get => padding;
        set
        {
            padding = value;
            Changed();
        }
    }
    public Vector2 Spacing
    {
        get => spacing;
        set
        {
            spacing = value;
            Changed();
        }
    }
    public Align Align
    {
        get => align;
        set
        {
            align = value;
            Changed();
        }
    }
    public Vector2 Cell
    {
        get => cell;
        set
        {
            cell = value;
            Changed();
        }
    }

    /// <summary>0: as many as fit.</summary>
    public int Columns
    {
        get => columns;
        set
        {
            columns = value;
            Changed();
        }
    }

    float Sides => padding.X + padding.Z;
    float Ends => padding.Y + padding.W;
    bool Vertical => kind == LayoutKind.Column;

    void Changed()
    {
        if (Created)
            Layout.Changed(Node);
    }

    private protected override void Switched(bool on) => Layout.Changed(Node);

    public Vector2 Preferred(float width)
    {
        if (kind == LayoutKind.Grid)
        {
            var count = Count();
            var across = Across(width, count);
            return Grid(across, (count + across - 1) / across) + new Vector2(Sides, Ends);
        }
        Gather(width - Sides);
        var size = Total();
        return size + new Vector2(Sides, Ends);
    }

    public void Place()
    {
        var rect = Node.Rect;
        if (kind == LayoutKind.Grid)
        {
            PlaceGrid(rect.Size);
            return;
        }
        var inner = rect.Size - new Vector2(Sides, Ends);
        Gather(inner.X);
        Share(inner);
        var total = Total();
        var (x, y) = (padding.X, padding.Y);
        if (Vertical)
            y += (inner.Y - total.Y) * Down;
        else
            x += (inner.X - total.X) * Along;
        for (var i = 0; i < mates.Count; i++)
        {
            var mate = mates[i];
            if (Vertical)
                Put(mate.Node, padding.X + (inner.X - mate.Size.X) * Along, y, mate.Size);
            else
                Put(mate.Node, x, padding.Y + (inner.Y - mate.Size.Y) * Down, mate.Size);
            x += mate.Size.X + spacing.X;
            y += mate.Size.Y + spacing.Y;
        }
    }

    /// <summary>0 left, 0.5 middle, 1 right; 0 top, 1 bottom.</summary>
    float Along => (int)align % 3 / 2f;
    float Down => (int)align / 3 / 2f;

    static bool Counts(Node child) => child.Active && child.Get<LayoutItem>() is not { Ignore: true, Enabled: true };

    int Count()
    {
        var count = 0;
        foreach (var child in Node.Kids)
            if (Counts(child))
                count++;
        return count;
    }

    /// <summary>Widths first; heights may depend on them.</summary>
    void Gather(float width)
    {
        mates.Clear();
        foreach (var child in Node.Kids)
        {
            if (!Counts(child))
                continue;
            var mate = new Cellmate
            {
                Node = child,
                Size = child.Size,
                Fit = child.Get<FitSize>(),
                Stretch = child.Get<LayoutItem>()?.Stretch ?? default,
            };
            if (mate.Fit is { Width: true, Enabled: true })
                mate.Size.X = Layout.Preferred(child, Vertical ? width : float.PositiveInfinity).X;
            if (Vertical && mate.Stretch.X > 0)
                mate.Size.X = float.IsFinite(width) ? width : mate.Size.X;
            mates.Add(mate);
        }
        if (!Vertical && float.IsFinite(width))
            ShareAlong(width, vertical: false);
        foreach (ref var mate in CollectionsMarshal.AsSpan(mates))
            if (mate.Fit is { Height: true, Enabled: true })
                mate.Size.Y = Layout.Preferred(mate.Node, mate.Size.X).Y;
    }

    void Share(Vector2 inner)
    {
        if (Vertical)
            ShareAlong(inner.Y, vertical: true);
        else
            foreach (ref var mate in CollectionsMarshal.AsSpan(mates))
                if (mate.Stretch.Y > 0)
                    mate.Size.Y = inner.Y;
    }

    void ShareAlong(float room, bool vertical)
    {
        var (left, shares) = (room + (vertical ? spacing.Y : spacing.X), 0f);
        foreach (var mate in mates)
        {
            left -= vertical ? mate.Size.Y + spacing.Y : mate.Size.X + spacing.X;
            shares += vertical ? mate.Stretch.Y : mate.Stretch.X;
        }
        if (left <= 0 || shares <= 0)
            return;
        foreach (ref var mate in CollectionsMarshal.AsSpan(mates))
            mate.Size += vertical ? new(0, left * mate.Stretch.Y / shares) : new Vector2(left * mate.Stretch.X / shares, 0);
    }

    Vector2 Total()
    {
        var (along, across) = (0f, 0f);
        foreach (var mate in mates)
        {
            along += Vertical ? mate.Size.Y + spacing.Y : mate.Size.X + spacing.X;
            across = MathF.Max(across, Vertical ? mate.Size.X : mate.Size.Y);
        }
        if (mates.Count > 0)
            along -= Vertical ? spacing.Y : spacing.X;
        return Vertical ? new(across, along) : new(along, across);
    }

    int Across(float width, int count)
    {
        if (columns > 0)
            return columns;
        if (!float.IsFinite(width))
            return Math.Max(1, count);
        return Math.Max(1, (int)((width - Sides + spacing.X + 0.001f) / MathF.Max(1, cell.X + spacing.X)));
    }

    Vector2 Grid(int across, int rows) => Vector2.Max(default, new Vector2(across, rows) * (cell + spacing) - spacing);

    void PlaceGrid(Vector2 size)
    {
        var count = Count();
        var across = Across(size.X, count);
        var inner = size - new Vector2(Sides, Ends);
        var total = Grid(Math.Min(across, Math.Max(1, count)), (count + across - 1) / across);
        var start = new Vector2(padding.X + (inner.X - total.X) * Along, padding.Y + (inner.Y - total.Y) * Down);
        var i = 0;
        foreach (var child in Node.Kids)
        {
            if (!Counts(child))
                continue;
            var at = start + new Vector2(i % across, i / across) * (cell + spacing);
            Put(child, at.X, at.Y, cell);
            i++;
        }
    }

    /// <summary>x from the left, y from the top.</summary>
    static void Put(Node child, float x, float y, Vector2 size)
    {
        var corner = new Vector2(0, 1);
        (child.AnchorLow, child.AnchorHigh, child.ExtraSize) = (corner, corner, size);
        child.Anchored = new(x + size.X * child.Pivot.X, -(y + size.Y * (1 - child.Pivot.Y)));
    }
}
