/*
 * Gives a node a rectangle measured against its parent's: two anchors as fractions of the parent's
 * size, a pivot, an offset and an extra size. Their setters go through SetRect, which creates the
 * rectangle if there is none, marks the node as moved and, where the size may change, tells the
 * layout. RefreshRect works out the resulting size and pivot point when Refresh runs, after the
 * parent's. The edges and Inset only rewrite the same values.
 */
namespace Engine;

public enum Edge
{
    Left,
    Right,
    Top,
    Bottom,
}

public sealed partial class Node
{
    static readonly Vector2 middle = new(0.5f);

    /// <summary>The size that the layout of this node was made for.</summary>
    internal Vector2 LaidFor;
    bool hasRect;
    Vector2 anchorLow = middle,
        anchorHigh = middle,
        pivot = middle,
        anchored,
        extra = new(100);
    Vector2 size,
        pivotPoint;

    /// <summary>A place set before counts from the anchor on.</summary>
    public bool HasRect
    {
        get => hasRect;
        set
        {
            if (hasRect == value)
                return;
            // Switching off leaves the node where it is: LocalPosition is read while hasRect still
            // holds and so gives the pivot point.
            if (value)
                anchored = new(place.X, place.Y);
            else
                place = LocalPosition;
            hasRect = value;
            Moved();
        }
    }

    public Vector2 AnchorLow
    {
        get => anchorLow;
        set => SetRect(ref anchorLow, value);
    }
    public Vector2 AnchorHigh
    {
        get => anchorHigh;
        set => SetRect(ref anchorHigh, value);
    }
    public Vector2 Pivot
    {
        get => pivot;
        set => SetRect(ref pivot, value, resizes: false);
    }
    public Vector2 Anchored
    {
        get => anchored;
        set => SetRect(ref anchored, value, resizes: false);
    }
    public Vector2 ExtraSize
    {
        get => extra;
        set => SetRect(ref extra, value);
    }

    public Vector2 EdgeLow
    {
        // Offset of the lower left corner from AnchorLow; EdgeHigh is that of the upper right
        // corner from AnchorHigh.
        get => anchored - extra * pivot;
        set
        {
            // The other edge is read first and stays. With pivot 0.5, anchored 0 and extra 100 the
            // edges are -50 and 50; a low of -30 gives extra 80 and anchored -30 + 40 = 10, so
            // high is still 50.
            var high = EdgeHigh;
            ExtraSize = high - value;
            Anchored = value + extra * pivot;
        }
    }

    public Vector2 EdgeHigh
    {
        get => EdgeLow + extra;
        set
        {
            var low = EdgeLow;
            ExtraSize = value - low;
            Anchored = low + extra * pivot;
        }
    }

    /// <summary>In own space: the pivot is the origin.</summary>
    public Rect Rect
    {
        get
        {
            Refresh();
            return new(-size.X * pivot.X, -size.Y * pivot.Y, size.X, size.Y);
        }
    }

    internal Vector2 Size
    {
        get
        {
            Refresh();
            return size;
        }
    }

    /// <summary>Both anchors of that axis go to the edge.</summary>
    public void Inset(Edge edge, float inset, float size)
    {
        var vertical = edge is Edge.Top or Edge.Bottom;
        var high = edge is Edge.Right or Edge.Top;
        var along = vertical ? pivot.Y : pivot.X;
        // Offset of the pivot from the edge: right edge, inset 10, size 100 and pivot 0.5 give
        // -(10 + 50) = -60.
        var at = high ? -(inset + size * (1 - along)) : inset + size * along;
        var anchor = high ? 1f : 0f;
        AnchorLow = With(anchorLow, vertical, anchor);
        AnchorHigh = With(anchorHigh, vertical, anchor);
        ExtraSize = With(extra, vertical, size);
        Anchored = With(anchored, vertical, at);
    }

    /// <summary>0 lower left, 1 upper left, 2 upper right, 3 lower right.</summary>
    public void Corners(Span<Vector3> four, bool world = true)
    {
        var r = Rect;
        four[0] = new(r.X, r.Y, 0);
        four[1] = new(r.X, r.Top, 0);
        four[2] = new(r.Right, r.Top, 0);
        four[3] = new(r.Right, r.Y, 0);
        if (!world)
            return;
        for (var i = 0; i < 4; i++)
            four[i] = ToWorld(four[i]);
    }

    internal static Vector2 With(Vector2 v, bool vertical, float value) => vertical ? v with { Y = value } : v with { X = value };

    /// <summary>Only a new size asks for a new layout: what moves inside a group may go on moving.</summary>
    void SetRect(ref Vector2 member, Vector2 value, bool resizes = true)
    {
        // Without a rectangle even an equal value goes on, because setting it is what creates the
        // rectangle.
        if (hasRect && member == value)
            return;
        if (!hasRect)
            HasRect = true;
        // Must come after HasRect, which fills anchored from place and would overwrite a new
        // Anchored.
        member = value;
        Moved();
        if (resizes)
            Engine.Layout.Resized(this);
    }

    void RefreshRect()
    {
        if (!hasRect)
        {
            size = default;
            return;
        }
        // Without a rectangle above both are 0: size is then extra alone and the pivot point is
        // anchored.
        var (outer, origin) = parent is { hasRect: true } ? (parent.size, -parent.size * parent.pivot) : default;
        var old = size;
        // Parent 400 wide, all pivots 0.5, anchors 0 and 1, extra -20: size is 400 - 20 = 380 and
        // the pivot point -200 + 200 + anchored.
        size = outer * (anchorHigh - anchorLow) + extra;
        pivotPoint = origin + outer * (anchorLow + (anchorHigh - anchorLow) * pivot) + anchored;
        if (size != old)
            Resized();
    }

    /// <summary>Pictures on this node are built for its size.</summary>
    void Resized()
    {
        foreach (var c in components)
            if (c is Graphic graphic)
                graphic.Redraw();
    }
}
