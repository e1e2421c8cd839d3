namespace BattleCore;

/// <summary>What happens to an actor. Beside each: what its listeners get.</summary>
public enum ActorEntityEventType
{
    CtrlMoveToPos = 0, // TSVector target, FP stop distance
    ActorCtrlMoveDir = 1, // bool move, TSVector2 direction
    ActorStateEvent = 2, // ActorStateEvent, object? data
    ActorBuffStateChange = 3, // BuffStateID, bool set
    ActorMoveSpeedChanged = 4,
    ActorCanMoveChanged = 5,
    MoveColliderMaskChanged = 6,
    ActorColliderEnableChange = 7,
    ActorHpChg = 8, // FP share of HP, bool decreased
    ActorMpChg = 9,
    ActorStateChanged = 10, // ActorStateID old, new
    ActorShiledChanged = 11, // int old, new
    ActorNoDeathCountChange = 12, // int old, new
    ActorBianShenStart = 13, // uint transformation type
    ActorBianShenEnd = 14,
    ActorUseLongHunSkill = 15,
    ActorSummonPet = 16,
    SkillImpacted = 17, // ActorEntity? caster, DamageInfo, SkillImpactData, SkillImpactSource?
    ProcessDamage = 18, // as SkillImpacted, before the hit points go
    UpdateWorldBossHP = 19, // int HP, int HP bars
    ActorBuffAdd = 20, // BufferItem
    ActorBuffRmv = 21, // int buff id
    BuffImpactInvsible = 22, // bool entering
    KillEntity = 23, // ActorEntity victim, on the killer
    UseActiveSkill = 24, // uint skill id, UseActiveSkillEventParam
    ActorToughnessChanged = 25,
    Count = 26,
}
