/*
 * Creates summoned pets for the actor, either on the ActorSummonPet event or in Start, to bring
 * back a summon that still had time left. Both ways pick an entry of the summon list by index and
 * end in Summon, which creates the pet at the actor's position and gives it its owner.
 */
namespace BattleCore;

/// <summary>Calls the player's creatures one after the other, and again the one that was there when he came.</summary>
public sealed class SummonPetCmpt : ActorEntityCmpt
{
    private SummonPetEntity? m_curActorEntity;

    private List<PlayerSummonElemData>? Summons => m_actor.CreateData.m_playerParam?.summonData?.m_elemDatas;

    public override void Awake() => AddEventListener(ActorEntityEventType.ActorSummonPet, OnActorSummonPet);

    public override void Start()
    {
        // A pet already summoned before Start must not be joined by a second one.
        if (m_curActorEntity is not null)
            return;
        int index = m_actor.ActorData.GetCurSummoningIndex();
        // The pet stays for the time left but shows the full time: with 12 of 30 seconds left it
        // gets 12 and 30.
        if (index >= 0 && Summons is { } summons && index < summons.Count)
            Summon(index, (uint)m_actor.ActorData.GetSummonLeftTime(), SummonConfigMgr.Instance.GetSummonTime(summons[index].SummonID));
    }

    /// <summary>
    /// showedTime is how long the pet stays, showTime the whole span for its display. The list must
    /// exist and contain the index.
    /// </summary>
    public void Summon(int summonIndex, uint showedTime, uint showTime)
    {
        var createData = ActorEntityCreateData.CreateSummonPetCreateData(
            Summons![summonIndex],
            m_actor.ActorEntitySide,
            showedTime,
            showTime
        );
        createData.SetBornPos(m_actor.Position, m_actor.Forward);
        // A failed creation leaves m_curActorEntity as it was.
        if (Context.actorMgr.CreateActorEntity(createData, false) is not SummonPetEntity pet)
            return;
        m_curActorEntity = pet;
        if (m_actor is PlayerEntity player)
            pet.SetOwnerEntity(player);
    }

    private void OnActorSummonPet()
    {
        ActorData data = m_actor.ActorData;
        int index = data.CurSummonIndex;
        if (data.SummonIsInCD() || Summons is not { } summons || index >= summons.Count)
            return;
        uint time = SummonConfigMgr.Instance.GetSummonTime(summons[index].SummonID);
        Summon(index, time, time);
        data.PlayerSummon((FP)(long)time);
        m_actor.SendVisualEvent(EntityVisualEvent.ACTOR_SUMMON_OVER, null, true, false);
    }
}
