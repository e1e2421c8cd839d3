namespace GameLogic;

/// <summary>A place in the ranking of those who spend, and whoever holds it.</summary>
public sealed class CostRankData(int rank, int lowCost)
{
    public readonly int rank = rank;
    public readonly int lowCost = lowCost;
    public CSPlayerRankData? playerData;

    public void Init(CSPlayerRankData player) => playerData = player;
}
