namespace GameLogic;

/// <summary>Functions that have just opened; a copy that listeners may keep.</summary>
public sealed class FuncOpenTypeList(IEnumerable<uint> types)
{
    public readonly List<uint> Data = [.. types];
}
