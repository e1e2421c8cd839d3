using BattleCore;
using ResDef;

namespace BattleReplay;

/// <summary>A ride over water, with whatever comes along.</summary>
sealed class IslandAdventureMode() : BattleMode(ChapterType.CHAPTER_TYPE_ISLAND_ADVENTURE, LevelLogicType.IslandAdventure, ModeTraits.None);
