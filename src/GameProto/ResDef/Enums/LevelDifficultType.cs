namespace ResDef;

/// <summary>Difficulties of a chapter.</summary>
public enum LevelDifficultType
{
    DifficultNormal = 1,
    DifficultElite = 2,
    DifficultHell = 3,
    DifficultMax = 4,
}
