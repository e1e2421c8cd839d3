namespace GameLogic;

public static class ZylProfiler
{
    /// <summary>-1: off.</summary>
    public static int ProfileLevel { get; private set; } = -1;

    public static void SetProfileLevel(int level) => ProfileLevel = level;
}
