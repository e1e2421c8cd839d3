namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowChooseEquip", "UpdateEquipRedNode", "ShowWakeUpUI")]
public interface IEquipUI
{
    void OnEquipLevelUpResult(uint equipGID, bool isSuccess);
    void UnLockGameMainUIBtn(GameMainButton btnType);
    void OnItemComboundSuccess(uint oldItemID, uint newItemID);
    void CloseEquipProTipUI();
    void OnEquipReforgeSuccess();
    void OnEquipInlaySuccess();
    void OnEquipRemoveSuccess();
    void OnEquipDecomposeSuccess();
    void ShowXiLianUI(uint itemGid); // opens the refining result
    void CloseXiLianUI();
    void UpStarResult(bool success);
    void ShowUseGoodsUI(UseGoodsParam param);
    void SetDecomposeEffectFlag(bool flag); // decomposing is about to be sent
    void RefreshEquipTips(); // chances of a box stored
    void OnUpdateBagItemData(); // bag changed, once a frame
    void ToShopUI();
    void ShowNoStoneTips();
}
