namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IAdPlatformUI
{
    void OnAdPlatDataUpdate();
}
