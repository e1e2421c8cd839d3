using System.Text.RegularExpressions;
using ContentBuilder.Core;
using GameLogic;
using WireFiles;

namespace ContentBuilder.Tables;

sealed record GameText(uint Id, int Arguments, string Chinese, string English, string File, int Line);

/// <summary>
/// The texts of content/texts: a name of TextDefine or a number, Chinese, English. Colours stand alone in colours.csv, as six
/// hex digits for both languages; the texts of startup.csv have a table of their own, read before the rest of the game is there.
/// </summary>
static partial class TextSource
{
    public const string StartupFile = "startup.csv",
        ColourFile = "colours.csv";

    static readonly WireField s_id = new() { Type = "u32" },
        s_arguments = new() { Type = "i16" };

    public static List<GameText> Read(string file, string text)
    {
        bool colours = file.EndsWith("/" + ColourFile, StringComparison.Ordinal);
        var texts = new List<GameText>();
        foreach (var line in Csv.Read(file, text).Skip(1))
        {
            string[] cells = line.Cells;
            if (!Enum.TryParse(cells[0], out TextDefine id) || id == 0)
                throw new ContentException(file, line.Number, $"there is no text {cells[0]}");
            if (colours && (cells.Length != 2 || !Colour().IsMatch(cells[1])))
                throw new ContentException(file, line.Number, $"{cells[0]} is no colour of six hex digits");
            string chinese = cells.ElementAtOrDefault(1) ?? "",
                english = colours ? chinese : cells.ElementAtOrDefault(2) ?? "";
            if (chinese == "" || english == "")
                throw new ContentException(file, line.Number, $"{cells[0]} needs a Chinese and an English text");
            int arguments = Arguments(chinese);
            if (arguments < 0 || Arguments(english) != arguments)
                throw new ContentException(file, line.Number, $"the placeholders of {cells[0]} differ or leave one out");
            texts.Add(new GameText((uint)id, arguments, chinese, english, file, line.Number));
        }
        return texts;
    }

    /// <summary>Every text has its line, and only one.</summary>
    public static List<ContentException> Check(IReadOnlyList<GameText> texts)
    {
        var faults = new List<ContentException>();
        var lines = new Dictionary<uint, GameText>();
        foreach (var text in texts)
            if (!lines.TryAdd(text.Id, text))
                faults.Add(
                    new ContentException(
                        text.File,
                        text.Line,
                        $"{(TextDefine)text.Id} stands in {lines[text.Id].File}({lines[text.Id].Line}) already"
                    )
                );
        foreach (var id in Enum.GetValues<TextDefine>().Distinct())
            if (id != 0 && !lines.ContainsKey((uint)id))
                faults.Add(new ContentException("content/texts", 1, $"{id} has no text"));
        return faults;
    }

    public static byte[] Write(IReadOnlyList<GameText> texts, int max, bool english)
    {
        var body = new MemoryStream();
        var content = new WireField { Type = "string", Max = max };
        foreach (var text in texts.OrderBy(t => t.Id))
        {
            TableFile.Put(body, s_id, $"{text.Id}", text.File, text.Line, "ID");
            TableFile.Put(body, s_arguments, $"{text.Arguments}", text.File, text.Line, "ArgNum");
            TableFile.Put(body, content, english ? text.English : text.Chinese, text.File, text.Line, "Content");
        }
        return TableFile.Write(body.ToArray(), texts.Count);
    }

    /// <summary>How many arguments a text takes; -1 when it leaves one out or a brace stands alone.</summary>
    static int Arguments(string text)
    {
        var numbers = Placeholder().Matches(text).Select(m => int.Parse(m.Groups[1].Value)).ToHashSet();
        bool whole = !Placeholder().Replace(text, "").AsSpan().ContainsAny('{', '}');
        return whole && Enumerable.Range(0, numbers.Count).All(numbers.Contains) ? numbers.Count : -1;
    }

    [GeneratedRegex(@"\{([0-9])(?::[^{}]*)?\}")]
    private static partial Regex Placeholder();

    [GeneratedRegex("^[0-9A-Fa-f]{6}$")]
    private static partial Regex Colour();
}
