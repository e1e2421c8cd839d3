namespace net;

/// <summary>Why a request is refused. The client shows the text of this number.</summary>
public enum Refusal
{
    None = 0,
    Failed = 1,
    NotAllowed = 2,
    NoneLeft = 3,
    NotEnough = 4,
    NameTaken = 5,
    NameNotAllowed = 6,
    Locked = 7,
    TakenAlready = 8,
    NothingSold = 9,
    NobodyThere = 10,
    NotRunning = 11,
    NobodyFound = 20,
    FriendsAlready = 21,
    NoRoom = 22,
    TooFast = 23,
    NotWanted = 24,
    NotSayable = 25,
    UnknownCode = 26,

    /// <summary>The inviter no longer waits for an answer.</summary>
    TooLate = 27,
    NoSuchLeague = 28,

    /// <summary>The disk has no room for it, or fails.</summary>
    NotKept = 40,

    /// <summary>The rules of battles have changed since the chapter began.</summary>
    Updated = 41,

    /// <summary>The client still fights by older rules.</summary>
    Outdated = 42,

    /// <summary>Places of a ranking have changed since the player looked.</summary>
    Moved = 43,

    /// <summary>Whoever wants to go alone sets out again.</summary>
    PartnerLost = 44,

    /// <summary>In a duel, or in a chapter of his own.</summary>
    PartnerFights = 45,

    /// <summary>Stamina, or the price of hell.</summary>
    PartnerLacks = 46,

    /// <summary>In a team with somebody else.</summary>
    PartnerTaken = 47,

    /// <summary>Those who were asked have gone, or cannot go there now.</summary>
    NobodyFree = 48,

    /// <summary>It can be entered once a week.</summary>
    MazeSeen = 49,

    /// <summary>A duel or a chapter of his own waits for him.</summary>
    Unfinished = 50,

    /// <summary>Others have taken all of it.</summary>
    AllTaken = 51,

    /// <summary>The event can still be seen, or ended with yesterday: nothing new begins there.</summary>
    Over = 52,

    /// <summary>A partner stands there.</summary>
    Occupied = 53,

    /// <summary>Its owner has shown it, and has taken it apart since.</summary>
    Gone = 54,
    WrongState = 1455,

    /// <summary>Of duels, for as long as the answer says.</summary>
    Barred = 5910,
}
