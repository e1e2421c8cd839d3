namespace BattleCore;

/// <summary>Packets between client and frame-relay server: the members of their body.</summary>
public enum RelayCmd : byte
{
    Enter = 1,
    Entered = 2,
    Act = 3,
    Frames = 4,
    Ready = 6,
    Begins = 7,
    ReadyAgain = 9,
}
