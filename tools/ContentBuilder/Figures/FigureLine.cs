using System.Globalization;
using System.Numerics;
using ContentBuilder.Core;
using ContentBuilder.Figures.Parts;

namespace ContentBuilder.Figures;

/// <summary>One line of a figure's text: a keyword and key=value pairs. Colours may be names of the figure's own.</summary>
sealed class FigureLine
{
    readonly string m_file;
    readonly int m_line;
    readonly IReadOnlyDictionary<string, string> m_colors;
    readonly Dictionary<string, string> m_values = [];
    readonly Dictionary<string, string> m_chosen = [];
    readonly HashSet<string> m_read = [];

    public FigureLine(string file, int line, string text, IReadOnlyDictionary<string, string> colors)
    {
        (m_file, m_line, m_colors) = (file, line, colors);
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Key = words[0];
        foreach (string word in words.Skip(1))
        {
            string[] pair = word.Split('=', 2);
            if (!m_values.TryAdd(pair[0], pair.Length > 1 ? pair[1] : "1"))
                throw Fault($"'{pair[0]}' stands twice");
        }
    }

    public string Key { get; }

    public bool Has(string key) => Find(key) != null;

    public string Word(string key, string otherwise = "") => Find(key) ?? otherwise;

    public float Number(string key, float otherwise)
    {
        if (Find(key) is not { } text)
            return otherwise;
        return float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : throw Fault($"{key}: '{text}' is no number");
    }

    public int Count(string key, int otherwise) => (int)Number(key, otherwise);

    /// <param name="otherwise">A fixed colour, or a key that was asked for before.</param>
    public Vector3 Color(string key, string otherwise)
    {
        string text = Find(key) ?? otherwise;
        text = m_colors.GetValueOrDefault(text, m_chosen.GetValueOrDefault(text, text));
        if (text.Length != 6 || !int.TryParse(text, NumberStyles.HexNumber, null, out int rgb))
            throw Fault($"{key}: '{text}' is no colour");
        m_chosen[key] = text;
        return Tones.Rgb(rgb);
    }

    /// <summary>A key that no part asked for is a slip of the pen.</summary>
    public void CheckAllRead()
    {
        if (m_values.Keys.FirstOrDefault(k => !m_read.Contains(k)) is { } key)
            throw Fault($"'{Key}' knows no '{key}'");
    }

    public ContentException Fault(string message) => new(m_file, m_line, message);

    string? Find(string key)
    {
        m_read.Add(key);
        return m_values.GetValueOrDefault(key);
    }
}
