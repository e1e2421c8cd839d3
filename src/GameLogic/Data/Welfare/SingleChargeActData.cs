namespace GameLogic;

/// <summary>Awards for single charges.</summary>
public sealed class SingleChargeActData
{
    public bool CheckHasRedNode() => false;
}
