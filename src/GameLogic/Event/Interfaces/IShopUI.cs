namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "JumpMainShop", "ShowShopBuyGoodsUIById", "CloseOpenBoxUI", "CloseQuickBuyUI")]
public interface IShopUI
{
    void ShowShopUI();
    void ShowShopBuyGoodsUI(CSOneShopItemData svrData, uint shopIndex);
    void ShowBuySTMAUI();
    void ShowOpenBoxUI(CSBootyAwardList bootyAwardList, BuyBoxConfig cfg, int alreadyBuyNum);
    void OnFocusShopPage();
    void ShowQuickBuyUI(bool isDiamond);
    void OnQuickBuyUIShow();
    void OnQuickBuyUIClose();
    void ShowQuickBuyUIGold();
    void ShowNotEnoughConfirmUI(NotEnoughConfirmParam uiParam); // asks whether to buy what is missing
    void CloseNotEnoughConfirmUI();
    void BuyGoldSuccessRes();
    void BuyItemSuccessRes(); // goods of the lady bought
    void UseItemSuccessRes();
    void ShowShopNewBuyGoddsUIById(int itemId, int itemCnt, int buyCnt); // opens the purchase of a missing item
    void OnRoleDataChange();
    void ShowItemQuickBuyUI(ItemQuickBuyUIParam param);
    void OnQueryGoodsInfoRes();
}
