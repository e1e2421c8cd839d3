namespace ResDef;

/// <summary>Part an attribute plays in the fight score.</summary>
public enum ResFightValType
{
    FIGHTVAL_TYPE_A_BASE = 1,
    FIGHTVAL_TYPE_B_COOPERATE_ADDITION = 2,
    FIGHTVAL_TYPE_C_SEPARATE_ADDITION = 3,
}
