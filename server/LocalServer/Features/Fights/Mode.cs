using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Fights outside the story. Whoever the mode lets in begins its chapter as any other.</summary>
/// <param name="MayBegin">None: come in.</param>
/// <param name="Begin">Takes the try, and notes what is fought for.</param>
sealed record Mode(Func<Player, Refusal> MayBegin, Action<Player, ChapterRun> Begin)
{
    /// <summary>True when an opponent is chosen, so that an open fight is not resumed.</summary>
    public Func<Role, bool>? HasChosen { get; init; }

    /// <summary>Where a chapter of one stage is fought, if it has several places.</summary>
    public Func<Tables, Role, ChapterRun, LevelBaseConfig?>? Place { get; init; }

    /// <summary>What comes of it. The awards take the place of the chapter's own; null: these.</summary>
    public Func<Player, ChapterRun, bool, List<CSBootyAwardItem>?>? End { get; init; }

    /// <summary>After each stage that is won.</summary>
    public Action<Player, ChapterRun>? Won { get; init; }

    /// <summary>Adds to the result what only this mode has.</summary>
    public Action<Player, CSFinChapterRes>? Tell { get; init; }

    /// <summary>Skills to choose from before the fight.</summary>
    public Func<Tables, ChapterRun, FirstSkills.Kind>? Offers { get; init; }

    /// <summary>Surviving until the time limit counts as a victory.</summary>
    public bool IsHeld { get; init; }
}
