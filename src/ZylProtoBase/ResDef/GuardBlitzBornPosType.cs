namespace ResDef;

/// <summary>Kinds of spawn point.</summary>
public enum GuardBlitzBornPosType
{
    GuardBlitzPlayerPosType = 1,
    GuardBlitzMonsterPosType = 2,
}
