using System.Text.Json.Serialization;

namespace LocalServer.Players;

/// <summary>How far a role has come in a chapter, over all its runs.</summary>
sealed class ChapterRecord
{
    public int BestStage { get; set; }
    public int Battles { get; set; }
    public int Wins { get; set; }

    /// <summary>How often the player wants cost and rewards of a hell chapter doubled.</summary>
    public int Doubled { get; set; }
}

/// <summary>An offer at the end of a stage. It is taken once.</summary>
sealed class StageEvent
{
    public uint Gid { get; set; }
    public int Type { get; set; }
    public int[] Skills { get; set; } = [];
    public bool Taken { get; set; }

    /// <summary>How often the player has asked for others.</summary>
    public int Rerolls { get; set; }

    /// <summary>Which pieces of a merchant's basket are gone.</summary>
    public List<int> Bought { get; set; } = [];
}

/// <summary>How a chapter ended. A client that has not heard of it asks again.</summary>
sealed record ChapterResult(
    int Chapter,
    int StagesWon,
    bool IsFinished,
    int PercentBehind,
    ulong Damage,
    List<ChapterAward> Awards,
    int Difficulty = 1,
    int Score = 0,
    List<Share>? Others = null,
    int Ground = 0
);

/// <summary>What a partner did in it.</summary>
sealed record Share(ulong Role, ulong Damage);

/// <param name="Quality">Of a piece of gear; 0: the usual one.</param>
sealed record ChapterAward(int Type, int Id, int Count, int Quality = 0, int Prefix = 0);

/// <summary>A started chapter. It is saved, so that the player can resume it after a reconnect or a new login.</summary>
sealed class ChapterRun
{
    public int Chapter { get; set; }
    public int Difficulty { get; set; } = 1;

    /// <summary>The party of a shared fight; null when alone. Not saved: after a restart of the server each player resumes alone.</summary>
    [JsonIgnore]
    public Features.Party? Party { get; set; }

    /// <summary>Of the battle's rules, when the chapter began; 0: before it was kept.</summary>
    public int Version { get; set; }

    /// <summary>
    /// How often cost and rewards of a hell chapter were doubled
    /// when it began; for a tide, how often it is paid for and pays.
    /// </summary>
    public int Doubled { get; set; }

    /// <summary>Goods and tries of the day that it has taken: an update that ends it gives them back.</summary>
    public Dictionary<uint, int> Paid { get; set; } = [];
    public List<string> Tries { get; set; } = [];

    /// <summary>The fated seat that is fought for; 0: none.</summary>
    public uint Seat { get; set; }

    /// <summary>Monster that replaces those of the map; 0: none.</summary>
    public uint Boss { get; set; }

    /// <summary>Which place of its mode it is fought at, counted from 1; 0: it has but one.</summary>
    public int Ground { get; set; }

    /// <summary>The boss of the day as it was when the hero came.</summary>
    public CSBattleLevelWorldBossData? WorldBoss { get; set; }

    /// <summary>The summoned champion, and his handicaps.</summary>
    public CSBattleLevelCustomBossData? Champion { get; set; }

    /// <summary>Defender of the island that is fought for.</summary>
    public CSBattleLevelMHZBData? Guard { get; set; }

    /// <summary>Monsters of a cellar floor, and the boons found there.</summary>
    public CSBattleLevelWuXingDungeonData? Cellar { get; set; }

    /// <summary>He had found its last chest before midnight: the fight goes on about that.</summary>
    public bool IsAboutChest { get; set; }

    /// <summary>How hard the watch is that the hero has taken; 0: none.</summary>
    public int Watch { get; set; }

    /// <summary>Points, in fights for them.</summary>
    public int Score { get; set; }

    /// <summary>What monsters lack of their health, as the battle counts it.</summary>
    public long Weakened { get; set; }
    public int Stage { get; set; }

    /// <summary>The first stage of this run: a tower resumes below the record instead of at the foot.</summary>
    public int First { get; set; }

    /// <summary>
    /// Before the first stage of a hell chapter, before a seat or
    /// a trial: nobody to fight, skills to choose, and the way in.
    /// </summary>
    public bool IsAntechamber { get; set; }

    /// <summary>Of hell: which gate the hero took into the present stage.</summary>
    public byte Element { get; set; }

    /// <summary>Where the gates of the present stage lead; one for all, or the middle, the left and the right one.</summary>
    public int[] Gates { get; set; } = [];

    /// <summary>The current stage is won.</summary>
    public bool IsStageWon { get; set; }

    /// <summary>Resumed on a stage that was cleared before the connection broke.</summary>
    public bool IsCleared { get; set; }

    /// <summary>Given up, lost, or left through the last gate: only the result is missing.</summary>
    public bool IsOver { get; set; }
    public uint MapId { get; set; }
    public uint LevelId { get; set; }
    public int Seed { get; set; }
    public uint StartTime { get; set; }
    public long Hp { get; set; }
    public int Mp { get; set; }

    /// <summary>How the hero went into the present stage.</summary>
    public long StartHp { get; set; }
    public int StartMp { get; set; }
    public List<uint> StartSkills { get; set; } = [];

    /// <summary>Other forms that the hero has taken already, before the present stage and by its end.</summary>
    public List<int> StartForms { get; set; } = [];
    public List<int> FormsTaken { get; set; } = [];

    /// <summary>In modes whose points last as long as the run: before the present stage, and by its end.</summary>
    public RealmRun? StartRealm { get; set; }
    public RealmRun? Realm { get; set; }

    /// <summary>Where all heroes are alike: what each of them is worth.</summary>
    public CSActorBattleAttrData? Alike { get; set; }
    public int HeroLevel { get; set; } = 1;
    public int HeroExp { get; set; }
    public int Gold { get; set; }

    /// <summary>
    /// Those parts of gold and damage that the present stage has brought;
    /// it is reported when it is won, and again when the player leaves.
    /// </summary>
    public int StageGold { get; set; }
    public ulong StageDamage { get; set; }
    public int Relives { get; set; }

    /// <summary>Number of the request that paid for the last one in this stage.</summary>
    public uint ReliveAsk { get; set; }
    public ulong Damage { get; set; }
    public List<uint> Skills { get; set; } = [];
    public List<StageEvent> Events { get; set; } = [];

    public int StagesWon => Stage + (IsStageWon && !IsAntechamber ? 1 : 0);
}
