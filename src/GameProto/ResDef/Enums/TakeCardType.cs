namespace ResDef;

/// <summary>The two ways to draw cards.</summary>
public enum TakeCardType
{
    TAKE_CARD_TYPE_LOW = 1,
    TAKE_CARD_TYPE_HIGH = 2,
}
