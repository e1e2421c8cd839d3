using System.Globalization;

namespace GameLogic;

public static partial class Ui
{
    static readonly CultureInfo s_inv = CultureInfo.InvariantCulture;

    public static string GetText(TextDefine id, params object[] args) =>
        args.Length == 0 ? TextConfigMgr.Instance.GetText(id) : TextConfigMgr.Instance.GetText(id, Array.ConvertAll(args, Plain));

    /// <summary>A float prints 7 digits, a double 15.</summary>
    static object Plain(object value) =>
        value switch
        {
            float f => f.ToString("G7", s_inv),
            double d => d.ToString("G15", s_inv),
            _ => value,
        };

    /// <summary>The font of the widest names where there is little room: smaller than any other text.</summary>
    public const int SmallestName = 8;

    /// <summary>All of its digits, as each language writes them: 12,345 or 12345.</summary>
    public static string Number(long number) => number.ToString(ClientTables.Instance.English ? "N0" : "D", s_inv);

    /// <summary>A best score, or that there is none yet.</summary>
    public static string Score(uint score) => score == 0 ? GetText(ID_LABEL_XY_NO_RANK) : Number(score);

    /// <summary>3/5, the first in the colour of enough or short. Plenty is not counted to the last: 10M/1,000.</summary>
    public static void SetNeed(this Text label, long have, long need) =>
        label.SetNeed(
            have < 10 * need ? Number(have) : TextConfigMgr.Instance.GetMillionFormatStr((ulong)have),
            Number(need),
            have >= need
        );

    public static void SetNeed(this Text label, string have, string need, bool enough) =>
        label.Set($"<color=#{Verdict(label, enough)}>{have}</color>/{need}");

    /// <summary>Better or worse.</summary>
    public static void SetGood(this Text label, bool good) => label.Color = UICommonCfg.ParseColor(Verdict(label, good));

    static string Verdict(Text label, bool good)
    {
        if (UiGround.IsDark(label.Node))
            return good ? "86f0a4" : "ff8a7a";
        if (good)
            return "1f7a5f";
        return "b5332b";
    }

    /// <summary>0 to 1, also for 0 of 0.</summary>
    public static float Ratio(double part, double whole) => whole > 0 ? (float)Math.Clamp(part / whole, 0, 1) : 0;

    /// <summary>A price that is part of the usual one: in tenths that are left to pay, or in hundredths that are not.</summary>
    public static string Off(float part) =>
        UiCaptions.Translate($"{MathF.Round(part * 100) / 10:0.#}折|-{MathF.Round((1 - part) * 100):0}%");

    /// <summary>What people call somebody.</summary>
    public static string Quoted(string name) => ClientTables.Instance.English ? $"“{name}”" : $"「{name}」";

    /// <summary>A name and what goes before it.</summary>
    public static string FullName(string prefix, string name) =>
        prefix == "" ? name : prefix + (ClientTables.Instance.English ? " " : "·") + name;

    /// <summary>With its number before it, if it is one of the story: those of towers and tides mean nothing to a player.</summary>
    public static string ChapterName(ChapterConfig chapter) =>
        chapter.ChapterType != (int)ChapterType.CHAPTER_TYPE_NORMAL
            ? chapter.Name
            : $"{chapter.ChapterID}.{(ClientTables.Instance.English ? " " : "")}{chapter.Name}";

    /// <summary>For labels that read tags.</summary>
    public static string SafeName(string name) => name.Replace("<", "<\u200b");

    static readonly (Color Top, Color Bottom) s_gold = (UICommonCfg.ParseColor("ffc63c"), UICommonCfg.ParseColor("ffe08c")),
        s_goldOnPaper = (UICommonCfg.ParseColor("ba5800"), UICommonCfg.ParseColor("e18c06"));

    /// <summary>Who holds a token of the season has a golden name.</summary>
    /// <param name="plain">As it is otherwise: a light one stands on dark.</param>
    public static void Gild(this Text name, bool golden, Color plain)
    {
        var gold = plain.R + plain.G + plain.B > 1.5f ? s_gold : s_goldOnPaper;
        name.Color = golden ? gold.Top : plain;
        name.Bottom = golden ? gold.Bottom : null;
    }

    public static string AttrValue(ResAttrImpactData a, AttrStyle? style = null) => (style ?? AttrStyle.Common).Write(a);

    /// <summary>All on one line.</summary>
    public static string AttrWords(IEnumerable<ResAttrImpactData>? attrs) =>
        string.Join(
            "  ",
            (attrs ?? [])
                .Where(AttrHelper.IsSomething)
                .Select(attr => $"{AttrHelper.GetAttrDisplayInfo(attr)?.attrName} +{AttrValue(attr)}")
        );
}

/// <summary>How a time left is written.</summary>
public static class TimeLeft
{
    public static string Auto(long seconds) => TimeUtil.GetFormatTimeAuto(seconds, " : ");

    /// <summary>Days count as hours.</summary>
    public static string Hours(long seconds) => TimeUtil.GetFormatTime(seconds, FormatTimeType.DayToHourMinSecType, ":");

    /// <summary>In words as long as there are days.</summary>
    public static string Chinese(long seconds) =>
        seconds < TimeUtil.DaySeconds ? Auto(seconds) : TimeUtil.GetFormatTime(seconds, FormatTimeType.ChineseDayHourMinSecType, " : ");

    public static Func<long, string> In(TextDefine text, Func<long, string> format) => seconds => Ui.GetText(text, format(seconds));
}

/// <summary>How an attribute value is written.</summary>
/// <param name="ByTable">A percentage if the table says so.</param>
/// <param name="ByAddType">A percentage unless it is added flat.</param>
/// <param name="Percent">Format of the value times 100.</param>
/// <param name="Flat">Rounding of other values; null: none.</param>
/// <param name="Plus">"+" before gains.</param>
public sealed record AttrStyle(
    bool ByTable = true,
    bool ByAddType = true,
    string Percent = "0.##",
    MidpointRounding? Flat = MidpointRounding.ToNegativeInfinity,
    bool Plus = false
)
{
    public static readonly AttrStyle Common = new();

    internal string Write(ResAttrImpactData a)
    {
        decimal value = Cut(a);
        string text = IsPercent(a)
            ? (value * 100).ToString(Percent, CultureInfo.InvariantCulture) + "%"
            : value.ToString("0.######", CultureInfo.InvariantCulture);
        return Plus && value > 0 ? "+" + text : text;
    }

    /// <summary>What is written of it.</summary>
    internal decimal Cut(ResAttrImpactData a)
    {
        const float most = 1e20f; // a broken number must not take the whole window
        decimal value = float.IsNaN(a.Value) ? 0 : (decimal)Math.Clamp(a.Value, -most, most); // 7 digits: 0.12345f is 0.12345
        return Flat is { } round && !IsPercent(a) ? Math.Round(value, round) : value;
    }

    bool IsPercent(ResAttrImpactData a) =>
        ByTable && AttrDataConfigMgr.Instance.GetAttrDataConfigByAttrID((int)a.DataType)?.IsShowPercent == 1
        || ByAddType && a.AddType != (byte)ActorAttrAddType.ABSOLUTE_VAL;
}
