/*
 * Logic events for match-making; the state change gives old and new status for comparison.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic)]
public interface IPvpLogic
{
    void OnPvpMatchStateChange(MatchPlayerStatus oldState, MatchPlayerStatus newState);
    void OnPvpMatchTeamPlayerDataChange();
    void OnPvpMatchTeamPlayerStateChange();
}
