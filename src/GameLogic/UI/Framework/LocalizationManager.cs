namespace GameLogic;

public enum ResLanguageType
{
    RES_LANGUAGE_TYPE_CH = 0,
    RES_LANGUAGE_TYPE_TW = 1,
    RES_LANGUAGE_TYPE_EN = 2,
    RES_LANGUAGE_TYPE_TH = 3,
    RES_LANGUAGE_TYPE_MAX = 4,
}

/// <summary>The language of the build's market area, and what else than texts depends on it.</summary>
public sealed class LocalizationManager : Singleton<LocalizationManager>
{
    static readonly string[] LanguageName = ["cn", "cht", "en", "th"];

    readonly ResDictionary<string, UIAtlasConvConfig> m_atlasDict = new(row => row.SpriteName);
    ResLanguageType m_currentLanguageType = ResLanguageType.RES_LANGUAGE_TYPE_MAX;

    public LocalizationManager() => CurrentLanguageType = GetLocalAreaDefaultLanguage();

    /// <summary>Pictures with writing on them have other versions.</summary>
    public bool NeedTranslate { get; set; }
    public string CurrentLanguageName { get; set; } = "";

    public ResLanguageType CurrentLanguageType
    {
        get => m_currentLanguageType;
        set
        {
            if (m_currentLanguageType == value)
                return;
            m_currentLanguageType = value;
            var saved = ClientSaveData.Instance.GetSaveData<CommFlagSaveData>();
            saved.Select_Language_Type = (int)value;
            saved.Save();
            NeedTranslate = value != ResLanguageType.RES_LANGUAGE_TYPE_CH;
            CurrentLanguageName = GetLanguageName(value);
        }
    }

    public static ResLanguageType GetLocalAreaDefaultLanguage() =>
        BaseConfigInfo.LocalAreaType switch
        {
            LocalAreaType.TW => ResLanguageType.RES_LANGUAGE_TYPE_TW,
            LocalAreaType.US or LocalAreaType.INDO => ResLanguageType.RES_LANGUAGE_TYPE_EN,
            LocalAreaType.TH => ResLanguageType.RES_LANGUAGE_TYPE_TH,
            _ => ResLanguageType.RES_LANGUAGE_TYPE_CH,
        };

    public static string GetLanguageName(ResLanguageType languageType) => LanguageName[(int)languageType];

    public bool TryGetTranslateAtlas(string sprite, out string spriteName)
    {
        spriteName = m_atlasDict[sprite]?.LocaleSprite ?? "";
        return spriteName != "";
    }

    /// <summary>Of the two prices that the shop names, the one for this buyer; at home the caller's own text stays.</summary>
    public static void GetMoneyShowText(ref string showText, string showPrice1, string showPrice2)
    {
        if (Game.IsOpen(ActivityType.ACTIVITY_TYPE_COUPON) && showPrice1 != "")
            showText = showPrice1;
        else if (BaseConfigInfo.LocalAreaType != LocalAreaType.CN)
            showText = IsDollarPrice() ? showPrice1 : showPrice2;
    }

    /// <summary>The device's store belongs to another country than the build.</summary>
    public static bool IsDollarPrice() =>
        DZylLib.GetSdkCountryInfo().Split('|') is not [var country, _] || country != $"{BaseConfigInfo.LocalAreaType}";
}
