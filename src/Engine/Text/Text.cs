using System.Runtime.InteropServices;

namespace Engine;

public class Text : Graphic, IGlyphUser
{
    readonly TextBlock block = new();
    GlyphPage? page;

    /// <summary>The page it was on when it was hidden. That may be given up meanwhile, and hidden texts must not hold it.</summary>
    int left;
    int pixels,
        stroke;
    string content = "";
    Font? font;
    int size = 20,
        fitMin,
        fitMax;
    float spacing = 1,
        slant,
        built,
        density = 1;
    Vector2 scrolled;
    Align align;
    Color? bottom;
    bool serif,
        bold,
        wrap = true,
        rich = true,
        unread;

    public string Content
    {
        get => content;
        set
        {
            value ??= "";
            if (content == value)
                return;
            content = value;
            Reread();
        }
    }

    public Font? Font
    {
        get => font;
        set
        {
            if (!ReferenceEquals(font, value))
            {
                font = value;
                Reread();
            }
        }
    }
    public bool Serif
    {
        get => serif;
        set
        {
            if (serif != value)
            {
                serif = value;
                Reread();
            }
        }
    }

    /// <summary>Titles are bold as they are.</summary>
    public bool Bold
    {
        get => bold;
        set
        {
            if (bold != value)
            {
                bold = value;
                Reread();
            }
        }
    }
    public bool Rich
    {
        get => rich;
        set
        {
            if (rich != value)
            {
                rich = value;
                Reread();
            }
        }
    }
    public int Size
    {
        get => size;
        set
        {
            if (size != value)
            {
                size = value;
                Rebuild();
            }
        }
    }
    public Align Align
    {
        get => align;
        set
        {
            if (align != value)
            {
                align = value;
                Redraw();
            }
        }
    }
    public float LineSpacing
    {
        get => spacing;
        set
        {
            if (spacing != value)
            {
                spacing = value;
                Rebuild();
            }
        }
    }

    /// <summary>Gradient: `Color` at the top of each line, this one at its foot.</summary>
    public Color? Bottom
    {
        get => bottom;
        set
        {
            if (bottom != value)
            {
                bottom = value;
                Redraw();
            }
        }
    }

    /// <summary>How far the top of each character leans to the right, in heights.</summary>
    public float Slant
    {
        get => slant;
        set
        {
            if (slant != value)
            {
                slant = value;
                Redraw();
            }
        }
    }
    public bool Wrap
    {
        get => wrap;
        set
        {
            if (wrap != value)
            {
                wrap = value;
                Rebuild();
            }
        }
    }

    public int FitMin
    {
        get => fitMin;
        set
        {
            if (fitMin != value)
            {
                fitMin = value;
                Redraw();
            }
        }
    }

    /// <summary>0: fixed size; else the largest one up to this at which the text fits.</summary>
    public int FitMax
    {
        get => fitMax;
        set
        {
            if (fitMax != value)
            {
                fitMax = value;
                Redraw();
            }
        }
    }

    /// <summary>How far the lines have moved from their place in the node.</summary>
    internal Vector2 Scrolled
    {
        get => scrolled;
        set
        {
            if (scrolled != value)
            {
                scrolled = value;
                Redraw();
            }
        }
    }

    /// <summary>The widest line, never wrapped.</summary>
    public float PreferredWidth => Block.Widest * size;

    /// <summary>At the current width.</summary>
    public float PreferredHeight => HeightAt(Node.Rect.W, size);

    /// <summary>Even the smallest size that it may take is too large for its place.</summary>
    public bool Spills => fitMax > 0 && !Fits((int)UsedSize(Node.Rect.Size), Node.Rect.Size + new Vector2(2));

    public TextLines Lines
    {
        get
        {
            var used = UsedSize(Node.Rect.Size);
            BreakAt(Node.Rect.W, used);
            var widths = new float[block.Letters.Length];
            for (var i = 0; i < widths.Length; i++)
                widths[i] = block.Letters[i].Advance * used;
            return new([.. block.LineStarts], widths);
        }
    }

    protected override Texture? Picture => page?.Texture;

    public override Vector2 Preferred(float width) => new(PreferredWidth, HeightAt(width, size));

