namespace net;

/// <summary>State of a spirit's skill slot.</summary>
public enum SpiritSlotStateGroup
{
    SPIRIT_SLOT_STATE_LOCK = 0,
    SPIRIT_SLOT_STATE_UNEQUIP = 1,
    SPIRIT_SLOT_STATE_EQUIP = 2,
}
