namespace ResDef;

/// <summary>Title parameters.</summary>
public enum TitleParam
{
    TITLE_PARAM_SHOW_TIME = 1,
    TITLE_PARAM_INTERVAL_TIME = 2,
    TITLE_PARAM_INTERVAL_SHOW_TIME = 3,
    TITLE_PARAM_INTERVAL_INVISIBILITY_TIME = 4,
}
