/*
 * Logic events for mounts: data, riding and skills are signalled apart.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic)]
public interface IHorseLogic
{
    void OnHorseDataChange();
    void OnHorseRideStateChange();
    void OnHorseSkillDataChange();
    /// <summary>
    /// IHorseUI.ShowComposeResultUI takes the same pair to display it.
    /// </summary>
    void OnSkillCompoundResult(bool bSuccess, uint itemId); // outcome of composing mount skills
}
