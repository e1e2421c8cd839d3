namespace GameLogic;

/// <summary>Carries an action: the caller's number and the chosen award.</summary>
public sealed class ReqActionShell
{
    public Action<uint, uint>? action;
}
