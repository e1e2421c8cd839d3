namespace GameLogic;

/// <summary>What happens with the chosen bundle.</summary>
public sealed class PropSelectParam
{
    public Action<uint>? OnSureCB;
}
