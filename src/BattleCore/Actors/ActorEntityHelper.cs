/*
 * Answers common questions about an actor and starts moves and heals through its events. The tests
 * take null and destroyed actors alike, because == null covers both. Heals travel as negative
 * damage in records that are kept per thread and overwritten by the next heal.
 */
using System.Diagnostics.CodeAnalysis;

namespace BattleCore;

public static class ActorEntityHelper
{
    /// <summary>
    /// Made on first use, because an initializer on a thread-static field would run for one thread
    /// only.
    /// </summary>
    [ThreadStatic]
    private static DamageInfo? t_healDamage;

    [ThreadStatic]
    private static SkillImpactData? t_healImpact;

    /// <summary>
    /// Matches all sides but this one, SideNone excepted.
    /// </summary>
    public static ActorEntitySideFilter GetEnemySide(ActorEntitySide side) => new(side, true);

    public static ActorEntitySideFilter GetEnemySide(ActorEntity actor) => new(actor.ActorEntitySide, true);

    public static bool IsDied([NotNullWhen(false)] ActorEntity? actor) => actor == null || actor.IsDied;

    public static bool IsPlayerActor([NotNullWhen(true)] ActorEntity? actor) => IsOfType(actor, ActorEntityType.eGamePlayer);

    public static bool IsPetActor([NotNullWhen(true)] ActorEntity? actor) => IsOfType(actor, ActorEntityType.ePet);

    public static bool IsShadowPlayerActor([NotNullWhen(true)] ActorEntity? actor) => IsOfType(actor, ActorEntityType.eShadowPlayer);

    public static bool CanBeSelectAsTarget([NotNullWhen(true)] ActorEntity? actor)
    {
        if (IsDied(actor) || actor.ActorType is ActorEntityType.ePet or ActorEntityType.eShadowPlayer)
            return false;
        return actor.IsVirtualSpirit || actor.ColliderEnable;
    }

    public static bool TryMoveState(ActorEntity actor)
    {
        if (actor.CurrState == ActorStateID.Move)
            return true;
        ActorEntityEventHelper.SendStateEvent(actor, ActorStateEvent.Actor_Move, null);
        // The event only asks for the move; the state read afterwards tells whether it was taken.
        return actor.CurrState == ActorStateID.Move;
    }

    /// <summary>
    /// Heals through the road of all impacts. All heals share one record, so a heal that a listener of another starts is what
    /// the later listeners of that one see; recorded battles depend on it.
    /// </summary>
    public static void DirectAddHp(ActorEntity actor, long num)
    {
        DamageInfo damage = t_healDamage ??= new DamageInfo();
        SkillImpactData impact = t_healImpact ??= new SkillImpactData();
        impact.m_ImpactType = num > 0 ? SkillImpactType.ADD_HP : SkillImpactType.IMPACT_NONE;
        long missing = (long)actor.ActorData.AttrData.MaxHP - actor.ActorData.HP;
        // Negative damage heals, and no more than is missing: with 900 of 1000 HP, a heal of 300
        // becomes -100. A negative num turns into positive damage, -50 into 50.
        damage.damage = -Math.Min(num, missing);
        ActorEntityEventHelper.SendSkillImpacted(actor, actor, damage, impact, null);
    }

    private static bool IsOfType(ActorEntity? actor, ActorEntityType type) => actor != null && actor.ActorType == type;
}
