/*
 * UI events for the sacred beasts: the main window needs both a page and a beast type to open on.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ISacredBeastUI
{
    void ShowSacredBeastMainUI(SacredBeastUIPageType pageType, SacredBeastType beastType);
    void OnSacredBeastDataUpdate();
    void OnSacredRealmShow(int type);
    void OnSacredBeastChange(int type);
    void OnSacredRealmUIClose();
}
