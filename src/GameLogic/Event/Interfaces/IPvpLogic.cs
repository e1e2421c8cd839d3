namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic)]
public interface IPvpLogic
{
    void OnPvpMatchStateChange(MatchPlayerStatus oldState, MatchPlayerStatus newState); // match state changed
    void OnPvpMatchTeamPlayerDataChange(); // matched team rebuilt
    void OnPvpMatchTeamPlayerStateChange(); // states within the matched team
}
