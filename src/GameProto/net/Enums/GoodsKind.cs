namespace net;

/// <summary>What is sold for money; goods of an activity bear its ActivityType.</summary>
public enum GoodsKind
{
    Diamonds = 1,
    GiftBag = 2,
    HeroPass = 3,
    ValueGift = 4,
    TargetGift = 5,
    SpringGift = 7,
    SpringSignIn = 8,
    GuardTreasury = 10,
    Voucher = 26,
    LuxurySignIn = 28,
}
