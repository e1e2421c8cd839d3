namespace ResDef;

/// <summary>Whose companion somebody of a sect can become.</summary>
public enum XiaLvType
{
    Men = 1,
    Women = 2,
    Everybody = 3,
}
