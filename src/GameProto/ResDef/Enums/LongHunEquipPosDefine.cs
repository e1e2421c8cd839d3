namespace ResDef;

/// <summary>Places of dragon-soul equipment.</summary>
public enum LongHunEquipPosDefine
{
    LongHunEquipNone = 0,
    LongJiaoCi = 1,
    LongJia = 2,
    LongLing = 3,
    LongZhuaLeft = 4,
    LongZhuaRight = 5,
}
