/*
 * Carries what happens to armed elements out to the presentation through optional delegates, so
 * that the battle logic needs no reference to display code. The manager owns one instance and,
 * once visuals have been created, ends it by calling OnSelfDestroy and then Clear.
 */
namespace BattleCore;

/// <summary>The presentation's callbacks for the armed elements of an actor's skills; each takes handle id and skill id.</summary>
public class SkillRepeatVisualInterface
{
    public Action<uint, uint, SkillElemEffect>? OnCreateEffectHandle;
    public Action<uint, uint, SkillElemSound>? OnCreateSoundHandle;
    public Action<uint, uint, SkillElemHideObj>? OnCreateHideObjHandle;
    public Action<uint, uint>? OnDestroyHandle;
    public Action? OnSelfDestroy;
    public Action<uint, uint, SkillShootTargetData>? OnShootTarget;
    public Action<uint, uint>? OnTranslateStart;
    public Action<uint, uint>? OnTranslateFinish;
    public Action<uint, uint, HitWallTriggerData>? OnHitScene;
    public Action<uint, uint>? OnSelfTrigger;
    public Action<uint, uint>? OnRuleRandomEventTrigger;

    /// <summary>
    /// Each delegate has to be reset here, or a finished manager would keep its subscriber
    /// reachable.
    /// </summary>
    public void Clear()
    {
        OnCreateEffectHandle = null;
        OnCreateSoundHandle = null;
        OnCreateHideObjHandle = null;
        OnDestroyHandle = null;
        OnSelfDestroy = null;
        OnShootTarget = null;
        OnTranslateStart = null;
        OnTranslateFinish = null;
        OnHitScene = null;
        OnSelfTrigger = null;
        OnRuleRandomEventTrigger = null;
    }
}
