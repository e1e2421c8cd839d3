using System.Net;
using System.Text.RegularExpressions;

namespace GameLogic;

/// <summary>A page of the operator's, read as plain text inside the game.</summary>
public static partial class WebPage
{
    [GeneratedRegex("<(title|style|script|head)\\b.*?</\\1>", RegexOptions.Singleline | RegexOptions.IgnoreCase)]
    private static partial Regex Unseen();

    [GeneratedRegex("</(p|div|h\\d|li|tr)>|<br ?/?>", RegexOptions.IgnoreCase)]
    private static partial Regex LineEnds();

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tags();

    [GeneratedRegex("(\r?\n[ \t]*){3,}")]
    private static partial Regex Gaps();

    static bool IsAddress(string content) => Uri.TryCreate(content, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https";

    /// <summary>
    /// Fills the text with the page at an address, or with the content itself
    /// if it is none. The link opens the page in the system's browser.
    /// </summary>
    public static void Show(Text text, Node link, string content)
    {
        bool page = IsAddress(content);
        link.Show(page);
        link.Click(page ? () => Ui.OpenLink(content) : null);
        text.Set(page ? "" : content);
        if (!page)
            return;
        DHttpRequest.Request(
            content,
            (result, html) =>
            {
                if (text.Node.Alive && result == CSMsgResult.NoError)
                    text.Set(ToText(html));
            },
            0,
            false
        );
    }

    internal static string ToText(string html)
    {
        string text = Tags().Replace(LineEnds().Replace(Unseen().Replace(html, ""), "\n\n"), "");
        return Gaps().Replace(WebUtility.HtmlDecode(text), "\n\n").Trim();
    }
}
