namespace BattleCore.Physics2D;

/// <summary>One bit a collision layer: layer n is 1 &lt;&lt; n.</summary>
[Flags]
public enum Category
{
    None = 0,
    Cat1 = 1,
    All = int.MaxValue,
}
