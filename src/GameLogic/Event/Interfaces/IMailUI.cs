namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "SendNewMail")]
public interface IMailUI
{
    void RefreshMailList(); // mails stored
    void RefreshMailData(CSMailData mailDetail); // one mail stored
    void GetReward(ulong mailId); // attachment taken
    void GetAllReward(); // all attachments taken
    void UpdateMail(); // mails changed
}