    protected override void Build(Quads quads)
    {
        Arrange();
        var used = built;
        density = GlyphAtlas.Density * Enlarged;
        pixels = GlyphQuads.Pixels(used, density);
        stroke = Node.Get<TextOutline>() is { Running: true } outline ? StrokeOf(outline.Width) : 0;
        page = GlyphQuads.Build(this, page, block, used, density, Color, bottom, stroke, quads.Corners);
        if (slant != 0)
            Lean(CollectionsMarshal.AsSpan(quads.Corners));
    }

    /// <summary>Returns the upper edge of the first line.</summary>
    float Arrange()
    {
        var rect = Node.Rect;
        var used = built = UsedSize(rect.Size);
        var lines = BreakAt(rect.W, used);
        var step = LineStep(used);
        var height = (lines - 1) * step + TextBlock.LineHeight * used;
        var top = rect.Top + scrolled.Y - (rect.H - height) * ((int)align / 3 * 0.5f);
        block.Arrange(used, rect.X + scrolled.X, top, rect.W, Across, step);
        return top;
    }

    float Across => (int)align % 3 * 0.5f;

    /// <summary>Where a cursor stands before each character of a plain text, and after the last one.</summary>
    internal Rect[] Cursors()
    {
        var top = Arrange();
        var (height, start) = (TextBlock.LineHeight * built, Node.Rect.X + scrolled.X + Node.Rect.W * Across);
        var cursors = new Rect[content.Length + 1];
        var next = new Rect(start, top - height, 0, height);
        var at = 0;
        foreach (ref readonly var letter in block.Letters)
        {
            while (at < letter.Index)
                cursors[at++] = next;
            next = next with { X = letter.Position.X, Y = top - letter.Line * LineStep(built) - height };
            cursors[at++] = next;
            next =
                letter.Character == '\n'
                    ? next with
                    {
                        X = start,
                        Y = next.Y - LineStep(built),
                    }
                    : next with
                    {
                        X = next.X + letter.Advance * built,
                    };
        }
        while (at < cursors.Length)
            cursors[at++] = next;
        return cursors;
    }

    void Lean(Span<Corner> corners)
    {
        for (var i = 0; i + 3 < corners.Length; i += 4)
        {
            var by = new Vector3(slant * (corners[i].Position.Y - corners[i + 3].Position.Y), 0, 0);
            corners[i].Position += by;
            corners[i + 1].Position += by;
        }
    }

    /// <summary>
    /// A fatter copy of each glyph, fitted to its present quad. False when the quads are no longer one for each character.
    /// </summary>
    internal bool AddStrokes(ReadOnlySpan<Corner> glyphs, float width, Color color, List<Corner> into)
    {
        var letters = block.Letters;
        if (page is null || stroke != StrokeOf(width) || glyphs.Length != letters.Length * 4)
            return false;
        for (var i = 0; i < letters.Length; i++)
        {
            var quad = glyphs.Slice(i * 4, 4);
            if (letters[i].Face is not { } face || quad[0].Position == quad[2].Position)
                continue;
            if (
                !page.TryPlace(face, letters[i].Glyph, pixels, 0, out var thin)
                || !page.TryPlace(face, letters[i].Glyph, pixels, stroke, out var fat)
            )
                return false;
            var unit = (quad[1].Position - quad[3].Position).Length() / MathF.Max((thin.High - thin.Low).Length(), 1);
            var right = Vector3.Normalize(quad[1].Position - quad[0].Position) * unit;
            var up = Vector3.Normalize(quad[0].Position - quad[3].Position) * unit;
            var (low, high, uv) = (fat.Low - thin.Low, fat.High - thin.High, fat.Uv);
            Add(quad[0], right * low.X + up * high.Y, uv.X, uv.Y);
            Add(quad[1], right * high.X + up * high.Y, uv.Z, uv.Y);
            Add(quad[2], right * high.X + up * low.Y, uv.Z, uv.W);
            Add(quad[3], right * low.X + up * low.Y, uv.X, uv.W);
        }
        return true;

        void Add(Corner corner, Vector3 by, float u, float v) =>
            into.Add(corner with { Position = corner.Position + by, Color = color with { A = color.A * corner.Color.A }, Uv = new(u, v) });
    }

    int StrokeOf(float width) => Math.Max(1, (int)MathF.Round(width * density * 4));

