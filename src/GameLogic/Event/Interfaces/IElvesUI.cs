namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IElvesUI
{
    void ShowElvesMainUI(); // opens the elves
    void SetCurSelectElves(uint elvesId); // elf selected
    void ShowElvesFight(uint elvesId); // opens the elves' fight slots
    void OnElvesDataUpdate(); // elves stored
    void ShowElvesAidSelectUI(uint helpId, uint elvesId); // opens the choice of a helper
}
