/*
 * Shows one page at a time as text that fills a given node. `Show` closes the previous page, puts
 * up the bare address, and replaces it with the output of `Plain` when the request ends without an
 * error.
 */
using System.Net;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>A page's plain text in a rectangle; a click on it opens the browser.</summary>
public static partial class WebPage
{
    static Node? shown;

    public static void Show(string url, Node place)
    {
        Close();
        var node = shown = new Node("page", place);
        (node.AnchorLow, node.AnchorHigh, node.ExtraSize) = (Vector2.Zero, Vector2.One, Vector2.Zero);
        var text = node.Add<Text>();
        text.Content = url;
        node.Add<Button>().Clicked.Add(() => Device.Open(url));
        // Other addresses stay as text and are not fetched.
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
            return;
        Web.Get(url)
            .Finished.Add(request =>
            {
                if (text != null && request.Error is null)
                    text.Content = Plain(((WebRequest)request).Text);
            });
    }

    public static void Close()
    {
        EngineObject.Destroy(shown);
        shown = null;
    }

    internal static string Plain(string html)
    {
        // The order matters. Scripts go with their content before single tags are stripped, line
        // breaks are taken from the tags while these still stand, and entities are decoded last,
        // so that an escaped less-than sign is not mistaken for a tag.
        var text = Hidden().Replace(html, "");
        text = Breaks().Replace(text, "\n");
        text = WebUtility.HtmlDecode(Tags().Replace(text, ""));
        return Gaps().Replace(text, "\n").Trim();
    }

    [GeneratedRegex("<(script|style|head)\\b.*?</\\1>|<!--.*?-->", RegexOptions.IgnoreCase | RegexOptions.Singleline)]
    private static partial Regex Hidden();

    [GeneratedRegex("<br\\b[^>]*>|</(p|div|li|h[1-6]|tr)>", RegexOptions.IgnoreCase)]
    private static partial Regex Breaks();

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tags();

    [GeneratedRegex("\\s*\\n\\s*")]
    private static partial Regex Gaps();
}
