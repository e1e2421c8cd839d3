namespace BattleCore;

/// <summary>Asks for an offer of skills.</summary>
public sealed class RandomSkillParam
{
    public RandomSkillEventType Type;
}
