/*
 * Listens for its own actor's kill event and adds the killed monster's configured AddMP to the
 * receiver's MP, capped at MaxMP.
 */
namespace BattleCore;

/// <summary>Mana for every monster that the actor kills; a companion's goes to its master.</summary>
public sealed class ActorAddMpCmpt : ActorEntityCmpt
{
    public override void Awake() => AddEventListener<ActorEntity>(ActorEntityEventType.KillEntity, OnKillEntity);

    private void OnKillEntity(ActorEntity entity)
    {
        if (entity == null || entity is not MonsterEntity monster || m_actor.IsDied)
            return;
        ActorEntity? receiver = m_actor;
        if (receiver.ActorType == ActorEntityType.ePet)
            receiver = receiver.GetOwnerEntity();
        if (ActorEntityHelper.IsDied(receiver))
            return;
        // Tested after the pet step, so the pet of a shadow player passes its mana on through two
        // owners. The receiver has to be alive after each step.
        if (receiver.ActorType == ActorEntityType.eShadowPlayer)
            receiver = receiver.GetOwnerEntity();
        if (ActorEntityHelper.IsDied(receiver))
            return;
        receiver.ActorData.MP = Math.Min(receiver.ActorData.MP + monster.Cfg.AddMP, receiver.ActorData.AttrData.MaxMP);
    }
}
