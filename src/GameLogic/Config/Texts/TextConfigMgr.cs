/*
 * Loads the text table once into a dictionary and turns ids, server results and numbers into
 * texts. The overloads that take an id end in GetText(int), which removes cid tags and answers
 * "id:N" for a missing row. Those with arguments then go through Fill, and number words are put
 * together from single table texts.
 */
using System.Text.RegularExpressions;
using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>All texts that players read, in the language of the table.</summary>
public sealed partial class TextConfigMgr : Singleton<TextConfigMgr>
{
    readonly Dictionary<int, TextConfig> m_allText = [];

    public TextConfigMgr() => ReadResBinDict(m_allText, row => (int)row.ID);

    public string GetText(TextDefine id) => GetText((int)id);

    public string GetText(TextDefine id, params object[]? args) => GetText((int)id, args);

    public string GetText(int id) => m_allText.TryGetValue(id, out var row) ? Resolve(row.Content) : $"id:{id}";

    /// <summary>Arguments are filled in only when the text takes exactly as many.</summary>
    public string GetText(int id, params object[]? args)
    {
        string text = GetText(id);
        // On a mismatch the text comes back with its placeholders unfilled.
        return args != null && m_allText.TryGetValue(id, out var row) && row.ArgNum == args.Length
            ? UiCaptions.Singular(Fill(text, args))
            : text;
    }

    /// <summary>Why the server refused; nothing for a success.</summary>
    public string GetText(ProtoResult result)
    {
        if (result.Ret == 0)
            return "";
        if (!m_allText.TryGetValue(result.Ret, out var row))
            return $"Error msg not in textConf, id:{result.Ret}";
        // Only the first ParamCnt entries are used, even if Params holds more. Content is taken as
        // stored, without Resolve.
        return result.ParamCnt == 0 || result.ParamCnt != row.ArgNum
            ? row.Content
            : Fill(row.Content, [.. result.Params.Take(result.ParamCnt)]);
    }

    /// <summary>The words for 0 to 99; in English the digits.</summary>
    public string NumberToChinese(int number)
    {
        if (ClientTables.Instance.English || number is < 0 or > 99)
            return $"{number}";
        string ten = GetText(ID_LABEL_TEN);
        // 15 becomes ten and five, 20 two and ten without a zero, 42 four, ten and two.
        return number switch
        {
            < 10 => OneNumToChinese(number),
            10 => ten,
            < 20 => ten + OneNumToChinese(number % 10),
            _ => OneNumToChinese(number / 10) + ten + (number % 10 == 0 ? "" : OneNumToChinese(number % 10)),
        };
    }

    /// <summary>
    /// Needs the texts for 0 to 9 to have consecutive ids, starting at ID_LABEL_ZERO.
    /// </summary>
    public string OneNumToChinese(int singleNum) => GetText(ID_LABEL_ZERO + singleNum);

    /// <summary>
    /// Digit by digit, with no word for ten: 105 gives one, zero, five.
    /// </summary>
    public string NumToChineseLikeYear(int num) => num <= 0 ? "" : string.Concat($"{num}".Select(digit => OneNumToChinese(digit - '0')));

    static string Resolve(string content) => content.Contains("<cid=") ? TextColorRegex().Replace(content, "$2") : content;

    /// <summary>A text with a fault stays as it is.</summary>
    public static string Fill(string text, params object[] args)
    {
        try
        {
            return string.Format(text, args);
        }
        catch (FormatException)
        {
            return text;
        }
    }

    /// <summary>
    /// The lazy second group stops at the nearest closing tag, so two tagged pieces in one line
    /// keep the words between them.
    /// </summary>
    [GeneratedRegex("<cid=([0-9]*)>(.*?)</cid>")]
    private static partial Regex TextColorRegex();
}
