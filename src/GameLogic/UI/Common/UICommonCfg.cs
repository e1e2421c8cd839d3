using System.Text.RegularExpressions;

namespace GameLogic;

public enum ConfirmUIBtnIconType
{
    Confirm = 0,
    Cancle = 1,
    Gray = 2,
    Hoary = 3,
    DarkGray = 4,
    Orange = 5,
    Green = 6,
    IsGray = 7,
}

/// <summary>
/// How common things look: which picture shows a quality or a kind of
/// money, which colour belongs to it. Colours are rows of the texts.
/// </summary>
public static partial class UICommonCfg
{
    static readonly (string Sprite, string Outline)[] s_buttons =
    [
        ("Com_btn_001", "84582a"),
        ("Com_btn_007", "2b7e2a"),
        ("Com_btn_013", "88725b"),
        ("Com_btn_004", "88725b"),
        ("Com_btn_015", "5b514a"),
        ("Com_btn_010", "a1481d"),
        ("Com_btn_008", "2b7e2a"),
        ("Com_btn_001", "4B4B4B"),
    ];
    static readonly string[] s_bossBars = ["", "02", "05", "03", "04", "01"],
        s_bars = ["xueliang_02", "xlx_01", "xlx_05", "xlx_03", "xlx_04", "xlx_02"];

    public static void Init() => RichTextCfgHelper.SpriteTool = (image, name) => SetSprite(image, name);

    // ---- pictures
    public static void SetSprite(Image? image, string spriteName, bool bSetNativeSize = false) =>
        UISpriteHelper.Instance.SetSprite(image, spriteName, bSetNativeSize);

    public static string GetRichIconName(string spriteName) => RichTextCfgHelper.IconName(spriteName);

    public static string GetSexIcon(RoleBodyType bodyType) =>
        bodyType switch
        {
            RoleBodyType.ROLE_BODY_MALE => "Com_icon_man",
            RoleBodyType.ROLE_BODY_FEMALE => "Com_icon_women",
            _ => "",
        };

    /// <summary>Women have pictures of their own where there are any.</summary>
    public static string ItemCfgIconNameBySex(GoodsConfig? cfg) =>
        cfg == null ? "" : ItemConfigData.BodyIcon(cfg.IconName_Man, cfg.IconName_Women);

    public static void SetOnlineIcon(Image image, bool isOnline) => SetSprite(image, isOnline ? "Haoyou_image_005" : "Haoyou_image_004");

    public static string GetLockImgName(bool isLock) => isLock ? "chongwu_icon_suo" : "chongwu_icon_suo002";

    public static string GetRankImg(int rank) => rank is >= 1 and <= 3 ? $"paihangbang_icon_00{rank}" : "";

    public static string GetIconUpJianTouName() => GetRichIconName("Com_img_37");

    public static string GetBosssHpImgSpriteName(int index) => "Zhandoujiemian_xueliang" + s_bossBars[Math.Max(0, index % 6)];

    public static string GetHpBarImgSpriteName(int index) => "Zhandoujiemian_" + s_bars[Math.Max(0, index % 6)];

    public static string GetEquipPosName(EquipPosDefine pos) =>
        Ui.GetText(
            pos is >= EquipPosDefine.EquipRing and <= EquipPosDefine.EquipShoe ? ID_LABEL_EQUIP_RING + (int)pos - 2 : ID_LABEL_EQUIP_WEAPON
        );

    public static string GetLongHunEquipPosName(LongHunEquipPosDefine pos) =>
        Ui.GetText(
            pos is >= LongHunEquipPosDefine.LongJia and <= LongHunEquipPosDefine.LongZhuaRight
                ? ID_LABEL_LONG_HUN_LONG_JIAO_CI + (int)pos - 1
                : ID_LABEL_LONG_HUN_LONG_JIAO_CI
        );

    public static string GetSacredEquipTypeName(SacredTypeDefine type) =>
        Ui.GetText(
            type is >= SacredTypeDefine.SacredHelmet and <= SacredTypeDefine.SacredBelt
                ? ID_LABEL_SACRED_EQUIP_HELMET + (int)type - 1
                : ID_LABEL_EQUIP_WEAPON
        );

    public static string GetSacredEquipDefIcon(SacredTypeDefine type) =>
        type switch
        {
            SacredTypeDefine.SacredHelmet => "juese_tk",
            SacredTypeDefine.SacredEarrings => "juese_eh",
            SacredTypeDefine.SacredBelt => "juese_yd",
            _ => "juese_st",
        };

    public static string GetChatChannelIconByType(CS_CHAT_TYPE type) =>
        type switch
        {
            CS_CHAT_TYPE.CS_CHAT_PRIATE or CS_CHAT_TYPE.CS_CHAT_GLOBAL => "liaotian_img_018",
            CS_CHAT_TYPE.CS_CHAT_GLOBAL_PRIVATE => "",
            CS_CHAT_TYPE.CS_CHAT_LEAGUE => "icon_bllm_lt",
            _ => "liaotian_img_016",
        };

    static readonly string[] s_roman = ["", "I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX", "X", "XI", "XII"];

    /// <summary>In the corner of a picture.</summary>
    public static string GradeMark(uint grade)
    {
        if (!ClientTables.Instance.English)
            return GetEquipPinJieName(grade);
        if (grade < s_roman.Length)
            return s_roman[grade];
        return $"{grade}";
    }

