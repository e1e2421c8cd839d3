namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowThemeShopMainUI")]
public interface IThemeShopUI
{
    void UpdateThemeShopData();
}
