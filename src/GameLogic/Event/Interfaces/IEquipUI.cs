namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowChooseEquip", "UpdateEquipRedNode", "ShowWakeUpUI")]
public interface IEquipUI
{
    void OnEquipLevelUpResult(uint equipGID, bool isSuccess); // outcome of an equipment level-up
    void UnLockGameMainUIBtn(GameMainButton btnType); // role button unlocked
    void OnItemComboundSuccess(uint oldItemID, uint newItemID); // items composed
    void CloseEquipProTipUI(); // closes the item tip
    void OnEquipReforgeSuccess(); // piece reforged
    void OnEquipInlaySuccess(); // stone inserted
    void OnEquipRemoveSuccess(); // stone removed
    void OnEquipDecomposeSuccess(); // decomposed
    void ShowXiLianUI(uint itemGid); // opens the refining result
    void CloseXiLianUI(); // closes the refining result
    void UpStarResult(bool success); // outcome of a star upgrade
    void ShowUseGoodsUI(UseGoodsParam param); // opens the use dialog
    void SetDecomposeEffectFlag(bool flag); // decomposing is about to be sent
    void RefreshEquipTips(); // chances of a box stored
    void OnUpdateBagItemData(); // bag changed, once a frame
    void ToShopUI(); // leaves for the shop
    void ShowNoStoneTips(); // no stone of that kind
}
