namespace net;

public enum GalaWarTokenAwardState
{
    NONE = 0,
    UNACTIVE = 1, // level or token missing
    CANGET = 2,
    GETED = 3, // claimed
    MAX = 4,
}
