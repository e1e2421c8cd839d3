using BattleCore;
using ResDef;
using static BattleReplay.ModeTraits;

namespace BattleReplay;

/// <summary>A ride over water, with whatever comes along.</summary>
sealed class IslandAdventureMode()
    : BattleMode(ChapterType.CHAPTER_TYPE_ISLAND_ADVENTURE, LevelLogicType.IslandAdventure, NoTargetMarks | TakesTry);
