/*
 * Turns what a player does into timed records for each of his shadows. Record has a shadow's
 * ShadowActionCtrlCmpt append an empty record stamped with the current time, and the caller then
 * fills in the part that fits its type. Positions are recorded in every fixed update, skills and
 * state changes when their events arrive.
 */
namespace BattleCore;

/// <summary>Tells a player's shadows what he does.</summary>
public sealed class PlayerActionRelayCmpt : ActorEntityCmpt
{
    private PlayerEntity? m_player;

    /// <summary>
    /// Is 0 when the actor is no player, so the loops never reach the m_player that Record takes
    /// for granted.
    /// </summary>
    private int ShadowCount => m_player?.GetShadowPlayerCnt() ?? 0;

    public override void Awake()
    {
        m_player = m_actor as PlayerEntity;
        if (m_player == null)
            return;
        AddEventListener<uint, UseActiveSkillEventParam>(ActorEntityEventType.UseActiveSkill, OnUseActiveSkill);
        AddEventListener<ActorStateID, ActorStateID>(ActorEntityEventType.ActorStateChanged, OnActorStateChange);
    }

    public override void FixedUpdate(FP deltaTime)
    {
        for (int i = 0; i < ShadowCount; i++)
        {
            // Record gives null for a shadow without its action component, and the pattern skips
            // that shadow.
            if (Record(i, ShadowActionType.Trans) is not { TransParam: { } param })
                continue;
            param.pos = m_actor.Position;
            param.forward = m_actor.Forward;
        }
    }

    private void OnUseActiveSkill(uint skillId, UseActiveSkillEventParam useParam)
    {
        // Only the destination is passed on, so a use without one has nothing to record; uses
        // flagged isZhaoShi are left out as well.
        if (useParam.isZhaoShi || !useParam.haveDest)
            return;
        for (int i = 0; i < ShadowCount; i++)
        {
            if (Record(i, ShadowActionType.Skill) is { SkillParam: { } param })
                param.destPosition = useParam.destPos;
        }
    }

    private void OnActorStateChange(ActorStateID old, ActorStateID newVal)
    {
        for (int i = 0; i < ShadowCount; i++)
        {
            if (Record(i, ShadowActionType.State) is { StateParam: { } param })
                param.newVal = newVal;
        }
    }

    private ShadowActionData? Record(int shadowIndex, ShadowActionType type) =>
        m_player!.GetShadowPlayerByIdx(shadowIndex).ActionCtrlCmpt?.AddAction(type, Context.time);
}
