namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IShareUI
{
    void UpdateShareData(); // share data or settings stored
    void HideShareBtn(); // no shares left
}
