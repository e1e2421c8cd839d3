namespace BattleCore;

/// <summary>Kinds of spawn point.</summary>
public enum PPTTBornPosType
{
    PPTTPlayerPosType = 1,
    PPTTMonsterPosType = 2, // monster spawn positions
}
