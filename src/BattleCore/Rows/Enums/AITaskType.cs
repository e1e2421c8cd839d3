/*
 * Numbers the kinds of AI task explicitly, with a gap from 21 to 100 before the last two
 * composites, so code must not treat the values as a dense range. Zero has no member: an unset
 * value names no task.
 */
namespace BattleCore;

public enum AITaskType
{
    MoveToPosType = 1, // AIMoveTask
    AttackType = 2, // AIAttackTask
    WaitType = 3,
    MoveFollowType = 4, // AIMoveFollowTask
    AttackSelectPos = 5,
    AttackLockDir = 6, // AIAttackAttackLockDir
    PetAttackTask = 7,
    PetFollowTask = 8,
    MoveByDir = 9,
    MoveReoundDir = 10, // AIMoveReboundDirTask
    PlayerAttackTask = 11,
    SelectTargetTask = 12,
    ShadowPlayerTask = 13,
    MoveFixDirDistance = 14,
    CheckBattleIsEnd = 15, // gate
    PlayerNoTargetAttackTask = 16,
    PetAttackTaskNew = 17,
    PetFollowTaskNew = 18,
    BasedPlayerDistance = 19, // composite
    RepeatTargetSteps = 20, // AIRepeatStepsTask
    SequeneceType = 101, // composite
    RandomSelectType = 102, // composite
}
