using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using ContentBuilder.Core;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>
/// Reads the part of SVG that our sources use: paths, circles, rectangles, groups, copies and gradients.
/// Each element below the root is a layer, its class the look. A copy of a thing that has layers of its own brings
/// them all, each with the copy's words added to its look.
/// </summary>
sealed class SvgFile
{
    readonly string m_file;
    readonly IReadOnlySet<string> m_materials;
    readonly Dictionary<string, XElement> m_named;

    SvgFile(string file, XElement root, IReadOnlySet<string> materials, XElement? things)
    {
        m_file = file;
        m_materials = materials;
        m_named = root.Descendants()
            .Concat(things?.Descendants() ?? [])
            .Where(e => e.Attribute("id") != null)
            .ToDictionary(e => e.Attribute("id")!.Value);
    }

    /// <param name="things">Another drawing whose named elements may be copied.</param>
    public static Drawing Read(string file, string text, IReadOnlySet<string> materials, XElement? things = null)
    {
        XElement root;
        try
        {
            root = XDocument.Parse(text, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException e)
        {
            throw new ContentException(file, e.LineNumber, e.Message);
        }
        return new SvgFile(file, root, materials, things).Read(root);
    }

    Drawing Read(XElement root)
    {
        float[] box = Numbers(root, "viewBox");
        if (box.Length != 4)
            throw Fault(root, "viewBox needs four numbers");
        var notes = root.Attributes()
            .Where(a => a.Name.LocalName.StartsWith("data-"))
            .ToDictionary(a => a.Name.LocalName[5..], a => a.Value);
        var layers = root.Elements().Where(e => e.Name.LocalName != "defs").SelectMany(ReadLayers).ToList();
        return new(m_file, Path.GetFileNameWithoutExtension(m_file), SKRect.Create(box[0], box[1], box[2], box[3]), notes, layers);
    }

    IEnumerable<Layer> ReadLayers(XElement element)
    {
        string words = element.Attribute("class")?.Value ?? "";
        if (element.Name.LocalName != "use" || !Named(element).Elements().Any(e => e.Attribute("class") != null))
            return [ReadLayer(element, element, SKMatrix.Identity, words)];
        var place = element.Attribute("transform") is { } transform ? Transform(element, transform.Value) : SKMatrix.Identity;
        return Named(element).Elements().Select(e => ReadLayer(element, e, place, $"{e.Attribute("class")?.Value} {words}"));
    }

    Layer ReadLayer(XElement source, XElement element, SKMatrix place, string words)
    {
        var look = Look.Read(words, m_materials) ?? throw Fault(source, $"'{words}' is no look");
        var marks = new List<Mark>();
        Collect(element, place, Pen.Plain, marks);
        if (marks.Count == 0)
            throw Fault(source, "a layer without shapes");
        return new(look, marks);
    }

    XElement Named(XElement use)
    {
        string name = use.Attribute("href")?.Value.TrimStart('#') ?? "";
        return m_named.GetValueOrDefault(name) ?? throw Fault(use, $"nothing is called '{name}'");
    }

    void Collect(XElement element, SKMatrix place, Pen pen, List<Mark> marks)
    {
        pen = Inherit(element, pen);
        if (element.Attribute("transform") is { } transform)
            place = place.PreConcat(Transform(element, transform.Value));
        switch (element.Name.LocalName)
        {
            case "g":
                foreach (var child in element.Elements())
                    Collect(child, place, pen, marks);
                break;
            case "use":
                Collect(Named(element), place, pen, marks);
                break;
            default:
                marks.Add(new(Shape(element), place, pen));
                break;
        }
    }

    SKPath Shape(XElement element)
    {
        float N(string name) => element.Attribute(name) == null ? 0 : Numbers(element, name)[0];
        string data = element.Name.LocalName switch
        {
            "path" => element.Attribute("d")?.Value ?? "",
            "circle" => Shapes.Ellipse(N("cx"), N("cy"), N("r"), N("r")),
            "rect" => Shapes.Box(N("x"), N("y"), N("width"), N("height"), N("rx")),
            _ => throw Fault(element, $"<{element.Name.LocalName}> is not understood"),
        };
        return SKPath.ParseSvgPathData(data) ?? throw Fault(element, "unreadable path");
    }

    Pen Inherit(XElement element, Pen pen)
    {
        foreach (var attribute in element.Attributes())
        {
            string value = attribute.Value;
            float Number() => Numbers(element, attribute.Name.LocalName)[0];
            pen = attribute.Name.LocalName switch
            {
                "fill" => pen with { Fill = ReadInk(element, value) },
                "stroke" => pen with { Stroke = ReadInk(element, value) },
                "fill-opacity" => pen with { FillAlpha = Number() },
                "stroke-opacity" => pen with { StrokeAlpha = Number() },
                "opacity" => pen with { Alpha = pen.Alpha * Number() },
                "stroke-width" => pen with { Width = Number() },
                "stroke-linecap" => pen with { Cap = value == "round" ? SKStrokeCap.Round : SKStrokeCap.Butt },
                "stroke-linejoin" => pen with { Join = value == "round" ? SKStrokeJoin.Round : SKStrokeJoin.Miter },
                _ => pen,
            };
        }
        return pen;
    }

    Ink? ReadInk(XElement element, string value)
    {
        if (value == "none")
            return null;
        if (SKColor.TryParse(value, out var color))
            return new(color);
        if (!value.StartsWith("url(#") || !m_named.TryGetValue(value[5..^1], out var gradient))
            throw Fault(element, $"'{value}' is no colour");
        float N(string name, float otherwise) => gradient.Attribute(name) == null ? otherwise : Numbers(gradient, name)[0];
        var stops = gradient.Elements().ToList();
        var colors = stops
            .Select(s =>
                SKColor
                    .Parse(s.Attribute("stop-color")!.Value)
                    .WithAlpha((byte)(255 * (s.Attribute("stop-opacity") == null ? 1 : Numbers(s, "stop-opacity")[0])))
            )
            .ToArray();
        bool round = gradient.Name.LocalName == "radialGradient";
        var (from, to) = round
            ? (new SKPoint(N("cx", 0.5f), N("cy", 0.5f)), new SKPoint(N("cx", 0.5f) + N("r", 0.5f), N("cy", 0.5f)))
            : (new(N("x1", 0), N("y1", 0)), new(N("x2", 1), N("y2", 0)));
        return new(
            SKColors.Black,
            new(
                colors,
                [.. stops.Select(s => Numbers(s, "offset")[0])],
                from,
                to,
                gradient.Attribute("gradientUnits")?.Value == "userSpaceOnUse",
                round
            )
        );
    }

    SKMatrix Transform(XElement element, string text)
    {
        var all = SKMatrix.Identity;
        foreach (string step in text.Split(')', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            int open = step.IndexOf('(');
            float[] n = Numbers(element, step[(open + 1)..], "transform");
            all = all.PreConcat(
                (step[..open], n.Length) switch
                {
                    ("translate", 1) => SKMatrix.CreateTranslation(n[0], 0),
                    ("translate", 2) => SKMatrix.CreateTranslation(n[0], n[1]),
                    ("scale", 1) => SKMatrix.CreateScale(n[0], n[0]),
                    ("scale", 2) => SKMatrix.CreateScale(n[0], n[1]),
                    ("rotate", 1) => SKMatrix.CreateRotationDegrees(n[0]),
                    ("rotate", 3) => SKMatrix.CreateRotationDegrees(n[0], n[1], n[2]),
                    ("matrix", 6) => new SKMatrix(n[0], n[2], n[4], n[1], n[3], n[5], 0, 0, 1),
                    _ => throw Fault(element, $"'{step})' is no transform"),
                }
            );
        }
        return all;
    }

    float[] Numbers(XElement element, string attribute) => Numbers(element, element.Attribute(attribute)?.Value ?? "", attribute);

    float[] Numbers(XElement element, string text, string what)
    {
        string[] words = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        float[] numbers = new float[words.Length];
        for (int i = 0; i < words.Length; i++)
            if (!float.TryParse(words[i], CultureInfo.InvariantCulture, out numbers[i]))
                throw Fault(element, $"{what}: '{words[i]}' is no number");
        return numbers.Length > 0 ? numbers : throw Fault(element, $"{what} is missing");
    }

    ContentException Fault(XElement element, string message) => new(m_file, Line(element), message);

    static int Line(XElement element) => ((IXmlLineInfo)element).LineNumber;
}
