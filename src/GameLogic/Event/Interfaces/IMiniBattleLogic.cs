namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic, "StartTouchMove", "StopMove")]
public interface IMiniBattleLogic
{
    void OnStartLevel();
    void OnLeaveBattle();
    void StartMove();
    void StartRotate(Quaternion rotate); // player turns in the ball game
    void CheckIsAllBallStop(); // a ball has stopped
}
