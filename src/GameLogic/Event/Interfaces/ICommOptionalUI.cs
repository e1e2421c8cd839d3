namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ICommOptionalUI
{
    void OnPreviewItemSelect(CSBootyAwardList curItemBootyList);
    void OnCloseSelectUI();
}
