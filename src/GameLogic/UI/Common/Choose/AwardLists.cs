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

/// <summary>Everything a draw gave, with the chance to draw again.</summary>
public sealed partial class CommonAwardUI : PanelWindow
{
    const int Wheel = 1;

    Action? m_again;
    uint m_turnCnt;

    protected override void RegisterEvent() => RefreshOn(IActorLogicEvent_Event.OnMainPlayerEquipChange);

    public void SetValue(CSBootyAwardList awards)
    {
        m_rows.Fill(awards.AwardItem.Take(awards.AwardItemCnt), (row, award) => row.SetValue(award));
        m_btnAgain.Show(false);
        m_itemCostAgain.Show(false);
    }

    /// <summary>So many more draws at once.</summary>
    public void SetCostBtn(Action again, uint count)
    {
        (m_again, m_turnCnt) = (again, count);
        m_btnAgain.Show(true);
        m_textCostTip.Set(ID_LABEL_LUCKWHELL_TURN_TIME_AGAIN, count);
        RefreshLater();
    }

    /// <summary>Tickets go first, one a draw; money pays for the others.</summary>
    public override void Refresh()
    {
        var price = m_turnCnt == 0 ? null : LuckWheelDataMgr.Instance.GetCurTurnTableParamCfg(Wheel);
        m_itemCostAgain.Show(price != null);
        if (price == null) return;
        uint tickets = (uint)Math.Min(Ui.Have(price.CostItemId), m_turnCnt);
        uint cost = (uint)((m_turnCnt - tickets) / (float)m_turnCnt * (m_turnCnt == 1 ? price.CostMoneyCntOnce : price.CostMoneyCntMulty));
        string money = UICommonCfg.GetCurrencyIconName((CurrencyType)price.CostMoneyType);
        if (tickets == 0) m_itemCostAgain.Init(money, cost, "", 0);
        else m_itemCostAgain.Init(ItemConfigDataMgr.Instance.GetItemConfig(price.CostItemId)?.IconName ?? "", tickets, money, cost);
    }

    void OnClickAgainBtn() => m_again?.Invoke();
    void OnClickGetBtn() => Close();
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

/// <summary>A price in one kind of thing, or in two.</summary>
public sealed partial class ComCostMultiItem : UIWindowWidget
{
    public void Init(string leftIcon, uint leftCostNum, string rightIcon, uint rightCostNum)
    {
        m_imgCostIcon.Set(leftIcon);
        m_textCost.Set(leftCostNum);
        m_goCostItem.Show(rightCostNum != 0 && rightIcon != "");
        m_imgCostItemIcon.Set(rightIcon);
        m_textCostItem.Set(rightCostNum);
    }
}

/// <summary>How many of an item the role holds, and a way to more.</summary>
public sealed partial class GoodsDisplayBlockItem : UIWindowWidget
{
    uint m_goodsID;

    public Action? OnClickIcon, OnClickCanBuy;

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
        m_textVal.Set(Ui.Have(m_goodsID));
        if (ItemConfigDataMgr.Instance.GetItemConfig(m_goodsID) is { } item) m_btnIcon.Set(item.IconName);
    }

    void OnClickIconBtn() => OnClickIcon?.Invoke();

    void OnClickCanBuyBtn()
    {
        if (OnClickCanBuy != null) OnClickCanBuy();
        else ShopDataMgr.Instance.OfferItem(m_goodsID, 1);
    }
}
