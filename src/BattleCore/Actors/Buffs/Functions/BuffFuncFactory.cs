/*
 * Turns the function type from a buff's config into a new BuffBaseFunc, which BufferItem then
 * starts with Create, as the constructors do not know the owner or the parameters.
 */
namespace BattleCore;

/// <summary>
/// A new kind of function takes effect only once it has its line here; a type without one gives
/// null, and its buff runs without a function.
/// </summary>
public static class BuffFuncFactory
{
    /// <summary>
    /// Each call makes a new object, because functions keep their owner, timers and cool-downs in
    /// fields.
    /// </summary>
    public static BuffBaseFunc? CreateFunc(BuffFuncType funcType) =>
        funcType switch
        {
            BuffFuncType.FuncTargetHpBelowAddAtkPercent => new BuffTargetHpBelowAddAtkPercentFunc(),
            BuffFuncType.FuncHittdAddBuff => new BuffHittedAddBuffFunc(),
            BuffFuncType.FuncHpBelowTriggeAddBuff => new BuffHpBelowTriggeAddBuffFunc(),
            BuffFuncType.FuncDecMonsterBulletSpeed => new BuffDecMonsterBulletFunc(),
            BuffFuncType.FuncKeepNoDeath => new BuffKeepNoDeathFunc(),
            BuffFuncType.FuncShieldDamage => new BuffShieldDamageFunc(),
            BuffFuncType.FuncMissAntiJury => new BuffMissAntiJuryFunc(),
            BuffFuncType.FuncTargetHpBelowAddCript => new BuffTargetHpBelowAddCriptFunc(),
            BuffFuncType.FuncIdleAddBuf => new BuffIdleAddBuff(),
            BuffFuncType.FuncMpRangeActiveBuff => new BuffMpRangeActiveBuffFunc(),
            BuffFuncType.FuncAddBianShenNum => new BuffAddBianShenNumFunc(),
            BuffFuncType.BuffUseSkillAddMpFunc => new BuffUseSkillAddMpFunc(),
            BuffFuncType.BuffCauseDeathFunc => new BuffCauseDeathFunc(),
            BuffFuncType.FuncShieldBrokenAddBuff => new BuffShieldBrokenAddBuffFunc(),
            _ => null,
        };
}
