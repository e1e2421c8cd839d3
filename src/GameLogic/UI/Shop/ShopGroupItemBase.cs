namespace GameLogic;

/// <summary>A kind of goods on the shop page.</summary>
public abstract class ShopGroupItemBase : UIWindowWidget;

/// <summary>On a panel with a title.</summary>
public abstract partial class ShopGroupCommonUI : ShopGroupItemBase
{
    protected void SetTitleName(string title) => m_textTitle.Set(title);
}
