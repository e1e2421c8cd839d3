namespace GameLogic;

/// <summary>A gift bag for vouchers or money.</summary>
public sealed partial class ShopGroupGiftBagUI : ShopGroupCommonUI
{
    const int MostShown = 4;

    uint m_goodsId;

    public void UpdateUI(GiftBagData data)
    {
        SetTitleName(data.Name);
        m_textTips.Set(data.Desc);
        m_imgGreat.Show(data.GreatValue > 0);
        m_textGreatVal.Set(UiCaptions.Translate($"超值{data.GreatValue}%|{data.GreatValue}% value"));
        int vouchers = Game.Vouchers(data.GoodsID);
        m_imgCost.Show(vouchers > 0);
        m_imgCost.Set(ShopCards.VoucherIcon);
        m_textPrice.Set(vouchers > 0 ? $"{vouchers}" : Ui.PriceText(data.Price, data.ShowPrice1, data.ShowPrice2));
        m_awards.Fill(data.BootyList.AwardItem.Take(Math.Min(MostShown, data.BootyList.AwardItemCnt)), (cell, award) =>
            cell.SetAward(award)
        );
        m_goodsId = data.GoodsID;
    }

    void OnClickBuyBtn() => ShopNetMsgMgr.Instance.ChargeCheckReq(m_goodsId, true);
}
