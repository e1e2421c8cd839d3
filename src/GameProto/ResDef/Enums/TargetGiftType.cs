namespace ResDef;

/// <summary>Kinds of target gift.</summary>
public enum TargetGiftType
{
    TARGET_GIFT_TYPE_NONE = 0,
    TARGET_GIFT_TYPE_ROLE_LEVEL = 1,
    TARGET_GIFT_TYPE_CHAPTER = 2,
    TARGET_GIFT_TYPE_LOSE_CHAPTER = 3,
    TARGET_GIFT_TYPE_NEWBIE_FASHION = 4,
    TARGET_GIFT_TYPE_GROWTH = 5,
    TARGET_GIFT_TYPE_RANK = 6,
    TARGET_GIFT_TYPE_MAX = 7,
}
