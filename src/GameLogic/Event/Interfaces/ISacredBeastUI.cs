namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ISacredBeastUI
{
    void ShowSacredBeastMainUI(SacredBeastUIPageType pageType, SacredBeastType beastType); // opens the sacred beasts
    void OnSacredBeastDataUpdate(); // beasts stored
    void OnSacredRealmShow(int type); // realm of a beast appears
    void OnSacredBeastChange(int type); // another beast selected
    void OnSacredRealmUIClose(); // realm window closed
}
