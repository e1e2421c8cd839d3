namespace GameLogic;

/// <summary>Captions that only the layout has: written in Chinese, shown in the player's language.</summary>
static class UiCaptions
{
    static readonly Lazy<Dictionary<string, string>> s_english = new(() =>
    {
        var all = new Dictionary<string, string>();
        using var stream = typeof(UiCaptions).Assembly.GetManifestResourceStream("captions.csv")!;
        using var reader = new StreamReader(stream);
        while (reader.ReadLine() is { } line)
            if (line.IndexOf(',') is > 0 and var comma) all[line[..comma]] = line[(comma + 1)..];
        return all;
    });

    public static string Translate(string text) => ClientTables.Instance.English ? s_english.Value.GetValueOrDefault(text, text) : text;
    internal static bool Knows(string text) => s_english.Value.ContainsKey(text);
}
