namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ILingGenUI
{
    void UpdateLingGenData(); // spirit pool stored
    void HandLingQi(int lingqi); // spirit energy generated
    void UpdataLingQi(); // spirit energy refreshes
    void LingGenLvUpSuccess(int fiveType); // element upgraded
}
