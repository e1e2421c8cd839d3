using System.Text.RegularExpressions;

namespace GameLogic;

public static class UiKind
{
    static readonly Regex s_prefix = new("^m_(btn|text|txt|img|slider|toggle|input|scroll|richText)(?=[A-Z0-9_]|$)", RegexOptions.Compiled);

    /// <summary>The C# type of a node: the class it names, else by the prefix of its name.</summary>
    public static string Of(UiLine line) => line.Class != "" ? line.Class : s_prefix.Match(line.Name).Groups[1].Value switch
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
