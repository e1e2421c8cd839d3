/*
 * Describes where an area bullet is to appear. The two CreateParam overloads stand for the two
 * ways: on an actor by the element's rules, or at a given place and direction.
 */
namespace BattleCore;

public struct CreateShootPointBulletParam
{
    public SkillElemShootPoint elemData;
    public ActorEntity? bindEntity;
    public TSVector initPos;
    public TSVector initForward;

    /// <summary>Placed by the element's rules on an actor, not at initPos.</summary>
    public bool isBindActor;
    public SkillShootPointNumLimit? shareLimit;

    /// <summary>
    /// The position and direction stay at their defaults. The actor may be null although
    /// isBindActor is true, so readers must check him.
    /// </summary>
    public static CreateShootPointBulletParam CreateParam(
        SkillElemShootPoint elemData,
        ActorEntity? bindEntity,
        SkillShootPointNumLimit? shareLimit
    ) =>
        new()
        {
            elemData = elemData,
            bindEntity = bindEntity,
            isBindActor = true,
            shareLimit = shareLimit,
        };

    /// <summary>
    /// Leaves isBindActor false and bindEntity null, which makes initPos and initForward count.
    /// </summary>
    public static CreateShootPointBulletParam CreateParam(
        SkillElemShootPoint elemData,
        TSVector initPos,
        TSVector initForward,
        SkillShootPointNumLimit? shareLimit
    ) =>
        new()
        {
            elemData = elemData,
            initPos = initPos,
            initForward = initForward,
            shareLimit = shareLimit,
        };
}
