using System.Globalization;
using System.Text;
using System.Text.Json;
using ContentBuilder.Core;
using SkiaSharp;

namespace ContentBuilder.Effects;

/// <summary>
/// Effects as text:
///   effect PATH [ui]                     ui = lengths count for windows: 1 is 100 pixels
///   PICTURE #colour[,#colour...] key=value ...
/// Each line is a small shower of one picture: n (how many at once, 1) at (when) rate (a second) for (how long it goes on) life speed
/// spread gravity size turn spin radius up, ahead and aside (where its middle is); a range is
/// "a,b". What falls has a speed or a gravity below 0. Colours and sizes pass over a life.
/// line=LEAP makes of it a line between two fighters that crackles and leaps so far to the side; size is its width.
/// "part NAME" begins a group that the game shows and hides by that name: what lies on the ground has "in" and "out".
/// trail=SECONDS makes of it the trail that stays so long behind whatever moves the effect.
/// Words: loop, along (turned into its flight), forward (flies ahead),
/// world (stays behind), ground (below figures), steady (does not fade).
/// </summary>
sealed class EffectText(string file)
{
    /// <summary>Showers on the ground lie below all figures, the others above; each lies on the one before it.</summary>
    const int GroundOrder = -150,
        AirOrder = 20;

    static readonly HashSet<string> s_words =
    [
        .. (
            "n at rate for life speed spread gravity size turn spin radius "
            + "up ahead aside loop along forward world ground steady line trail"
        ).Split(' '),
    ];

    public static void Write(Output output, string file, string[] lines) => new EffectText(file).Write(output, lines);

    void Write(Output output, string[] lines)
    {
        string path = "";
        var template = new StringBuilder();
        int showers = 0;
        foreach (var (text, line) in TextLines.Read(lines))
        {
            string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words[0] == "effect")
            {
                Close();
                if (words.Length is not (2 or 3))
                    throw Fault(line, "effect PATH [ui]");
                (path, showers) = (words[1], 0);
                template
                    .Append(path[(path.LastIndexOf('/') + 1)..])
                    .Append("\n  all")
                    .Append(words.Contains("ui") ? " LocalScale=(100,100,100)" : "")
                    .Append('\n');
                continue;
            }
            if (path == "")
                throw Fault(line, "a shower before the first effect");
            if (words[0] == "part")
            {
                if (words.Length != 2)
                    throw Fault(line, "part NAME");
                template.Append($"  {words[1]}\n");
                continue;
            }
            string recipe = $"{path}-{++showers}";
            output.Write($"Resources/{recipe}.fx", Recipe(words, line, out var values));
            template.Append($"    {words[0]}{showers}");
            string up = values.GetValueOrDefault("up", "0"),
                ahead = values.GetValueOrDefault("ahead", "0"),
                aside = values.GetValueOrDefault("aside", "0");
            if (up != "0" || ahead != "0" || aside != "0")
                template.Append($" LocalPosition=({aside},{up},{ahead})");
            if (values.ContainsKey("forward"))
                template.Append(" LocalEuler=(90,0,0)");
            var (view, more) =
                values.TryGetValue("line", out string? leap)
                    ? ("LineView", $" | ComplexLineRenderController typeLine=ThreeD UpdatePos=true scaleCircla={leap}")
                : values.TryGetValue("trail", out string? seconds) ? ("TrailView", $" Seconds={seconds}")
                : ("ParticleView", "");
            template
                .Append($" | {view} Recipe=@{recipe}")
                .Append($" Order={showers + (values.ContainsKey("ground") ? GroundOrder : AirOrder)}")
                .Append(more)
                .Append('\n');
        }
        Close();

        void Close()
        {
            if (path != "")
                output.Write($"Resources/{path}.node", template.ToString());
            template.Clear();
        }
    }

    string Recipe(string[] words, int line, out Dictionary<string, string> values)
    {
        if (!EffectPictures.Has(words[0]))
            throw Fault(line, $"there is no picture '{words[0]}'");
        if (words.Length < 2 || words[1][0] != '#')
            throw Fault(line, "a colour comes after the picture");
        values = [];
        foreach (string word in words.Skip(2))
        {
            string[] pair = word.Split('=');
            if (!s_words.Contains(pair[0]) || !values.TryAdd(pair[0], pair.Length > 1 ? pair[1] : "1"))
                throw Fault(line, $"'{word}' is not understood");
        }
        var colors = new List<string>();
        foreach (string text in words[1].Split(','))
        {
            if (text.Length is not (7 or 9) || !SKColor.TryParse(text, out _))
                throw Fault(line, $"'{text}' is no colour");
            colors.Add(text);
        }
        if (!values.ContainsKey("steady"))
        {
            if (colors.Count == 1)
                colors.Add(colors[0]);
            colors.Add(colors[^1][..7] + "00");
        }
        var given = values;
        float[]? Numbers(string key) =>
            given.TryGetValue(key, out string? text)
                ?
                [
                    .. text.Split(',')
                        .Select(n =>
                            float.TryParse(n, CultureInfo.InvariantCulture, out float number)
                                ? number
                                : throw Fault(line, $"{key}: '{n}' is no number")
                        ),
                ]
                : null;
        float Number(string key, float otherwise) => Numbers(key)?[0] ?? otherwise;

        var recipe = new Dictionary<string, object>
        {
            ["sprite"] = EffectPictures.PathOf(words[0]),
            ["light"] = true,
            ["color"] = colors,
        };
        float rate = Number("rate", 0);
        if (rate > 0)
            recipe["rate"] = rate;
        else
            recipe["bursts"] = new[] { new[] { Number("at", 0), Number("n", 1) } };
        foreach (string key in (string[])["life", "speed", "size", "turn", "spin"])
            if (Numbers(key) is { } range)
                recipe[key] = range;
        foreach (string key in (string[])["spread", "gravity", "radius"])
            if (Numbers(key) is { } number)
                recipe[key] = number[0];
        foreach (string key in (string[])["loop", "along", "world"])
            if (values.ContainsKey(key))
                recipe[key] = true;
        recipe["duration"] = Number("for", values.ContainsKey("loop") ? Number("life", 1) : Number("at", 0) + 0.1f);
        return JsonSerializer.Serialize(recipe);
    }

    ContentException Fault(int line, string message) => new(file, line, message);
}
