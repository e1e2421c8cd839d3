namespace GameLogic;

/// <summary>What the player asks for his constellations, and the joining of things. New state arrives by itself.</summary>
public sealed class GalaxyNetMgr : NetModule<GalaxyNetMgr>
{
    public override void Init() => On<CSNotifyGalaxyData>(GalaxyDataMgr.Instance.Update);

    public void GalaxyUpLevelReq(int galaxyID, Action? grown = null) =>
        Request(new CSGalaxyUpLevelReq { GalaxyID = galaxyID }, _ => grown?.Invoke());

    public void GalaxyUpStageReq(int galaxyID, Action? grown = null) =>
        Request(new CSGalaxyUpStageReq { GalaxyID = galaxyID }, _ => grown?.Invoke());

    public void GalaxyMosaicStoneReq(uint galaxyID, uint stoneGID, uint hole) =>
        Request(
            new CSGalaxyMosaicStoneReq
            {
                GalaxyID = galaxyID,
                GalaxyStoneGID = stoneGID,
                Hole = hole,
            }
        );

    public void GalaxyMoveStoneReq(int galaxyID, uint hole) => Request(new CSGalaxyMoveStoneReq { GalaxyID = (uint)galaxyID, Hole = hole });

    public void ItemComposeReq(uint itemId, int cnt) => Request(new CSItemComposeReq { ItemID = itemId, ItemCnt = cnt }, _ =>
        {
            if (ItemConfigMgr.Instance.GetItemComposCfg(itemId) is { } row)
                GameEvent.Get<IEquipUI>().OnItemComboundSuccess(itemId, row.DstItemID);
        });

    public void MultiItemComposeReq(List<CSMultiItemComposeEntry> items) =>
        Request(
            new CSMultiItemComposeReq { ItemTypeCnt = (uint)items.Count, ItemTypeList = [.. items] },
            reply =>
            {
                GameEvent.Get<IGalaxyUI>().OnMultyItemCompound();
                Ui.ShowAwards(reply.DstAwardList);
            },
            awards: false
        );
}
