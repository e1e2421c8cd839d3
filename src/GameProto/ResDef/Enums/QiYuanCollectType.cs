namespace ResDef;

/// <summary>Ways to meet talents.</summary>
public enum QiYuanCollectType : uint
{
    Ordinary = 1,
    Lucky = 2,
}
