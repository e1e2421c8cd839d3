namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IShareUI
{
    void UpdateShareData();
    void HideShareBtn(); // no shares left
}
