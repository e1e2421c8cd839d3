namespace BattleCore;

/// <summary>How a reward is drawn.</summary>
public enum BootyType
{
    BOOTY_TYPE_RAND_ABSOLUTE = 1, // own chance per row
    BOOTY_TYPE_RAND_REL = 2, // by weight, rows may repeat
    BOOTY_TYPE_NO_PUTBACK_REL = 3, // weighted draws without putting back
}
