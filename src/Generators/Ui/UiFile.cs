using System.Linq;
using System.Text.RegularExpressions;

namespace GameLogic;

/// <summary>The .ui language: read by the generator (fields) and by the program (layout). No other file knows the grammar.</summary>
public static class UiFile
{
    // none of these expressions is compiled: few lines are read at a start, and making the code would take longer than all of them
    static readonly Regex s_comment = new(@"(^|\s)//.*$");
    static readonly Regex s_line = new(
        @"^(?<in> *)(?<name>@[\w-]+|\w+|-)(:\s*(?<class>\w+)(?<many>\[\])?)?"
            + @"(?<words>( +[^ ""$][^ ""]*)*)( +(""(?<text>[^""]*)""|\$(?<id>\w+)))?$"
    );

    /// <summary>The classes and looks of one file. A fault goes to error(row, message) and its line is skipped.</summary>
    public static List<UiLine> Parse(string text, Action<int, string> error)
    {
        var top = new List<UiLine>();
        var stack = new List<UiLine>();
        int row = 0;
        foreach (string raw in text.Split('\n'))
        {
            row++;
            string s = s_comment.Replace(raw, "").TrimEnd();
            if (s == "")
                continue;
            var m = s_line.Match(s);
            if (!m.Success)
            {
                error(row, "not a line of a .ui file: name[: Class[[]]] words [\"text\" or $TextId]");
                continue;
            }
            int depth = m.Groups["in"].Length / 2;
            if (m.Groups["in"].Length % 2 != 0 || depth > stack.Count)
            {
                error(row, "indent by two blanks, one step at a time");
                continue;
            }
            var line = Read(m, row, error);
            stack.RemoveRange(depth, stack.Count - depth);
            (depth == 0 ? top : stack[depth - 1].Kids).Add(line);
            stack.Add(line);
        }
        return top;
    }

    static UiLine Read(Match m, int row, Action<int, string> error)
    {
        var line = new UiLine
        {
            Row = row,
            Name = m.Groups["name"].Value,
            Class = m.Groups["class"].Value,
            Many = m.Groups["many"].Success,
            Text = m.Groups["id"].Success ? "$" + m.Groups["id"].Value : m.Groups["text"].Value,
        };
        if (line.Text.Any(c => c > '\u2fff') && line.Text.IndexOf('|') < 0)
            error(row, $"'{line.Text}' has no English: \"中|English\"");
        var style = new UiStyle();
        foreach (string word in m.Groups["words"].Value.Split([' '], StringSplitOptions.RemoveEmptyEntries))
        {
            if (style.Add(word))
                line.Words.Add(word);
            else
                error(row, $"unknown word '{word}'");
        }
        return line;
    }
}
