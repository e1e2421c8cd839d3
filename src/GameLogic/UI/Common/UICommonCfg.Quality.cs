using static ResDef.ColorQuality;

namespace GameLogic;

public static partial class UICommonCfg
{
    // indexed by quality; the last entry is for every other value
    static readonly string[] s_item = Names(
        "Com_quality_{0}",
        "white",
        "white",
        "green",
        "bule",
        "purple",
        "yellow",
        "red",
        "qicai",
        "heijin",
        "white"
    );
    static readonly string[] s_skill =
    [
        .. Names("Com_frame_skill_{0}", "white", "white", "green", "bule", "purple", "yellow", "red", "qicai", "blackyellow"),
        "ty_frame_icon_white",
    ];
    static readonly string[] s_icon = Names(
        "Com_frame_skill_{0}002",
        "white",
        "white",
        "green",
        "bule",
        "purple",
        "yellow",
        "red",
        "qicai",
        "blackyellow",
        "white"
    );
    static readonly string[] s_tip = Names(
        "Com_QtyBgImg_{0}di",
        "white",
        "white",
        "green",
        "blue",
        "purple",
        "yellow",
        "red",
        "cai",
        "heijin",
        "white"
    );
    static readonly string[] s_circle = Names(
        "zxgy_frame_skill_{0}003",
        "white",
        "white",
        "green",
        "bule",
        "purple",
        "yellow",
        "red",
        "qicai",
        "white",
        "white"
    );
    static readonly string[] s_card = Names("Kapai_image_0{0}", "05", "05", "05", "04", "03", "15", "14", "14", "15", "15");
    static readonly string[] s_tianFu =
    [
        "tf_bk",
        .. Names("tf_bk_pinzhi_{0}", "white", "green", "blue", "purple", "gold", "red", "gold"),
        "tf_bk",
        "tf_bk",
    ];
    static readonly string[] s_sacred = Names("{0}se", "lv", "lv", "lv", "lan", "zi", "huan", "hong", "cai", "lv", "lv");

    static string[] Names(string format, params string[] parts) => Array.ConvertAll(parts, part => string.Format(format, part));

    static string Of(string[] names, ColorQuality quality) => (uint)quality < (uint)(names.Length - 1) ? names[(int)quality] : names[^1];

    public static string GetItemQualityImgName(ColorQuality quality) => Of(s_item, quality);

    public static string GetSkillQualityImgName(ColorQuality quality) => Of(s_skill, quality);

    public static string GetQualityIconByQuality(ColorQuality quality) => Of(s_icon, quality);

    public static string GetEquipTipQualityImgName(ColorQuality quality) => Of(s_tip, quality);

    public static string GetCircleQualityImgName(ColorQuality quality) => Of(s_circle, quality);

    public static string GetCardQualityBKName(ColorQuality quality) => Of(s_card, quality);

    public static string GetTianFuQualityBgIcon(ColorQuality quality) => Of(s_tianFu, quality);

    public static string GetSacredQualityUnLockIcon(ColorQuality quality) => "syzb_pz_" + Of(s_sacred, quality);

    public static string GetSacredQualityLockIcon(ColorQuality quality) => "syzb_pzs_" + Of(s_sacred, quality);

    // ---- colours: rows of the texts, six digits each
    public static string GetColorText(ColorQuality qualityLv, bool isTop = true) =>
        Ui.GetText(
            qualityLv switch
            {
                COLOR_NONE => ID_LABEL_COLOR_DESC_HUI,
                >= COLOR_BAI and <= COLOR_HONG => ID_LABEL_COLOR_PURE_BAI + (int)qualityLv - 1,
                COLOR_GOLD => ID_LABEL_COLOR_PURE_RAINBOW_NO_OUTLINE,
                _ => ID_LABEL_COLOR_PURE_BAI,
            }
        );

    /// <summary>For words with an outline; of two colours the upper or the lower one.</summary>
    public static string GetHasOutlineColorText(ColorQuality qualityLv, bool isTop) =>
        Ui.GetText(
            qualityLv switch
            {
                COLOR_NONE => ID_LABEL_COLOR_DESC_HUI,
                >= COLOR_BAI and <= COLOR_HONG => ID_LABEL_COLOR_DESC_BAI + (int)qualityLv - 1,
                COLOR_GOLD => isTop ? ID_LABEL_COLOR_FADE_RAINBOW_UP : ID_LABEL_COLOR_FADE_RAINBOW_BOTTOM,
                COLOR_BLACKGOLD => isTop ? ID_LABEL_COLOR_BLACKGOLD_UP : ID_LABEL_COLOR_BLACKGOLD_BOTTOM,
                _ => ID_LABEL_COLOR_DESC_BAI,
            }
        );

