namespace BattleCore;

/// <summary>Kinds of AI task.</summary>
public enum AITaskType
{
    MoveToPosType = 1, // AIMoveTask
    AttackType = 2, // AIAttackTask
    WaitType = 3,
    MoveFollowType = 4, // AIMoveFollowTask
    AttackSelectPos = 5, // AIAttackSelectPosTask
    AttackLockDir = 6, // AIAttackAttackLockDir
    PetAttackTask = 7, // AIPetAttackTask
    PetFollowTask = 8, // AIPetFollowTask
    MoveByDir = 9, // AIMoveByDirTask
    MoveReoundDir = 10, // AIMoveReboundDirTask
    PlayerAttackTask = 11, // AIPlayerAttackTask
    SelectTargetTask = 12, // AISelectTargetTask
    ShadowPlayerTask = 13, // AIShadowPlayerTask
    MoveFixDirDistance = 14, // AIMoveFixDirDistanceTask
    CheckBattleIsEnd = 15, // gate
    PlayerNoTargetAttackTask = 16, // PlayerNoTargetAttackTask
    PetAttackTaskNew = 17, // AIPetAttackTaskNew
    PetFollowTaskNew = 18, // AIPetFollowTaskNew
    BasedPlayerDistance = 19, // composite
    RepeatTargetSteps = 20, // AIRepeatStepsTask
    SequeneceType = 101, // composite
    RandomSelectType = 102, // composite
}
