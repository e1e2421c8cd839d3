namespace GameLogic;

/// <summary>How far the experience bar of a battle moves.</summary>
public sealed class AddExpParam
{
    public int OldLv,
        BeginVal,
        TargetVal,
        Count;
}
