namespace GameLogic;

/// <summary>
/// Carries out the layout words of one line of a .ui file: how big the node is and how it places those below it.
/// The outermost box lays out all boxes below it in one go; the engine's later calls to them find the work done.
/// </summary>
public sealed class UiBox : Component, IPlaces
{
    static int s_round,
        s_depth;

    [Setting]
    internal UiStyle Style = new();

    /// <summary>A picture, a button or the like: keeps its own size instead of filling its room.</summary>
    [Setting]
    internal bool Fixed;

    /// <summary>Empty room to the right and below, between the lines of a list.</summary>
    [Setting]
    internal Vector2 After;

    /// <summary>The content of a scroll view: as long as it wants, and where the player has moved it.</summary>
    [Setting]
    internal bool Scrolls;

    IReadOnlyList<Node>? m_seen;
    UiBox[] m_boxes = [];
    Vector2 m_moved,
        m_size;
    bool m_done,
        m_placed;
    int m_widthRound,
        m_heightRound;
    float m_widthFor,
        m_width,
        m_heightFor,
        m_height;

    /// <summary>Out of its place, to the right and up.</summary>
    public Vector2 Moved
    {
        get => m_moved;
        set
        {
            if (m_moved == value)
                return;
            m_moved = value;
            Engine.Layout.Changed(Node);
        }
    }

    /// <summary>Something above it takes the height of what it holds, up to a limit.</summary>
    internal bool MayStretch
    {
        get
        {
            for (var at = this; at != null && Number(at.Style.H) == null; at = at.Node.Parent?.Get<UiBox>())
                if (at.Style.Snug || at.Style.Most > 0)
                    return true;
            return false;
        }
    }

    /// <summary>For rooms whose height follows from the screen.</summary>
    public void SetHeight(int height)
    {
        Style = Style.Tall(height);
        Engine.Layout.Changed(Node);
    }

    /// <summary>Texts over it ask what they stand on.</summary>
    internal void SetLook(string look) => Style = Style.Upon(look);

    /// <summary>For things that are larger while they are few.</summary>
    public void SetScale(float scale)
    {
        if (Style.Scale == scale)
            return;
        Style = Style.Sized(scale);
        Node.LocalScale = new(scale, scale, 1);
        Engine.Layout.Changed(Node);
    }

    UiBox[] Boxes
    {
        get
        {
            var kids = Node.Children;
            if (ReferenceEquals(kids, m_seen))
                return m_boxes;
            m_seen = kids;
            var boxes = new List<UiBox>();
            for (int i = 0; i < kids.Count; i++)
                if (kids[i].Get<UiBox>() is { } box)
                    boxes.Add(box);
            return m_boxes = [.. boxes];
        }
    }

    bool Row => Style.Flow == "h";
    bool Column => Style.Flow == "v";
    bool Fills => Style.Place == "" && !Fixed;

    // ---- called by the engine
    public Vector2 Preferred(float width)
    {
        Begin();
        try
        {
            float w = WantWidth(width - After.X);
            return new Vector2(w, WantHeight(float.IsFinite(width) ? width - After.X : w)) + After;
        }
        finally
        {
            s_depth--;
        }
    }

    public void Place()
    {
        if (m_done)
        {
            m_done = false;
            return;
        }
        Begin();
        try
        {
            Arrange(new Vector2(Node.Rect.W, Node.Rect.H) - After);
        }
        finally
        {
            s_depth--;
        }
    }

    static void Begin()
    {
        if (s_depth++ == 0)
            s_round++;
    }

    // ---- sizes: of the node itself, before its scale
    float WantWidth(float room)
    {
        if (m_widthRound == s_round && m_widthFor == room)
            return m_width;
        float width = Number(Style.W) ?? Math.Min(room, OwnWidth(room - 2 * Style.PadX) + 2 * Style.PadX);
        (m_widthRound, m_widthFor, m_width) = (s_round, room, width);
        return width;
    }

    float WantHeight(float width)
    {
        if (m_heightRound == s_round && m_heightFor == width)
            return m_height;
        float height = Number(Style.H) ?? OwnHeight(width - 2 * Style.PadX) + 2 * Style.PadY;
        if (Style.Most > 0)
            height = Math.Min(height, Style.Most);
        (m_heightRound, m_heightFor, m_height) = (s_round, width, height);
        return height;
    }

