/*
 * Tells actor kinds apart, as AIMoveFollowTask does with eMonster.
 */
namespace BattleCore;

public enum ActorEntityType
{
    eActorNone = 0,
    eGamePlayer = 1,
    eMonster = 2,
    ePet = 3,
    eShadowPlayer = 4,
    eSummonPet = 5,
    ePuppetPlayer = 6,
    eMaxType = 7,
}
