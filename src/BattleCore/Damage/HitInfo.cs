/*
 * Names the skill, attacker, target and kind of one hit; Set overwrites all four, so a record can
 * be reused.
 */
namespace BattleCore;

/// <summary>What a damage calculation starts from.</summary>
public class HitInfo
{
    public uint skillID;
    public ActorEntity? sourceActor;
    public ActorEntity? targetActor;
    public SkillHitDamageType hitType;

    public void Set(uint skillId, ActorEntity? source, ActorEntity? target, SkillHitDamageType type)
    {
        skillID = skillId;
        sourceActor = source;
        targetActor = target;
        hitType = type;
    }
}
