using System.Globalization;
using System.Text.RegularExpressions;

namespace GameLogic;

public enum LinkType
{
    None,
    Goods,
    SuperLinkUrl,
}

/// <summary>
/// Something to tap among the words: a thing that its owner shows,
/// or a page of the web whose address stands in the text table.
/// </summary>
public sealed partial class ChatLinkParam : IZylLinkParam
{
    static readonly long[] s_none = [0, 0, 0, 0];

    public LinkType Type { get; private set; }
    public string Name { get; private set; } = "";
    public long[] Params { get; private set; } = s_none;

    public static string BuildLinkChatInfo(LinkType type, string name, long a, long b, long c, long d) =>
        $"[{(int)type}|{name}|{a}|{b}|{c}|{d}]";

    /// <summary>A thing of the player's own.</summary>
    public static string ToGoods(GoodsInfo info, ulong owner) =>
        BuildLinkChatInfo(
            LinkType.Goods,
            info.ConfigData?.ItemName ?? "",
            info.ItemGID,
            GoodsInfo.IsEquip(info) ? info.EquipQuality : info.ConfigData?.Quality ?? 0,
            (long)(owner >> 32),
            (long)(owner & uint.MaxValue)
        );

    /// <summary>Whoever talks can type brackets of his own: what cannot be read stays empty and does nothing.</summary>
    public void InitParam(string strFormat, object? parmValue)
    {
        string[] parts = strFormat.Split(['[', '|', ']'], StringSplitOptions.RemoveEmptyEntries);
        var numbers = new long[4];
        if (parts.Length != 6 || !byte.TryParse(parts[0], NumberStyles.None, CultureInfo.InvariantCulture, out byte type))
            return;
        for (int i = 0; i < numbers.Length; i++)
            if (!long.TryParse(parts[i + 2], NumberStyles.None, CultureInfo.InvariantCulture, out numbers[i]))
                return;
        (Type, Name, Params) = ((LinkType)type, parts[1], numbers);
    }

    public string GetText() =>
        Type switch
        {
            LinkType.Goods when Params[1] > 1 => UICommonCfg.GetColorDescOnPaper(
                $"[{Name}]",
                (ColorQuality)Math.Min(Params[1], (long)ColorQuality.COLOR_BLACKGOLD)
            ),
            LinkType.Goods => $"[{Name}]",
            LinkType.SuperLinkUrl => $"<color=#A0FF5B>{Name}</color>",
            _ => "",
        };

    public void LinkOnClick()
    {
        if (Type == LinkType.SuperLinkUrl)
            Ui.OpenLink(TextConfigMgr.Instance.GetText((TextDefine)Params[0]));
        if (Type == LinkType.Goods)
            LinkItemDetialReq((ulong)Params[2] << 32 | (ulong)Params[3], (uint)Params[0]);
    }

    static void LinkItemDetialReq(ulong owner, uint item) => Net.Request(new CSItemDetailReq { RoleID = owner, ItemGID = item }, reply =>
        {
            var info = new GoodsInfo();
            info.UpdateData(reply.ItemDetail);
            EquipItem.CommonClickFunc(info);
        });
}

/// <summary>Words of others: faces and things are shown, whatever else looks like a picture or a colour stays text.</summary>
static partial class ChatWords
{
    [GeneratedRegex(@"\[[^\]]*\]?")]
    private static partial Regex Token();

    /// <param name="links">Whether things can be tapped; else only their names stand there.</param>
    public static string Safe(string text, bool links = false) =>
        Token()
            .Replace(Ui.SafeName(text), token =>
            {
                if (ChatConfigMgr.Instance.IsFace(token.Value))
                    return token.Value;
                var link = new ChatLinkParam();
                link.InitParam(token.Value, null);
                if (link.Type is not (LinkType.Goods or LinkType.SuperLinkUrl))
                    return "[\u200b" + token.Value[1..];
                if (links)
                    return token.Value;
                return $"[\u200b{link.Name}]";
            });

    /// <summary>Puts the links back where their names stand, the longest name first, each once and none inside another.</summary>
    public static string WithLinks(string text, IReadOnlyDictionary<string, string> links)
    {
        if (links.Count == 0)
            return text;
        var left = new Dictionary<string, string>(links);
        string names = string.Join('|', links.Keys.OrderByDescending(name => name.Length).Select(Regex.Escape));
        return Regex.Replace(text, $@"\[[^\]]*\]|(?:{names})(?!·)", found =>
            left.Remove(found.Value, out string? link) ? link : found.Value
        );
    }
}
