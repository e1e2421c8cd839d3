using BattleCore;
using ResDef;

namespace BattleReplay;

/// <summary>The secret realm: wave after wave, and what is picked up between them.</summary>
sealed class MiJingMode()
    : BattleMode(ChapterType.CHAPTER_TYPE_MIJING, LevelLogicType.MiJingLevelType, ModeTraits.Moves | ModeTraits.Forms | ModeTraits.HpBar);

/// <summary>The challenge without end, beside the realm.</summary>
sealed class ForeverMode()
    : BattleMode(ChapterType.CHAPTER_TYPE_FOREVER, LevelLogicType.ForeverLevel, ModeTraits.Moves | ModeTraits.Forms | ModeTraits.HpBar);
