namespace GameLogic;

/// <summary>A kind of goods on the shop page.</summary>
public abstract class ShopGroupItemBase : UIWindowWidget;

/// <summary>On a panel with a title.</summary>
public abstract partial class ShopGroupCommonUI : ShopGroupItemBase
{
    protected void SetTitleName(string title) => m_textTitle.Set(title);
}

/// <summary>Diamonds for vouchers or money.</summary>
public sealed partial class ShopGroupDiamondUI : ShopGroupCommonUI
{
    protected override void OnCreate() => SetTitleName(Ui.GetText(ID_LABEL_SHOP_DIAMOND_TITLE));

    public override void Refresh() => ShopCards.Fill(m_goods);
}

/// <summary>Copper for diamonds, and a little for watching an advert.</summary>
public sealed partial class ShopGroupGoldUI : ShopGroupCommonUI
{
    protected override void OnCreate() => SetTitleName(Ui.GetText(ID_LABEL_SHOP_GOLD_TITLE));

    public override void Refresh() => ShopCards.FillGold(m_goods);
}
