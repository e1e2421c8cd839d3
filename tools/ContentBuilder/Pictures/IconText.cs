using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using ContentBuilder.Core;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>
/// Icons as short text, one line for each layer on a field of 96 x 96:
///   =name [degrees]               begins an icon, turned as a whole
///   =name :base [degrees] old>new ...  begins a copy of another icon, turned, with words exchanged; a comma stands for a blank
///   gold b4 #fill ~width %opacity mx rN repN,degrees,x,y PATH
///   put name x y size [degrees]   lays another icon on it: its middle at x y, with an outline of its own
/// mx adds the mirrored twin, r turns, rep repeats (as layers of their own, or with "one" as one layer).
/// PATH is path data, @o x y r (circle), @e x y rx ry (ellipse), @b x y w h r (rounded box), @n x y r corners [degrees],
/// @s x y r inner points [degrees] (star) or @l x y x y width (leaf from point to point); several are joined by ';'.
/// An icon may copy or put any other, of whatever file.
/// </summary>
sealed partial class IconText
{
    const float PutOutline = 1.8f;

    sealed record Line(string Text, string File, int Number);

    sealed record Icon(string[] Head, Line At, List<Line> Own)
    {
        public string? Base => Head.Length > 1 && Head[1][0] == ':' ? Head[1][1..] : null;
        public List<Line>? All { get; set; }
        public List<Layer>? Layers { get; set; }
        public bool IsOpen { get; set; }
    }

    static readonly Dictionary<string, string> s_notes = new()
    {
        ["outline"] = "2",
        ["shadow"] = "3",
        ["scale"] = "0.66666667",
    };
    static readonly Dictionary<string, string> s_colors = new()
    {
        ["gold"] = "#e9b44c",
        ["steel"] = "#cfdde6",
        ["silver"] = "#dfe6ee",
        ["bronze"] = "#a47b4a",
        ["dark"] = "#2a3a4c",
    };
    static readonly SKColor s_ink = new(0x24, 0x12, 0x0a);

    readonly Dictionary<string, Icon> m_icons = [];

    public IconText(IEnumerable<(string File, string[] Lines)> files)
    {
        foreach (var (file, lines) in files)
        {
            Icon? icon = null;
            foreach (var (text, number) in TextLines.Read(lines))
            {
                var line = new Line(text, file, number);
                if (text[0] != '=')
                {
                    (icon ?? throw Fault(line, "a layer before the first icon")).Own.Add(line);
                    continue;
                }
                string[] words = text[1..].Split(' ', StringSplitOptions.RemoveEmptyEntries);
                if (words.Length == 0)
                    throw Fault(line, "an icon without a name");
                icon = new(words, line, []);
                if (!m_icons.TryAdd(words[0], icon))
                    throw Fault(line, $"'{words[0]}' stands twice");
            }
        }
    }

    public static IReadOnlyList<Drawing> Read(string file, string[] lines) => new IconText([(file, lines)]).Draw();

    /// <summary>What only makes gaps is there for others and no icon itself.</summary>
    /// <param name="file">Only the icons of this one.</param>
    public IReadOnlyList<Drawing> Draw(string? file = null)
    {
        lock (m_icons) // the jobs of all files share them
            return
            [
                .. from icon in m_icons
                where file == null || icon.Value.At.File == file
                let layers = Layers(icon.Value)
                where layers.Exists(l => l.Look.Material != "gap")
                select new Drawing(icon.Value.At.File, icon.Key, SKRect.Create(96, 96), s_notes, layers),
            ];
    }

    /// <summary>All words that make the icons of a file, wherever they stand.</summary>
    public string Source(string file) => Source(m_icons.Where(i => i.Value.At.File == file).Select(i => i.Key));

    /// <summary>The same for some icons.</summary>
    public string Source(IEnumerable<string> names)
    {
        var text = new StringBuilder();
        foreach (string name in names)
            Add(name, m_icons[name]);
        return text.ToString();

        void Add(string name, Icon icon)
        {
            var lines = Lines(icon);
            Open(icon);
            text.Append('=').Append(name).Append(' ').Append(Turn(icon)).Append('\n');
            foreach (var line in lines)
            {
                text.Append(line.Text).Append('\n');
                if (Put(line) is { } put)
                    Add("", Find(put[1], line));
            }
            icon.IsOpen = false;
        }
    }

