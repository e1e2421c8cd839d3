namespace LocalServer.Players;

/// <summary>What achievements and tasks count; their tables name it by number.</summary>
enum Deed
{
    Level = 1,
    PassChapter = 2,
    Battle = 3,
    Victory = 4,
    SignIn = 5,
    Purchase = 6,
    Box = 7,
    SpendGold = 8,
    SpendDiamonds = 9,
    SpendStamina = 10,
    Friend = 11,

    /// <summary>With somebody beside him.</summary>
    VictoryTogether = 12,
    LadderVictory = 13,
    ArenaVictory = 14,
    SendStamina = 15,

    /// <summary>A new friend, or stamina for one: in a small world nobody new is left one day.</summary>
    Company = 16,
    FeedPets = 21,
    BringHome = 22,
    TakeFromNeighbour = 23,
    VisitNeighbour = 24,
    MountLevel = 31,
    WingLevel = 32,
    HuntLevel = 33,
    WearPieces = 41,

    /// <summary>Of the best piece worn.</summary>
    ForgeLevel = 42,
    TakePetAlong = 43,
    TakeForm = 44,
    TakeMove = 45,
}

static class Deeds
{
    /// <summary>How high something is, not how often something was done.</summary>
    public static bool IsState(this Deed deed) => deed is Deed.Level or Deed.PassChapter or >= Deed.MountLevel;
}
