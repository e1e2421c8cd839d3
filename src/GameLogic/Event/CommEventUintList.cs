namespace GameLogic;

/// <summary>Numbers that listeners may keep: the sender uses its own list again.</summary>
public sealed class CommEventUintList(IEnumerable<uint> data)
{
    public readonly List<uint> Data = [.. data];
}
