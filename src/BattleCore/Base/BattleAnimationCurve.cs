namespace BattleCore;

/// <summary>Skills ask for a curve, but every battle has been fought with this flat one: results depend on it.</summary>
public sealed class BattleAnimationCurve
{
    public FP Evaluate(FP time) => FP.Zero;
}
