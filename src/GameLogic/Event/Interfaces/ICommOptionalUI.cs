namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ICommOptionalUI
{
    void OnPreviewItemSelect(CSBootyAwardList curItemBootyList); // entry picked
    void OnCloseSelectUI(); // choice answered
}