    static float? Number(string word) => word.Length == 0 || word[0] == '*' ? null : int.Parse(word);

    float OwnWidth(float room)
    {
        if (Node.Get<Text>() is { } text)
            return MathF.Ceiling(text.PreferredWidth) + 1;
        float widest = 0,
            sum = 0;
        int count = 0;
        foreach (var kid in Boxes)
        {
            if (!kid.Node.Active)
                continue;
            float width = kid.WantWidth(room / kid.Style.Scale) * kid.Style.Scale;
            widest = Math.Max(widest, width);
            sum += width;
            count++;
        }
        if (count == 0)
            return Node.Get<Image>()?.Sprite?.Size.X ?? 0;
        return Style.Flow switch
        {
            "h" => sum + Style.Gap * (count - 1),
            "g" => Math.Min(count, PerLine(count)) * (widest + Style.Gap) - Style.Gap,
            "ring" => widest + 2 * Style.Gap,
            _ => widest,
        };
    }

    float OwnHeight(float width)
    {
        if (Node.Get<Text>() is { } text)
            return text.Preferred(width + 0.5f).Y;
        if (Node.Get<RecyclingList>() is { Stretches: true } list)
            return list.Length;
        ShareWidths(width);
        float highest = 0,
            sum = 0;
        int count = 0;
        foreach (var kid in Boxes)
        {
            if (!kid.Node.Active)
                continue;
            float height = kid.WantHeight(kid.m_size.X / kid.Style.Scale) * kid.Style.Scale;
            highest = Math.Max(highest, height);
            sum += height;
            count++;
        }
        if (count == 0)
            return Node.Get<Image>()?.Sprite?.Size.Y ?? 0;
        return Style.Flow switch
        {
            "v" => sum + Style.Gap * (count - 1),
            "g" => LinesOf(count) * (highest + Style.Gap) - Style.Gap,
            "ring" => highest + 2 * Style.Gap,
            _ => highest,
        };
    }

    /// <summary>
    /// How wide each one below is in this room. In a row those with a star
    /// share what is left, and texts give way when there is too little.
    /// </summary>
    void ShareWidths(float room)
    {
        float rest = room + Style.Gap,
            texts = 0;
        int stars = 0;
        foreach (var kid in Boxes)
        {
            if (!kid.Node.Active)
                continue;
            float scale = kid.Style.Scale;
            bool star = kid.Style.W == "*",
                whole = !Row && Style.Flow is "" or "v" && (star || kid.Style.W == "" && kid.Fills && !kid.Scrolls);
            kid.m_size.X =
                whole ? room
                : Row && star ? 0
                : kid.WantWidth(kid.Scrolls ? float.PositiveInfinity : room / scale) * scale;
            rest -= kid.m_size.X + Style.Gap;
            if (star)
                stars++;
            else if (kid.Style.W == "" && kid.Node.Get<Text>() != null)
                texts += kid.m_size.X;
        }
        if (!Row || rest == 0 || rest > 0 && stars == 0 || rest < 0 && texts == 0)
            return;
        foreach (var kid in Boxes)
        {
            if (!kid.Node.Active)
                continue;
            if (rest > 0 && kid.Style.W == "*")
                kid.m_size.X = rest / stars;
            else if (rest < 0 && kid.Style.W == "" && kid.Node.Get<Text>() != null)
                kid.m_size.X *= Math.Max(0, 1 + rest / texts);
        }
    }

    void ShareHeights(float room)
    {
        float rest = room + Style.Gap;
        int stars = 0;
        foreach (var kid in Boxes)
        {
            if (!kid.Node.Active)
                continue;
            float scale = kid.Style.Scale;
            bool star = kid.Style.H == "*",
                whole = !Column && Style.Flow is "" or "h" && (star || kid.Style.H == "" && kid.Fills);
            float height =
                whole && !kid.Scrolls ? room
                : Column && star ? 0
                : kid.WantHeight(kid.m_size.X / scale) * scale;
            kid.m_size.Y = !Column && kid.Node.Get<Text>() != null ? Math.Min(height, room) : height;
            rest -= kid.m_size.Y + Style.Gap;
            if (star)
                stars++;
        }
        if (!Column || stars == 0)
            return;
        foreach (var kid in Boxes)
            if (kid.Node.Active && kid.Style.H == "*")
                kid.m_size.Y = Math.Max(0, rest / stars);
    }

