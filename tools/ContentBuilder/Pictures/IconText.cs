using System.Globalization;
using System.Text.RegularExpressions;
using ContentBuilder.Core;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>
/// Icons as short text, one line for each layer on a field of 96 x 96:
///   =name [degrees]               begins an icon, turned as a whole
///   =name :base old>new ...       begins a copy of another icon with words exchanged; a comma stands for a blank
///   gold b4 #fill ~width %opacity mx rN repN,degrees,x,y PATH
/// mx adds the mirrored twin, r turns, rep repeats (as layers of their own, or with "one" as one layer).
/// PATH is path data, @o x y r (circle), @e x y rx ry (ellipse) or @b x y w h r (rounded box); several are joined by ';'.
/// </summary>
sealed partial class IconText(string file)
{
    sealed record Icon(float Turn, List<(string Text, int Line)> Lines);

    static readonly Dictionary<string, string> s_notes = new() { ["outline"] = "2", ["shadow"] = "3", ["scale"] = "0.66666667" };
    static readonly Dictionary<string, string> s_colors = new()
    {
        ["gold"] = "#e9b44c", ["steel"] = "#cfdde6", ["silver"] = "#dfe6ee", ["bronze"] = "#a47b4a", ["dark"] = "#2a3a4c",
    };

    readonly Dictionary<string, Icon> m_icons = [];

    public static IReadOnlyList<Drawing> Read(string file, string[] lines) => new IconText(file).Read(lines);

    List<Drawing> Read(string[] lines)
    {
        Icon? icon = null;
        foreach (var (text, line) in TextLines.Read(lines))
        {
            if (text[0] == '=') icon = Begin(text[1..], line);
            else (icon ?? throw Fault(line, "a layer before the first icon")).Lines.Add((text, line));
        }
        return [.. m_icons.Select(i => new Drawing(file, i.Key, SKRect.Create(96, 96), s_notes, [.. i.Value.Lines.SelectMany(l => ReadLayers(l.Text, l.Line, i.Value.Turn))]))];
    }

    Icon Begin(string head, int line)
    {
        string[] words = head.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0) throw Fault(line, "an icon without a name");
        var icon = new Icon(0, []);
        if (words.Length > 1 && words[1][0] == ':')
        {
            if (!m_icons.TryGetValue(words[1][1..], out var model)) throw Fault(line, $"no icon '{words[1][1..]}' above");
            var exchange = new Dictionary<string, string>();
            foreach (string word in words.Skip(2))
            {
                string[] pair = word.Split('>');
                if (pair.Length != 2) throw Fault(line, $"'{word}' is not old>new");
                if (!model.Lines.Any(l => l.Text.Split(' ').Contains(pair[0]))) throw Fault(line, $"'{words[1][1..]}' has no '{pair[0]}'");
                exchange[pair[0]] = pair[1].Replace(',', ' ');
            }
            icon = new(model.Turn, [.. model.Lines.Select(l => (string.Join(' ', l.Text.Split(' ').Select(w => exchange.GetValueOrDefault(w, w))), line))]);
        }
        else if (words.Length > 1) icon = new(Number(words[1], line), []);
        if (!m_icons.TryAdd(words[0], icon)) throw Fault(line, $"'{words[0]}' stands twice");
        return icon;
    }

    IEnumerable<Layer> ReadLayers(string text, int line, float turn)
    {
        var start = PathStart().Match(text);
        if (!start.Success) throw Fault(line, "a layer without a path");
        string path = string.Concat(text[start.Index..].Split(';', StringSplitOptions.RemoveEmptyEntries).Select(p => Outline(p.Trim(), line)));
        var shape = SKPath.ParseSvgPathData(path) ?? throw Fault(line, "unreadable path");

        var look = new List<string>();
        string? color = null;
        float width = 0, alpha = 1;
        bool twin = false, together = false;
        float[] copies = [1, 0, 0, 0];
        foreach (string word in text[..start.Index].Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (word[0] == '#') color = word;
            else if (word[0] == '~') width = Number(word[1..], line);
            else if (word[0] == '%') alpha = Number("." + word[1..], line);
            else if (word == "mx") twin = true;
            else if (word == "one") together = true;
            else if (word.StartsWith("rep")) copies = [.. word[3..].Split(',').Select(n => Number(n, line))];
            else if (word[0] == 'r' && word.Length > 1 && !char.IsLetter(word[1])) turn = Number(word[1..], line);
            else look.Add(word);
        }
        if (copies.Length != 4) throw Fault(line, "rep needs count, degrees, x, y");
        var made = Look.Read(string.Join(' ', look), Relief.Materials) ?? throw Fault(line, $"'{string.Join(' ', look)}' is no look");
        if (!SKColor.TryParse(color ?? s_colors.GetValueOrDefault(made.Material, "#000"), out var paint)) throw Fault(line, $"'{color}' is no colour");

        var pen = Pen.Plain with { Fill = new(paint), Alpha = alpha };
        if (width > 0) pen = pen with { Fill = null, Stroke = new(paint), Width = width, Cap = SKStrokeCap.Round, Join = SKStrokeJoin.Round };
        var whole = SKMatrix.CreateRotationDegrees(turn, 48, 48);
        var sets = Enumerable.Range(0, (int)copies[0]).Select(i =>
        {
            var copy = SKMatrix.CreateRotationDegrees(i * copies[1], copies[2], copies[3]);
            List<Mark> marks = [new(shape, whole.PreConcat(copy), pen)];
            if (twin) marks.Add(marks[0] with { Place = whole.PreConcat(new SKMatrix(-1, 0, 96, 0, 1, 0, 0, 0, 1)).PreConcat(copy) });
            return marks;
        });
        return together ? [new(made, [.. sets.SelectMany(s => s)])] : sets.Select(s => new Layer(made, s));
    }

    string Outline(string text, int line)
    {
        if (text[0] != '@') return text;
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        float[] n = [.. words.Skip(1).Select(w => Number(w, line))];
        return (words[0], n.Length) switch
        {
            ("@o", 3) => Shapes.Ellipse(n[0], n[1], n[2], n[2]),
            ("@e", 4) => Shapes.Ellipse(n[0], n[1], n[2], n[3]),
            ("@b", 5) => Shapes.Box(n[0], n[1], n[2], n[3], n[4]),
            _ => throw Fault(line, $"'{text}' is no shape"),
        };
    }

    float Number(string text, int line) => float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : throw Fault(line, $"'{text}' is no number");

    ContentException Fault(int line, string message) => new(file, line, message);

    [GeneratedRegex(@"(?<=^| )[M@]")]
    private static partial Regex PathStart();
}
