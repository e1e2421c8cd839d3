namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic)]
public interface IHorseLogic
{
    void OnHorseDataChange(); // mount data stored
    void OnHorseRideStateChange(); // riding state stored
    void OnHorseSkillDataChange(); // mount skills stored
    void OnSkillCompoundResult(bool bSuccess, uint itemId); // outcome of composing mount skills
}
