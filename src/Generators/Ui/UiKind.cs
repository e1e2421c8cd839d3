using System.Text.RegularExpressions;

namespace GameLogic;

public static class UiKind
{
    const string Prefixes = "^m_(btn|text|txt|img|slider|toggle|input|scroll|richText)";

    static readonly Regex s_prefix = new(Prefixes + "(?=[A-Z0-9_]|$)"),
        s_slip = new(Prefixes + "(?=[a-z])");

    /// <summary>"m_btnname" looks like a button and would be none.</summary>
    public static bool IsSlip(UiLine line) => line.Class == "" && s_slip.IsMatch(line.Name);

    /// <summary>The C# type of a node: the class it names, else by the prefix of its name.</summary>
    public static string Of(UiLine line) =>
        line.Class != ""
            ? line.Class
            : s_prefix.Match(line.Name).Groups[1].Value switch
            {
                "btn" => "Button",
                "text" or "txt" => "Text",
                "richText" => "RichTextItem",
                "img" => "Image",
                "slider" => "Slider",
                "toggle" => "Toggle",
                "input" => "TextField",
                "scroll" => "ScrollView",
                _ => "Node",
            };
}
