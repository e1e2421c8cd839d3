namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IMysticalTreasureUI
{
    void CheckActivityOpen(); // settings stored
    void OnTreasureDataChanged(); // data stored
    void OnTreasureFindSuccess(); // treasure found
    void OnTreasureUICreated(); // window ready
    void OnRedNoteStateChange(); // red mark changed
}
