using BattleCore;
using ResDef;

namespace BattleReplay;

/// <summary>The ladder, where players fight each other.</summary>
sealed class PvpMode()
    : BattleMode(ChapterType.CHAPTER_TYPE_PVP, LevelLogicType.PVPLevelType, ModeTraits.Gates | ModeTraits.Moves | ModeTraits.HpBar);
