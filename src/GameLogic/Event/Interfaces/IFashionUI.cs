namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "CloseFashionActiveUI", "ShowUpStarUI", "ShowUpStarUIEx")]
public interface IFashionUI
{
    void UpdateFashionData(); // fashion stored
    void ActiveFashionSuccessResult(uint fashionId); // fashion activated
    void WearFashionSuccessResult(uint fashionId); // fashion put on
    void UnWearFashionSuccessResult(uint fashionId); // fashion taken off
    void UpQualityFashionResult(uint fashionId, bool success); // outcome of a quality rise
    void ShowFashionActiveUI(uint fashionId); // opens the activated fashion
    void ShowFashionUIModel(bool isShow); // fashion model on or off
    void ShowFashionUpStarUI(uint fashionId); // opens the star upgrade
    void UpdateFashionYuanFenData(); // fashion sets stored
    void ShowFashionTipsUI(GoodsInfo goodsInfo, int num, bool isFromBag); // opens the fashion tip
}
