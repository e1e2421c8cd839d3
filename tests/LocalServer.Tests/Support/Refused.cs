namespace LocalServer.Tests;

/// <summary>The reasons of refusals, as a client gets them.</summary>
static class Refused
{
    public const int Failed = 1,
        NotAllowed = 2,
        NoneLeft = 3,
        NotEnough = 4,
        Locked = 7,
        TakenAlready = 8,
        NothingSold = 9,
        NobodyThere = 10,
        NotRunning = 11,
        NobodyFound = 20,
        NoRoom = 22,
        TooFast = 23,
        NotWanted = 24,
        NotSayable = 25,
        TooLate = 27,
        NotKept = 40,
        Updated = 41,
        Outdated = 42,
        Moved = 43,
        PartnerLost = 44,
        PartnerFights = 45,
        PartnerLacks = 46,
        PartnerTaken = 47,
        NobodyFree = 48,
        MazeSeen = 49,
        Unfinished = 50,
        AllTaken = 51,
        Over = 52,
        Occupied = 53,
        Gone = 54,
        WrongState = 1455,
        Barred = 5910;
}