    /// <summary>What is shown larger is drawn larger, in steps, as each size takes room on the page.</summary>
    float Enlarged
    {
        get
        {
            const float steps = 4,
                most = 2;
            var scale = 1f;
            for (var node = Node; node is not null && node.Get<Canvas>() is not { IsRoot: true }; node = node.Parent)
                scale *= node.LocalScale.Y;
            return Math.Clamp(MathF.Ceiling(scale * steps - 0.01f) / steps, 1, most);
        }
    }

    void IGlyphUser.GlyphsMoved()
    {
        page = null;
        Redraw();
    }

    private protected override void Switched(bool on)
    {
        base.Switched(on);
        if (on)
        {
            page = GlyphAtlas.Find(left);
            page?.Users.Add(this);
            Redraw();
        }
        else
        {
            left = page?.Texture.Id ?? 0;
            page?.Users.Remove(this);
            page = null;
        }
    }

    TextBlock Block
    {
        get
        {
            if (!unread)
                return block;
            unread = false;
            block.Read(Read(content), font?.Face ?? SystemFonts.Of(serif, bold), serif || bold, rich);
            return block;
        }
    }

    /// <summary>Room that is left free among the letters, for something that is none.</summary>
    protected internal const char Gap = '\u2003';

    /// <summary>In parts of the type size: pictures are higher than letters, and keep off them.</summary>
    internal const float GapWidth = 1.6f;

    /// <summary>What is written of the content.</summary>
    protected virtual string Read(string content) => content;

    /// <summary>After a build: the middle of each gap, and the size of the letters around it.</summary>
    protected float FindGaps(List<Vector2> into)
    {
        into.Clear();
        foreach (ref readonly var letter in block.Letters)
            if (letter.Character == Gap)
                into.Add(letter.Position + new Vector2(letter.Advance / 2, TextBlock.BaseLine - TextBlock.LineHeight / 2) * built);
        return built;
    }

    /// <summary>After a build: one rectangle a line over what was written from one place to before another.</summary>
    protected void FindPlaces(int from, int to, List<Rect> into)
    {
        var line = -1;
        foreach (ref readonly var letter in block.Letters)
        {
            if (letter.Index < from || letter.Index >= to)
                continue;
            var width = letter.Advance * built;
            if (letter.Line == line)
                into[^1] = into[^1] with { W = letter.Position.X + width - into[^1].X };
            else
                into.Add(
                    new(
                        letter.Position.X,
                        letter.Position.Y - (TextBlock.LineHeight - TextBlock.BaseLine) * built,
                        width,
                        TextBlock.LineHeight * built
                    )
                );
            line = letter.Line;
        }
    }

    /// <summary>After a build: one rectangle a line.</summary>
    internal void FindLines(List<Rect> into)
    {
        into.Clear();
        FindPlaces(0, int.MaxValue, into);
    }

    /// <summary>What is written has changed though the content is the same.</summary>
    protected void Reread()
    {
        unread = true;
        Rebuild();
    }

    float LineStep(float used) => TextBlock.LineHeight * used * spacing;

    int BreakAt(float width, float used) => Block.Break(wrap ? width / used : float.PositiveInfinity);

    float HeightAt(float width, float used) => (BreakAt(width, used) - 1) * LineStep(used) + TextBlock.LineHeight * used;

    float UsedSize(Vector2 room)
    {
        if (fitMax <= 0)
            return size;
        var (low, high) = (Math.Max(1, Math.Min(fitMin, fitMax)), fitMax);
        while (low < high)
        {
            var middle = (low + high + 1) / 2;
            if (Fits(middle, room))
                low = middle;
            else
                high = middle - 1;
        }
        return low;
    }

    bool Fits(int used, Vector2 room)
    {
        if (HeightAt(room.X, used) > room.Y + 0.5f)
            return false;
        return wrap ? LongestWord(used) <= room.X + 0.5f : block.Widest * used <= room.X + 0.5f;
    }

    /// <summary>A word that would be cut does not fit.</summary>
    float LongestWord(float used)
    {
        float longest = 0,
            word = 0;
        foreach (ref readonly var letter in block.Letters)
        {
            word = letter.Blank || letter.Character >= 0x2E80 ? 0 : word + letter.Advance;
            longest = MathF.Max(longest, word);
        }
        return longest * used;
    }
}
