namespace GameLogic;

static class AwardCells
{
    public static void FillAwards(this Rows<AwardCell> cells, CSBootyAwardList awards) => cells.Fill(awards.AwardItem.Take((int)awards.AwardItemCnt), (cell, award) =>
    {
        int id = award.AwardItemID != 0 ? (int)award.AwardItemID : BootyHelper.GetItemIdByBootyItemType((BootyItemType)award.AwardItemType);
        var item = ItemConfigMgr.Instance.GetGoodsConfig(id);
        cell.m_imgIcon.Set(UICommonCfg.ItemCfgIconNameBySex(item));
        cell.m_imgQuality.Set(UICommonCfg.GetItemQualityImgName((ColorQuality)(item?.Quality ?? 0)));
        cell.m_textNum.Set(award.AwardItemCnt);
    });
}
