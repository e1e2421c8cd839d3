namespace ResDef;

/// <summary>Animations of a picked item.</summary>
public enum BeastTideCollectItemAnimType
{
    Appear = 1,
    Pick = 2,
}
