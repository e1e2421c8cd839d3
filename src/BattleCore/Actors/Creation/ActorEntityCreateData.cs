/*
 * Carries the input for creating one actor of any kind. Each factory method sets the actor type,
 * the side and the one param that this type reads, and leaves the other params null. SetBornPos
 * may be called afterwards to fix the place of birth. The entities read the object back during
 * their creation steps, so type and param have to match.
 */
namespace BattleCore;

/// <summary>All that an actor is built from.</summary>
public sealed class ActorEntityCreateData
{
    public ActorEntitySide m_side;
    public ActorEntityType m_actorType;
    /// <summary>
    /// Set for players, shadows and puppets alike; m_actorType tells them apart.
    /// </summary>
    public PlayerCreateParam? m_playerParam;
    /// <summary>
    /// Set by both monster factories, so it can be read without knowing whether m_monsterParam is
    /// there.
    /// </summary>
    public uint m_monsterID;
    public MonsterCreateParam? m_monsterParam;
    public PetCreateParam? m_petParam;
    public PlayerSummonElemData? m_summonData;

    /// <summary>Seconds that the summoned pet may stay.</summary>
    public uint m_summonCanShowTime;

    /// <summary>The whole time of the summon in seconds, for its display.</summary>
    public uint m_summonShowTime;
    /// <summary>
    /// Tells a chosen place from the default one: m_bornPos is a plain value and looks the same if
    /// the origin was set or nothing was.
    /// </summary>
    public bool m_hasBornPos;
    public TSVector m_bornPos;
    public TSVector m_bornForward;

    public static ActorEntityCreateData CreatePlayerCreateData(PlayerCreateParam param, ActorEntitySide side) =>
        new()
        {
            m_actorType = ActorEntityType.eGamePlayer,
            m_side = side,
            m_playerParam = param,
        };

    /// <summary>
    /// Leaves m_monsterParam null, so the monster comes without changes from a level.
    /// </summary>
    public static ActorEntityCreateData CreateMonsterCreateData(uint monsterID, ActorEntitySide side) =>
        new()
        {
            m_actorType = ActorEntityType.eMonster,
            m_side = side,
            m_monsterID = monsterID,
        };

    /// <summary>
    /// Copies the id out of the param at this moment; a later change to the param's id does not
    /// reach m_monsterID.
    /// </summary>
    public static ActorEntityCreateData CreateMonsterCreateData(MonsterCreateParam param, ActorEntitySide side) =>
        new()
        {
            m_actorType = ActorEntityType.eMonster,
            m_side = side,
            m_monsterParam = param,
            m_monsterID = param.m_monsterID,
        };

    public static ActorEntityCreateData CreatePetCreateData(PetCreateParam petData, ActorEntitySide side) =>
        new()
        {
            m_actorType = ActorEntityType.ePet,
            m_side = side,
            m_petParam = petData,
        };

    /// <summary>
    /// The param is held by reference, so the shadow can share one object with its player, and a
    /// change to it is seen by both.
    /// </summary>
    public static ActorEntityCreateData CreateShadowPlayerCreateData(PlayerCreateParam param, ActorEntitySide side) =>
        new()
        {
            m_actorType = ActorEntityType.eShadowPlayer,
            m_side = side,
            m_playerParam = param,
        };

    /// <summary>
    /// The two times are both uint and easy to swap: the first becomes m_summonCanShowTime and runs
    /// the pet's timer, the second is for display. A fresh summon passes the same number twice.
    /// </summary>
    public static ActorEntityCreateData CreateSummonPetCreateData(
        PlayerSummonElemData summonData,
        ActorEntitySide side,
        uint summonShowedTime,
        uint summonShowTime
    ) =>
        new()
        {
            m_actorType = ActorEntityType.eSummonPet,
            m_side = side,
            m_summonData = summonData,
            m_summonCanShowTime = summonShowedTime,
            m_summonShowTime = summonShowTime,
        };

    public static ActorEntityCreateData CreatePuppetPlayerCreateData(PlayerCreateParam param, ActorEntitySide side) =>
        new()
        {
            m_actorType = ActorEntityType.ePuppetPlayer,
            m_side = side,
            m_playerParam = param,
        };

    /// <summary>
    /// Sets the flag together with both vectors, so that a position is never marked as given
    /// without its direction.
    /// </summary>
    public void SetBornPos(TSVector bornPos, TSVector forward)
    {
        m_hasBornPos = true;
        m_bornPos = bornPos;
        m_bornForward = forward;
    }

    /// <summary>
    /// Without a player param, body type and cloth are printed as 0.
    /// </summary>
    public override string ToString() =>
        $"monsterid:{m_monsterID}\n bodytype:{m_playerParam?.bodyType ?? 0}\n "
        + $"clothid:{m_playerParam?.clothID ?? 0}\n actortype:{m_actorType}\n";
}