    // ---- places: x from the left, y from the top
    void Arrange(Vector2 size)
    {
        float top = Style.Inset ? UISys.TopInset : 0;
        var room = size - new Vector2(2 * Style.PadX, 2 * Style.PadY + top);
        ShareWidths(room.X);
        ShareHeights(room.Y);
        var start = new Vector2(Style.PadX, Style.PadY + top);
        if (Style.Flow == "g")
            ArrangeGrid(start, room);
        else if (Style.Flow == "ring")
            ArrangeRing(start + room / 2);
        else
            ArrangeFlow(start, room);
    }

    void ArrangeFlow(Vector2 start, Vector2 room)
    {
        var at = Vector2.Zero;
        foreach (var kid in Boxes)
        {
            if (!kid.Node.Active)
                continue;
            var left = room - kid.m_size;
            var place = new Vector2(
                Row ? at.X : left.X * Part(kid.Style.Place, 'l', 'r'),
                Column ? at.Y : left.Y * Part(kid.Style.Place, 't', 'b')
            );
            Put(kid, start + place);
            at += kid.m_size + new Vector2(Style.Gap);
        }
    }

    static float Part(string place, char low, char high)
    {
        if (place.Contains(low))
            return 0;
        if (place.Contains(high))
            return 1;
        return 0.5f;
    }

    int LinesOf(int count) => (count + Style.PerRow - 1) / Style.PerRow;

    /// <summary>In the middle of its room nobody stands alone in the last line: four are two and two, not three and one.</summary>
    int PerLine(int count) =>
        Style.Place == "c" && count > Style.PerRow && count % Style.PerRow == 1
            ? (count + LinesOf(count) - 1) / LinesOf(count)
            : Style.PerRow;

    void ArrangeGrid(Vector2 start, Vector2 room)
    {
        var cell = Vector2.Zero;
        int count = 0,
            i = 0;
        foreach (var kid in Boxes)
        {
            if (!kid.Node.Active)
                continue;
            cell = Vector2.Max(cell, kid.m_size);
            count++;
        }
        int perLine = PerLine(count);
        float width = Math.Min(count, perLine) * (cell.X + Style.Gap) - Style.Gap;
        start.X += (room.X - width) * (Style.Place.Contains('l') ? 0 : 0.5f);
        foreach (var kid in Boxes)
        {
            if (!kid.Node.Active)
                continue;
            Put(kid, start + new Vector2(i % perLine, i / perLine) * (cell + new Vector2(Style.Gap)));
            i++;
        }
    }

    /// <summary>The first on top, the others clockwise.</summary>
    void ArrangeRing(Vector2 middle)
    {
        int count = 0,
            i = 0;
        foreach (var kid in Boxes)
            if (kid.Node.Active)
                count++;
        foreach (var kid in Boxes)
        {
            if (!kid.Node.Active)
                continue;
            var (sin, cos) = MathF.SinCos(2 * MathF.PI * i++ / count);
            Put(kid, middle + new Vector2(sin, -cos) * Style.Gap - kid.m_size / 2);
        }
    }

    static void Put(UiBox kid, Vector2 corner)
    {
        var (node, style) = (kid.Node, kid.Style);
        var size = Vector2.Max(kid.m_size, Vector2.Zero);
        if (style.Snug)
            size.Y = Math.Min(size.Y, (kid.OwnHeight(size.X / style.Scale - 2 * style.PadX) + 2 * style.PadY) * style.Scale);
        var upperLeft = new Vector2(0, 1);
        (node.AnchorLow, node.AnchorHigh, node.ExtraSize) = (upperLeft, upperLeft, size / style.Scale);
        if (kid.Scrolls && !kid.m_placed)
            node.Anchored = Vector2.Zero; // it may have drifted while nothing had a size yet
        kid.m_placed = true;
        if (!kid.Scrolls)
            node.Anchored = new(
                corner.X + style.X + kid.m_moved.X + size.X * node.Pivot.X,
                -corner.Y + style.Y + kid.m_moved.Y - size.Y * (1 - node.Pivot.Y)
            );
        kid.Arrange(size / style.Scale);
        kid.m_done = true;
    }
}
