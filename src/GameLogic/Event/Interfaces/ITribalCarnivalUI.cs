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
    void ShowTribalCarnivalMainUI(); // opens the carnival
    void OnTribalCarnivalLoginDataChanged(); // login part changed
    void OnTribalCarnivalGiftDataChanged(); // gift part changed
    void ShowLoginRetroActiveUI(uint day); // opens the missed days
    void RefreshTribalCarnivalSelectUI(uint goodsId, int index); // goods picked, one choice
    void RefreshTribalCarnivalSelectUI02(int displayIndex, uint bootyId, uint goodBootyId, int index); // goods picked, several choices
    void SendSelectGoodToRefresh(uint giftId, uint bootyId, int index); // choice sent
    void ShowGiftGoodSelectUI(uint giftId, uint bootyId); // opens the choice of goods
    void ShowGiftGoodSelectUI02(uint giftId, uint[] bootyIds); // opens the choices left
    void OnTribalCarnivalLotteryCfgChanged(); // lottery settings stored
    void OnTribalCarnivalLotteryDataChanged(); // lottery data stored
    void TurnWheelSucc(CSTribalCarnivalLotteryRes res); // draw granted
    void OnTribalCarnivalExchangeInfoChanged(); // exchange part changed
    void OnTribalCarnivalSelectUIClose(); // choice accepted
    void OnTribalCarnivalReLoginSuccess(); // missed day made up
    void OnTribalCarnivalReLoginDay(int day); // missed day asked for
    void CloseTribalCarnivalCreditBuyUI(); // closes the score purchase
}
