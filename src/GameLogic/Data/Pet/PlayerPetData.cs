namespace GameLogic;

public sealed class PlayerPetData
{
    public void ClearPetMaps() { }
    public void UpdatePetData(CSPetEntry data) { }
}
