namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic)]
public interface IChannelMiniGameLogic
{
    void OnMiniGameEnd(bool isSuccess); // mini-game run reported as ended
    void OnMiniGameOver(bool isSuccess); // mini-game battle over
}
