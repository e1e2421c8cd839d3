namespace LocalServer.Players;

/// <summary>All that the world remembers of a role. It is written whole after each request that changes it.</summary>
sealed partial class Role
{
    public const ulong FirstId = 1000001;

    public ulong Id { get; set; }
    public uint Uin { get; set; }
    public string Name { get; set; } = "";
    public byte BodyType { get; set; }
    public uint CreateTime { get; set; }
    public uint LastLogoutTime { get; set; }
    public ushort Level { get; set; } = 1;
    public uint Exp { get; set; }
    public string Sign { get; set; } = "";
    /// <summary>The guide is still before him.</summary>
    public bool IsNovice { get; set; }
    /// <summary>The highest chapter that can be entered.</summary>
    public int OpenChapter { get; set; } = 1;
    public SortedDictionary<int, ChapterRecord> Chapters { get; set; } = [];
    /// <summary>The chapter being fought, if any.</summary>
    public ChapterRun? Run { get; set; }
    /// <summary>Of the last chapter, until the next one begins or the player comes with a new program.</summary>
    public ChapterResult? Result { get; set; }

    public ChapterRecord RecordOf(int chapter)
    {
        if (!Chapters.TryGetValue(chapter, out var record)) Chapters[chapter] = record = new();
        return record;
    }
}
