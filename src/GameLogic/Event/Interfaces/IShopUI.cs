namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "JumpMainShop", "ShowShopBuyGoodsUIById", "CloseOpenBoxUI", "CloseQuickBuyUI")]
public interface IShopUI
{
    void ShowShopUI(); // opens the shop
    void ShowShopBuyGoodsUI(CSOneShopItemData svrData, uint shopIndex); // opens the purchase of goods
    void ShowBuySTMAUI(); // opens the purchase of stamina
    void ShowOpenBoxUI(CSBootyAwardList bootyAwardList, BuyBoxConfig cfg, int alreadyBuyNum); // opens the box
    void OnFocusShopPage(); // shop page in view
    void ShowQuickBuyUI(bool isDiamond); // opens the quick purchase
    void OnQuickBuyUIShow(); // quick purchase opened
    void OnQuickBuyUIClose(); // quick purchase closed
    void ShowQuickBuyUIGold(); // opens the quick purchase of gold
    void ShowNotEnoughConfirmUI(NotEnoughConfirmParam uiParam); // asks whether to buy what is missing
    void CloseNotEnoughConfirmUI(); // closes that question
    void BuyGoldSuccessRes(); // gold bought
    void BuyItemSuccessRes(); // goods of the lady bought
    void UseItemSuccessRes(); // item used
    void ShowShopNewBuyGoddsUIById(int itemId, int itemCnt, int buyCnt); // opens the purchase of a missing item
    void OnRoleDataChange(); // role data handled
    void ShowItemQuickBuyUI(ItemQuickBuyUIParam param); // opens the purchase of an item
    void OnQueryGoodsInfoRes(); // goods list answered
}
