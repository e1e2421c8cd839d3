namespace ResDef;

/// <summary>Parameters of the shooting game.</summary>
public enum TanSheParamIdDef
{
    TAN_SHE_SUB_SKILLID = 100,
    TAN_SHE_INIT_WEAPONID = 101,
}
