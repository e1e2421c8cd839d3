namespace net;

public enum FireworksChanceUIType
{
    None = 0,
    TypeIndroduce = 1, // introduction
    TypeChance = 2, // odds
}
