namespace net;

/// <summary>Ways to train in a sect.</summary>
public enum XiuLianType : byte
{
    Alone = 1,
    Taught = 2,
}
