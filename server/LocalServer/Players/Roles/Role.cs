using System.Reflection;
using System.Text.Json.Serialization;

namespace LocalServer.Players;

/// <summary>
/// All that the world remembers of a role. It is written whole after each request that changes it. Only who holds its player's lock
/// reads or changes it. Everybody else looks at what is replaced, never changed (its name, its picture, its chapters, plain numbers) or
/// at the copy that People.Seen gives, and changes it through Server.Change. Places that several want are another matter: see errands.
/// </summary>
sealed partial class Role
{
    public const ulong FirstId = 1000001;

    static readonly PropertyInfo[] s_stored =
    [
        .. typeof(Role)
            .GetProperties(BindingFlags.Public | BindingFlags.Instance)
            .Where(property => property.CanWrite && !property.IsDefined(typeof(JsonIgnoreAttribute))),
    ];

    public ulong Id { get; set; }
    public uint Uin { get; set; }
    public string Name { get; set; } = "";
    public byte BodyType { get; set; }
    public uint CreateTime { get; set; }

    /// <summary>In days of the world's calendar; 1 on the first one.</summary>
    [JsonIgnore]
    public int Age => Clock.Day - Clock.DayOf(CreateTime) + 1;
    public uint LastLogoutTime { get; set; }
    public ushort Level { get; set; } = 1;
    public uint Exp { get; set; }
    public string Sign { get; set; } = "";

    /// <summary>A developer has opened all functions.</summary>
    public bool HasEverything { get; set; }

    /// <summary>The first tutorial fight is still to come.</summary>
    public bool IsNovice { get; set; }

    /// <summary>Since when idle hours count; 0 until they do.</summary>
    public uint IdleSince { get; set; }

    /// <summary>Things come more slowly than gold: taking the gold does not begin their time anew.</summary>
    public uint IdleThingsSince { get; set; }

    /// <summary>Developer's cheat: attack, and ten times as much health.</summary>
    public uint Training { get; set; }

    /// <summary>The highest chapter that can be entered.</summary>
    public int OpenChapter { get; set; } = 1;
    public SortedDictionary<int, ChapterRecord> Chapters { get; set; } = [];

    /// <summary>The chapter being fought, if any.</summary>
    public ChapterRun? Run { get; set; }

    /// <summary>Of the last chapter, until the next one begins or the player comes with a new program.</summary>
    public ChapterResult? Result { get; set; }

    /// <summary>The lock of the session that plays it; null while offline.</summary>
    [JsonIgnore]
    public Lock? Guard { get; set; }

    [JsonIgnore]
    public int Saves { get; set; }

    /// <summary>Takes over all that is stored.</summary>
    public void Become(Role kept)
    {
        foreach (var property in s_stored)
            property.SetValue(this, property.GetValue(kept));
        BeginAnew();
    }

    /// <summary>Under which a record lies: the number of a normal chapter, and others beyond all of these.</summary>
    public static int RecordKey(int chapter, int difficulty) => chapter + 100000 * (difficulty - 1);

    public ChapterRecord RecordOf(int chapter, int difficulty = 1)
    {
        int key = RecordKey(chapter, difficulty);
        if (!Chapters.TryGetValue(key, out var record))
            Chapters = new(Chapters) { [key] = record = new() };
        return record;
    }
}
