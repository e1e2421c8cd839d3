namespace GameLogic;

public enum EquipPropertyDetailUIType
{
    player = 0,
    wing = 1,
    tianfu = 2,
    Elves = 3,
}
