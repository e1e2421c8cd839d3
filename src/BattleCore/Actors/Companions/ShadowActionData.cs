/*
 * Describes one recorded action and its time. The constructor creates the one param object that
 * matches the type, so readers tell the kind by which param is not null, and the recorder fills
 * that object in afterwards.
 */
namespace BattleCore;

public enum ShadowActionType
{
    Skill = 0,
    State = 1,
    Trans = 2,
}

public sealed class ShadowActionSkillParam
{
    public TSVector destPosition;
}

public sealed class ShadowActionStateParam
{
    public ActorStateID newVal;
}

public sealed class ShadowActionTransParam
{
    public TSVector pos;
    public TSVector forward;
}

/// <summary>Something that a player did, for one of his shadows.</summary>
public sealed class ShadowActionData(ShadowActionType type, FP time)
{
    public readonly ShadowActionType actionType = type;
    /// <summary>
    /// Writable, unlike the other fields, because a reused Trans record gets a new time.
    /// </summary>
    public FP Time = time;
    public readonly ShadowActionSkillParam? SkillParam = type == ShadowActionType.Skill ? new() : null;
    public readonly ShadowActionStateParam? StateParam = type == ShadowActionType.State ? new() : null;
    public readonly ShadowActionTransParam? TransParam = type == ShadowActionType.Trans ? new() : null;

    /// <summary>
    /// False only for a type value outside the enum, for which no param is created.
    /// </summary>
    public bool CheckValid() => SkillParam != null || StateParam != null || TransParam != null;
}
