namespace BattleReplay;

/// <summary>Where kinds of fights differ, and several give the same answer.</summary>
[Flags]
public enum ModeTraits
{
    None = 0,

    /// <summary>Gold is counted on the screen.</summary>
    Gold = 1,

    /// <summary>A gate leads on. Without gates a mode is over with its one stage, or goes on by itself.</summary>
    Gates = 1 << 1,

    Mana = 1 << 2,

    /// <summary>The two moves that the player calls himself.</summary>
    Moves = 1 << 3,

    /// <summary>The hero may become somebody else.</summary>
    Forms = 1 << 4,

    /// <summary>Players carry their health over their heads.</summary>
    HpBar = 1 << 5,

    /// <summary>The hero's level within the fight is on the screen.</summary>
    HeroLevel = 1 << 6,

    /// <summary>Moves are picked up, cost no mana and are gone after use.</summary>
    FoundMoves = 1 << 7,

    /// <summary>Waves without end, counted by a page of their own.</summary>
    EndlessWaves = 1 << 8,

    /// <summary>All stages are fought on one map, without loading between them.</summary>
    OneMap = 1 << 9,

    /// <summary>A back button in place of the pause.</summary>
    BackButton = 1 << 10,

    /// <summary>The countdown is shown from the first second.</summary>
    Countdown = 1 << 11,

    /// <summary>The mode's own page shows the time.</summary>
    OwnCountdown = 1 << 12,

    /// <summary>Nobody beats the boss; the damage is what counts.</summary>
    CountsDamage = 1 << 13,

    /// <summary>No rings and arrows on the hero's target.</summary>
    NoTargetMarks = 1 << 14,

    /// <summary>No damage numbers on those who are hit.</summary>
    NoDamageNumbers = 1 << 15,

    /// <summary>Summoned spirits stay away.</summary>
    NoSummons = 1 << 16,

    /// <summary>The music of trials.</summary>
    TrialMusic = 1 << 17,

    /// <summary>Each fight uses up one of the day's tries, however it ends.</summary>
    TakesTry = 1 << 18,

    /// <summary>Nobody comes before the hero has walked on.</summary>
    Marches = 1 << 19,

    /// <summary>What the story's fights have.</summary>
    Story = Gold | Gates | Mana | Moves | Forms | HpBar,
}
