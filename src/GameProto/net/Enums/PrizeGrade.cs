namespace net;

/// <summary>How good a prize of a draw is.</summary>
public enum PrizeGrade
{
    Plain = 0,
    Rare = 1,
    Best = 2,
}
