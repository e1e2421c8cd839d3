using BattleCore;
using ResDef;
using static BattleReplay.ModeTraits;

namespace BattleReplay;

/// <summary>Wave after wave, and what is picked up between them.</summary>
abstract class RealmMode(ChapterType chapter, LevelLogicType rules)
    : BattleMode(chapter, rules, Moves | Forms | HpBar | HeroLevel | FoundMoves | EndlessWaves | OneMap | TrialMusic | TakesTry);

/// <summary>The secret realm.</summary>
sealed class MiJingMode() : RealmMode(ChapterType.CHAPTER_TYPE_MIJING, LevelLogicType.MiJingLevelType);

/// <summary>The challenge without end, beside the realm.</summary>
sealed class ForeverMode() : RealmMode(ChapterType.CHAPTER_TYPE_FOREVER, LevelLogicType.ForeverLevel);
