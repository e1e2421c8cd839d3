/*
 * Logic event that signals changed soul data without carrying it.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic)]
public interface ISoulLogic
{
    void OnSoulDataChange();
}
