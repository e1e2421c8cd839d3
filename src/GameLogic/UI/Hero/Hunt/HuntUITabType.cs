namespace GameLogic;

public enum HuntUITabType
{
    XiuLian = 0, // cultivation
    DanYao = 1, // pills
    HeCheng = 2, // compounding
}
