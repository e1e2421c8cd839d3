namespace GameLogic;

/// <summary>What is sold for money; other kinds are found by their id only.</summary>
public enum GoodsKind : byte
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
