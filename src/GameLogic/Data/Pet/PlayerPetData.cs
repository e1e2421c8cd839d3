namespace GameLogic;

public sealed class PlayerPetData
{
    public bool CheckPetCanFight() => false;
    public void ClearPetMaps() { }
    public void UpdatePetData(CSPetEntry data) { }
    public void SetFightPetGID(uint first, uint second, bool needNotify) { }
}
