namespace GameLogic;

/// <summary>Asks for changes of items and equipment. What has changed arrives with the role's data, before the answer.</summary>
public sealed class EquipNetMgr : Singleton<EquipNetMgr>
{
    static IEquipUI Windows => GameEvent.Get<IEquipUI>();

    // ---- items
    public void ItemComboundReq(uint itemId, int cnt, ItemComposeType composeType) =>
        Net.Request(
            new CSItemComposeReq
            {
                ItemID = itemId,
                ItemCnt = cnt,
                ComposeType = (uint)composeType,
            },
            reply =>
            {
                if (reply.ComposeType == (uint)ItemComposeType.ITEM_COMPOSE_TYPE_SPLIT)
                    Ui.ShowAwards(reply.BootyList);
                if (ItemConfigMgr.Instance.GetItemComposCfg(itemId) is { } row)
                    Windows.OnItemComboundSuccess(itemId, row.DstItemID);
            },
            awards: false
        );

    public void ItemDecomposeReq(int itemCnt, uint itemGid) =>
        Net.Request(
            new CSItemDecomposeReq { StackCnt = itemCnt, ItemGID = (int)itemGid },
            _ => Windows.OnEquipDecomposeSuccess(),
            done: success =>
            {
                if (!success)
                    Windows.SetDecomposeEffectFlag(false);
            },
            awards: false
        );

    public void ReqReadEquipItem(int itemGid) => Net.Request(new CSEquipItemReadReq { ItemGID = itemGid });

    public void ReqReadAllEquipItem() => Net.Request(new CSEquipItemAllReadReq());

    /// <summary>What a random box may hold.</summary>
    public void ClickBoxItemReq(uint itemId) =>
        Net.Request(new CSClickBoxItemReq { ItemID = itemId }, ItemConfigDataMgr.Instance.UpdateItemRandomRateData);

    // ---- wearing
    public void WearEquipReq(uint gItemId)
    {
        Net.Request(new CSWearEquipReq { ItemGID = gItemId }, reply =>
        {
            Windows.CloseEquipProTipUI();
            if (reply.StoneRmvToBag != 0)
                Ui.Tip(ID_LABEL_EQUIP_AUTO_PUT_STONE_IN_BAG);
        });
        if (gItemId != 0 && Game.Me?.EquipData.GetItemDataByGID(gItemId, true) is { } piece)
            AudioSys.GameMgr.PlayUISoundEffect(
                piece.EquipPos <= EquipPosDefine.EquipWeapon ? SysEffectSoundID.SysSoundEquipWeapon : SysEffectSoundID.SysSoundEquipClick
            );
    }

    public void UnWearEquipReq(uint gItemId) => Net.Request(new CSUnWearEquipReq { ItemGID = gItemId }, _ => Windows.CloseEquipProTipUI());

    // ---- making it better
    public void RequestLevelUp(uint upGItemId, bool isTen)
    {
        uint levelled = 0;
        Net.Request(
            new CSUpEquipLevelReq { ItemGID = upGItemId, IsTen = (byte)(isTen ? 1 : 0) },
            reply => levelled = reply.ItemGID,
            success => Windows.OnEquipLevelUpResult(levelled, success)
        );
    }

    public void EquipReforgeReq(uint gItemId) =>
        Net.Request(new CSEquipReforgeReq { ItemGID = gItemId }, _ => Windows.OnEquipReforgeSuccess());

    public void EquipInlayReq(uint itemGid, uint stoneGid, uint holeId) =>
        Net.Request(
            new CSEquipInlayReq
            {
                ItemGID = itemGid,
                StoneGID = stoneGid,
                HoleID = holeId,
            },
            _ => Windows.OnEquipInlaySuccess()
        );

    public void EquipRemoveStoneReq(uint gItemId, uint holeId) =>
        Net.Request(new CSEquipRemoveStoneReq { ItemGID = gItemId, EquipHoleID = (byte)holeId }, _ => Windows.OnEquipRemoveSuccess());

    public void EquipDecomposeReq(int equipCnt, uint[] itemGidList) =>
        Net.Request(
            new CSEquipDecomposeReq { EquipCnt = equipCnt, EquipList = [.. itemGidList] },
            _ => Windows.OnEquipDecomposeSuccess(),
            awards: false
        );

    public void EquipLockReq(uint itemGid) => Net.Request(new CSEquipLockReq { ItemGID = itemGid });

    public void EquipUnLockReq(uint itemGid) => Net.Request(new CSEquipUnLockReq { ItemGID = itemGid });

    public void EquipXiLianReq(uint itemGid) =>
        Net.Request(new CSEquipXilianReq { ItemGID = itemGid }, reply => Windows.ShowXiLianUI(reply.ItemGID));

    public void EquipDealXiLianReq(uint itemGid, bool agree) =>
        Net.Request(new CSDealXilianResultReq { ItemGID = itemGid, Agree = (byte)(agree ? 1 : 0) }, _ => Windows.CloseXiLianUI());

    /// <param name="useItemId">The material chosen.</param>
    public void EquipUpStarLvReq(uint itemGid, bool isAuto, uint useItemId) =>
        Net.Request(
            new CSEquipUpStarLvReq
            {
                ItemGID = itemGid,
                IsAuto = (byte)(isAuto ? 1 : 0),
                UseItemID = useItemId,
            },
            reply => Windows.UpStarResult(reply.OldStarLv < (Game.Me?.EquipData.GetItemDataByGID(reply.ItemGID, true)?.EquipStarLv ?? 1))
        );
}
