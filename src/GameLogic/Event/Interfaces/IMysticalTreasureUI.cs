/*
 * UI events for the treasure hunt: activity check, data, finds, window creation and red dot.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IMysticalTreasureUI
{
    void CheckActivityOpen();
    void OnTreasureDataChanged();
    void OnTreasureFindSuccess();
    void OnTreasureUICreated();
    void OnRedNoteStateChange();
}
