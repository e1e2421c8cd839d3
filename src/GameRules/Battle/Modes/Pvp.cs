using BattleCore;
using ResDef;
using static BattleReplay.ModeTraits;

namespace BattleReplay;

/// <summary>The ladder, where players fight each other.</summary>
sealed class PvpMode()
    : BattleMode(ChapterType.CHAPTER_TYPE_PVP, LevelLogicType.PVPLevelType, Gates | Moves | HpBar | HeroLevel | FoundMoves | Countdown);
