namespace GameLogic;

[DEventInterface(
    DEventGroup.GroupUI,
    "OnTribalCarnivalTaskDataChanged",
    "OnTribalCarnivalArcheryDataChanged",
    "StartShotArrowAnimation",
    "WheelIsTurning"
)]
public interface ITribalCarnivalUI
{
    void ShowTribalCarnivalMainUI();
    void OnTribalCarnivalLoginDataChanged();
    void OnTribalCarnivalGiftDataChanged();
    void ShowLoginRetroActiveUI(uint day);
    void RefreshTribalCarnivalSelectUI(uint goodsId, int index); // goods picked, one choice
    void RefreshTribalCarnivalSelectUI02(int displayIndex, uint bootyId, uint goodBootyId, int index); // goods picked, several choices
    void SendSelectGoodToRefresh(uint giftId, uint bootyId, int index);
    void ShowGiftGoodSelectUI(uint giftId, uint bootyId);
    void ShowGiftGoodSelectUI02(uint giftId, uint[] bootyIds); // opens the choices left
    void OnTribalCarnivalLotteryCfgChanged();
    void OnTribalCarnivalLotteryDataChanged();
    void TurnWheelSucc(CSTribalCarnivalLotteryRes res);
    void OnTribalCarnivalExchangeInfoChanged();
    void OnTribalCarnivalSelectUIClose(); // choice accepted
    void OnTribalCarnivalReLoginSuccess(); // missed day made up
    void OnTribalCarnivalReLoginDay(int day); // missed day asked for
    void CloseTribalCarnivalCreditBuyUI();
}
