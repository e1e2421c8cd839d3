namespace GameLogic;

/// <summary>Captions that only the layout has, in both languages: "坐骑|Mount".</summary>
static class UiCaptions
{
    public static string Translate(string text)
        => text.IndexOf('|') is >= 0 and var bar ? ClientTables.Instance.English ? text[(bar + 1)..] : text[..bar] : text;
}
