namespace BattleCore;

/// <summary>How a monster changes form.</summary>
public enum MonsterTransformChangeType
{
    TransformTypeInvalid = 0,
    TransformTypeLoop = 1,
    TransformTypeOnce = 2,
    TransformTypeMax = 3,
}
