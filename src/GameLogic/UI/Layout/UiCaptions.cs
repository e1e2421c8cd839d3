using System.Text.RegularExpressions;

namespace GameLogic;

/// <summary>Words that stand in the code or in a .ui file in both languages: "坐骑|Mount".</summary>
static partial class UiCaptions
{
    public static string Translate(string text)
    {
        if (text.IndexOf('|') is >= 0 and var bar)
            return ClientTables.Instance.English ? Singular(text[(bar + 1)..]) : text[..bar];
        return text;
    }

    /// <summary>"1 stars" with a number put in becomes "1 star".</summary>
    public static string Singular(string text) =>
        text.Contains("1 ") && ClientTables.Instance.English ? OneOfMany().Replace(text, "1 $1") : text;

    [GeneratedRegex(
        @"(?<![\d.,:/+-])1 ((?:more |new |film |urn |different )?(?:star|day|hour|piece|level|time|promotion|floor|friend|battle|fight|duel|turn|place|step"
            + "|field|ticket|diamond|voucher|point|round|stage|draw|spin|reading|drawer|exchange|purchase|offering|chisel|petal|lot|shower"
            + @"|spirit|pet|thing|message|coin|name))s\b"
    )]
    private static partial Regex OneOfMany();
}