    /// <summary>"Grade two" in the order of the language.</summary>
    public static string GetEquipPinJieName(uint pinjie)
    {
        string number = TextConfigMgr.Instance.NumberToChinese((int)pinjie),
            grade = Ui.GetText(ID_LABEL_EQUIP_JIE);
        return BaseConfigInfo.LocalAreaType == LocalAreaType.US ? $"{grade} {number}" : number + grade;
    }

    public static string GetGoodTypeName(GoodsTypeDefine type) =>
        Ui.GetText(
            type switch
            {
                GoodsTypeDefine.GOODS_TYPE_FOR_SHOW => ID_LABEL_EQUIP_GOODS_TYPE_FOR_SHOW,
                GoodsTypeDefine.GOODS_TYPE_CONSUMABLE => ID_LABEL_EQUIP_GOODS_TYPE_CONSUMABLE,
                _ => ID_LABEL_EQUIP_GOODS_TYPE_RES,
            }
        );

    // ---- money
    public static string GetCurrencyIconName(CurrencyType currencyType, bool isRichText = false)
    {
        string name = CurrencyItem(currencyType) is { } item ? ItemCfgIconNameBySex(item) : "";
        return isRichText ? GetRichIconName(name) : name;
    }

    public static string GetCurrencyName(CurrencyType currencyType) => CurrencyItem(currencyType)?.Name ?? "";

    static GoodsConfig? CurrencyItem(CurrencyType type) =>
        ItemConfigMgr.Instance.GetGoodsConfig((int)ItemConfigMgr.Instance.GetItemIdByCurrencyType(type));

    public static string GetCurrencyColor(CurrencyType currencyType, string str, bool isRealMoney)
    {
        if (isRealMoney)
            return Ui.GetText(ID_COLOR_COMM_MONEY, str);
        return currencyType switch
        {
            CurrencyType.CURRENCY_GOLD => Ui.GetText(ID_COLOR_COMM_GOLD, str),
            CurrencyType.CURRENCY_DIAMOND => Ui.GetText(ID_COLOR_COMM_DIAMOND, str),
            _ => str,
        };
    }

    // ---- colours
    public static int HexToDecimal(char ch) =>
        ch switch
        {
            >= '0' and <= '9' => ch - '0',
            >= 'A' and <= 'E' => ch - 'A' + 10,
            >= 'a' and <= 'e' => ch - 'a' + 10,
            _ => 15,
        };

    /// <summary>Six digits, or eight with alpha.</summary>
    public static Color ParseColor(string text, int offset = 0)
    {
        return new(Part(0), Part(2), Part(4), offset + 7 < text.Length ? Part(6) : 1);
        float Part(int at) => (HexToDecimal(text[offset + at]) * 16 + HexToDecimal(text[offset + at + 1])) / 255f;
    }

    public static Color GetPrefixTypeColor(PrefixType prefixType) =>
        ParseColor(
            prefixType switch
            {
                PrefixType.PREFIX_CHUSE => "78c1e7",
                PrefixType.PREFIX_YOUXIU => "ce6fd7",
                PrefixType.PREFIX_ZHUOYUE => "ffcd56",
                _ => "6fd78e",
            }
        );

    public static string RemoveColorFormat(string text) => ColorTag().Replace(text.Replace("</color>", ""), "");

    public static string GetIsSatisfyColorText(bool isSatisfied, string text) =>
        GetIsSatisfyCustomColorText(isSatisfied, text, "#02802f", "#cb3646");

    public static string GetIsSatisfyCustomColorText(bool isSatisfied, string text, string validColor, string invalidColor) =>
        $"<color={(isSatisfied ? validColor : invalidColor)}>{text}</color>";

    // ---- buttons
    public static string GrayOutline => s_buttons[(int)ConfirmUIBtnIconType.IsGray].Outline;

    public static string GetConfirmUIBtnIcon(ConfirmUIBtnIconType type) => GetConfirmUIBtnIcon(type, out _);

    public static string GetConfirmUIBtnIcon(ConfirmUIBtnIconType type, out string outLineColor)
    {
        (string sprite, outLineColor) = (uint)type < (uint)s_buttons.Length ? s_buttons[(int)type] : ("", "ffffff");
        return sprite;
    }

    /// <summary>Of the words on a button; nothing for other pictures.</summary>
    public static string GetBtnTxtOtlColorByBtnName(string btnName) =>
        btnName switch
        {
            "Com_btn_001" or "Com_btn_002" or "Com_btn_003" or "Com_btn_013" or "Com_btn_014" or "Com_btn_015" => "84582a",
            "Com_btn_004" or "Com_btn_005" or "Com_btn_006" => "88725b",
            "Com_btn_007" or "Com_btn_008" or "Com_btn_009" => "2b7e2a",
            "Com_btn_010" or "Com_btn_011" or "Com_btn_012" => "a1481d",
            "Com_btn_018" or "Com_btn_019" or "Com_btn_020" => "ffb700",
            _ => "",
        };

    /// <summary>How long ago something happened.</summary>
    public static string GetTimeString(uint timeStamp)
    {
        long seconds = Math.Max(0, TimeUtil.GetServerSeconds() - (long)timeStamp);
        return seconds switch
        {
            <= 60 => Ui.GetText(ID_LABEL_MHZB_JUST_NOW),
            <= 3600 => Ui.GetText(ID_LABEL_MHZB_MINUTES_BEFORE, seconds / 60),
            _ => Ui.GetText(ID_LABEL_MHZB_HOURS_BEFORE, seconds / 3600),
        };
    }

    [GeneratedRegex("<color=#[a-fA-F0-9]{6}>")]
    private static partial Regex ColorTag();
}
