namespace GameLogic;

/// <summary>The feast of full bowls.</summary>
public sealed class FullRiceActData
{
    public bool CheckGetAwardRed() => false;
    public bool CheckNewActRed() => false;
}