    public static string GetOutlineColorText(ColorQuality qualityLv) =>
        Ui.GetText(
            qualityLv switch
            {
                >= COLOR_BAI and <= COLOR_HONG => ID_LABEL_COLOR_OUTLINE_BAI + (int)qualityLv - 1,
                COLOR_GOLD => ID_LABEL_COLOR_PURE_BAI,
                COLOR_BLACKGOLD => ID_LABEL_COLOR_OUTLINE_BLACKGOLD,
                _ => ID_LABEL_COLOR_OUTLINE_BAI,
            }
        );

    public static Color GetQualityColor(ColorQuality qualityLv, bool isTop = true) => ParseColor(GetColorText(qualityLv, isTop));

    public static Color GetHasOutlineQualityColor(ColorQuality qualityLv, bool isTop) =>
        ParseColor(GetHasOutlineColorText(qualityLv, isTop));

    public static Color GetQualityOutLineColor(ColorQuality quality) => ParseColor(GetOutlineColorText(quality));

    /// <summary>The colours are made for dark ground; on paper they need ink in them.</summary>
    public static Color GetQualityColorOnPaper(ColorQuality quality)
    {
        const float bright = 0.58f;
        var ink = ParseColor("4a2b14");
        var color = GetQualityColor(quality);
        return quality <= COLOR_BAI ? ink : new(color.R * bright, color.G * bright, color.B * bright);
    }

    /// <summary>From the light tone to the deep one, with the outline that belongs to them. For words on dark ground.</summary>
    public static void SetQualityColor(Text label, ColorQuality quality)
    {
        (label.Color, label.Bottom) = (GetHasOutlineQualityColor(quality, true), GetHasOutlineQualityColor(quality, false));
        if (label.Node.Get<TextOutline>() is { } outline)
            outline.Color = GetQualityOutLineColor(quality);
    }

    public static string GetColorDesc(string desc, ColorQuality qualityLv) => $"<color=#{GetColorText(qualityLv)}>{desc}</color>";

    /// <summary>For words that are read on paper, on bubbles and whatever else is light.</summary>
    public static string GetColorDescOnPaper(string desc, ColorQuality quality)
    {
        var color = GetQualityColorOnPaper(quality);
        return $"<color=#{(int)(color.R * 255):x2}{(int)(color.G * 255):x2}{(int)(color.B * 255):x2}>{desc}</color>";
    }

    // ---- names
    public static string GetColorName(ColorQuality quality) =>
        Ui.GetText(
            quality switch
            {
                >= COLOR_BAI and <= COLOR_HONG => ID_LABEL_COMM_COLOR_CN_NAME_BAI + (int)quality - 1,
                COLOR_GOLD => ID_LABEL_COMM_COLOR_CN_NAME_GOLDEN,
                _ => ID_LABEL_COMM_COLOR_CN_NAME_BAI,
            }
        );

    public static string GetEquipQualityName(ColorQuality quality) =>
        Ui.GetText(
            quality switch
            {
                >= COLOR_BAI and <= COLOR_HONG => ID_LABEL_QUALITY_NAME_WHITE + (int)quality - 1,
                COLOR_GOLD => ID_LABEL_QUALITY_NAME_GOLD,
                COLOR_BLACKGOLD => ID_LABEL_QUALITY_NAME_BLACKGOLD,
                _ => ID_LABEL_QUALITY_NAME_WHITE,
            }
        );

    static string WhiteToRed(TextDefine white, ColorQuality quality) =>
        Ui.GetText(quality is >= COLOR_LV and <= COLOR_HONG ? white + (int)quality - 1 : white);

    public static string GetColorPetName(ColorQuality quality) => WhiteToRed(ID_LABEL_PET_QUALITY_BAI, quality);

    public static string GetColorQiYuanName(ColorQuality quality) => WhiteToRed(ID_LABEL_TIANFU_QUALITY_BAI, quality);

    public static string GetColorFaBaoHunLingName(ColorQuality quality) => WhiteToRed(ID_LABEL_FABAO_QUALITY_BAI, quality);

    // ---- effects
    public static uint GetCommonEffectIDByQuality(ColorQuality quality) => (uint)CommonEffectID.EffectBaoKuRangeBLACKGOLD_UP;

    public static bool CheckCreateQualityEffect(ColorQuality quality) => quality == COLOR_BLACKGOLD;

    /// <summary>0: none.</summary>
    public static uint GetRewardItemQualityEffectID(ColorQuality quality) =>
        quality is >= COLOR_ZI and <= COLOR_GOLD ? (uint)quality + 90 : 0;
}
