namespace GameLogic;

public sealed partial class CommonBoxTipItem : UIWindowWidget
{
    public void SetValue(CSBootyAwardItem data)
    {
        SetValue(BootyHelper.GetBaseShowData(data), data.AwardItemCnt);
        m_reward.SetAward(data);
    }

    public void SetValue(BootyConfig config) => SetValue(BootyHelper.GetBaseShowData(config), config.AwardCnt);

    void SetValue(BootyBaseShowData shown, int count)
    {
        m_reward.SetShown(shown);
        m_textName.Set(shown.ItemName);
        m_textName.Color = UICommonCfg.GetQualityColorOnPaper(shown.Quality);
        m_textNum.Set($"X{count}");
    }
}

/// <summary>What a box holds, near the box that was pressed.</summary>
public sealed partial class CommonBoxTipsUI : UIWindowWidget
{
    public void SetValue(CSBootyAwardList awards, float posX)
    {
        m_boxTipItems.Fill(awards.AwardItem.Take(awards.AwardItemCnt), (row, award) => row.SetValue(award));
        m_goPanel.MoveTo(Math.Clamp(posX, -100, 100), 0);
        Show(true);
    }

    public void SetValue(List<BootyConfig> configs)
    {
        m_boxTipItems.Fill(configs, (row, config) => row.SetValue(config));
        Show(true);
    }

    void OnClickClosePanelBtn() => Show(false);
}

/// <summary>How many of an item the role holds, and a way to more.</summary>
public sealed partial class GoodsDisplayBlockItem : UIWindowWidget
{
    uint m_goodsID;

    public Action? OnClickIcon,
        OnClickCanBuy;

    protected override void RegisterEvent() => RefreshOn(IEquipUI_Event.OnUpdateBagItemData);

    public void InitUI(int goodsID, bool canBuy)
    {
        m_goodsID = (uint)goodsID;
        m_btnCanBuy.Show(canBuy);
        Click(canBuy ? OnClickCanBuyBtn : null);
        RefreshLater();
    }

    public override void Refresh()
    {
        m_textVal.Set(Game.Have(m_goodsID));
        if (ItemConfigDataMgr.Instance.GetItemConfig(m_goodsID) is { } item)
            m_btnIcon.Set(item.IconName);
    }

    void OnClickIconBtn() => OnClickIcon?.Invoke();

    void OnClickCanBuyBtn()
    {
        if (OnClickCanBuy != null)
            OnClickCanBuy();
        else
            ShopDataMgr.Instance.OfferItem(m_goodsID, 1);
    }
}
