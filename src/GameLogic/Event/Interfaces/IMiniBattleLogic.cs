using System.Numerics;

namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic, "StartTouchMove", "StopMove")]
public interface IMiniBattleLogic
{
    void OnStartLevel(); // mini-battle entered
    void OnLeaveBattle(); // mini-battle left
    void StartMove(); // direction given in a mini-battle
    void StartRotate(Quaternion rotate); // player turns in the ball game
    void CheckIsAllBallStop(); // a ball has stopped
}
