using BattleCore;
using ResDef;
using static BattleReplay.ModeTraits;

namespace BattleReplay;

/// <summary>The slingshot: so many shots for each place.</summary>
sealed class TanSheMode()
    : BattleMode(ChapterType.CHAPTER_TYPE_TANSHE, LevelLogicType.TanSheType, Mana | HpBar | NoTargetMarks | NoSummons);
