namespace ResDef;

/// <summary>How a face for battles is unlocked.</summary>
public enum EmojiActiveType
{
    ByChapter = 0,
    ForMoney = 1,
    ForItem = 2,
}