    static void Open(Icon icon)
    {
        if (icon.IsOpen)
            throw Fault(icon.At, "made of itself");
        icon.IsOpen = true;
    }

    Icon Find(string name, Line line) => m_icons.GetValueOrDefault(name) ?? throw Fault(line, $"there is no icon '{name}'");

    static string[]? Put(Line line) => line.Text.StartsWith("put ") ? line.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries) : null;

    float Turn(Icon icon)
    {
        if (icon.Base is not { } model)
            return icon.Head.Length > 1 ? Number(icon.Head[1], icon.At) : 0;
        return Turn(Find(model, icon.At)) + (icon.Head.Length > 2 && !icon.Head[2].Contains('>') ? Number(icon.Head[2], icon.At) : 0);
    }

    List<Line> Lines(Icon icon)
    {
        if (icon.All != null)
            return icon.All;
        if (icon.Base is not { } name)
            return icon.All = icon.Own;
        Open(icon);
        var model = Lines(Find(name, icon.At));
        icon.IsOpen = false;
        var exchange = new Dictionary<string, string>();
        foreach (string word in icon.Head.Skip(2).Where((word, i) => i > 0 || word.Contains('>')))
        {
            string[] pair = word.Split('>');
            if (pair.Length != 2)
                throw Fault(icon.At, $"'{word}' is not old>new");
            if (!model.Exists(l => l.Text.Split(' ').Contains(pair[0])))
                throw Fault(icon.At, $"'{name}' has no '{pair[0]}'");
            exchange[pair[0]] = pair[1].Replace(',', ' ');
        }
        return icon.All = [
            .. model.Select(l => icon.At with { Text = string.Join(' ', l.Text.Split(' ').Select(w => exchange.GetValueOrDefault(w, w))) }),
            .. icon.Own,
        ];
    }

    List<Layer> Layers(Icon icon)
    {
        if (icon.Layers != null)
            return icon.Layers;
        var lines = Lines(icon);
        Open(icon);
        float turn = Turn(icon);
        icon.Layers = [.. lines.SelectMany(line => Put(line) is { } put ? Layers(line, put, turn) : Layers(line, turn))];
        icon.IsOpen = false;
        return icon.Layers;
    }

    IEnumerable<Layer> Layers(Line line, string[] put, float turn)
    {
        if (put.Length is < 5 or > 6)
            throw Fault(line, "put needs name, x, y, size and perhaps degrees");
        float size = Number(put[4], line);
        var place = SKMatrix
            .CreateRotationDegrees(turn, 48, 48)
            .PreConcat(SKMatrix.CreateTranslation(Number(put[2], line), Number(put[3], line)))
            .PreConcat(SKMatrix.CreateRotationDegrees(put.Length > 5 ? Number(put[5], line) : 0))
            .PreConcat(SKMatrix.CreateScale(size, size))
            .PreConcat(SKMatrix.CreateTranslation(-48, -48));
        var layers = Layers(Find(put[1], line))
            .ConvertAll(l => new Layer(l.Look.Scaled(size), [.. l.Marks.Select(m => m with { Place = place.PreConcat(m.Place) })]));
        var outline = layers
            .Where(l => l.Look.IsSolid)
            .SelectMany(l => l.Marks)
            .Select(m => m with { Pen = Widen(m.Pen, 2 * PutOutline / size) })
            .ToList();
        return outline.Count == 0 ? layers : [new(Look.Read("flat", Relief.Materials)!, outline), .. layers];
    }

    static Pen Widen(Pen pen, float width) =>
        Pen.Plain with
        {
            Fill = pen.Fill == null ? null : new(s_ink),
            Stroke = new(s_ink),
            Width = width + (pen.Stroke == null ? 0 : pen.Width),
            Cap = SKStrokeCap.Round,
            Join = SKStrokeJoin.Round,
        };

    IEnumerable<Layer> Layers(Line line, float turn)
    {
        string text = line.Text;
        var start = PathStart().Match(text);
        if (!start.Success)
            throw Fault(line, "a layer without a path");
        string path = string.Concat(
            text[start.Index..].Split(';', StringSplitOptions.RemoveEmptyEntries).Select(p => Outline(p.Trim(), line))
        );
        var shape = SKPath.ParseSvgPathData(path) ?? throw Fault(line, "unreadable path");

        var look = new List<string>();
        string? color = null;
        float width = 0,
            alpha = 1;
        bool twin = false,
            together = false;
        float[] copies = [1, 0, 0, 0];
        foreach (string word in text[..start.Index].Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (word[0] == '#')
                color = word;
            else if (word[0] == '~')
                width = Number(word[1..], line);
            else if (word[0] == '%')
                alpha = Number("." + word[1..], line);
            else if (word == "mx")
                twin = true;
            else if (word == "one")
                together = true;
            else if (word.StartsWith("rep"))
                copies = [.. word[3..].Split(',').Select(n => Number(n, line))];
            else if (word[0] == 'r' && word.Length > 1 && !char.IsLetter(word[1]))
                turn = Number(word[1..], line);
            else
                look.Add(word);
        }
        if (copies.Length != 4)
            throw Fault(line, "rep needs count, degrees, x, y");
        var made = Look.Read(string.Join(' ', look), Relief.Materials) ?? throw Fault(line, $"'{string.Join(' ', look)}' is no look");
        if (!SKColor.TryParse(color ?? s_colors.GetValueOrDefault(made.Material, "#000"), out var paint))
            throw Fault(line, $"'{color}' is no colour");

        var pen = Pen.Plain with { Fill = new(paint), Alpha = alpha };
        if (width > 0)
            pen = pen with { Fill = null, Stroke = new(paint), Width = width, Cap = SKStrokeCap.Round, Join = SKStrokeJoin.Round };
        var whole = SKMatrix.CreateRotationDegrees(turn, 48, 48);
        var sets = Enumerable
            .Range(0, (int)copies[0])
            .Select(i =>
            {
                var copy = SKMatrix.CreateRotationDegrees(i * copies[1], copies[2], copies[3]);
                List<Mark> marks = [new(shape, whole.PreConcat(copy), pen)];
                if (twin)
                    marks.Add(marks[0] with { Place = whole.PreConcat(new SKMatrix(-1, 0, 96, 0, 1, 0, 0, 0, 1)).PreConcat(copy) });
                return marks;
            });
        return together ? [new(made, [.. sets.SelectMany(s => s)])] : sets.Select(s => new Layer(made, s));
    }

    static string Outline(string text, Line line)
    {
        if (text[0] != '@')
            return text;
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        float[] n = [.. words.Skip(1).Select(w => Number(w, line))];
        return (words[0], n.Length) switch
        {
            ("@o", 3) => Shapes.Ellipse(n[0], n[1], n[2], n[2]),
            ("@e", 4) => Shapes.Ellipse(n[0], n[1], n[2], n[3]),
            ("@b", 5) => Shapes.Box(n[0], n[1], n[2], n[3], n[4]),
            ("@n", 4 or 5) => Shapes.Star(n[0], n[1], n[2], n[2], (int)n[3], n.ElementAtOrDefault(4)),
            ("@s", 5 or 6) => Shapes.Star(n[0], n[1], n[2], n[3], (int)n[4], n.ElementAtOrDefault(5)),
            ("@l", 5) => Shapes.Leaf(n[0], n[1], n[2], n[3], n[4]),
            _ => throw Fault(line, $"'{text}' is no shape"),
        };
    }

    static float Number(string text, Line line) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : throw Fault(line, $"'{text}' is no number");

    static ContentException Fault(Line line, string message) => new(line.File, line.Number, message);

    [GeneratedRegex(@"(?<=^| )[M@]")]
    private static partial Regex PathStart();
}
