/*
 * UI events for mail: the list refreshes without data, one mail arrives with its detail.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "SendNewMail")]
public interface IMailUI
{
    void RefreshMailList();
    void RefreshMailData(CSMailData mailDetail);
    void GetReward(ulong mailId); // attachment taken
    void GetAllReward(); // all attachments taken
    void UpdateMail();
}
