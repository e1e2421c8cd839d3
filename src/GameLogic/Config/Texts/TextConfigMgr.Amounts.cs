/*
 * Shortens large amounts for display, in English with K, M and B, otherwise in ten-thousands
 * through a table text. The two one-argument methods differ only in the limit that Shorten gets.
 */
namespace GameLogic;

public sealed partial class TextConfigMgr
{
    const ulong TenThousand = 10_000;

    public string GetThousandFormatStr(ulong val) => Shorten(val, 100_000);

    public string GetMillionFormatStr(ulong val) => Shorten(val, 1_000_000);

    /// <summary>Above a value ten-thousands with so many decimals, cut and not rounded.</summary>
    public string GetThousandFormatStr(ulong val, ulong compareVal, int decimals)
    {
        if (val <= compareVal)
            return Ui.Number((long)val);
        if (ClientTables.Instance.English)
            return GetENFormatStr(val);
        // Beyond ten times the limit the decimals go: with a limit of 100000, 1234567 gives 123,
        // but 123456 gives 12.3456, which two decimals cut to 12.34.
        string text = val > 10 * compareVal ? $"{val / TenThousand}" : (val / (float)TenThousand).ToString("G7");
        int point = text.IndexOf('.');
        if (decimals > 0 && point >= 0)
            text = text.PadRight(point + 1 + decimals, '0')[..(point + 1 + decimals)];
        return GetText(ID_LABEL_COMMON_FIGHTING, text);
    }

    /// <summary>
    /// Each unit starts late, so that more digits stay visible: 9999999 gives 9,999K, 12345678
    /// gives 12M.
    /// </summary>
    public string GetENFormatStr(ulong val) =>
        val switch
        {
            > 9_999_999_999 => GetENFormatStr(val / 1_000_000_000, "B"),
            > 9_999_999 => GetENFormatStr(val / 1_000_000, "M"),
            < 10_000 => GetENFormatStr(val, ""),
            _ => GetENFormatStr(val / 1000, "K"),
        };

    public string GetENFormatStr(ulong val, string unit) => (val < 1000 ? $"{val}" : $"{val / 1000},{val % 1000:000}") + unit;

    string Shorten(ulong val, ulong limit)
    {
        if (ClientTables.Instance.English)
            return GetENFormatStr(val);
        return val <= limit ? $"{val}" : GetText(ID_LABEL_COMM_MONEY_WAN, val / TenThousand);
    }
}
