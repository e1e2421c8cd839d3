namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IXiaKeRoadUI
{
    void OnXiaKeRoadDataChange();
}
