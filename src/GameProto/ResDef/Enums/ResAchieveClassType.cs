namespace ResDef;

/// <summary>Classes of achievement.</summary>
public enum ResAchieveClassType
{
    ACHIEVE_CLASS_LEVEL = 1,
    ACHIEVE_CLASS_PERSONAL = 2,
    ACHIEVE_CLASS_PVP = 3,
    ACHIEVE_CLASS_SOCIAL = 4,
}
