namespace ResDef;

/// <summary>Levels of the system privilege card.</summary>
public enum PrivilegeLevelType
{
    PRIVILEGE_LEVEL_NORMAL = 1,
    PRIVILEGE_LEVEL_ADVANCE = 2,
}
