namespace net;

/// <summary>Slots of fighting pets.</summary>
public enum PET_FIGHT_SLOT
{
    PET_FIGHT_FIRST_SLOT = 1,
    PET_FIGHT_SECOND_SLOT = 2,
}
