namespace BattleCore;

/// <summary>What adding a buff does that the actor has already; all other values stack.</summary>
public static class BuffReplaceType
{
    public const byte Refresh = 0;
    public const byte Refuse = 1;
    public const byte Extend = 2;
    public const byte Stack = 3;

    /// <summary>As <see cref="Stack"/>, and taken along into the next level.</summary>
    public const byte StackAndRecord = 4;
    public const byte StackToTrigger = 5;
    public const byte StackAndRefresh = 6;
}
