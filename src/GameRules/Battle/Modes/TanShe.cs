using BattleCore;
using ResDef;

namespace BattleReplay;

/// <summary>The slingshot: so many shots for each place.</summary>
sealed class TanSheMode() : BattleMode(ChapterType.CHAPTER_TYPE_TANSHE, LevelLogicType.TanSheType, ModeTraits.Mana | ModeTraits.HpBar);
